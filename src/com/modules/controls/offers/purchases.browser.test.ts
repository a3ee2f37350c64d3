import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { PlatformManager } from "@com/platform/PlatformManager.ts";
import { core } from "@com/server/operations/core.ts";
import { RechargeResponse } from "@generated/proto/com/data/vo/recharge.ts";
import { game } from "@test/game.ts";
import { afterEach, beforeAll, expect, test, vi } from "vitest";

const gold = () => DataManager.userValue.gold;
const payments = () => game.sent(core.doRecharge);
let channel: typeof GameConfig.LOGIN_PLATFORM;

/** The message that the server sends after a payment in a store. */
const storeDelivers = (payment: Partial<RechargeResponse>) =>
  GlobalModel.instance.rechargeCallback(new RechargeResponse(payment), null);

function useStore(pay: () => Promise<void> = async () => {}) {
  GameConfig.LOGIN_PLATFORM = "zeq_android";
  return vi.spyOn(PlatformManager.instance, "Pay").mockImplementation(pay);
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
  await game.reads("ChargeList/1", /首充双倍.*另赠60元宝/);
  await game.tap("ChargeList/1/Buy", { times: 2 });
  expect(await game.dismiss("RewardPopup")).toContain(text("recharge_czcg"));
  expect([payments(), gold()]).toEqual([1, 120]);
  await game.reads("ChargeList/1", /^60元宝 另赠6元宝/);
  await game.reads("Progress", /VIP1 60\/300/);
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
  await game.sees(text("recharge_arrived"));
  expect([payments(), gold()]).toEqual([2, 360]);
  await game.reads("ChargeList/2", /^120元宝/);
  await game.tap("RechargePopup/BtnClose");
  await game.gone("BuyGoodsView");
});

test("a store that fails or stays silent is reported, and the offer is locked only while its payment is due", async () => {
  const pay = useStore(() => Promise.reject(new Error("declined")));
  await game.open("IncreasingGiftPopup");
  await game.tap("IncreasingGiftPopup/Buy");
  await game.sees(text("recharge_failed"));

  pay.mockResolvedValue();
  await game.tap("IncreasingGiftPopup/Buy");
  await game.tap("IncreasingGiftPopup/Buy");
  expect(pay).toHaveBeenCalledTimes(2);
  await game.sees(text("recharge_pending"));
  await game.tap("IncreasingGiftPopup/Buy");
  expect(pay.mock.calls.at(-1)).toEqual(["com.ubo.7", "7301", "0", ""]);
  expect([pay.mock.calls.length, payments()]).toEqual([3, 2]);
});

test("a payment of the same price for something else is shown, but the screen goes on waiting for its own", async () => {
  storeDelivers({ chargeId: "com.ubo.7", money: 1, gold: 20, params: 0 });
  expect(await game.dismiss("RewardPopup")).toContain(text("recharge_czcg"));
  expect(game.shows("IncreasingGiftPopup")).toBe(true);
});

test("a payment that arrives after its screen has closed is shown once, and the offer is asked for again", async () => {
  await game.tap("IncreasingGiftPopup/BtnClose");
  await game.gone("IncreasingGiftPopup");
  const asked = game.sent(core.doGetIncreaseGift);
  storeDelivers({ chargeId: "", money: 1, params: 7301, rewards: "9,99902,15" });
  expect(await game.dismiss("RewardPopup")).toContain(text("superfirstrecharge_successreceive"));
  await game.pass(1000);
  expect([game.shows("RewardPopup"), game.sent(core.doGetIncreaseGift)]).toEqual([false, asked + 1]);
});
