import { Post } from "@com/data/guildCodes.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { unionJoin } from "@com/server/operations/index.ts";
import { HOUR_MS } from "@com/utils/durations.ts";
import { anyOf } from "@com/utils/lists.ts";
import { gold, silver } from "@content/tables/rows.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { FamilyHurtValue } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { Winner } from "../../battle/Simulation.ts";
import { fight, fightersOf } from "../../battles.ts";
import { inWorldEach } from "../../clock.ts";
import { call, championOf, type Guild, guildDot, guilds, logType, ownGuild, perGuild, writeLog } from "../../guilds.ts";
import { sendMail } from "../../mails.ts";
import { isSimulated, roleOf } from "../../neighbours.ts";
import { expects, handle, refuse } from "../../operations.ts";
import { goodsOf, type Player } from "../../player.ts";
import { row } from "../../tables.ts";
import { perDay, perPlayer } from "../../world.ts";

// The guild's ladder of bosses, whose wounds last from one member's fight to the next.

const ATTEMPTS = 3;
const PURCHASES = 4;
const PRICE_STEP = 200;
const MOST_BOOSTS = 20;
const ROUNDS = 5;
const GUILD_MAIL = 6;
const prices = { attempt: 7016, boost: 7017 };

interface Floor {
  readonly number: number;
  readonly hp: number;
  left: number;
  /** For each member the sum and the last blow, which a sweep repeats. */
  readonly damage: Map<Player, { total: number; last: number; admirers: Set<Player> }>;
}

function makeFloor(number: number): Floor {
  const hp = Math.round(150 * number ** 1.1) * 100_000;
  return { number, hp, left: hp, damage: new Map() };
}

const ladder = perGuild(() => ({ floors: [makeFloor(1)], rallyEnd: 0 }));
const today = perDay(() => ({ attempts: ATTEMPTS, purchases: PURCHASES }));
const boost = perPlayer(() => ({ level: 0, end: 0 }));

const current = (guild: Guild): Floor => ladder(guild).floors.at(-1)!;
const floorOf = (guild: Guild, number: number): Floor => ladder(guild).floors[number - 1] ?? refuse("union_scxytgboss");
const boostOf = (player: Player): number =>
  player.world.secondsUntil(boost(player).end) > 0 ? boost(player).level : 0;
const ranked = ({ damage }: Floor) => [...damage].toSorted(([, a], [, b]) => b.total - a.total);

export const bossFloor = (guild: Guild): number => current(guild).number;

/** Leaves the boss of the player's guild so many hit points. */
export function woundBoss(player: Player, left: number): void {
  current(ownGuild(player)).left = left;
}

/** Another member kills the boss of the player's guild. */
export function killBoss(player: Player): void {
  const guild = ownGuild(player);
  const floor = current(guild);
  strike(guild.members.find((it) => it !== player)!, guild, floor, floor.left);
}

function rankingOf(floor: Floor, viewer: Player): FamilyHurtValue[] {
  return ranked(floor).map(([player, { total, admirers }], i) => {
    const worship = { state: Number(!admirers.has(viewer)), stateNum: admirers.size };
    const entry = { rank: i + 1, hurtNum: String(total), role: roleOf(player) };
    return new FamilyHurtValue({ ...entry, ...worship, ...championOf(player) });
  });
}

function kill(guild: Guild, floor: Floor, killer: Player): ResourceValue[] {
  const boss = row("JsonFamilyBOSS", floor.number)!;
  writeLog(guild, logType.boss, killer, `击败了第${floor.number}关首领${boss.name}`);
  for (const [i, [player]] of ranked(floor).entries()) {
    const rewards = [boss.Reward1, boss.Reward2, boss.Reward3][i] ?? (i < 10 ? boss.Reward4 : boss.Reward5);
    if (!isSimulated(player)) sendMail(player, GUILD_MAIL, `您对首领${boss.name}的伤害排名第${i + 1}。`, rewards);
  }
  if (row("JsonFamilyBOSS", floor.number + 1)) ladder(guild).floors.push(makeFloor(floor.number + 1));
  return goodsOf(boss.killRew);
}

/** Applies a blow and returns its rewards. Another member may have killed the boss while the fight ran. */
function strike(player: Player, guild: Guild, floor: Floor, blow: number): ResourceValue[] {
  const boss = row("JsonFamilyBOSS", floor.number)!;
  const pay = goodsOf(silver(Math.ceil(blow / 100)))[0];
  const rewards = goodsOf(boss.battleRew).map((it) => (it.id === pay.id ? pay : it));
  const dealt = Math.min(blow, floor.left);
  if (dealt > 0) {
    const { total = 0, admirers = new Set<Player>() } = floor.damage.get(player) ?? {};
    floor.damage.set(player, { total: total + dealt, last: blow, admirers });
    floor.left -= dealt;
    writeLog(guild, logType.boss, player, `对首领${boss.name}造成了${dealt}点伤害`);
    if (floor.left === 0) rewards.push(...kill(guild, floor, player));
  }
  return rewards.filter((it) => it.num > 0);
}

