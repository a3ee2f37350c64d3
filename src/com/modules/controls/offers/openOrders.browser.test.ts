import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { openActivity } from "@com/modules/controls/jumps.ts";
import { ActivityId } from "@com/modules/puList/ActivityId.ts";
import { union } from "@com/server/operations/index.ts";
import { ticker } from "@engine";
import type * as recharge from "@practice/areas/recharge.ts";
import { press, release } from "@test/finger.ts";
import { game } from "@test/game.ts";
import { areaOf, middleOf } from "@test/nodes.ts";
import { silent, TestShell } from "@test/shell.ts";
import { afterEach, beforeAll, beforeEach, expect, test } from "vitest";

// Whoever taps a price while an earlier order is open.

const shell = new TestShell().install();
const orders = () => shell.orders.length;

/**
 * The button that orders in spite of the open order. Seeing it also stands for seeing the
 * question.
 */
const QUESTION = "CustomAlert/仍要购买";
const LIST = "ChargeList/2/Buy";

beforeAll(async () => {
  await game.enter({ veteran: true });
  // The envelopes are sold inside a union, so a second player founds one and the first joins it.
  const leader = await game.join({ nickname: "子龙", veteran: true });
  await leader.ask(union.unionCreateReq, { name: "兄弟会", desc: "同生共死", icon: 0, applyType: 0, applyNum: 1 });
  await game.tap("军团");
  await game.tap("UnionList/Rows/0/BtnUnion");
  await game.sees("Crest/UnionName");
  await game.closeAll();
});
beforeEach(() => {
  // The store takes an order and says nothing, which keeps the order open for as long as the test
  // wants.
  shell.does = { pay: silent };
  // Set before each test, since some switch to a platform whose store can't be asked about an
  // order.
  GameConfig.LOGIN_PLATFORM = "corvane_android";
});
afterEach(async () => {
  await game.closeAll();
  await forget();
});

/** The player is back, and nothing is open any more. */
async function forget(): Promise<void> {
  // The return comes first and the minute after it. Without both, the next test's first tap could
  // meet a question about this one's order.
  shell.uncover();
  await game.later({ minutes: 1 });
}

async function openLevelGift(level: number): Promise<void> {
  await game.player.change({ level });
  await game.until(() => DataManager.userValue.level === level);
  GlobalModel.instance.doActUpgradeGift(DataManager.userValue.id, 1);
  // The popup closes itself when it finds no gift, so the reply must be there before it opens.
  await game.pass(1000);
  await game.open("UpgradeLimitedTimeGiftPopup");
}

const openPass = async () => {
  await game.open("Pass");
  await game.tap("BtnUnlock");
};
const openEnvelopes = async () => {
  await game.open("UnionJoin");
  await game.tap("TabList/envelopes");
};

/** All places in which prices lie. */
const prices: [name: string, open: () => Promise<unknown>, ...buttons: string[]][] = [
  ["gold", () => game.open("RechargePopup"), ...[0, 1, 2, 3, 4, 5].map((it) => `ChargeList/${it}/Buy`)],
  ["a gift", () => game.open("IncreasingGiftPopup"), "IncreasingGiftPopup/Buy"],
  ["a level's gift", () => openLevelGift(90), "UpgradeLimitedTimeGiftPopup/Buy"],
  ["cards", () => openActivity(ActivityId.MonthCard), ...[0, 1, 2].map((it) => `ActivityList/Rows/${it}/Buy`)],
  ["packages", () => openActivity(ActivityId.StraightPackage), ...[0, 1].map((it) => `ActivityList/Rows/${it}/Buy`)],
  ["more packages", () => game.tap("直冲大礼包"), ...[0, 1].map((it) => `PackageList/Rows/${it}/Buy`)],
  ["a plan", () => openActivity(ActivityId.PaidGrowthPlan), "GrowthPlanPanel/buy"],
  ["the highest VIP level", () => game.open("ActivityTipsPopup"), "ActivityTipsPopup/Recharge"],
  ["the trading pass", () => game.open("TradeCardPopup"), "TradeCardPopup/Yes"],
  ["the battle pass", openPass, "PassPopup/Buy"],
  ["an envelope", openEnvelopes, "BuyGold"],
];

