import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import type { RoleValue } from "@generated/proto/com/data/vo.ts";

/** The chat's model, as far as friends use it. */
interface Chat {
  chatPrivate(id: number, name: string, fashionId: number, level: number, power: number, vip: number): void;
}

/** Turns the contact hub to the private conversation with a player. */
export async function chatWith({ id, nickname, fashionId, level, battleNum, vip }: RoleValue): Promise<void> {
  ModuleManager.getViewByName("Contact")?.onSelectTab(0);
  const chat = (await ModuleManager.registerModule("Chat", false))?.model as Chat | null | undefined;
  chat?.chatPrivate(id, nickname ?? "", fashionId, level, Number(battleNum), vip);
}

/** Puts a player on the blacklist, after asking. */
export function askToBlock({ id, nickname }: RoleValue): void {
  CustomAlert.Show(text("friend_confrontationtips", nickname), {
    ask: true,
    onClose: (yes) => yes && GlobalModel.instance.doAddPlayerBlack(id),
  });
}
