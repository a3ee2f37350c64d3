import { type Person, personOf, serverName } from "@com/modules/controls/people/Person.ts";
import type { RoleValue } from "@generated/proto/com/data/vo.ts";

/** A member or an applicant, with their server behind the name where it is known. */
export function personWithServer(role: RoleValue): Person {
  const person = personOf(role);
  const server = serverName(role.serverId);
  return { ...person, nickname: person.nickname + (server && `(${server})`), battleNum: role.battleNum ?? 0 };
}
