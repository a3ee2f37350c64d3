import { neighbours } from "./neighbours.ts";
import { refuse } from "./operations.ts";
import type { Player } from "./player.ts";
import { row } from "./tables.ts";
import { perWorld, type World } from "./world.ts";

export const place = { leader: 1, deputy: 2, member: 3 } as const;

export interface Guild {
  id: number;
  name: string;
  icon: number;
  desc: string;
  level: number;
  /** The requirement for new members (0 none, 1 level, 2 battle power) and its amount. */
  applyType: number;
  applyNum: number;
  /** The leader first. */
  members: Player[];
  applicants: Set<Player>;
}

const founders: [name: string, desc: string, applyType: number, applyNum: number][] = [
  ["桃园义军", "不求同年同月同日生。", 0, 0],
  ["虎豹骑", "天下骁锐，一骑当千。", 1, 20],
  ["江东子弟", "坐断东南战未休。", 1, 40],
  ["白马义从", "义之所至，生死相随。", 2, 500_000],
];

/** All guilds. The simulated players have founded some and are their members. */
export const guilds = perWorld((world): Guild[] =>
  founders.map(([name, desc, applyType, applyNum], i) => {
    const members = neighbours(world).filter((it) => it.id % founders.length === i);
    const guild = {
      id: i + 1,
      name,
      icon: i + 1,
      desc,
      level: 3 + i,
      applyType,
      applyNum,
      members: [],
      applicants: new Set<Player>(),
    };
    // The strongest leads.
    for (const member of members.toReversed()) join(guild, member);
    return guild;
  }),
);

export const guildOf = (world: World, id: number): Guild =>
  guilds(world).find((it) => it.id === id) ?? refuse("30_2_2");

export function join(guild: Guild, player: Player): void {
  if (guild.members.length >= row("JsonGuildLevelup", guild.level)!.num) refuse("30_2_4");
  const familyPlace = guild.members.length === 0 ? place.leader : place.member;
  guild.members.push(player);
  guild.applicants.delete(player);
  Object.assign(player.record, { familyId: guild.id, familyName: guild.name, familyPlace });
}
