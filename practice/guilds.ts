import { Post } from "@com/data/guildCodes.ts";
import type { RedSlot } from "@com/data/RedSlot.ts";
import { core } from "@com/server/operations/index.ts";
import { sumOf } from "@com/utils/lists.ts";
import { PushMessageValue } from "@generated/proto/com/data/vo/chat.ts";
import { PushFamilyApplyResponse } from "@generated/proto/com/data/vo/push.ts";
import { newId } from "./ids.ts";
import { neighbours, roleOf } from "./neighbours.ts";
import { refuse } from "./operations.ts";
import type { Player } from "./player.ts";
import { followRedDots } from "./redDots.ts";
import { row } from "./tables.ts";
import { perPlayer, perWorld, type World } from "./world.ts";

export const logType = { members: 1, donation: 5, boss: 6 } as const;

const KEPT_LOG = 100;

export interface Guild {
  readonly world: World;
  readonly id: number;
  readonly serverId: number;
  name: string;
  icon: number;
  desc: string;
  level: number;
  exp: number;
  /** The requirement for new members (0 none, 1 level, 2 battle power) and its amount. */
  applyType: number;
  applyNum: number;
  /** The leader first. */
  members: Player[];
  applicants: Set<Player>;
  log: { time: number; type: number; content: string }[];
}

type Charter = Pick<Guild, "name" | "icon" | "desc" | "level" | "applyType" | "applyNum">;

const founders: [name: string, desc: string, applyType: number, applyNum: number][] = [
  ["桃园义军", "不求同年同月同日生。", 0, 0],
  ["虎豹骑", "天下骁锐，一骑当千。", 1, 20],
  ["江东子弟", "坐断东南战未休。", 1, 40],
  ["白马义从", "义之所至，生死相随。", 2, 500_000],
];

/** When a player may join or found a guild again. */
export const rejoin = perPlayer(() => ({ time: 0 }));

export function found(leader: Player, charter: Charter): Guild {
  const { world, serverId } = leader;
  const exp = row("JsonGuildLevelup", charter.level - 1)?.exp_max ?? 0;
  const guild: Guild = { ...charter, world, id: newId(), serverId, exp, members: [], applicants: new Set(), log: [] };
  join(guild, leader);
  return guild;
}

/** All guilds. The simulated players have founded some; a fifth of them is left to apply to real players. */
export const guilds = perWorld((world): Guild[] =>
  founders.map(([name, desc, applyType, applyNum], i) => {
    const members = neighbours(world).filter((it) => it.id % (founders.length + 1) === i);
    // The strongest leads.
    const guild = found(members.pop()!, { name, desc, applyType, applyNum, icon: i + 1, level: 3 + i });
    for (const member of members.toReversed()) join(guild, member);
    return guild;
  }),
);

export const guildOf = (world: World, id: number): Guild =>
  guilds(world).find((it) => it.id === id) ?? refuse("30_2_2");

/** The player's guild; refuses if they have none, or a lower post than `post`. */
export function ownGuild({ world, record }: Player, post: number = Post.Member): Guild {
  const guild = guilds(world).find((it) => it.id === record.familyId) ?? refuse("30_7_1");
  return record.familyPlace <= post ? guild : refuse("30_7_2");
}

/** An area's state for each guild, created on first use. */
export function perGuild<State extends object>(create: (guild: Guild) => State): (guild: Guild) => State {
  const states = new WeakMap<Guild, State>();
  return (guild) => {
    if (!states.has(guild)) states.set(guild, create(guild));
    return states.get(guild)!;
  };
}

/** The same, reset every day. */
export function perGuildDay<State extends object>(create: (guild: Guild) => State): (guild: Guild) => State {
  const days = perGuild(() => new Map<string, State>());
  return (guild) => guild.world.today(days(guild), () => create(guild));
}

export const capacityOf = (guild: Guild): number => row("JsonGuildLevelup", guild.level)!.num;
export const powerOf = (guild: Guild): number => sumOf(guild.members.map((it) => Number(it.record.battleNum)));

export function suits({ applyType, applyNum }: Guild, { record }: Player): boolean {
  return (applyType === 2 ? Number(record.battleNum) : record.level) >= applyNum;
}

/** The fields of a `FamilyValue`. */
export function summaryOf(guild: Guild) {
  const { id, name, level, desc, icon, applyType, applyNum, members } = guild;
  const president = { presidentId: members[0].id, presidentName: members[0].record.nickname };
  const size = { num: members.length, max: capacityOf(guild), battleNum: String(powerOf(guild)) };
  return { id, name, level, desc, icon, applyType, applyNum, ...president, ...size };
}

/** Adds a line to the log, which is markup: the name is escaped. */
export function writeLog(guild: Guild, type: number, who: Player, deed: string): void {
  const name = who.record.nickname!.replace(/[<>&]/g, (it) => `&#${it.charCodeAt(0)};`);
  guild.log.push({ time: guild.world.now, type, content: `<font color="#7ed957">${name}</font>${deed}` });
  guild.log.splice(0, guild.log.length - KEPT_LOG);
}

/** Tells a player what has happened to them; `by` is who did it. */
export function notify(player: Player, type: number, { id, name }: Guild, by?: Player): void {
  const post = { place: player.record.familyPlace, familyPlaceName: by?.record.nickname };
  player.push(core.pushFamilyApp, new PushFamilyApplyResponse({ type, familyId: id, familyName: name, ...post }));
}

/** Sends a chat line that links to the speaker's guild. */
export function call(
  speaker: Player,
  hearers: Iterable<Player>,
  line: { message: string; type: number; channel: number },
) {
  const link = { sign: "", otherId: String(speaker.record.familyId), ownPlayer: roleOf(speaker) };
  for (const hearer of hearers) hearer.push(core.pushMessage, new PushMessageValue({ ...line, ...link }));
}

export function join(guild: Guild, player: Player): void {
  if (guild.members.length >= capacityOf(guild)) refuse("30_2_4");
  const isFounder = guild.members.length === 0;
  guild.members.push(player);
  guild.applicants.delete(player);
  const familyPlace = isFounder ? Post.Leader : Post.Member;
  Object.assign(player.record, { familyId: guild.id, familyName: guild.name, familyPlace });
  writeLog(guild, logType.members, player, isFounder ? "创建了军团" : "加入了军团");
}

export function leave(guild: Guild, player: Player): void {
  guild.members = guild.members.filter((it) => it !== player);
  Object.assign(player.record, { familyId: 0, familyName: "", familyPlace: 0 });
}

/** Keeps a red dot lit for the members of whom `isLit` holds. */
export const guildDot = (slot: RedSlot, isLit: (player: Player, guild: Guild) => boolean): void =>
  followRedDots((player) => [[slot, Number(player.record.familyId > 0 && isLit(player, ownGuild(player)))]]);

/** The hero that rankings show for a player. */
export function championOf(player: Player) {
  const heroes = player.own.heroes.all.map((it) => it.heroValue!);
  const [hero] = heroes.toSorted((a, b) => b.level - a.level || b.quality - a.quality);
  if (!hero) return {};
  const grades = { heroQuality: hero.quality, heroQualifications: hero.qualifications };
  return { heroPid: hero.pid, heroId: hero.id, heroLevel: hero.level, heroReliveLevel: hero.reliveLevel, ...grades };
}
