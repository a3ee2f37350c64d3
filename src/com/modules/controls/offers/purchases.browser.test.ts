/*
 * Plays real-money purchases in a running game and checks that a player who keeps tapping pays
 * once for what he meant. One session, entered with no gold, serves the tests in order, so gold,
 * used-up bonuses and the count of recharge requests carry over: the second and third tests build
 * on the first. The later ones compare with a count taken just before. Several payments go through
 * while their answer is cut off.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { openActivity } from "@com/modules/controls/jumps.ts";
import { ActivityId } from "@com/modules/puList/ActivityId.ts";
import { core } from "@com/server/operations/core.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

const gold = () => DataManager.userValue.gold;
const payments = () => game.sent(core.doRecharge);

beforeAll(() => game.enter({ record: { gold: 0 } }));

test("a shortage of gold leads to the list, where a double tap pays once and uses up the first bonus", async () => {
  await game.open("BuyGoodsView", [3315, 0]);
  await game.tap("BuyGoodsView/Buy");
  await game.tap("BtnCharge");
  await game.reads("ChargeList/1", /首充双倍.*另赠600元宝/);
  await game.tap("ChargeList/1/Buy", { times: 2 });
  expect(await game.dismiss("RewardPopup")).toContain(text("recharge_czcg"));
  // The first purchase of an entry is doubled: 600 + 600 = 1200. A second payment from the double
  // tap would show in both numbers.
  expect([payments(), gold()]).toEqual([1, 1200]);
  await game.reads("ChargeList/1", /^600元宝 另赠60元宝/);
  await game.reads("Progress", /VIP1 600\/3000/);
  await game.reads("VipBadge", "VIP1");
});

test("with payments switched off a tap only says so", async () => {
  GameConfig.isPay = false;
  await game.tap("ChargeList/1/Buy");
  await game.sees("充值已关闭");
  // Still the one payment of the first test.
  expect(payments()).toBe(1);
  GameConfig.isPay = true;
});

test("a payment whose answer is cut off is found after reconnecting, and not repeated", async () => {
  await game.disturb({ kind: "cut", on: "57-1" });
  await game.tap("ChargeList/2/Buy");
  await game.sees(text("quotes_unanswered"));
  // The payment counts although its answer was cut off: 1200 from before, plus 1200 doubled by
  // this entry's own first bonus, makes 3600.
  expect([payments(), gold()]).toEqual([2, 3600]);
  await game.reads("ChargeList/2", /^1200元宝/);
  await game.tap("RechargePopup/BtnClose");
  await game.gone("BuyGoodsView");
});

test.each([
  ["ActivityTipsPopup", "Recharge"],
  ["IncreasingGiftPopup", "Buy"],
  ["UpgradeLimitedTimeGiftPopup", "Buy"],
] as const)(
  "%s sells nothing else to a finger that goes on after a payment without an answer",
  async (popup, button) => {
    await game.player.change({ level: 50 });
    await game.until(() => DataManager.userValue.level === 50);
    GlobalModel.instance.doActUpgradeGift(DataManager.userValue.id, 1);
    // A second gift has to be at hand, or the tapping finger would have nothing else to buy.
    await game.until(() => GlobalModel.instance.upgradeGiftInfoResponse!.values.length > 1);
    await game.open(popup);
    const before = payments();
    await game.disturb({ kind: "cut", on: "57-1" });
    await game.drum(`${popup}/${button}`, 2000, () => !game.shows(popup));
    expect(payments()).toBe(before + 1);
    await game.tap("CustomAlert/确定");
  },
);

test("a finger that goes on after a payment without an answer doesn't pay for the next package", async () => {
  await openActivity(ActivityId.StraightPackage);
  await game.reads("ActivityList/Rows/0/Buy", "￥1");
  const before = payments();
  await game.disturb({ kind: "cut", on: "57-1" });
  await game.keepTapping("ActivityList/Rows/0/Buy", 2000, 7);
  expect(payments()).toBe(before + 1);
  await game.sees(text("quotes_unanswered"));
});
