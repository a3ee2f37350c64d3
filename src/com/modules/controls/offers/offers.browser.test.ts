/*
 * Plays the shop's offers through the running game with taps on its own nodes, and judges them by
 * the gold that comes or goes, the red dots and what the screen reads. All tests share the one
 * player who enters before the first, and the game's clock only moves forward. What one test buys,
 * and the days it lets pass, is therefore the starting point of the next, so their order matters.
 * Most purchases run through `take` inside `goldOf`, while `expectRefused` skips the buttons and
 * orders directly.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { core } from "@com/server/operations/core.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";
import { buy, type Offer } from "./purchases.ts";

/**
 * A function, so that each use reads the current values and not those from the start of a test.
 */
const user = () => DataManager.userValue;
/**
 * 1 while the dot is lit and 0 while it isn't.
 */
const dot = (slot: RedSlot) => user().ext_icon[slot];

/** How much gold something brings; negative for what it costs. */
async function goldOf(action: () => Promise<unknown>): Promise<number> {
  // The number is kept, not the user, so a later change of the user can't move the starting point.
  const before = user().gold;
  await action();
  // The action must not end before the gold has changed, or the difference is 0. `take` sees to
  // that by dismissing the reward.
  return user().gold - before;
}

/**
 * Only for buttons whose success ends in a `RewardPopup`. Without one there is nothing to dismiss.
 */
async function take(button: string): Promise<void> {
  await game.tap(button);
  await game.dismiss("RewardPopup");
}

/** Pays for what no button offers any more. */
async function expectRefused(offer: Offer): Promise<void> {
  // Two plain numbers, so the comparison below is with the values from before the order.
  const before = [user().gold, user().haspay];
  buy(await game.screen("HangupThree"), offer);
  await game.sees(text("recharge_failed"));
  expect([user().gold, user().haspay]).toEqual(before);
  // The message must be gone before the next call, which would otherwise take the old one for its
  // own.
  await game.gone(text("recharge_failed"));
}

beforeAll(() => game.enter({ veteran: true }));

test("an entry to what is only for sale is marked until the player has looked at it, and again on the next day", async () => {
  const offers = [RedSlot.StraightPackage, RedSlot.VipGift, RedSlot.TradeCard];
  // The filter keeps the order of `offers`, so the full list can be compared as it stands.
  const marked = () => offers.filter(showsDot);
  expect(marked()).toEqual(offers);
  for (const [entry, goods] of [
    ["直冲大礼包", "PackageList/Rows/0"],
    ["特权礼包", "ActivityList/Rows/0"],
    ["通商令", "TradeCardPopup/Benefits"],
  ] as const) {
    await game.tap(entry);
    await game.sees(goods);
    await game.closeAll();
  }
  expect(marked()).toEqual([]);
  // Having looked must outlast a broken connection: after the cut no mark may return on the same
  // day.
  await game.cut();
  await game.settle(5000);
  expect([marked(), await game.wrongDots()]).toEqual([[], []]);
  await game.later({ days: 1 });
  expect(marked()).toEqual(offers);
});

test("a VIP gift is sold once, and one above the player's level leads to the recharge list", async () => {
  await game.tap("VipBadge");
  // The popup opens at the player's own level, so this also states that he starts at VIP 5.
  await game.reads("LevelTitle", "VIP5特权");
  const price = DataManager.getJsonItem("JsonVipLevelup", 5)!.gold_cost;
  expect(await goldOf(() => take("VIPPrivilegePopup/Buy"))).toBe(-price);
  // `Buy` shows at a count of 0 and `Bought` at any other, so the two change places once the gift
  // is paid.
  await game.reads("Bought", text("shop_alreadybuy"));
  expect(game.shows("VIPPrivilegePopup/Buy")).toBe(false);

  // The tabs begin with level 0, so tab 6 is VIP 6. That is above the player's 5, and `Buy` opens
  // the prompt instead of spending gold.
  await game.tap("TabList/6");
  await game.tap("VIPPrivilegePopup/Buy");
  await game.tap("IfRechargePopup/Confirm");
  await take("ChargeList/7/Buy");
  await game.tap("RechargePopup/BtnClose");
  await game.gone("RechargePopup");
  await game.reads("VipName", "VIP6");
  // The recharge has made him VIP 6. The level shown is no longer above his own, and the same
  // button now buys.
  await take("VIPPrivilegePopup/Buy");
  await game.tap("VIPPrivilegePopup/BtnClose");
});

test("the super first recharge pays one day at a time, and its icon leaves with the last", async () => {
  await game.until(() => dot(RedSlot.SuperFirstRecharge) === 1);
  await game.tap("超级首充");
  expect(await goldOf(() => take("Receive1"))).toBe(1000);
  await game.tap("Gifts/Recharge");
  await game.sees(text("superfirstrecharge_receivedtoday"));
  await game.tap("BtnBack");

  // Two days on, all three days of a gift are due. One claim is made already, so the tabs have 2,
  // 3 and 3 left, 8 together.
  await game.later({ days: 2 });
  await game.tap("超级首充");
  // With day 3 claimed before day 2, the main button must not ask for day 3 again.
  for (const [tab, days] of [2, 3, 3].entries()) {
    for (let day = 0; day < days; day++) {
      await game.tap(`Gifts/TabList/${tab}`);
      await take("Gifts/Recharge");
    }
  }
  await game.tap("BtnBack");
  await game.gone("超级首充");
});