test.each(prices)("%s: a thumb that taps on around the price while the store opens orders once", async (...row) => {
  // The first entry only serves the title of the test.
  const [, open, ...buttons] = row;
  for (const [i, button] of buttons.entries()) {
    await open();
    // Measured before the tap, because the thumb goes on hitting this place whatever then lies
    // there.
    const { x, y } = middleOf(areaOf(await game.sees(button)));
    const before = orders();
    await game.tap(button);
    // Four more taps on the spot, then to its sides, above and below, and across the corners,
    // where neighbouring prices may lie.
    for (const [across, down] of [
      [0, 0],
      [0, 0],
      [0, 0],
      [0, 0],
      [-60, 0],
      [60, 0],
      [0, -60],
      [0, 60],
      [-90, -90],
      [90, 90],
    ] as const)
      await game.keepTappingAt({ x: x + across, y: y + down }, 2000, 1);
    // The button's name is compared too, so that a failure tells which price it was.
    expect([button, orders()]).toEqual([button, before + 1]);

    // Not every shell tells when he is back.
    const tellsReturn = i % 2 === 0;
    if (tellsReturn) shell.cover();
    shell.pay(shell.orders.at(-1)!);
    if (tellsReturn) shell.uncover();
    await game.dismiss("RewardPopup");
    // Time for anything late: a second order, a question or a second reward would show by now.
    await game.pass(6000);
    expect([orders(), game.shows("CustomAlert"), game.shows("RewardPopup")]).toEqual([before + 1, false, false]);
    await game.closeAll();
  }
});

test("a store that can't be asked, and answers seconds after the return, sells nothing twice", async () => {
  GameConfig.LOGIN_PLATFORM = "nirlo_android";
  await game.open("RechargePopup");
  const before = orders();
  await game.tap(LIST);
  shell.cover();
  await game.pass(20_000);
  // The money is taken here, but the game isn't told until `answer` below.
  const payment = shell.charge(shell.orders.at(-1)!);
  shell.uncover();
  await game.pass(1000);
  // He is back, and the store hasn't answered yet: these taps are the ones that could buy twice.
  await game.keepTapping(LIST, 1000, 3);
  shell.orders.at(-1)!.answer(payment);
  await game.dismiss("RewardPopup");
  await game.gone("CustomAlert");
  expect(orders()).toBe(before + 1);
});

test("a store that says first that it was closed, and then what was paid, sells nothing twice", async () => {
  await game.open("RechargePopup");
  const before = orders();
  await game.tap(LIST);
  // An empty answer is what a closed store gives. It doesn't prove that nothing was paid, so the
  // next tap on the same price brings the question.
  shell.orders.at(-1)!.answer("");
  await game.tap(LIST);
  // Real money is never taken from a finger that has just come.
  await game.tapAtOnce(QUESTION, 600);
  expect(orders()).toBe(before + 1);
  // The first order is paid after all. Its goods arrive, and the question goes without an answer.
  shell.pay(shell.orders.at(-1)!);
  await game.dismiss("RewardPopup");
  expect([orders(), game.shows("CustomAlert")]).toEqual([before + 1, false]);
});

test("three purchases in a row need no question", async () => {
  // Without a `pay` of the test's own the shell completes each order by itself, so none is open at
  // the next tap.
  shell.does = {};
  await game.open("RechargePopup");
  const before = orders();
  for (const button of [LIST, LIST, "ChargeList/4/Buy"]) {
    await game.tap(button);
    await game.dismiss("RewardPopup");
  }
  expect(orders()).toBe(before + 3);
});

test("whoever cancels in a silent store that can't be asked buys again at once, after one question", async () => {
  GameConfig.LOGIN_PLATFORM = "nirlo_android";
  await game.open("RechargePopup");
  for (const tellsReturn of [true, false]) {
    const before = orders();
    await game.tap(LIST);
    if (tellsReturn) shell.cover();
    await game.pass(3000);
    if (tellsReturn) shell.uncover();
    // Taken right after the return. The limit below holds the second that passes next, so the
    // question may take up to 1.5 seconds more.
    const { now } = ticker;
    await game.pass(1000);
    await game.tap(LIST);
    await game.tap(QUESTION);
    // The first order and the one that the question has let through.
    expect(orders()).toBe(before + 2);
    expect(ticker.now - now).toBeLessThan(2500);
    // Another offer is no question for whoever is known to be back.
    if (tellsReturn) {
      shell.cover();
      shell.uncover();
      await game.pass(1000);
    }
    await game.tap("ChargeList/4/Buy");
    // If the shell doesn't tell of the return, he may still be in the store, and even another
    // offer needs the question.
    if (!tellsReturn) await game.tap(QUESTION);
    expect(orders()).toBe(before + 3);
    // `afterEach` runs only after both rounds, so the first must clear its open orders itself.
    await forget();
  }
});

test("a question about a gift goes when that comes, though the player may be in the store for something else", async () => {
  await game.open("IncreasingGiftPopup");
  await game.tap("IncreasingGiftPopup/Buy");
  // Kept now, because the last order is soon the one from the recharge list.
  const gift = shell.orders.at(-1)!;
  await game.open("RechargePopup");
  await game.tap(LIST);
  await game.tap(QUESTION);
  await game.closeAll();
  await game.open("IncreasingGiftPopup");
  await game.tap("IncreasingGiftPopup/Buy");
  await game.sees(QUESTION);
  // Only the gift is paid. The other order stays open, and the question about the gift must go all
  // the same.
  shell.pay(gift);
  await game.dismiss("RewardPopup");
  await game.pass(1000);
  expect(game.shows(QUESTION)).toBe(false);
});

