import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { RoleValue } from "@generated/proto/com/data/vo.ts";

/** Opens the contact hub, or turns it, to the private conversation with a player. */
export async function chatWith({ id, nickname, fashionId, level, battleNum, vip }: RoleValue): Promise<void> {
  if (!(await ModuleManager.openByClass("Chat"))) return;
  ModuleManager.getModelByName("Chat")?.chatPrivate(id, nickname ?? "", fashionId, level, Number(battleNum), vip);
}
