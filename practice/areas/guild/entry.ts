import { GuildNotice } from "@com/data/guildCodes.ts";
import { core, login, union } from "@com/server/operations/index.ts";
import { FamilyApplyValue, FamilyValue } from "@generated/proto/com/modules/union/data/vo.ts";
import { eachSecond } from "../../clock.ts";
import {
  capacityOf,
  found,
  type Guild,
  guildOf,
  guilds,
  join,
  notify,
  rejoin,
  suits,
  summaryOf,
} from "../../guilds.ts";
import { isSimulated } from "../../neighbours.ts";
import { expects, handle, refuse, whenAccepted } from "../../operations.ts";
import type { Player } from "../../player.ts";
import { row } from "../../tables.ts";
import { perPlayer } from "../../world.ts";

// Finding, joining and founding a guild: some accept everybody at once, the others review applications.

// Creates the simulated players' guilds before any of their members is shown.
whenAccepted(login.enterGame, ({ world }) => void guilds(world));

const THINKING = 5;
const FOUNDING_PRICE = 7018;
const applied = perPlayer(() => ({ time: 0 }));

const secondsToWait = (player: Player): number => player.world.secondsUntil(rejoin(player).time);
const hasRoom = (guild: Guild): boolean => guild.members.length < capacityOf(guild);

function offers(player: Player, matches: (guild: Guild) => boolean): FamilyApplyValue[] {
  return guilds(player.world)
    .filter(matches)
    .map((guild) => {
      const state = guild.applicants.has(player) ? 2 : Number(suits(guild, player));
      return new FamilyApplyValue({ state, family: new FamilyValue(summaryOf(guild)) });
    });
}

function mustBeFree(player: Player): void {
  if (player.record.familyId > 0) refuse("30_2_1");
  if (secondsToWait(player) > 0) refuse("30_2_5");
}

handle(union.unionInfoReq, (player) => ({ time: secondsToWait(player), values: offers(player, () => true) }));
handle(union.unionSearcInfohReq, (player, { name }) => ({
  values: offers(player, (it) => it.name.includes(name ?? "")),
}));
handle(union.unionRecommandInfohReq, (player) => ({
  values: offers(player, (it) => hasRoom(it) && suits(it, player)),
}));

handle(union.unionCreateReq, (player, { name, icon, desc, applyType, applyNum }) => {
  const all = guilds(player.world);
  mustBeFree(player);
  if (!name || name.length < 2 || name.length > 7) refuse("union_ghmzedl");
  if (!desc || desc.length < 2 || desc.length > 50) refuse("union_ghxyznjj");
  if (all.some((it) => it.name === name)) refuse("30_4_1");
  player.pay(row("JsonConsumeItem", FOUNDING_PRICE)!.info);
  all.push(found(player, { name, icon, desc, applyType, applyNum, level: 1 }));
});

/** Takes a player in and tells them. */
export function admit(guild: Guild, player: Player): void {
  join(guild, player);
  notify(player, GuildNotice.Accepted, guild);
}

handle(core.doApply, (player, request) => {
  const { pid, type } = request;
  const guild = guildOf(player.world, pid);
  if (type === 2) {
    guild.applicants.delete(player);
    return { orders: 0n };
  }
  expects(request, { type: 1 });
  mustBeFree(player);
  if (!suits(guild, player)) refuse("30_2_3");
  if (!hasRoom(guild)) refuse("30_2_4");
  if (guild.applyType === 0) {
    admit(guild, player);
    return { orders: BigInt(guild.id) };
  }
  guild.applicants.add(player);
  applied(player).time = player.world.now;
  return { orders: 0n };
});

// Guilds led by a simulated player accept.
eachSecond((player) => {
  const { world, record } = player;
  if (record.familyId > 0 || secondsToWait(player) > 0 || world.now < applied(player).time + THINKING * 1000) return;
  const guild = guilds(world).find((it) => it.applicants.has(player) && isSimulated(it.members[0]) && hasRoom(it));
  if (guild) admit(guild, player);
});
