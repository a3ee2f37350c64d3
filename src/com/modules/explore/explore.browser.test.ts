/*
 * Plays the explore screen in a running game with one player. The tests must run in order, because
 * each starts from the attempts, cards, VIP level and ticked box that the one before it left. The
 * clock is moved on by hand, and every half hour below the cap brings one attempt back.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import type { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { explore } from "@com/server/operations/index.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

// A veteran explores until nothing is left, and waits for more.

const { userValue } = DataManager;
const redDot = () => userValue.ext_icon[RedSlot.Explore];
const start = () => game.tap("ExploreView/Explore");

beforeAll(async () => {
  await game.enter({ veteran: true });
  const held = await game.player.countOf(6, 12076);
  // A card left in the bag would turn the notice about used-up attempts into an offer of cards,
  // and would shift the card counts read further down.
  if (held > 0) await game.player.take(`6,12076,${held}`);
  await game.tap("玩法");
  await game.tap("TabList/Tab1");
});

test("each tap explores, and the attempts come back one after the other", async () => {
  await game.reads("nun", "15/15");
  await game.gone("FrequencyResponse");
  await game.tap("ExploreView/Explore", { times: 2 });
  await game.sees("RewardPopup2");
  await game.reads("nun", "13/15");
  // Leaves up to ten seconds between the answer and this reading.
  await game.reads("FrequencyResponse", /00:(30:00|29:5)/);
  await game.later({ minutes: 30 });
  await game.reads("nun", "14/15");
  await game.later({ minutes: 30 });
  await game.reads("nun", "15/15");
  expect(game.sent(explore.explorebutton)).toBe(2);
});

test("from VIP 5 on, one tap spends all attempts", async () => {
  await game.player.change({ vipLv: 4 });
  await game.tap("Check");
  await game.sees("VIP5开启一键探索");
  await game.player.change({ vipLv: 5 });
  // The box stays ticked from here on, so later taps also spend all that is held.
  await game.tap("Check");
  await start();
  await game.reads("nun", "0/15");
  await start();
  await game.sees("探索次数已用完，可购买征收令补充");
});

test("the red dot stays out until the next attempt is due", async () => {
  await game.tap("TabList/Tab0");
  await game.pass(1000);
  // Leaving the screen only sets a timer for the dot; it must not light at once.
  expect(redDot()).toBe(0);
  await game.later({ minutes: 30 });
  await game.until(() => redDot() === 1, "for the red dot");
  await game.tap("TabList/Tab1");
  await game.reads("nun", "1/15");
  await start();
  await game.reads("nun", "0/15");
});

test("bought levy cards fill the attempts up, the last one past the cap", async () => {
  const { gold } = userValue;
  await game.tap("Buy");
  await game.tap("NumAddBuyPopup/Plus");
  await game.tap("NumAddBuyPopup/Plus");
  await game.tap("NumAddBuyPopup/Buy");
  await game.reads("kpNum", "征收令：3");
  expect(gold - userValue.gold).toBe(150);

  await start();
  // Max is 2 of the 3 cards: with 0 of 15 attempts, 15 / 10 rounds up to 2, which gives 20.
  await game.tap("NumAddBuyPopup/Max");
  await game.tap("NumAddBuyPopup/Buy");
  await game.reads("nun", "20/15");
  await game.reads("kpNum", "征收令：1");
  await game.gone("FrequencyResponse");
  expect(redDot()).toBeGreaterThan(0);
});

test("a levy card from the bag adds to the attempts that have come back meanwhile", async () => {
  await start();
  await game.reads("nun", "0/15");
  await game.tap("背包");
  await game.later({ hours: 8 });
  await game.tap(text("common_xn"));
  await game.tap(["BagList", { row: (it: GoodsData) => it.resourceValue.id === 12076 }]);
  await game.tap("UseButton");
  await game.until(() => DataManager.getDirectByIdNum(12076) === 0);
  await game.open("Explore");
  // Eight hours hold sixteen half hours, but recovery stops at 15; the card then adds its 10.
  await game.reads("nun", "25/15");
  await game.reads("kpNum", "征收令：0");
});
