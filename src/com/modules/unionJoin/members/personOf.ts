import { type Person, serverName } from "@com/modules/controls/people/Person.ts";
import type { RoleValue } from "@generated/proto/com/data/vo.ts";

/** A member or an applicant, with their server behind the name where it is known. */
export function personOf({ nickname, serverId, fashionId, level, battleNum }: RoleValue): Person {
  const server = serverName(serverId);
  return { nickname: (nickname ?? "") + (server && `(${server})`), fashionId, level, battleNum: battleNum ?? 0 };
}
