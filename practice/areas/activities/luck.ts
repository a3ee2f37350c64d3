// Activities of chance: the lucky wheel, the cornucopia and the prayers.
import { RedSlot } from "@com/data/RedSlot.ts";
import { puList } from "@com/server/operations/index.ts";
import { anyOf } from "@com/utils/lists.ts";
import { gold, item, list, range, silver, soul } from "@content/tables/rows.ts";
import * as vo from "@generated/proto/com/modules/puList/data/vo.ts";
import { expects, handle, refuse } from "../../operations.ts";
import type { Player } from "../../player.ts";
import { vipOf } from "../../tables.ts";
import { perPlayer } from "../../world.ts";
import { claim, type HubActivity, headOf, named, periodOf, run, stateOf, take, taken } from "./running.ts";

// The wheel.

const SPIN_PRICE = 100;
const CYCLE = 21;
const slots: [percent: number, rewards: string][] = [
  [1, item(13022, 1)],
  [18, silver(100000)],
  [6, item(12130, 1)],
  [16, item(12071, 500)],
  [4, gold(500)],
  [15, soul(50000)],
  [6, item(12131, 1)],
  [14, item(12061, 100)],
  [8, item(12077, 30)],
  [12, item(12082, 2)],
];
/** Each slot's number, as often as its chance says. */
const draws = slots.flatMap(([percent], i) => new Array<number>(percent).fill(i + 1));

const rigged = perPlayer(() => ({ slot: 0 }));

/** Every spin stops at this slot from now on; 0 leaves it to chance. */
export function rigWheel(player: Player, slot: number): void {
  rigged(player).slot = slot;
}

const wheel: HubActivity = run({
  kind: 1019,
  group: "welfare",
  days: 7,
  desc: "每转必有所得，累计次数另有宝箱。",
  icon: [RedSlot.LuckyWheel, 70],
  tiers: chestsOf,
});

function chestsOf(player: Player): vo.AccLuckyTableProValue[] {
  return [10, 30, 60, 100].map((pro, i) => {
    const state = stateOf(player, wheel, i + 1, taken(player, wheel, "spins") >= pro);
    return new vo.AccLuckyTableProValue({
      id: i + 1,
      pro,
      state,
      rewards: list(item(12130, pro / 10), item(12077, pro)),
    });
  });
}

handle(puList.accLuckyTab, (player, request) => {
  const { name, desc } = headOf(player, named(player, request, wheel));
  const num = taken(player, wheel, "spins");
  const turnValues = slots.map(
    ([rate, rewards], i) => new vo.AccLuckyTableValue({ index: i + 1, rate, rewards, rangValue: String(rate) }),
  );
  const endTime = periodOf(player, wheel.days).secondsLeft;
  return {
    name,
    desc,
    endTime,
    num,
    gold: SPIN_PRICE,
    fixNum: CYCLE - (num % CYCLE),
    turnValues,
    proValues: chestsOf(player),
  };
});

handle(puList.accLuckyTabGet, (player, request) => {
  const { type, num } = request;
  named(player, request, wheel);
  if (type === 2) return claim(player, wheel, num, chestsOf(player)[num - 1]);
  expects(request, { type: 1 });
  if (num !== 1 && num !== 10) refuse("56_2_1");
  player.pay(gold(SPIN_PRICE * num));
  take(player, wheel, "spins", num);
  const stops = range(1, num).map(() => rigged(player).slot || anyOf(draws));
  return { values: stops.map((tid) => Object.assign(player.give(slots[tid - 1][1])[0], { tid })) };
});

// The cornucopia returns between 110 and 150 percent of a rising stake.

const STAKES = [100, 300, 800, 2000, 5000, 10_000];
const DAILY_STAKES = 3;
const MOST_RETURN = 1.5;
const cornucopia: HubActivity = run({
  kind: 1040,
  group: "welfare",
  days: 7,
  tiers(player) {
    const { cnum, buyGold } = stakeOf(player);
    return [{ state: Number(cnum > 0 && buyGold > 0 && player.record.gold >= buyGold) }];
  },
});

function stakeOf(player: Player) {
  const acnum = taken(player, cornucopia, "stakes");
  const buyGold = STAKES[acnum] ?? 0;
  return {
    acnum,
    buyGold,
    getGold: buyGold * MOST_RETURN,
    cnum: DAILY_STAKES - taken(player, cornucopia, player.world.day),
  };
}

handle(puList.accCornucopia, (player, request) => {
  const { startTime, endTime } = headOf(player, named(player, request, cornucopia));
  return { startTime, endTime, maxGold: Math.max(...STAKES) * MOST_RETURN, ...stakeOf(player) };
});

handle(puList.accCornucopiaBuy, (player, request) => {
  named(player, request, cornucopia);
  const { cnum, buyGold } = stakeOf(player);
  if (cnum === 0 || buyGold === 0) refuse("cornucopia_insufficientfrequency");
  player.pay(gold(buyGold));
  for (const what of ["stakes", player.world.day]) take(player, cornucopia, what);
  return { values: player.give(gold(buyGold * (MOST_RETURN - 0.4 * Math.random()))) };
});

// Prayers.

const PRAYER_PRICE = 20;
const blessings = [silver(60000), soul(30000), item(12071, 200), item(12061, 40), item(12082, 1)];
const prayers = run({ kind: 1057, group: "welfare", days: 1 });

const prayersLeft = (player: Player): number => vipOf(player).pray_time - taken(player, prayers, "prayers");

handle(puList.accEatingFruit, (player, request) => {
  named(player, request, prayers);
  return { buyNum: prayersLeft(player), buyGold: PRAYER_PRICE };
});

handle(puList.accEatingFruitBuy, (player, { pid, num }) => {
  named(player, { pid }, prayers);
  if (num < 1 || num > prayersLeft(player)) refuse("puList_gmbz");
  player.pay(gold(PRAYER_PRICE * num));
  take(player, prayers, "prayers", num);
  return { values: player.give(list(...range(1, num).map(() => anyOf(blessings)))) };
});
