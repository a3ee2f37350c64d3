// The carnival and the competition, which run for the world's first seven days.
import { ClaimState } from "@com/data/ClaimState.ts";
import { carnivalSlots, RedSlot } from "@com/data/RedSlot.ts";
import { competition, sevenDay } from "@com/server/operations/index.ts";
import type { Deed } from "@content/tables/deeds.ts";
import { GOLD_PER_YUAN, gold, item, list, range, silver } from "@content/tables/rows.ts";
import { AccSevenCarnivalValue } from "@generated/proto/com/modules/sevenDayCarnival/data/vo.ts";
import { AccSevenContestValue } from "@generated/proto/com/modules/sevenDayCompetition/data/vo.ts";
import { isReady, mailUnclaimed, sendMail } from "../mails.ts";
import { everybody, isSimulated, roleOf } from "../neighbours.ts";
import { handle, refuse } from "../operations.ts";
import { paidSince } from "../payments.ts";
import type { Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
import { hasOpened, row, table } from "../tables.ts";
import { perPlayer, perWorld, type World, whenDayEnds } from "../world.ts";
import { activityOf, runActivity } from "./activities.ts";

const DAYS = 7;
const CARNIVAL = 1062;
const COMPETITION = 1064;
const { NotYet, Ready, Claimed } = ClaimState;

const dayOf = (world: World): number => world.daysSince(world.startedAt) + 1;
const secondsLeft = (world: World): number => world.secondsUntil(world.midnightAfter(DAYS));
const runningDay = ({ world }: Player): number => (dayOf(world) <= DAYS ? dayOf(world) : 0);

runActivity({ kind: CARNIVAL, name: "七日狂欢", day: runningDay });
runActivity({ kind: COMPETITION, name: "七日竞赛", day: runningDay });

function checkDay(player: Player, { pid, day }: { pid: number; day: number }, kind: number): void {
  if (activityOf(pid).kind !== kind || !runningDay(player)) refuse("22_1_1");
  if (day < 1 || day > runningDay(player)) refuse("sevenDayCa_nokf");
}

// The carnival

const CARNIVAL_OPENING = 25;
const SUIT = 1;
const OFFERS = 500;
const Claim = { Login: 1, Recharge: 2, Group1: 3, Group2: 4, HalfPrice: 5 };
/** The groups, as "day.group", that hold exchanges in place of tasks. */
const exchanges: Record<string, number[]> = { "2.2": [1, 2, 3], "6.1": [4, 5, 6] };

interface Entry {
  type: number;
  id: number;
  rewards: string;
  price?: string;
  isReached: boolean;
}

const goals = Object.values(table("JsonAchievement"));
const taken = perPlayer(() => new Set<string>());
const sold = perWorld(() => new Array<number>(DAYS + 1).fill(0));
const keyOf = (day: number, { type, id }: Entry): string => `${day}.${type}.${id}`;

const stateOf = (player: Player, day: number, entry: Entry): number =>
  taken(player).has(keyOf(day, entry)) ? Claimed : entry.isReached ? Ready : NotYet;

function groupOf(player: Player, day: number, group: 1 | 2): Entry[] {
  const offered = exchanges[`${day}.${group}`]?.map((id) => {
    const { price, sell_rewards } = row("JsonSevenExchange", id)!;
    return { type: Claim.Group2, id, rewards: sell_rewards, price, isReached: true };
  });
  const line = row("JsonSevenCarnival", SUIT * 10 + day)![group === 1 ? "id3" : "id4"];
  const task = ({ ac_id_b, reach_ac_rewards, deed, reach_times }: (typeof goals)[number]): Entry => ({
    type: group === 1 ? Claim.Group1 : Claim.Group2,
    id: ac_id_b,
    rewards: reach_ac_rewards,
    isReached: player.deeds.count(deed as Deed) >= reach_times,
  });
  return offered ?? goals.filter((it) => it.ac_id === line).map(task);
}

/** The five sections of a day. */
function sectionsOf(player: Player, day: number): Entry[][] {
  const { up_rewards, recharge_rewards, total_recharge } = row("JsonSevenCarnivalLogingift", day)!;
  const { sell_rewards, half_price } = row("JsonSevenCarnivalSell", day)!;
  const featured = row("JsonSevenCarnival", SUIT * 10 + day)!.id6;
  const isInStock = sold(player.world)[day] < OFFERS;
  const hasPaid = GOLD_PER_YUAN * paidSince(player) >= total_recharge;
  const hasCome = player.lastSeen >= player.world.midnightAfter(day - 1);
  return [
    [{ type: Claim.Login, id: day, rewards: list(up_rewards, featured), isReached: hasCome }],
    [{ type: Claim.Recharge, id: day, rewards: recharge_rewards, isReached: hasPaid }],
    groupOf(player, day, 1),
    groupOf(player, day, 2),
    [{ type: Claim.HalfPrice, id: day, rewards: sell_rewards, price: gold(half_price), isReached: isInStock }],
  ];
}

handle(sevenDay.accSevenCarnival, (player, request) => {
  const { world } = player;
  const { day } = request;
  if (!runningDay(player)) return { remainTime: 0, day: DAYS };
  checkDay(player, request, CARNIVAL);
  const [[loginValue], [chargeValue], achi1Values, achi2Values, [buyValue]] = sectionsOf(player, day).map((entries) =>
    entries.map((it) => new AccSevenCarnivalValue({ id: it.id, state: stateOf(player, day, it) })),
  );
  buyValue.value = OFFERS - sold(world)[day];
  const [type1, type2] = [1, 2].map((group) => (exchanges[`${day}.${group}`] ? 2 : 1));
  const entries = { loginValue, chargeValue, achi1Values, achi2Values, buyValue };
  return { remainTime: secondsLeft(world), day: dayOf(world), suitId: SUIT, type1, type2, ...entries };
});

handle(sevenDay.accSevenCarnivalGet, (player, request) => {
  checkDay(player, request, CARNIVAL);
  const { day, type, id } = request;
  const entries = sectionsOf(player, day).flat();
  const entry = entries.find((it) => it.type === type && it.id === id);
  if (!entry || stateOf(player, day, entry) !== Ready) refuse("22_1_2");
  player.pay(entry.price ?? "");
  taken(player).add(keyOf(day, entry));
  if (type === Claim.HalfPrice) sold(player.world)[day]++;
  return { values: player.give(entry.rewards) };
});

/** What costs nothing on a day of the carnival. */
const giftsOf = (player: Player, day: number) =>
  day <= runningDay(player) && hasOpened(player, CARNIVAL_OPENING)
    ? sectionsOf(player, day)
        .flat()
        .filter((it) => !it.price)
        .map((it) => ({ state: stateOf(player, day, it), rewards: it.rewards }))
    : [];

mailUnclaimed("七日狂欢奖励", (player) => range(1, DAYS).flatMap((day) => giftsOf(player, day)), { days: DAYS });

followRedDots((player) => {
  const isOver = !runningDay(player);
  return [
    [RedSlot.Competition, isOver ? -1 : 0],
    ...carnivalSlots.map((slot, i): [RedSlot, number] => [
      slot,
      isOver ? -1 : Number(giftsOf(player, i + 1).some(isReady)),
    ]),
  ];
});

// The competition

const PLACES = 10;
const PRIZE_MAIL = 11;

/** Simulated players don't play, so their values follow from their level. */
const simulated: Partial<Record<Deed, (level: number) => number>> = {
  reachFloor: (level) => level ** 2 / 12,
  reachTower: (level) => level * 1.5,
  summonHero: (level) => level * 2,
  reachFitness: (level) => level * 3,
  spendGold: (level) => level * 80,
};

const prizeOf = (place: number): string =>
  place > PLACES
    ? list(gold(20), silver(20000))
    : list(gold(Math.round(100 / place) * 10), item(12130, Math.ceil(10 / place)), silver(20000 * (12 - place)));

function rank(world: World, day: number) {
  const deed = row("JsonActivitySevenContest", day)!.deed as Deed;
  const scoreOf = (player: Player): number => {
    const guess = world.players.has(player.id) ? undefined : simulated[deed];
    return guess ? Math.ceil(guess(player.record.level)) : player.deeds.count(deed);
  };
  const all = everybody(world).map((player) => ({ player, value: scoreOf(player) }));
  return all.filter((it) => it.value > 0).sort((a, b) => b.value - a.value);
}

/** The rankings of the days that are over. */
const results = perWorld(() => new Map<number, ReturnType<typeof rank>>());

whenDayEnds((world) => {
  const day = dayOf(world);
  if (day > DAYS) return;
  const ranking = rank(world, day);
  results(world).set(day, ranking);
  const { name } = row("JsonActivitySevenContest", day)!;
  for (const [i, { player }] of ranking.entries()) {
    if (!isSimulated(player)) sendMail(player, PRIZE_MAIL, `您在${name}中名列第${i + 1}。`, prizeOf(i + 1));
  }
});

handle(competition.accSevenConTestInfo, (player, request) => {
  const { world } = player;
  const { day } = request;
  if (!runningDay(player)) return { ctime: -1, day: DAYS + 1, type: DAYS };
  checkDay(player, request, COMPETITION);
  const ranking = results(world).get(day) ?? rank(world, day);
  const own = ranking.findIndex((it) => it.player === player);
  const values = range(1, PLACES + 1).map((id) => {
    const holder = id <= PLACES ? ranking[id - 1] : undefined;
    const held = holder && { role: roleOf(holder.player), value: holder.value };
    return new AccSevenContestValue({ id, rewards: prizeOf(id), ...held });
  });
  const standing = { rank: own + 1, num: ranking[own]?.value ?? 0 };
  return { day: dayOf(world), type: day, ctime: secondsLeft(world), values, ...standing };
});
