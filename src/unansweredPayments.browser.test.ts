import { openActivity } from "@com/modules/controls/jumps.ts";
import { ActivityId } from "@com/modules/puList/ActivityId.ts";
import { checkIn, dailyTreasure, explore, mysteriousShop, puList } from "@com/server/operations/index.ts";
import type { Fault } from "@practice/faults.ts";
import { game } from "@test/game.ts";
import type { Address, Opening } from "@test/payments.ts";
import type { Target } from "@test/targets.ts";
import { afterEach, beforeAll, expect, test } from "vitest";

// A payment gets no answer, and neither do the screens when they ask what holds now. The price watch of the driver sees
// to it that nothing is paid by the old number.

beforeAll(async () => {
  await game.enter({ veteran: true, goods: "9,99902,99999" });
  await game.take(["risingPrices"]);
  await game.later({ days: 8 });
  await game.open("MysteriousShop");
  for (let i = 0; i < 3; i++) await game.tap("MysteriousShopModule/BtnBuy");
  await game.open("CheckIn");
  await game.tap("可补签");
  await game.tap("CustomAlert/BtnCancel");
  await game.dismiss("RewardPopup");
  await game.closeAll();
});
afterEach(async () => {
  await game.calm();
  await game.closeAll();
});

const fault = (kind: Fault["kind"], { dest, cmd }: Address, times = 1): Fault => ({
  kind,
  on: `${dest}-${cmd}`,
  times,
});

const bowl = () => openActivity(ActivityId.Cornucopia);

const offers: [name: string, Opening, dialog: Target | null, pay: Target, Address, Fault][] = [
  [
    "the merchant's refresh",
    () => game.open("MysteriousShop"),
    null,
    "MysteriousShopModule/BtnBuy",
    mysteriousShop.MysteriousShopRefreshReq,
    fault("refuse", mysteriousShop.MysteriousShopInfoReq, 2),
  ],
  ["the bowl", bowl, null, "GetTreasure", puList.accCornucopiaBuy, fault("lose", puList.accCornucopia, 2)],
  [
    "attempts at a treasure",
    () => game.open("DailyTreasure"),
    "Increases",
    "NumAddCutPopup/Buy",
    dailyTreasure.purchases,
    fault("lose", dailyTreasure.dailytreasure, 2),
  ],
  [
    "levy cards",
    () => game.open("Explore"),
    "ExploreView/Buy",
    "NumAddBuyPopup/Buy",
    explore.buyexplore,
    fault("lose", explore.explore),
  ],
  [
    "a missed day",
    () => game.open("CheckIn"),
    "可补签",
    "CustomAlert/BtnCancel",
    checkIn.signNorma,
    fault("refuse", checkIn.checkIn, 2),
  ],
];

test.each(offers)("%s: the next one is paid by its own price", async (_, open, dialog, pay, request, trouble) => {
  const buy = async (): Promise<boolean> => {
    const sent = game.sent(request);
    if (dialog) await game.tap(dialog);
    await game.tap(pay);
    return game.sent(request) > sent;
  };
  await open();
  await game.sees(dialog ?? pay);
  await game.disturb(fault("lose", request), trouble);
  expect(await buy()).toBe(true);
  await game.pass(50_000);
  // Whoever taps in vain soon can pay.
  for (let taps = 1; !(await buy()); taps++) {
    expect(taps).toBeLessThan(4);
    await game.pass(2000);
  }
  await game.pass(1000);
  while (game.shows("RewardPopup")) await game.dismiss("RewardPopup");
});

test("an activity that the server no longer describes sells nothing, and the others do", async () => {
  const { accCornucopiaBuy: buy, accCornucopia: ask, accExcessGiftBuy: other } = puList;
  await game.later({ days: 1 });
  await bowl();
  await game.sees("GetTreasure");
  await game.disturb(fault("lose", buy), fault("refuse", ask, 1e9));
  await game.tap("GetTreasure");
  await game.pass(20_000);
  const sent = [buy, other].map((it) => game.sent(it));
  await game.keepTapping("GetTreasure", 1200, 5);
  await openActivity(ActivityId.DayGift);
  await game.tap("ActivityList/Rows/1/Buy");
  await game.tap("GiftConfirmPopup/Confirm");
  await game.dismiss("RewardPopup");
  expect([buy, other].map((it, i) => game.sent(it) - sent[i]!)).toEqual([0, 1]);
});