test("a straight package is sold once a period", async () => {
  await game.tap("Btnzcdlb");
  await game.reads("Period", /\d{4}-\d\d-\d\d 0\d:00 至 \d{4}/);
  expect(await goldOf(() => take("PackageList/Rows/0/Buy"))).toBe(600);
  await game.reads("PackageList/Rows/0/Limit", text("puList_ygm"));
  // The request needs the `pid` of the running activity, which is only known from the list.
  const { pid } = DataManager.PuList!.find((it) => it.activityId === 1067)!;
  // The same package once more, ordered past the row that has already swapped its button for the
  // limit text.
  await expectRefused({ chargeId: "com.ubo.1", money: 6, params: 6, pid });
  await game.later({ days: 1 });
  await game.sees("PackageList/Rows/0/Buy");
  await game.tap("BtnBack");
});

test("online rewards count down behind the closed popup, and their icon leaves with the last", async () => {
  for (const minutes of [1, 5, 10, 20, 30]) {
    await game.open("OnlineRewardsPopup");
    await game.sees("End");
    // While the time runs there is neither a dot nor a button to claim with.
    expect([dot(RedSlot.OnlineRewards), game.shows("ReceivePrize")]).toEqual([0, false]);
    // Closed before the time passes, because the dot has to light up without the popup's help.
    await game.tap("BtnBack");
    await game.later({ minutes });
    await game.until(() => dot(RedSlot.OnlineRewards) === 1);
    await game.open("OnlineRewardsPopup");
    await take("ReceivePrize");
    if (minutes === 30) await game.sees(text("onlinerewards_nothing"));
    await game.tap("BtnBack");
  }
  await game.gone("在线奖励");
});

test("silver that costs more each time is only sold at the price on the screen", async () => {
  await game.take(["risingPrices"]);
  await game.tap("CityUserInfoView/Silver");
  // `gold` stays at the amount from before the first purchase, so `spent` is the sum of all that
  // follow.
  const { gold } = DataManager.userValue;
  const spent = () => gold - DataManager.userValue.gold;
  await game.reads("Price1", "20");
  await game.disturb({ kind: "delay", on: "56-3", ms: 1500 });
  await game.tapMeanwhile("DiamondsBuy", 500);
  await game.until(() => spent() > 0);
  await game.tapMeanwhile("DiamondsBuy", 100);
  await game.answered();
  // Two taps, but only 20 gone. The second came while the screen still said 20 though the next
  // silver cost 40, so it must not buy.
  expect(spent()).toBe(20);
  await game.reads("Price1", "40");
  // Without the new prices the next tap only asks for them.
  await game.disturb({ kind: "refuse", on: "56-3", times: 2 });
  await game.tap("DiamondsBuy");
  await game.tap("DiamondsBuy");
  await game.reads("Price1", "60");
  // 20 and 40: of the two taps above just one has bought, at the price that was shown, and the
  // next costs 60.
  expect(spent()).toBe(60);
  await game.tap("SilverTreasurePopup/BtnClose");
});

test("free silver returns while the popup is open, and purchases end in the recharge prompt", async () => {
  expect(dot(RedSlot.Silver)).toBe(1);
  await game.tap("CityUserInfoView/Silver");
  await game.tap("Receive");
  // The wait is four hours, so the clock reads 04 at its very start and 03 from then on.
  await game.reads("Receive", /^0[34]:/);
  expect(dot(RedSlot.Silver)).toBe(0);
  await game.pass(1000);
  await game.tapAt({ x: 129, y: 801 });
  await game.sees(text("shop_notreceive"));
  await game.later({ hours: 4 });
  await game.reads("Receive", text("shop_receive"));
  expect(dot(RedSlot.Silver)).toBe(1);

  expect(await goldOf(() => game.tapTwice("VIPBuy"))).toBe(-100);
  const limit = Number(await game.read("SurplusNum1"));
  // Uses up what the screen says is left. The next tap then costs nothing and brings the prompt.
  for (let i = 0; i < limit; i++) await game.tap("DiamondsBuy");
  expect(await goldOf(() => game.tap("DiamondsBuy"))).toBe(0);
  await game.tap("GoToRechargePopup/Cancel");
  await game.tap("SilverTreasurePopup/BtnClose");
});

