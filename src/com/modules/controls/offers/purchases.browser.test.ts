import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { core } from "@com/server/operations/core.ts";
import { host } from "@engine";
import { RechargeResponse } from "@generated/proto/com/data/vo/recharge.ts";
import { game } from "@test/game.ts";
import { afterEach, beforeAll, expect, test, vi } from "vitest";
import { chargeOf } from "./purchases.ts";

const gold = () => DataManager.userValue.gold;
const payments = () => game.sent(core.doRecharge);
let channel: typeof GameConfig.LOGIN_PLATFORM;

/** What the server pushes once a store has been paid. */
const storeDelivers = (payment: Partial<RechargeResponse>) =>
  GlobalModel.instance.rechargeCallback(new RechargeResponse(payment), null);

const useStore = () => (GameConfig.LOGIN_PLATFORM = "corvane_android");

/** What the store's own dialog answers: by default that it was closed without paying. */
function answerOrders(answer: () => Promise<string> = async () => "") {
  useStore();
  return vi.spyOn(host, "request").mockImplementation((service) => (service === "pay" ? answer() : null) as never);
}

beforeAll(async () => {
  await game.enter({ record: { gold: 0 } });
  channel = GameConfig.LOGIN_PLATFORM;
});

afterEach(() => {
  GameConfig.LOGIN_PLATFORM = channel;
  GameConfig.isPay = true;
  vi.restoreAllMocks();
});

test("a shortage of gold leads to the list, where a double tap pays once and uses up the first bonus", async () => {
  await game.open("BuyGoodsView", [3315, 0]);
  await game.tap("BuyGoodsView/Buy");
  await game.tap("BtnCharge");
  await game.reads("ChargeList/1", /首充双倍.*另赠600元宝/);
  await game.tap("ChargeList/1/Buy", { times: 2 });
  expect(await game.dismiss("RewardPopup")).toContain(text("recharge_czcg"));
  expect([payments(), gold()]).toEqual([1, 1200]);
  await game.reads("ChargeList/1", /^600元宝 另赠60元宝/);
  await game.reads("Progress", /VIP1 600\/3000/);
  await game.reads("VipBadge", "VIP1");
});

test("with payments switched off a tap only says so", async () => {
  GameConfig.isPay = false;
  await game.tap("ChargeList/1/Buy");
  await game.sees("充值已关闭");
  expect(payments()).toBe(1);
});

test("a payment whose answer is cut off is found after reconnecting, and not repeated", async () => {
  await game.disturb({ kind: "cut", on: "57-1" });
  await game.tap("ChargeList/2/Buy");
  await game.sees(text("recharge_unconfirmed"));
  await game.until(() => gold() === 3600);
  await game.tap("ChargeList/2/Buy");
  await game.sees(text("recharge_lodeing"));
  await game.sees(text("recharge_check"));
  expect(payments()).toBe(2);
  await game.reads("ChargeList/2", /^1200元宝/);
  await game.tap("RechargePopup/BtnClose");
  await game.gone("BuyGoodsView");
});

test("a payment in a store is delivered by the charge server", async () => {
  useStore();
  await game.open("IncreasingGiftPopup");
  await game.reads("IncreasingGiftPopup/Buy", /1/);
  await game.tap("IncreasingGiftPopup/Buy");
  expect(await game.dismiss("RewardPopup")).toContain(text("superfirstrecharge_successreceive"));
  expect([gold(), payments()]).toEqual([3750, 2]);
  expect(DataManager.userValue.haspay).toBe((await game.player.record()).haspay);
});

test("a store that fails or stays silent is reported, and the offer is locked only while its payment is due", async () => {
  // The notice of an earlier payment
  await game.gone(text("recharge_check"));
  const order = answerOrders(() => Promise.reject(new Error("declined")));
  const orders = () => order.mock.calls.filter(([service]) => service === "pay").length;
  await game.open("IncreasingGiftPopup");
  await game.tap("IncreasingGiftPopup/Buy");
  await game.sees(text("recharge_failed"));

  let close = (_: string) => {};
  answerOrders(() => new Promise((answer) => (close = answer)));
  await game.tap("IncreasingGiftPopup/Buy");
  const back = vi.fn();
  GlobalModel.instance.subscribe("reconnected", back);
  await game.cut();
  await game.until(() => back.mock.calls.length > 0);
  await game.tap("IncreasingGiftPopup/Buy");
  await game.sees(text("recharge_lodeing"));
  close("");
  await game.tap("IncreasingGiftPopup/Buy");
  expect(orders()).toBe(2);
  await game.sees(text("recharge_check"));

  answerOrders();
  await game.tap("IncreasingGiftPopup/Buy");
  expect(orders()).toBe(3);
  await game.sees(text("recharge_pending"));
  await game.gone(text("recharge_pending"));
  await game.cut();
  await game.until(() => back.mock.calls.length > 1);
  await game.pass(6000);
  expect(game.shows(text("recharge_check"))).toBe(false);
});

test("what was paid during an outage arrives after it", async () => {
  useStore();
  let paid = "";
  vi.spyOn(host, "request").mockImplementation(async (service, order) => {
    // The charge server was out of reach, so the store keeps the order.
    if (service === "pay") paid = order;
    return service === "redeliver" ? paid : "";
  });
  const before = gold();
  await game.open("RechargePopup");
  await game.tap("ChargeList/1/Buy");
  await game.cut();
  expect(await game.dismiss("RewardPopup")).toContain(text("recharge_czcg"));
  expect(gold()).toBeGreaterThan(before);
  await game.tap("RechargePopup/BtnClose");
});

test("a payment of the same price for something else is shown, but the screen goes on waiting for its own", async () => {
  const { id, price } = chargeOf(DataManager.getJsonItem("JsonChargeGift", DataManager.increaseGift))!;
  storeDelivers({ chargeId: id, money: price, gold: 20, params: 0 });
  expect(await game.dismiss("RewardPopup")).toContain(text("recharge_czcg"));
  expect(game.shows("IncreasingGiftPopup")).toBe(true);
});

test("a payment that arrives after its screen has closed is shown once, and the offer is asked for again", async () => {
  await game.tap("IncreasingGiftPopup/BtnClose");
  await game.gone("IncreasingGiftPopup");
  const asked = game.sent(core.doGetIncreaseGift);
  storeDelivers({ chargeId: "", money: 6, params: 7302, rewards: "9,99902,15" });
  expect(await game.dismiss("RewardPopup")).toContain(text("superfirstrecharge_successreceive"));
  await game.pass(1000);
  expect([game.shows("RewardPopup"), game.sent(core.doGetIncreaseGift)]).toEqual([false, asked + 1]);
});
