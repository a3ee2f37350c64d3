/*
 * Runs purchases through a scripted store around the page and checks what is ordered, what the
 * player is told and when the same thing may be sold again. A tap places an order in `shell`; its
 * result reaches the game through the store's answer, through `notify`, which tells the server
 * directly, or by a later request to the store. `shell.does` replaces single reactions of the
 * store and is emptied before each test, while `openDelivery` decides whether the server can hand
 * out goods. All tests share one session, so they compare order counts with a `before` and have to
 * leave no purchase open.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { openActivity } from "@com/modules/controls/jumps.ts";
import { ActivityId } from "@com/modules/puList/ActivityId.ts";
import { core } from "@com/server/operations/core.ts";
import type * as recharge from "@practice/areas/recharge.ts";
import type { GameDriver } from "@test/GameDriver.ts";
import { game } from "@test/game.ts";
import { broken, silent, TestShell } from "@test/shell.ts";
import { afterEach, beforeAll, beforeEach, expect, test } from "vitest";

// What is bought in the store of the app around the page.

const shell = new TestShell().install();
const orders = () => shell.orders.length;
const notices = ["recharge_pending", "recharge_failed", "recharge_czcg", "charge_notdelivered"] as const;
/**
 * Lists which of the four notices are on the screen now. An empty list after a long wait shows
 * that nothing further is being told.
 */
const told = () => notices.filter((it) => game.shows(text(it)));

const openDelivery = (isOpen: boolean, { player }: GameDriver = game) =>
  player.area<typeof recharge>("recharge").openDelivery(isOpen);

/** The store tells the server by itself. */
const notify = (order: { game_orderid: string }) =>
  fetch("/charge", { method: "POST", body: new URLSearchParams({ game_orderid: order.game_orderid }) });

/** Taps a price while the last purchase has no result, and says that it is meant. */
async function insistOn(button: string): Promise<void> {
  // The tap must raise the question: if the game ordered at once, the second tap would find no
  // button.
  await game.tap(button);
  await game.tap(`CustomAlert/${text("recharge_again")}`);
}

const GIFT = "IncreasingGiftPopup/Buy";
const CARD = "ActivityList/Rows/0/Buy";

/** What can be bought: plain gold again and again, the others once. */
const offers: [name: string, open: () => Promise<unknown>, button: string, next: string | RegExp | null][] = [
  ["plain gold", () => game.open("RechargePopup"), "ChargeList/2/Buy", "￥12"],
  ["a gift", () => game.open("IncreasingGiftPopup"), GIFT, "￥6"],
  ["a card", () => openActivity(ActivityId.MonthCard), CARD, null],
  ["the trading pass", () => game.open("TradeCardPopup"), "TradeCardPopup/Yes", null],
];

// Later tests raise the level to 31, 42 and 50, and the gifts on offer follow it, so the order of
// the tests matters.
beforeAll(() => game.enter({ record: { level: 30 } }));
beforeEach(() => {
  shell.does = {};
});
afterEach(async () => {
  await game.closeAll();
  // The player is back, and no order stays open for so long.
  shell.uncover();
  // Without this wait, an order left open by one test could raise a question in the next.
  await game.later({ minutes: 1 });
});

test("a payment that names only its price is not for the card that was cancelled before", async () => {
  await game.take(["unnamedPayments"]);
  shell.does = { pay: () => "" };
  await openActivity(ActivityId.MonthCard);
  await game.tap(CARD);
  await game.sees(text("recharge_pending"));
  shell.does = {};
  await game.open("RechargePopup");
  await game.reads("ChargeList/4", /首充双倍/);
  // At the rate of ￥12 for 1200 gold, these 3000 cost ￥30, just like the card. By its price alone
  // the payment would fit either.
  await game.tap("ChargeList/4/Buy");
  await game.dismiss("RewardPopup");
  await game.reads("ChargeList/4", /^3000元宝 另赠300元宝/);
  await game.tap("RechargePopup/BtnClose");
  // The card still shows its price, so it hasn't been taken as bought.
  await game.reads(CARD, "￥30");
});