test("the purchase dialog keeps within the limit, and closes when the goods arrive", async () => {
  const row = DataManager.getJsonItem("JsonShop", 3315)!;
  // The row belongs to the table that the whole game reads, so its limits are kept here and put
  // back at the end.
  const { times_limit_every, times_limit } = row;
  Object.assign(row, { times_limit_every: 20, times_limit: 16 });
  // The second number is how many are bought already: 16 of 16 leaves none.
  await game.open("BuyGoodsView", [3315, 16]);
  const asked = game.sent(core.doGetBuyShop);
  await game.tap("BuyGoodsView/Buy");
  await game.sees(text("shop_insufficientfrequency"));
  // No request has gone out, so the dialog itself has refused.
  expect(game.sent(core.doGetBuyShop)).toBe(asked);

  await game.open("BuyGoodsView", [3315, 1]);
  await game.tap("+10");
  await game.reads("BuyGoodsView/Price", "220");
  // One is bought already, so 15 remain. The count goes from 1 to 11, for 220, and then stops at
  // 15 instead of 21, for 300.
  await game.tap("+10");
  expect(await goldOf(() => take("BuyGoodsView/Buy"))).toBe(-300);
  await game.gone("BuyGoodsView");
  Object.assign(row, { times_limit_every, times_limit });
});

test("the creation gift can be left only after a claim, or after a refusal", async () => {
  game.allowRefusal(core.doCreatGift);
  // `with` returns a copy, so the client's own array stays as it is until the change arrives.
  await game.player.change({ extFirst: user().ext_First.with(8, 1) });
  await game.open("CreateGiftPopup");
  // This tap must leave the popup open, since the claim below is made in it.
  await game.tapAt({ x: 320, y: 1100 });
  expect(await goldOf(() => take("CreateGiftPopup/Receive"))).toBeGreaterThan(0);
  await game.open("CreateGiftPopup");
  await game.tap("CreateGiftPopup/Receive");
  await game.sees(text("57_10_1"));
  await game.tap("CreateGiftPopup/BtnClose");
  await game.gone("CreateGiftPopup");
});

test("a level gift is sold once, and the lineup's button counts down until the rest expire", async () => {
  await game.player.change({ level: 100 });
  await game.until(() => user().level === 100);
  await game.pass(1000);
  GlobalModel.instance.doActUpgradeGift(user().id, 1);
  await game.tap("阵容");
  // A day has just begun to run, so the hours read 24 or 23.
  await game.reads("UpgradeGiftTime", /^2[34]:/);
  await game.tap("BtnUpgradeGift");
  // The popup starts with the gift of the highest id. The cheaper one is then chosen by its tab.
  await game.reads("UpgradeLimitedTimeGiftPopup/Buy", "￥128");
  await game.tap("封侯拜将礼包");
  expect(await goldOf(() => take("UpgradeLimitedTimeGiftPopup/Buy"))).toBe(15000);
  await game.gone("UpgradeLimitedTimeGiftPopup");
  await game.tap("BtnUpgradeGift");
  await game.reads("UpgradeLimitedTimeGiftPopup/Buy", "￥128");
  // The sold gift has left the list, and the popup is back at the one that remains.
  expect(game.shows("封侯拜将礼包")).toBe(false);

  await game.later({ days: 1 });
  // Nobody closes it: the countdown does when it ends.
  await game.gone("UpgradeLimitedTimeGiftPopup");
  await game.gone("BtnUpgradeGift");
});

test("the increasing gift goes through its stages, and its button leaves with the last", async () => {
  for (const price of [1, 6, 12, 18, 30, 68, 98, 128]) {
    // Waiting for the name makes sure that the next stage has come before the button is tapped.
    await game.reads("IncreasingGiftName", `${price}元礼包`);
    await game.tap("BtnIncreasingGift");
    // 150 gold for each unit of the price, from 150 for the first stage to 19200 for the last.
    expect(await goldOf(() => take("IncreasingGiftPopup/Buy"))).toBe(price * 150);
    await game.gone("IncreasingGiftPopup");
  }
  await game.gone("BtnIncreasingGift");
  await game.tap("BtnSetUp");
  await game.reads("CustomizedPopup/Content", /专属定制/);
  await game.tap("CustomizedPopup/BtnClose");
  await game.open("HangupThree");
  // Two stages that are already behind the player, ordered without their button, must cost and
  // bring nothing.
  await expectRefused({ chargeId: "com.ubo.7", money: 1, params: 7301 });
  await expectRefused({ chargeId: "com.ubo.10", money: 98, params: 330307 });
});

test("the full-VIP prompt closes when it is paid, and the chat's prompt names its sum", async () => {
  await game.open("ActivityTipsPopup");
  // 万 is ten thousand, so the 14080 gold that follow are announced as 1.4万.
  await game.reads("ActivityTipsPopup/Frame", /1.4万/);
  expect(await goldOf(() => take("ActivityTipsPopup/Recharge"))).toBe(14080);
  await game.gone("ActivityTipsPopup");
  await game.open("UnlockChatPopup", 68);
  await game.sees(text("27_1_10", 68));
  await game.tap(text("common_gochargelabel"));
  await game.tap("RechargePopup/BtnClose");
});
