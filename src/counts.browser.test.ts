import { CountStepper } from "@com/modules/controls/counts/CountStepper.ts";
import { game } from "@test/game.ts";
import { counts, enterWithGoods } from "@test/payments.ts";
import { beforeAll, expect, test } from "vitest";

// A dialog in which a count is chosen shows the price of all, and keeps the count when that is refused.

beforeAll(async () => {
  await enterWithGoods();
  await game.player.give("9,99902,9000000");
});

/** The others close when they are confirmed. */
const lasting = /^(TransactionBuy|TransactionShelves|ShopBuyGoods|BuyGoods|BagDirectSelect|BagBatchUse)/;

test.each(counts.filter(([, , pay]) => lasting.test(pay)))(
  "%s: a refused payment leaves the count and the choice",
  async (_, open, pay, request) => {
    await open();
    await game.tap([CountStepper, "Plus"]);
    await game.disturb({ kind: "refuse", on: `${request.dest}-${request.cmd}`, times: 2 });
    const sent = game.sent(request);
    for (let i = 1; i <= 2; i++) {
      await game.tap(pay);
      await game.settle(1500);
      expect([game.sent(request) - sent, await game.read([CountStepper, "Num"])]).toEqual([i, "2"]);
    }
    await game.closeAll();
  },
);

test.each(counts)("%s: the highest count takes what is shown", async (_, open, pay, request) => {
  await open();
  const sent = game.sent(request);
  await game.type([CountStepper, "Num"], "99999");
  // The driver's price watch compares what the tap takes.
  await game.tap(pay);
  expect(game.sent(request)).toBe(sent + 1);
  await game.settle();
  while (game.shows("RewardPopup")) await game.dismiss("RewardPopup");
  await game.closeAll();
});