test.each(offers)("%s is told once, though the store answers late, or not at all", async (_, open, button, next) => {
  await game.take(["unnamedPayments"]);
  shell.does = { pay: silent };
  const [before, { haspay }] = [orders(), DataManager.userValue];
  await open();
  await game.keepTapping(button, 400, 8);
  // Of the eight taps only the first orders, as what is on its way isn't sold again.
  expect(orders()).toBe(before + 1);
  const order = shell.orders.at(-1)!;
  await notify(JSON.parse(order.text));
  await game.dismiss("RewardPopup");
  expect(DataManager.userValue.haspay).toBeGreaterThan(haspay);

  // Nothing else has to wait for the store, and its answer ends no other payment.
  await game.closeAll();
  await open();
  if (next) {
    await game.reads(button, next);
    await game.tap(button);
    // The server's notice has settled the first order although the store never answered it, so
    // this one needs no question.
    expect(orders()).toBe(before + 2);
  } else expect(game.shows(button)).toBe(false);
  order.answer("");
  // The first order now ends twice over, once as cancelled and once as paid. Neither may end the
  // second order, which is still open, or bring a second reward.
  order.answer(order.text);
  await game.pass(10_000);
  expect([told(), game.shows("RewardPopup")]).toEqual([[], false]);
  if (!next) return;
  shell.pay(shell.orders.at(-1)!);
  await game.dismiss("RewardPopup");
});

test("what was paid while nobody could deliver it isn't sold again", async () => {
  await openDelivery(false);
  await game.open("IncreasingGiftPopup");
  // Both counts run through the whole session, so only their growth says something about this
  // test.
  const [before, confirmed] = [orders(), shell.asked("authorize").length];
  await game.tap(GIFT);
  await game.sees(text("charge_notdelivered"));
  await game.gone(text("charge_notdelivered"));
  await game.pass(10_000);
  expect(told()).toEqual([]);
  await game.tap(GIFT);
  await game.sees(text("charge_notdelivered"));
  // The second tap has repeated the notice and placed no order.
  expect(orders()).toBe(before + 1);
  await openDelivery(true);
  await game.dismiss("RewardPopup");
  await game.pass(10_000);
  expect(told()).toEqual([]);
  // The payment was confirmed to the store once, however long it had to wait for its goods.
  expect(shell.asked("authorize")).toHaveLength(confirmed + 1);
});

test("what has arrived all the same can be bought again before its receipt is delivered", async () => {
  await game.open("RechargePopup");
  await openDelivery(false);
  await game.tap("ChargeList/1/Buy");
  await game.sees(text("charge_notdelivered"));
  const [before, order] = [orders(), shell.orders.at(-1)!];
  await openDelivery(true);
  await notify(JSON.parse(order.text));
  // Delivery was open just long enough for the server's notice. The goods have come, but the
  // receipt that the game itself holds still can't be handed in.
  await openDelivery(false);
  await game.dismiss("RewardPopup");
  shell.does = { pay: silent };
  await game.tap("ChargeList/1/Buy");
  // The goods count as the end of the purchase, not the receipt, so the entry is free again.
  expect(orders()).toBe(before + 1);

  // The receipt may also come last.
  const next = shell.orders.at(-1)!;
  await openDelivery(true);
  await notify(JSON.parse(next.text));
  await game.dismiss("RewardPopup");
  await openDelivery(false);
  // This time the order is reversed: the goods are there first, and then the store's answer
  // arrives while delivery is closed. It must not block the entry as an undelivered payment.
  next.answer(next.text);
  await game.pass(16_000);
  await game.tap("ChargeList/1/Buy");
  expect(orders()).toBe(before + 2);
  await openDelivery(true);
  shell.pay(shell.orders.at(-1)!);
  await game.dismiss("RewardPopup");
});

test.each<[string, () => Promise<unknown>, string, boolean]>([
  ["plain gold", () => game.open("RechargePopup"), "ChargeList/2/Buy", true],
  ["a gift", () => game.open("IncreasingGiftPopup"), GIFT, true],
  ["a card", () => openActivity(ActivityId.MonthCard), "ActivityList/Rows/1/Buy", false],
])("%s that was paid unheard isn't sold again, and comes when the player is back", async (_, open, button, next) => {
  shell.does = { pay: silent };
  await open();
  const before = orders();
  for (const tellsReturn of [true, false]) {
    // The card is gone after the first round, so only what can be bought repeatedly goes through
    // the round without a told return.
    if (!tellsReturn && !next) break;
    await game.tap(button);
    shell.cover();
    shell.charge(shell.orders.at(-1)!);
    await game.pass(20_000);
    if (tellsReturn) shell.uncover();
    else await game.tap(button);
    // In the first round the return brings the goods. In the second nobody reports it, and the tap
    // itself has to find the payment instead of ordering again.
    await game.dismiss("RewardPopup");
    await game.pass(10_000);
    expect([told(), game.shows("RewardPopup")]).toEqual([[], false]);
    await game.closeAll();
    await open();
  }
  // One order a round: two for gold and the gift, one for the card.
  expect(orders()).toBe(before + (next ? 2 : 1));
  if (!next) expect(game.shows(button)).toBe(false);
});

