// The daily check-in in cycles of thirty days, and the deluxe track for recharging day after day.
import { ClaimState } from "@com/data/ClaimState.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { checkIn } from "@com/server/operations/index.ts";
import { gold, item, list, range, silver, soul } from "@content/tables/rows.ts";
import { SignChargeValue, SignNormalValue } from "@generated/proto/com/modules/checkIn/data/vo.ts";
import { mailUnclaimed } from "../mails.ts";
import { handle, refuse } from "../operations.ts";
import { payments } from "../payments.ts";
import { goodsOf, type Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
import { hasOpened, row } from "../tables.ts";
import { perDay, perPlayer } from "../world.ts";

const OPENING = 11;
const CYCLE = 30;
const FREE_MAKE_UPS = 1;
const TOP_TIER = 7;
const Day = { ToCome: 0, Today: 1, Missed: 2, Signed: 3 };

const days = range(1, CYCLE);

function rewardOf(day: number): string {
  const week = Math.ceil(day / 7);
  const gifts = [gold(20 * week), silver(20000 * week), item(12071, 200 * week), item(12082, week)];
  return [...gifts, soul(20000 * week), item(12061, 30 * week), item(12130, week)][(day - 1) % 7];
}

const cycles = perPlayer(() => new Map<number, { signed: Set<number>; free: number }>());

function cycleOf(player: Player) {
  const age = player.world.daysSince(player.world.startedAt);
  const number = Math.floor(age / CYCLE);
  const cycle = cycles(player).get(number) ?? { signed: new Set<number>(), free: FREE_MAKE_UPS };
  cycles(player).set(number, cycle);
  const today = (age % CYCLE) + 1;
  const stateOf = (day: number): number => {
    if (cycle.signed.has(day)) return Day.Signed;
    return day === today ? Day.Today : day < today ? Day.Missed : Day.ToCome;
  };
  return { cycle, today, stateOf };
}

handle(checkIn.checkIn, (player) => {
  const { cycle, stateOf } = cycleOf(player);
  const values = days.map((id) => new SignNormalValue({ id, state: stateOf(id), rewards: rewardOf(id) }));
  return { values, passcheckFreeNum: cycle.free };
});

handle(checkIn.signNorma, (player, { day, isPatch }) => {
  const { cycle, stateOf } = cycleOf(player);
  const wanted = days.filter(
    (it) => (isPatch === 2 || it === day) && stateOf(it) === (isPatch ? Day.Missed : Day.Today),
  );
  if (wanted.length === 0) refuse("22_1_2");
  if (isPatch) {
    const free = Math.min(cycle.free, wanted.length);
    const [price] = goodsOf(row("JsonConsumeItem", 7003)!.info);
    player.pay(gold(price.num * (wanted.length - free)));
    cycle.free -= free;
  }
  for (const it of wanted) cycle.signed.add(it);
  return { values: player.give(wanted.map(rewardOf).join("|")) };
});

const deluxe = perDay(() => ({ isClaimed: false }));

/** Today's tier: one more than the days in a row, up to yesterday, on which the player has paid. */
function tierOf(player: Player): SignChargeValue {
  const paidDaysAgo = new Set(payments(player).map((it) => player.world.daysSince(it.time)));
  let id = 1;
  while (id < TOP_TIER && paidDaysAgo.has(id)) id++;
  const state = deluxe(player).isClaimed
    ? ClaimState.Claimed
    : paidDaysAgo.has(0)
      ? ClaimState.Ready
      : ClaimState.NotYet;
  return new SignChargeValue({ id, state, rewards: list(gold(30 * id), item(12082, id), item(12061, 20 * id)) });
}

mailUnclaimed("豪华签到奖励", (player) => [tierOf(player)]);

handle(checkIn.signCharge, (player) => ({ chargeNum: 1, value: tierOf(player) }));

handle(checkIn.signChargeGet, (player, { day }) => {
  const { id, state, rewards } = tierOf(player);
  if (id !== day || state !== ClaimState.Ready) refuse("22_1_2");
  deluxe(player).isClaimed = true;
  return { values: player.give(rewards ?? "") };
});

followRedDots((player) => {
  const { today, stateOf } = cycleOf(player);
  const isWaiting = stateOf(today) === Day.Today || tierOf(player).state === ClaimState.Ready;
  return [[RedSlot.CheckIn, Number(hasOpened(player, OPENING) && isWaiting)]];
});