handle(unionJoin.familyCopyInfoReq, (player, { foolt, type }) => {
  const guild = ownGuild(player);
  const floor = type === 0 ? current(guild) : floorOf(guild, foolt);
  return {
    topFloor: floor.number,
    hp: BigInt(floor.hp),
    remHp: BigInt(floor.left),
    isac: boostOf(player),
    isacTime: player.world.secondsUntil(boost(player).end),
    isBattleNum: BigInt(floor.damage.get(player)?.last ?? 0),
    buyNum: today(player).purchases,
    battleNum: today(player).attempts,
    buildTime: player.world.secondsUntil(ladder(guild).rallyEnd),
    values: rankingOf(floor, player).slice(0, 3),
  };
});

handle(unionJoin.familyCopyFightReq, (player, request) => {
  const guild = ownGuild(player);
  const floor = floorOf(guild, request.floor);
  if (floor.left === 0) refuse("30_27_8");
  if (today(player).attempts === 0) refuse("30_27_1");
  const fighters = fightersOf(player, request.cpid);
  const { heros_Id: heroId, hero_level: level, boss_quality: star } = row("JsonFamilyBOSS", floor.number)!;
  const { hp: maxHp, left: hp } = floor;
  today(player).attempts--;
  fight(player, BattleType.UnionCopy, fighters, [{ heroId, level, relive: 0, star, maxHp, hp }], {
    rounds: ROUNDS,
    timeUp: Winner.Attackers,
    ended: ({ defenders, damage }) => {
      const blow = Math.round(damage * (1 + boostOf(player) / 100));
      return player.give(strike(player, guild, floor, defenders[0].hp === 0 ? Math.max(hp, blow) : blow));
    },
  });
  return { silver: BigInt(hp) };
});

handle(unionJoin.familyCopyMopupReq, (player) => {
  const guild = ownGuild(player);
  const floor = current(guild);
  const blow = floor.damage.get(player)?.last;
  if (floor.left === 0 || !blow) refuse("30_28_8");
  if (today(player).attempts === 0) refuse("30_27_1");
  today(player).attempts--;
  const values = player.give(strike(player, guild, floor, blow));
  const next = current(guild);
  const actionResult = next === floor ? { orders: BigInt(blow) } : { silver: BigInt(next.hp) };
  return { actionResult, curFloor: next.number, values };
});

handle(unionJoin.familyCopyBuyReq, (player, { buyNum }) => {
  ownGuild(player);
  const day = today(player);
  if (buyNum !== 1 || day.purchases === 0) refuse("union_scgmcsbz");
  if (day.attempts > 0) refuse("union_zxwstzscgm");
  const [{ num }] = goodsOf(row("JsonConsumeItem", prices.attempt)!.info);
  player.pay(gold(num + (PURCHASES - day.purchases) * PRICE_STEP));
  day.purchases--;
  day.attempts++;
});

handle(unionJoin.familyCopyActiReq, (player, request) => {
  const { type } = request;
  const { now } = player.world;
  const guild = ownGuild(player, type === 1 ? Post.Member : Post.Vice);
  if (type === 1) {
    const level = boostOf(player) + 1;
    if (level > MOST_BOOSTS) refuse("30_30_3");
    player.pay(row("JsonConsumeItem", prices.boost)!.info);
    Object.assign(boost(player), { level, end: Math.max(now, boost(player).end) + 2 * HOUR_MS });
    return { orders: BigInt(level) };
  }
  expects(request, { type: 2 });
  if (ladder(guild).rallyEnd > now) refuse("union_zxjjlq");
  ladder(guild).rallyEnd = now + HOUR_MS;
  call(player, guild.members, { message: "全军集结，讨伐首领！", type: 5, channel: 5 });
  simulatedAttack(guild);
  return {};
});

handle(unionJoin.familyCopyRankReq, (player, { floor }) => ({
  values: rankingOf(floorOf(ownGuild(player), floor), player),
}));

handle(unionJoin.familyCopyWorsReq, (player, { pid, floor }) => {
  const leaders = ranked(floorOf(ownGuild(player), floor)).slice(0, 3);
  const [, { admirers }] = leaders.find(([it]) => it.id === pid) ?? refuse("30_10_1");
  if (admirers.has(player)) refuse("30_31_1");
  admirers.add(player);
});

guildDot(RedSlot.GuildBoss, (player, guild) => {
  const { attempts, purchases } = today(player);
  return attempts > 0 && purchases === PURCHASES && current(guild).left > 0;
});

function simulatedAttack(guild: Guild): void {
  const attacker = anyOf(guild.members.filter(isSimulated));
  const floor = current(guild);
  if (!attacker) return;
  const share = (attacker.record.level / 1000) * (0.8 + Math.random() * 0.4);
  strike(attacker, guild, floor, Math.round(floor.hp * share));
}

inWorldEach(1, (world) => {
  for (const guild of guilds(world)) simulatedAttack(guild);
});
