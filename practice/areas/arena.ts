// The arena: one ladder for the world, on which the winner of a challenge takes the loser's place.
import { RedSlot } from "@com/data/RedSlot.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { arena } from "@com/server/operations/index.ts";
import { item, list, prestige, silver } from "@content/tables/rows.ts";
import { ArenaRecord, ArenaValue, UpHeros } from "@generated/proto/com/modules/arena/data/vo.ts";
import { fight, fightersOf, type Outcome, settleFight } from "../battles.ts";
import { inWorldEach, seasonOf, seasonsOver } from "../clock.ts";
import { sendMail } from "../mails.ts";
import { neighbours, roleOf } from "../neighbours.ts";
import { expects, handle, refuse } from "../operations.ts";
import { goodsOf, type Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
import { hasOpened, row, table } from "../tables.ts";
import { perDay, perPlayer, perWorld, type World } from "../world.ts";
import { formation, powerOf } from "./formation.ts";

const OPENING = 47;
export const TICKET = 19001;
const PILL = 12071;
const [DAILY_MAIL, SEASON_MAIL] = [3, 4];
const [OWN, CHALLENGE, SWEEP] = [0, 1, 2];
/** The type of every entry. */
const PLAYER = 1;
/** Points that each place on the ladder is worth. */
const POINTS = 20;
const KEPT_RECORDS = 20;

/** The first is rank 1. Real players join when they first look at it. */
const ladder = perWorld((world) => [...neighbours(world)].sort((a, b) => powerOf(b) - powerOf(a)));
const members = perWorld(() => new Set<Player>());
const standing = perPlayer(() => ({ records: [] as ArenaRecord[] }));
const today = perDay(() => ({ free: 3, purchases: 10 }));

export function rankOf(player: Player): number {
  const players = ladder(player.world);
  if (!players.includes(player)) {
    if (!hasOpened(player, OPENING)) refuse("17_1_1");
    // A newcomer starts with weaker opponents above, and somebody below to sweep.
    const stronger = players.filter((it) => powerOf(it) > powerOf(player)).length;
    players.splice(Math.min(stronger + 3, players.length - 1), 0, player);
    members(player.world).add(player);
    followRanks(player.world);
  }
  return players.indexOf(player) + 1;
}

/** Profiles show the rank from the player's record. */
function followRanks(world: World): void {
  for (const player of members(world)) player.record.fsiege = ladder(world).indexOf(player) + 1;
}

const pointsOf = (player: Player): number => 1000 + POINTS * (ladder(player.world).length - rankOf(player));

/** For tests: swaps the player with whoever holds this rank. */
export const moveTo = (player: Player, rank: number): void => swap(player, ladder(player.world)[rank - 1]);

function swap(one: Player, other: Player): void {
  const [a, b] = [rankOf(one) - 1, rankOf(other) - 1];
  Object.assign(ladder(one.world), { [a]: other, [b]: one });
  followRanks(one.world);
}

export const covers = (ranks: string, rank: number): boolean => {
  const [first, last = first] = ranks.split(/[~,]/).map(Number);
  return rank >= first && rank <= last;
};
const dailyReward = (rank: number): string =>
  Object.values(table("JsonArena")).find((it) => covers(it.ranking_limits, rank))?.rewards_item ?? "";
const seasonReward = (rank: number): string =>
  Object.values(table("JsonArenaSeasonReward")).find((it) => covers(it.ranking, rank))?.rewards_item ?? "";
const fightReward = (count: number): string => list(prestige(20 * count), silver(2000 * count), item(PILL, 5 * count));

function entryOf(player: Player, rank: number, ownRank: number): ArenaValue {
  const { id: arenaId, nickname, level, fashionId, sex, familyName } = player.record;
  const heros = formation(player)
    .lineup()
    .map(({ heroValue }) => new UpHeros({ heroId: heroValue!.id }));
  const state = rank === ownRank ? OWN : rank < ownRank ? CHALLENGE : SWEEP;
  const person = { arenaId, nickname, level, fashionId, sex, familyName, battleNum: BigInt(powerOf(player)) };
  return new ArenaValue({ ...person, rank, state, heros, type: PLAYER, points: pointsOf(player) });
}

handle(arena.arena, (player) => {
  const rank = rankOf(player);
  const { phase, secondsLeft } = seasonOf(player.world);
  const isListed = (it: number) => it <= 10 || (it >= rank - 5 && it <= rank + 1);
  return {
    rank,
    points: pointsOf(player),
    rmFreeNum: today(player).free,
    rmBuyNum: today(player).purchases,
    nextTime: phase === 0 ? secondsLeft : 0,
    rewards: goodsOf(seasonReward(rank)),
    list: ladder(player.world).flatMap((it, i) => (isListed(i + 1) ? [entryOf(it, i + 1, rank)] : [])),
  };
});

/** The opponent that a request names. The cool-down tells the client that its ladder is out of date. */
function opponentOf(player: Player, { id, rank, mineRank }: { id: number; rank: number; mineRank: number }): Player {
  if (seasonOf(player.world).phase > 0) refuse("17_2_3");
  const isCurrent = rankOf(player) === mineRank && ladder(player.world)[rank - 1]?.id === id;
  return isCurrent ? ladder(player.world)[rank - 1] : refuse("17_2_1", { coldTime: 1n });
}

/** Free attempts go first, then tickets. */
function useAttempts(player: Player, count: number): void {
  const free = Math.min(count, today(player).free);
  if (player.countOf(6, TICKET) < count - free) refuse("17_2_2");
  if (count > free) player.pay(item(TICKET, count - free));
  today(player).free -= free;
}

function book(attacker: Player, defender: Player, { battleKey, isWin }: Outcome): void {
  const gain = isWin ? Math.max(0, rankOf(attacker) - rankOf(defender)) * POINTS : 0;
  if (gain > 0) swap(attacker, defender);
  const note = (player: Player, other: Player, win: number, changeNum: number): void => {
    const { records } = standing(player);
    const fightTime = player.world.seconds;
    records.unshift(new ArenaRecord({ fightTime, win, battleKey, changeNum, role: roleOf(other) }));
    records.splice(KEPT_RECORDS);
  };
  note(attacker, defender, isWin ? 1 : 2, gain);
  note(defender, attacker, isWin ? 4 : 3, -gain);
}

handle(arena.challenge, (player, request) => {
  const opponent = opponentOf(player, request);
  const { rank, mineRank, cpid } = request;
  expects(request, { type: PLAYER });
  if (rank >= mineRank || (rank <= 10 && mineRank > 12)) refuse("17_2_1");
  const fighters = fightersOf(player, cpid);
  useAttempts(player, 1);
  fight(player, BattleType.Arena, fighters, opponent, {
    won: () => player.give(fightReward(1)),
    ended: (outcome) => book(player, opponent, outcome),
  });
});

handle(arena.arenaAllChallenge, (player, request) => {
  opponentOf(player, request);
  const { rank, mineRank, num } = request;
  if (rank <= mineRank || num < 1) refuse("17_2_1");
  useAttempts(player, num);
  player.deeds.report("fightArena", num);
  return { cnum: today(player).free, values: player.give(fightReward(num)) };
});

export function sellTickets(player: Player, count: number) {
  const [price] = goodsOf(row("JsonConsumeItem", 7023)!.info);
  player.pay(`${price.bid},${price.id},${price.num * count}`);
  return player.give(item(TICKET, count));
}

handle(arena.arenaBuyNum, (player, { buyNum, itemId }) => {
  if (itemId !== TICKET || buyNum < 1 || buyNum > today(player).purchases) refuse("17_4_1");
  const values = sellTickets(player, buyNum);
  today(player).purchases -= buyNum;
  return { bnum: today(player).purchases, values };
});

handle(arena.arenaRecord, (player) => ({ record: standing(player).records }));

followRedDots((player) => {
  const hasAttempt = today(player).free > 0 || player.countOf(6, TICKET) > 0;
  return [[RedSlot.Arena, Number(hasOpened(player, OPENING) && hasAttempt)]];
});

// Each real player is challenged now and then by the simulated one just below.
inWorldEach(10, (world) => {
  for (const player of members(world)) {
    const below = ladder(world)[rankOf(player)];
    if (below && !members(world).has(below)) book(below, player, settleFight(world, BattleType.Arena, below, player));
  }
});

const rewarded = perWorld((world) => ({ day: world.day, seasons: seasonsOver(world) }));

inWorldEach(0, (world) => {
  const last = rewarded(world);
  for (const player of members(world)) {
    const rank = rankOf(player);
    const mail = (template: number, goods: string) =>
      sendMail(player, template, `您的竞技场排名为第${rank}名。`, goods);
    if (last.day !== world.day) mail(DAILY_MAIL, dailyReward(rank));
    if (last.seasons < seasonsOver(world)) mail(SEASON_MAIL, seasonReward(rank));
  }
  Object.assign(last, { day: world.day, seasons: seasonsOver(world) });
});
