// Activities that reward what a player has paid or spent.
import { ClaimState } from "@com/data/ClaimState.ts";
import { puList } from "@com/server/operations/index.ts";
import { sumOf } from "@com/utils/lists.ts";
import { equip, gold, goldFor, hero, item, list, neat, range, silver, soul } from "@content/tables/rows.ts";
import * as vo from "@generated/proto/com/modules/puList/data/vo.ts";
import { onDeed } from "../../deeds.ts";
import { isReady } from "../../mails.ts";
import { handle, refuse } from "../../operations.ts";
import { paidSince, payments } from "../../payments.ts";
import type { Player } from "../../player.ts";
import { perPlayer } from "../../world.ts";
import { claim, FOREVER, type HubActivity, headOf, named, periodOf, run, stateOf, taken } from "./running.ts";

const spendings = perPlayer((): { time: number; gold: number }[] => []);
onDeed((player, deed, gold) => deed === "spendGold" && spendings(player).push({ time: player.world.now, gold }));
const spentSince = (player: Player, time: number): number =>
  sumOf(spendings(player).map((it) => (it.time >= time ? it.gold : 0)));

/** Goods that are worth about so many yuan, with the activity's own item among them. */
const giftOf = (yuan: number, special: number): string =>
  list(
    item(special, Math.ceil(yuan / 6)),
    silver(neat(yuan * 5000)),
    soul(neat(yuan * 2000)),
    yuan >= 300 ? item(13022, 1) : "",
  );

interface Ladder extends HubActivity {
  needs: number[];
  rewards(need: number): string;
  amountSince(player: Player, time: number): number;
}

const amountOf = (player: Player, it: Ladder): number => it.amountSince(player, periodOf(player, it.days).since);

const tiersOf = (player: Player, it: Ladder) =>
  it.needs.map((needNum) => ({
    needNum,
    rewards: it.rewards(needNum),
    state: stateOf(player, it, needNum, amountOf(player, it) >= needNum),
  }));

function ladder(fields: Ladder): Ladder {
  const made: Ladder = run({ ...fields, tiers: (player) => tiersOf(player, made) });
  return made;
}

const paying = (
  kind: number,
  days: number,
  desc: string,
  needs: number[],
  special: number,
  more: Partial<Ladder> = {},
) =>
  ladder({
    kind,
    group: "recharge",
    days,
    desc,
    needs,
    rewards: (it) => giftOf(it, special),
    amountSince: paidSince,
    ...more,
  });

const spending = (kind: number, days: number, desc: string, needs: number[], special: number) =>
  ladder({
    kind,
    group: "welfare",
    days,
    desc,
    needs,
    rewards: (it) => giftOf(it / 50, special),
    amountSince: spentSince,
  });

const accumulated = [
  paying(1026, 7, "活动期间累计充值达到指定金额，即可领取好礼。", [30, 68, 128, 328, 648], 12082),
  paying(1026, 14, "庆典期间累计充值，另有一份好礼。", [30, 198, 500, 1000], 12186, { name: "庆典累充" }),
];
const permanent = paying(1073, FOREVER, "所有充值永久累计，每档奖励限领一次。", [6, 100, 500, 1000, 3000], 12130);
const rebate = paying(1074, 7, "活动期间累计充值达标，全额返还元宝。", [30, 98, 198, 648], 0, {
  rewards: (yuan) => list(goldFor(yuan), item(12071, yuan * 10)),
});
const daily = [
  paying(1034, 1, "每日充值达到指定金额即可领取，零点重置。", [6, 30, 68, 128], 12082),
  paying(1084, 1, "今日累计充值有礼，零点重置。", [12, 98, 198], 12074),
  paying(1085, 7, "本周累计充值有礼，每七日重置。", [30, 198, 648], 12075),
  paying(1086, 30, "本月累计充值有礼，每三十日重置。", [68, 648, 2000], 12131),
];
const dailySpending = spending(1066, 1, "每日消费元宝达到指定数额即可领取，零点重置。", [100, 500, 1500, 3000], 12186);
const spendingRebate = spending(1005, 7, "活动期间累计消费元宝，即可领取返利。", [500, 2000, 5000, 20000], 12130);

/** The handlers of one pair of operations. All tiers have the same fields, whatever their message is called. */
function answers<Tier>(Value: new (fields: ReturnType<typeof tiersOf>[number]) => Tier, ...ladders: Ladder[]) {
  const info = (player: Player, request: { pid: number }) => {
    const it = named(player, request, ...ladders);
    return {
      ...headOf(player, it),
      chargeNum: amountOf(player, it),
      values: tiersOf(player, it).map((tier) => new Value(tier)),
    };
  };
  return {
    info,
    countedDown(player: Player, request: { pid: number }) {
      const { round, secondsLeft } = periodOf(player, named(player, request, ...ladders).days);
      const { startTime: _, ...reply } = info(player, request);
      return { ...reply, day: round + 1, endTime: secondsLeft };
    },
    claim(player: Player, request: { pid: number; needNum: number; day?: number }) {
      const it = named(player, request, ...ladders);
      if (request.day !== undefined && request.day !== periodOf(player, it.days).round + 1) refuse("22_1_1");
      return claim(
        player,
        it,
        request.needNum,
        tiersOf(player, it).find((tier) => tier.needNum === request.needNum),
      );
    },
  };
}

