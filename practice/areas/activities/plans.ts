// What is bought once and pays back later: the growth plans, the cards, and the gift for the first payment.
import { ClaimState } from "@com/data/ClaimState.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { puList } from "@com/server/operations/index.ts";
import { sumOf } from "@com/utils/lists.ts";
import { equip, gold, item, list, silver } from "@content/tables/rows.ts";
import * as vo from "@generated/proto/com/modules/puList/data/vo.ts";
import { eachSecond } from "../../clock.ts";
import { expects, handle, refuse } from "../../operations.ts";
import { payments, sells } from "../../payments.ts";
import type { Player } from "../../player.ts";
import { row, table } from "../../tables.ts";
import { perPlayer } from "../../world.ts";
import { claim, FOREVER, type HubActivity, headOf, named, run, stateOf, take, taken } from "./running.ts";

const chargeOf = (yuan: number, isMonth = 0) =>
  Object.values(table("JsonCharge")).find((it) => it.price === yuan && it.is_month === isMonth)!.id;

// The first payment.

const first: HubActivity = run({
  kind: 1002,
  group: "recharge",
  days: FOREVER,
  desc: "首次充值任意金额，即可领取。",
  icon: [RedSlot.FirstRecharge, 72],
  tiers: (player) => [firstGift(player)],
});

/** In gold, at the prices of the shops. */
const FIRST_GIFT_VALUE = 5000;

const firstGift = (player: Player) => ({
  state: stateOf(player, first, "gift", payments(player).length > 0),
  rewards: list(equip(5011, 1), item(12130, 2), gold(2000), silver(200000)),
});

handle(puList.accFristRecharge, (player, request) => {
  const { name, desc } = headOf(player, named(player, request, first));
  return { name, desc, value: FIRST_GIFT_VALUE, ...firstGift(player) };
});
handle(puList.accFristRechargeReward, (player, request) =>
  claim(player, named(player, request, first), "gift", firstGift(player)),
);

// The growth plans.

const PLAN_VIP = 2;
const PLAN_GOLD = 1000;
const PLAN_YUAN = 68;
const PLAN_PARAMS = 200001;

function plan(kind: number, desc: string): HubActivity {
  const made: HubActivity = run({
    kind,
    group: "recharge",
    days: FOREVER,
    desc,
    icon: [RedSlot.GrowthPlan, 4],
    tiers: (player) => stepsOf(player, made),
  });
  return made;
}
const goldPlan = plan(1003, "购买基金后，每达到指定等级即可领取元宝。");
const paidPlan = plan(1004, "购买计划后，每达到指定等级即可领取元宝。");

const isBought = (player: Player, it: HubActivity): boolean => taken(player, it, "plan") > 0;

const stepsOf = (player: Player, it: HubActivity) =>
  [20, 30, 40, 50, 60, 80, 100].map((level, i) => ({
    level,
    state: stateOf(player, it, level, isBought(player, it) && player.record.level >= level),
    rewards: it === goldPlan ? gold(400 + 100 * i) : list(gold(i < 6 ? 8000 : 20000), item(12130, 1)),
  }));

function planOf(player: Player, it: HubActivity) {
  const { name, desc } = headOf(player, it);
  return { name, desc, isBuy: Number(!isBought(player, it)) };
}

const claimStep = (player: Player, it: HubActivity, level: number) =>
  claim(
    player,
    it,
    level,
    stepsOf(player, it).find((step) => step.level === level),
  );

handle(puList.accGrownPlan, (player, request) => ({
  ...planOf(player, named(player, request, goldPlan)),
  vip: PLAN_VIP,
  goldNum: PLAN_GOLD,
  values: stepsOf(player, goldPlan).map((it) => new vo.AccGrownPlanValue(it)),
}));

handle(puList.accGrownPlanGet, (player, request) => {
  named(player, request, goldPlan);
  if (!request.isBuy) return claimStep(player, goldPlan, request.level);
  expects(request, { level: 0, isBuy: 1 });
  if (player.record.vipLv < PLAN_VIP) refuse(`56_2_2_${PLAN_VIP}`);
  if (isBought(player, goldPlan)) refuse("56_2_3");
  player.pay(gold(PLAN_GOLD));
  take(player, goldPlan, "plan");
  return {};
});

handle(puList.accGrownPlanRmb, (player, request) => ({
  ...planOf(player, named(player, request, paidPlan)),
  money: PLAN_YUAN,
  chargeid: chargeOf(PLAN_YUAN),
  values: stepsOf(player, paidPlan).map((it) => new vo.AccGrownPlanPayValue(it)),
}));
handle(puList.accGrownPlanRmbGet, (player, request) => {
  expects(request, { isBuy: 0 });
  return claimStep(player, named(player, request, paidPlan), request.level);
});

sells((player, { params, charge }) => {
  if (params !== PLAN_PARAMS || charge.price !== PLAN_YUAN) return null;
  if (isBought(player, paidPlan)) refuse("56_2_3");
  take(player, paidPlan, "plan");
  return gold(charge.coins_num);
});

// The month, permanent and week cards, in the order of their types. The gifts are rows of `JsonGifts`.

const cards = [
  { chargeId: chargeOf(30, 1), params: 0, days: 30, bonus: 10, atOnce: 20002, daily: 20005 },
  { chargeId: chargeOf(98), params: 6001, days: FOREVER, bonus: 20, atOnce: 20003, daily: 20006 },
  { chargeId: chargeOf(12), params: 6003, days: 7, bonus: 0, atOnce: 20004, daily: 20007 },
];
const cardActivity: HubActivity = run({
  kind: 1016,
  group: "recharge",
  days: 1,
  icon: [RedSlot.MonthCard, 23],
  tiers: (player) => cardsOf(player),
});
const boughtAt = perPlayer(() => new Map<number, number>());

const cardsOf = (player: Player) =>
  cards.map((card, type) => {
    const time = boughtAt(player).get(type);
    const left = time === undefined ? 0 : Math.max(0, card.days - player.world.daysSince(time));
    const state = left > 0 ? stateOf(player, cardActivity, type, true) : ClaimState.NotYet;
    return { ...card, left, state, rewards: row("JsonGifts", card.daily)!.drop_fix };
  });

function updateBonus(player: Player): void {
  if (boughtAt(player).size === 0) return;
  player.record.mcard = sumOf(cardsOf(player).map((it) => (it.left > 0 ? it.bonus : 0)));
}
eachSecond(updateBonus);

handle(puList.accMonthCard, (player, request) => {
  named(player, request, cardActivity);
  const [month, permanent, week] = cardsOf(player);
  return {
    ...{ mcardPayId: month.chargeId, mcardState: month.state, mcardDay: month.left, mcardExp: month.bonus },
    ...{ gcardPayId: permanent.chargeId, gcardState: permanent.state, gcardExp: permanent.bonus },
    ...{ wcardPayId: week.chargeId, wcardState: week.state, wcardDay: week.left },
  };
});
handle(puList.accMonthCardGet, (player, request) =>
  claim(player, named(player, request, cardActivity), request.type, cardsOf(player)[request.type]),
);

sells((player, { charge, params }) => {
  const type = cards.findIndex((it) => it.chargeId === charge.id && it.params === params);
  if (type < 0) return null;
  if (cardsOf(player)[type].left > 0) refuse("56_2_3");
  boughtAt(player).set(type, player.world.now);
  updateBonus(player);
  return row("JsonGifts", cards[type].atOnce)!.drop_fix;
});