test("goods that come long after the charge server's answer are sold and told once", async () => {
  await game.open("RechargePopup");
  const before = orders();
  await game.disturb({ kind: "delay", on: "57-1", ms: 20_000 });
  await game.tap("ChargeList/3/Buy");
  await game.keepTapping("ChargeList/3/Buy", 1500, 10);
  // The goods are held back for 20 seconds, yet the ten further taps neither order nor raise a
  // question: the purchase is known to be on its way.
  expect([orders(), game.shows("CustomAlert")]).toEqual([before + 1, false]);
  await game.dismiss("RewardPopup");
  await game.tap("ChargeList/3/Buy");
  expect(orders()).toBe(before + 2);
  await game.dismiss("RewardPopup");
});

test("who comes back from the store can buy anything else at once, but not by the tap that has closed it", async () => {
  shell.does = { pay: silent };
  await game.open("RechargePopup");
  const before = orders();
  await game.tap("ChargeList/5/Buy");
  await game.tap("ChargeList/2/Buy");
  // Another entry asks too while the player isn't known to be back. Waiting places no order, so
  // the count stays at one.
  await game.tap(text("recharge_wait"));
  shell.cover();
  await game.pass(3000);
  shell.uncover();
  // This tap follows the return at once. The "pause" listener has just called
  // `attention.answered()`, so the tap counts as the rest of the one that closed the store, and
  // buys nothing.
  await game.tapAtOnce("ChargeList/5/Buy", 200);
  await game.pass(1000);
  expect(orders()).toBe(before + 1);
  await game.tap("ChargeList/2/Buy");
  // Now that the return is known, a different entry is ordered without a question.
  expect(orders()).toBe(before + 2);

  // Not every shell tells when he is back.
  await game.pass(5000);
  await insistOn("ChargeList/5/Buy");
  expect(orders()).toBe(before + 3);
  // The first of this test's three orders is paid last, and still brings its goods after two newer
  // ones.
  shell.pay(shell.orders[before]!);
  await game.dismiss("RewardPopup");
});

test.each([
  ["can be asked", true, "corvane_android"],
  ["can be asked", false, "corvane_android"],
  ["can't be asked", true, "nirlo_android"],
  ["can't be asked", false, "nirlo_android"],
] as const)(
  "a store that %s, and a shell that tells the return (%s): whoever wants the same again is asked, unless he has paid",
  async (_, tellsReturn, platform) => {
    const { LOGIN_PLATFORM } = GameConfig;
    // The platform decides how the store is treated, so it is put back at the end for the tests
    // that follow.
    GameConfig.LOGIN_PLATFORM = platform;
    await game.open("RechargePopup");
    const before = orders();
    for (const pay of [() => "", silent, silent]) {
      shell.does = { pay };
      // The first round finds nothing open and orders at once. The second follows a cancelled
      // order and the third a silent one, and both have to insist.
      await (orders() === before ? game.tap("ChargeList/2/Buy") : insistOn("ChargeList/2/Buy"));
      if (tellsReturn) shell.cover();
      await game.pass(6000);
      if (tellsReturn) shell.uncover();
    }
    expect(orders()).toBe(before + 3);
    const order = shell.orders.at(-1)!;
    const payment = shell.charge(order);
    // The tap falls between the payment and the store's answer. A question raised here has to
    // close by itself once its reason has gone, and no fourth order may follow.
    await game.tapMeanwhile("ChargeList/2/Buy");
    await game.pass(600);
    order.answer(payment);
    await game.dismiss("RewardPopup");
    await game.pass(10_000);
    expect([orders(), told(), game.shows("CustomAlert")]).toEqual([before + 3, [], false]);
    GameConfig.LOGIN_PLATFORM = LOGIN_PLATFORM;
  },
);

