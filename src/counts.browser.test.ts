import { CountStepper } from "@com/modules/controls/counts/CountStepper.ts";
import { game } from "@test/game.ts";
import { counts, enterWithGoods } from "@test/payments.ts";
import { beforeAll, expect, test } from "vitest";

// A dialog in which a count is chosen shows the price of all.

beforeAll(async () => {
  await enterWithGoods();
  await game.player.give("9,99902,9000000");
});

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