test("a question that goes at the return leaves no price to the finger that is on its way to it", async () => {
  await game.open("RechargePopup");
  const before = orders();
  await game.tap(LIST);
  await game.tap(LIST);
  // Where the button for waiting lies. Once the question is gone, the same place belongs to what
  // was behind it.
  const place = middleOf(areaOf(await game.sees(`CustomAlert/${text("recharge_wait")}`)));
  shell.cover();
  await game.pass(3000);
  shell.uncover();
  await game.until(() => !game.shows(QUESTION));
  // About as long as a finger needs that has already set out for the button.
  await game.pass(450);
  press(place);
  release(place);
  await game.pass(300);
  expect(orders()).toBe(before + 1);
  // It isn't dead for long.
  await game.pass(1000);
  // A second later a price takes a tap at once, so the pause after a question is short.
  await game.tapAtOnce("ChargeList/4/Buy", 0);
  await game.pass(300);
  expect(orders()).toBe(before + 2);
});

test("whoever has been in the store for an hour is asked before it has answered", async () => {
  await game.open("RechargePopup");
  const before = orders();
  await game.tap(LIST);
  await game.later({ hours: 1 });
  for (const button of [LIST, "ChargeList/4/Buy"]) {
    await game.tap(button);
    // Choosing to wait closes the question and orders nothing, for the same price as for another.
    await game.tap(text("recharge_wait"));
  }
  expect(orders()).toBe(before + 1);
  shell.pay(shell.orders.at(-1)!);
  await game.dismiss("RewardPopup");
});

test("the goods of one order leave the next one of the same on its way", async () => {
  await game.open("RechargePopup");
  const before = orders();
  await game.tap(LIST);
  await game.tap(LIST);
  await game.tap(QUESTION);
  const delivery = game.player.area<typeof recharge>("recharge");
  // Holds the goods back, so that both orders are paid and neither is delivered.
  await delivery.openDelivery(false);
  for (const order of shell.orders.slice(before)) shell.pay(order);
  await game.pass(1000);
  await delivery.openDelivery(true);
  const { game_orderid } = JSON.parse(shell.orders[before]!.text);
  // Reports the first order again while delivery is open. It closes right after, so the goods of
  // the second stay held back.
  await fetch("/charge", { method: "POST", body: new URLSearchParams({ game_orderid }) });
  await delivery.openDelivery(false);
  await game.dismiss("RewardPopup");
  await game.tap(LIST);
  // The second order is paid but still on its way, so a tap names the missing delivery instead of
  // opening a third.
  await game.sees(text("charge_notdelivered"));
  expect(orders()).toBe(before + 2);
  await delivery.openDelivery(true);
  await game.dismiss("RewardPopup");
});

test("whoever has cancelled one purchase, and has seen the goods of another, has missed none when the line breaks", async () => {
  // The store answers at once that it was closed, so this order ends without a payment.
  shell.does = { pay: () => "" };
  await game.open("RechargePopup");
  await game.tap(LIST);
  shell.does = {};
  await game.tap("ChargeList/4/Buy");
  await game.dismiss("RewardPopup");
  await game.cut();
  await game.pass(5000);
  // The goods he has seen belong to the paid order, and the cancelled one has none to miss, so the
  // new connection brings no message.
  expect(game.shows("CustomAlert")).toBe(false);
  await game.tap(LIST);
  // The cancelled order was for this same price, which is why it still asks here.
  await game.tap(QUESTION);
  await game.dismiss("RewardPopup");
});

test("a level gift that ends isn't sold any more, but delivered to whoever has ordered it before", async () => {
  await openLevelGift(100);
  const before = orders();
  // One minute of the gift's day is left.
  await game.later({ hours: 23, minutes: 59 });
  // The first tap orders, and the second meets the open order and brings the question.
  for (const _ of [1, 2]) await game.tap("UpgradeLimitedTimeGiftPopup/Buy");
  await game.sees(QUESTION);
  // The gift runs out. Its countdown closes the popup, and the question has to go with it, or it
  // could still sell the gift.
  await game.pass(60_000);
  expect([game.shows(QUESTION), game.shows("UpgradeLimitedTimeGiftPopup"), orders()]).toEqual([
    false,
    false,
    before + 1,
  ]);
  shell.pay(shell.orders.at(-1)!);
  await game.dismiss("RewardPopup");
  // The payment comes after the end, but the order was placed before it, so it must not count as
  // failed.
  expect(game.shows(text("recharge_failed"))).toBe(false);
});