test("an iPhone tells the game, too, that its player is back", async () => {
  const { os } = GameConfig;
  GameConfig.os = "ios";
  shell.does = { pay: silent };
  await game.open("RechargePopup");
  const before = orders();
  await game.tap("ChargeList/2/Buy");
  shell.cover();
  await game.pass(60_000);
  // The payment is made while the store still covers the game, so the return is what makes the
  // game look for it.
  shell.charge(shell.orders.at(-1)!);
  shell.uncover();
  await game.dismiss("RewardPopup");
  await game.tap("ChargeList/5/Buy");
  shell.cover();
  shell.uncover();
  await game.tap("ChargeList/2/Buy");
  // The second order was left unpaid, but the reported return lets a different entry through
  // without a question: three orders in all.
  expect(orders()).toBe(before + 3);
  shell.pay(shell.orders.at(-1)!);
  await game.dismiss("RewardPopup");
  GameConfig.os = os;
});

test("a store that is out of order, or silent when it has nothing to give, locks nothing", async () => {
  await game.open("IncreasingGiftPopup");
  const before = orders();
  shell.does = { pay: broken, redeliver: broken };
  await game.tap(GIFT);
  await game.sees(text("recharge_failed"));
  shell.does = { pay: silent, redeliver: silent };
  await game.tap(GIFT);
  // The order may come only after the silent store has been given some time, so the test waits for
  // the count instead of reading it at once.
  await game.until(() => orders() === before + 2);
  shell.pay(shell.orders.at(-1)!);
  await game.dismiss("RewardPopup");
});

test("what the charge server refuses is on sale again, and what it never takes is after a day", async () => {
  // The parts are joined in the order in which a later test splits them: player, server, time,
  // charge id, gift. This receipt names player 0 and server 1.
  const refused = JSON.stringify({ game_orderid: `0_1_${Date.now()}_com.ubo.1_0_0` });
  shell.does = { pay: () => refused, redeliver: () => refused };
  await game.open("RechargePopup");
  const before = orders();
  await game.tap("ChargeList/1/Buy");
  await game.sees(text("recharge_failed"));
  await game.gone(text("recharge_failed"));
  await game.pass(10_000);
  // The store offers the same refused receipt again on request, but the failure isn't told a
  // second time.
  expect(told()).toEqual([]);
  shell.does = {};
  await openDelivery(false);
  await game.tap("ChargeList/1/Buy");
  await game.sees(text("charge_notdelivered"));
  await game.tap("ChargeList/1/Buy");
  // The refused order has freed the entry for this second one. The undelivered second order blocks
  // it, so the last tap adds nothing.
  expect(orders()).toBe(before + 2);
  await game.later({ days: 1 });
  await game.tap("ChargeList/1/Buy");
  // After a day the undelivered payment no longer holds the entry back.
  expect(orders()).toBe(before + 3);
  await openDelivery(true);
  await game.later({ minutes: 1 });
  // Both the second and the third order are delivered in the end, so the day's wait has lost no
  // payment.
  for (const _ of [1, 2]) await game.dismiss("RewardPopup");
});

test("an earlier order's end isn't taken for that of the present one", async () => {
  shell.does = { pay: silent };
  await game.open("IncreasingGiftPopup");
  await game.tap(GIFT);
  await game.pass(60_000);
  await insistOn(GIFT);
  const [first, second] = shell.orders.slice(-2);
  first!.answer("");
  // The first order's cancellation leaves the second in doubt, so the game still asks. If it had
  // ended the second, this tap would have ordered a third.
  await game.tap(GIFT);
  await game.tap(text("recharge_wait"));
  expect(shell.orders.at(-1)).toBe(second);
  await game.pass(10_000);
  expect(told()).toEqual([]);
  shell.pay(second!);
  await game.dismiss("RewardPopup");
});

test("who has paid after all, though the store's dialog had closed, gets his goods", async () => {
  shell.does = { pay: () => "" };
  await game.open("RechargePopup");
  await game.tap("ChargeList/1/Buy");
  await game.sees(text("recharge_pending"));
  // The empty answer has already ended the order as not paid, and a payment for it is accepted all
  // the same.
  shell.pay(shell.orders.at(-1)!);
  await game.dismiss("RewardPopup");
});