const ofAccumulated = answers(vo.AccumulativeRechargeValue, ...accumulated);
handle(puList.accumulativeRechargeInfo, ofAccumulated.info);
handle(puList.accumulativeRechargeGet, ofAccumulated.claim);
const ofPermanent = answers(vo.GetMulativeRechargeForeverValue, permanent);
handle(puList.accMultipleReq, ofPermanent.info);
handle(puList.accMultipleGetReq, ofPermanent.claim);
const ofRebate = answers(vo.GetMulativeRechargeForeverValue, rebate);
handle(puList.accMultipleCzkReq, ofRebate.info);
handle(puList.accMultipleGetCzkReq, ofRebate.claim);
const ofDaily = answers(vo.AccDayChargeValue, ...daily);
handle(puList.accDayCharge, ofDaily.countedDown);
handle(puList.accDayChargeGet, ofDaily.claim);
const ofDailySpending = answers(vo.AccDayConsumeValue, dailySpending);
handle(puList.accDayConsume, ofDailySpending.countedDown);
handle(puList.accDayConsumeGet, ofDailySpending.claim);
const ofSpending = answers(vo.AccConsumeInfoValue, spendingRebate);
handle(puList.accConsume, ofSpending.info);
handle(puList.accConsumeGet, ofSpending.claim);

// Single payments of a tier's exact sum.

const SINGLE_CLAIMS = 3;
const single: HubActivity = run({
  kind: 1047,
  group: "recharge",
  days: 7,
  desc: "单笔充值指定金额，即可领取五倍元宝。",
  tiers: (player) => singleTiers(player).flatMap((it) => new Array(waiting(player, it.charge)).fill(it)),
});

/** How many of a tier's gifts wait: one for each payment, up to the limit. */
function waiting(player: Player, charge: number): number {
  const { since } = periodOf(player, single.days);
  const paid = payments(player).filter((it) => it.time >= since && it.yuan === charge).length;
  return Math.min(SINGLE_CLAIMS, paid) - taken(player, single, charge);
}

function singleTiers(player: Player): vo.AccOneChargeValue[] {
  return [6, 30, 68, 128].map((charge) => {
    const claims = taken(player, single, charge);
    const state = claims >= SINGLE_CLAIMS ? ClaimState.Claimed : Number(waiting(player, charge) > 0);
    const rewards = list(goldFor(5 * charge), item(12061, charge * 2));
    return new vo.AccOneChargeValue({ charge, state, num: SINGLE_CLAIMS - claims, rewards });
  });
}

handle(puList.accOneCharge, (player, request) => ({
  ...headOf(player, named(player, request, single)),
  values: singleTiers(player),
}));
handle(puList.accOneChargeGet, (player, request) =>
  claim(
    player,
    named(player, request, single),
    request.charge,
    singleTiers(player).find((it) => it.charge === request.charge),
  ),
);

// Seven days of paying. The luxury package comes with the seventh day's gift if no day was missed.

const DAILY_YUAN = 6;
const LUXURY = list(hero(10235, 1), equip(6011, 1), gold(1000));
const continuous: HubActivity = run({
  kind: 1006,
  group: "recharge",
  days: 7,
  desc: "每日充值可领当日好礼，连充七日再得豪华礼包。",
  isDaily: true,
  tiers: (player) => [giftOfToday(player, 0), { state: giftOfToday(player, 1).state }],
});

function paidOn(player: Player, day: number): number {
  const daysAgo = periodOf(player, 7).day - day;
  return sumOf(payments(player).map((it) => (player.world.daysSince(it.time) === daysAgo ? it.yuan : 0)));
}

function daysOf(player: Player, isBuy: number): vo.AccContinuRechargeValue[] {
  return range(1, 7).map((day) => {
    const state = stateOf(player, continuous, `${day} ${isBuy}`, paidOn(player, day) >= DAILY_YUAN);
    const rewards = giftOf((isBuy ? 24 : 6) * day, [12082, 12186, 12074, 12075, 12131, 12077, 12130][day - 1]);
    return new vo.AccContinuRechargeValue({ day, state, rewards, buyNum: isBuy * 60 * day });
  });
}

function giftOfToday(player: Player, isBuy: number): vo.AccContinuRechargeValue {
  const gift = daysOf(player, isBuy)[periodOf(player, 7).day - 1];
  if (!isBuy && range(1, 7).every((it) => paidOn(player, it) >= DAILY_YUAN)) gift.rewards += `|${LUXURY}`;
  return gift;
}

handle(puList.accContinuRechargeInfo, (player, request) => {
  const { day, since } = periodOf(player, 7);
  return {
    ...headOf(player, named(player, request, continuous)),
    curDay: day,
    curPayNum: paidOn(player, day),
    dayPayNum: DAILY_YUAN,
    chargeNum: paidSince(player, since),
    lastValue: new vo.AccContinuRechargeValue({ rewards: LUXURY }),
    values: daysOf(player, 0),
    buyValues: daysOf(player, 1),
  };
});

handle(puList.accContinuRechargeGet, (player, { pid, day, isBuy }) => {
  named(player, { pid }, continuous);
  const gift = giftOfToday(player, isBuy);
  if (day !== gift.day || !isReady(gift)) refuse("22_1_2");
  if (isBuy) player.pay(gold(gift.buyNum));
  return claim(player, continuous, `${day} ${isBuy}`, gift);
});
