/*
 * Buys things whose reply gets lost, then buys them again and expects a second request to go out.
 * The cases share one player, whom `beforeAll` prepares, so what one case spends or buys is still
 * there in the next. A row of the tables tells how to open a screen, what to tap and which
 * operation must be sent; `buy` does the tapping and counts. `afterEach` calms the game and closes
 * its windows before the next row begins.
 */
import { openActivity } from "@com/modules/controls/jumps.ts";
import { ActivityId } from "@com/modules/puList/ActivityId.ts";
import { checkIn, core, dailyTreasure, explore, hangup, mysteriousShop, puList } from "@com/server/operations/index.ts";
import type { Fault } from "@practice/faults.ts";
import { game } from "@test/game.ts";
import type { Address, Opening } from "@test/payments.ts";
import type { Target } from "@test/targets.ts";
import { afterEach, beforeAll, expect, test } from "vitest";

// A payment gets no answer. The price watch of the driver sees to it that nothing is paid by the old number.

beforeAll(async () => {
  await game.enter({ veteran: true, goods: "9,99902,99999" });
  await game.take(["risingPrices"]);
  await game.later({ days: 8 });
  await game.open("MysteriousShop");
  for (let i = 0; i < 3; i++) await game.tap("MysteriousShopModule/BtnBuy");
  await game.open("CheckIn");
  // `BtnCancel` is the button that pays in this alert, as in the row of the missed day below, so
  // one day is already bought here.
  await game.tap("可补签");
  await game.tap("CustomAlert/BtnCancel");
  await game.dismiss("RewardPopup");
  await game.closeAll();
});
afterEach(async () => {
  await game.calm();
  await game.closeAll();
});

/**
 * With `times` left at 1 the fault strikes the first purchase only, and the second one can get its
 * answer.
 */
const fault = (kind: Fault["kind"], { dest, cmd }: Address, times = 1): Fault => ({
  kind,
  on: `${dest}-${cmd}`,
  times,
});

const bowl = () => openActivity(ActivityId.Cornucopia);

/**
 * `dialog` is tapped before `pay`; it is null where the opened screen itself has the button that
 * pays.
 */
type Offer = [name: string, Opening, dialog: Target | null, pay: Target, Address];

const offers: Offer[] = [
  [
    "the merchant's refresh",
    () => game.open("MysteriousShop"),
    null,
    "MysteriousShopModule/BtnBuy",
    mysteriousShop.MysteriousShopRefreshReq,
  ],
  ["the bowl", bowl, null, "GetTreasure", puList.accCornucopiaBuy],
  [
    "attempts at a treasure",
    () => game.open("DailyTreasure"),
    "Increases",
    "NumAddCutPopup/Buy",
    dailyTreasure.purchases,
  ],
  ["levy cards", () => game.open("Explore"), "ExploreView/Buy", "NumAddBuyPopup/Buy", explore.buyexplore],
  ["a missed day", () => game.open("CheckIn"), "可补签", "CustomAlert/BtnCancel", checkIn.signNorma],
];

/**
 * Tells whether the taps made the client send the request: a count that goes from 3 to 4 gives
 * true, one that stays at 3, as with a locked button, gives false.
 */
async function buy([, , dialog, pay, request]: Offer): Promise<boolean> {
  const sent = game.sent(request);
  if (dialog) await game.tap(dialog);
  await game.tap(pay);
  return game.sent(request) > sent;
}

/**
 * Time passes first, so that a popup can appear; the loop also takes those that show up behind
 * another.
 */
async function takeRewards(): Promise<void> {
  await game.pass(1000);
  while (game.shows("RewardPopup")) await game.dismiss("RewardPopup");
}

test.each(offers)("%s: the next one is paid by its own price", async (...offer) => {
  const [, open, dialog, pay, request] = offer;
  await open();
  await game.sees(dialog ?? pay);
  await game.disturb(fault("lose", request));
  expect(await buy(offer)).toBe(true);
  await game.pass(20_000);
  // The screen has stayed open since the lost reply, so this purchase starts from what the client
  // made of the silence.
  expect(await buy(offer)).toBe(true);
  await takeRewards();
});

/** Each with what the server refuses from now on: the state of its own screen, or that of a neighbour. */
const neighbours: [...Offer, Address][] = [
  ["silver", () => game.open("SilverTreasurePopup"), null, "DiamondsBuy", core.doGetBuyShopSilver, core.doGetShop],
  ["a mop-up", async () => {}, "BtnFast", "BtnMopup", hangup.getHangupFloorMopup, hangup.getHangupFloorInfo],
  ["gold", () => game.open("RechargePopup"), null, "ChargeList/0", core.doRecharge, puList.accFristRecharge],
  [
    "more gold",
    () => game.open("RechargePopup"),
    null,
    "ChargeList/0",
    core.doRecharge,
    puList.accumulativeRechargeInfo,
  ],
];

test.each(neighbours)("%s: what the server refuses besides locks nothing", async (...row) => {
  // The first five entries form an offer that `buy` understands; the sixth is the request that
  // gets refused.
  const offer = row.slice(0, 5) as Offer;
  const [, open, , , request] = offer;
  // The next one may cost one step more than is shown.
  game.allow(/^A tap .* took|^\S+ takes/);
  await game.later({ days: 1 });
  await open();
  // The loss happens once, but the refusal has so many turns that it outlasts both purchases.
  await game.disturb(fault("lose", request), fault("refuse", row[5], 1e9));
  expect(await buy(offer)).toBe(true);
  await game.pass(20_000);
  // Here the screen is opened anew before the second purchase. For the mop-up `open` does nothing,
  // as its button is found without opening a screen.
  await game.closeAll();
  await open();
  expect(await buy(offer)).toBe(true);
  await takeRewards();
});