test("what was paid during an outage arrives after it", async () => {
  const { gold } = DataManager.userValue;
  await game.open("RechargePopup");
  // The store has been paid, but its answer is lost.
  shell.does = { pay: silent, redeliver: () => shell.orders.at(-1)!.text };
  await game.tap("ChargeList/1/Buy");
  // The connection drops while the store is silent. The receipt is there only for a game that asks
  // the store again.
  await game.cut();
  expect(await game.dismiss("RewardPopup")).toContain(text("recharge_czcg"));
  expect(DataManager.userValue.gold).toBeGreaterThan(gold);
});

test("a payment for something else is shown, but the screen waits for its own, also after it has closed", async () => {
  await game.open("IncreasingGiftPopup");
  shell.does = { pay: silent };
  await game.tap(GIFT);
  const order = JSON.parse(shell.orders.at(-1)!.text);
  const [player, server, time, chargeId, gift] = order.game_orderid.split("_");
  // `time` is a string, so `+ 1` appends a digit: "1700" would become "17001". That gives an id of
  // its own, and the zeros in place of the gift make it a plain purchase of the same charge entry.
  await notify({ game_orderid: [player, server, time + 1, chargeId, 0, 0].join("_") });
  expect(await game.dismiss("RewardPopup")).toContain(text("recharge_czcg"));
  expect([game.shows("IncreasingGiftPopup"), Number(gift)]).toEqual([true, DataManager.increaseGift]);
  await game.tap("IncreasingGiftPopup/BtnClose");
  await game.gone("IncreasingGiftPopup");
  // Counted after the popup has closed, so the one further request below can only come from the
  // gift's own payment.
  const asked = game.sent(core.doGetIncreaseGift);
  await notify(order);
  expect(await game.dismiss("RewardPopup")).toContain(text("superfirstrecharge_successreceive"));
  await game.pass(1000);
  expect([game.shows("RewardPopup"), game.sent(core.doGetIncreaseGift)]).toEqual([false, asked + 1]);
  expect(DataManager.userValue.haspay).toBe((await game.player.record()).haspay);
});

test("who was out of reach when his goods came is told, and may buy more", async () => {
  await game.open("RechargePopup");
  const before = orders();
  await game.disturb({ kind: "lose", on: "57-1" });
  await game.tap("ChargeList/2/Buy");
  await game.cut();
  await game.tap(`CustomAlert/${text("common_comfirmlabel")}`);
  // The goods themselves are not shown, as their message was lost. The alert after reconnecting
  // stands in for the reward popup, and the total paid has to match the server's record.
  expect(game.shows("RewardPopup")).toBe(false);
  expect(DataManager.userValue.haspay).toBe((await game.player.record()).haspay);
  await game.tap("ChargeList/2/Buy");
  await game.dismiss("RewardPopup");
  expect(orders()).toBe(before + 2);
});

test("a level that comes during the payment changes neither what is bought, nor whether it is delivered", async () => {
  shell.does = { pay: silent };
  await game.open("Pass");
  await game.tap("BtnUnlock");
  await game.tap("PassPopup/Buy");
  // The level rises between the order and its payment, so the purchase has to keep to what was on
  // offer when it was tapped.
  await game.player.change({ level: 31 });
  await game.until(() => DataManager.userValue.level === 31);
  shell.pay(shell.orders.at(-1)!);
  await game.dismiss("RewardPopup");
  await game.gone("BtnUnlock");
});

test("a new level's gift doesn't take the place of the one that is shown", async () => {
  const reach = async (level: number) => {
    await game.player.change({ level });
    GlobalModel.instance.doActUpgradeGift(DataManager.userValue.id, 1);
  };
  const tips = (level: number) => text("puList_ddjs", level);
  await reach(42);
  await game.pass(1000);
  await game.open("UpgradeLimitedTimeGiftPopup");
  await game.sees(tips(42));
  await game.pass(3000);
  const before = orders();
  await reach(50);
  await game.until(() => GlobalModel.instance.upgradeGiftInfoResponse!.values.length > 1);
  // The tap comes right after the second gift has arrived, when a popup that had switched to it
  // would sell the wrong one.
  await game.tapAtOnce("UpgradeLimitedTimeGiftPopup/Buy", 100);
  await game.dismiss("RewardPopup");
  expect(orders()).toBe(before + 1);
  await game.open("UpgradeLimitedTimeGiftPopup");
  // The gift of level 42 is sold, so the popup moves on to 50. Had the tap bought the newer gift,
  // 50 would not be left to show.
  await game.sees(tips(50));
});
