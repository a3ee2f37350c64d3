/*
 * Drives the shared list, the purchase popup and the reward helpers, the first two by taps in a
 * running game. That game is entered once for the whole file, so the first test destroys the list
 * it put on the top layer.
 */
import { ClaimState } from "@com/data/ClaimState.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { BuyAttemptsPopup } from "@com/modules/controls/counts/BuyAttemptsPopup.ts";
import { bandOf } from "@com/modules/controls/ranks/RankRewardList.ts";
import { chestProgress } from "@com/modules/controls/rewards/ChestBar.ts";
import { TierList } from "@com/modules/controls/rewards/TierList.ts";
import { openRequests } from "@com/server/OpenRequests.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test, vi } from "vitest";

beforeAll(() => game.enter({ veteran: true }));

test("a list recovers from a failure, and a reused row answers for its new entry", async () => {
  const list = LayerManager.top!.addChild(new TierList()).pos(20, 200);
  const claimed: string[] = [];
  const tier = (title: string) => ({
    title,
    rewards: "9,99902,5",
    state: ClaimState.Ready,
    onClaim: () => claimed.push(title),
  });
  // A new list is still waiting, so the failure brings up its retry button; the tap leads to
  // "outdated", whose listener fills the list.
  openRequests.dispatchEvent("failed");
  list.listen(GlobalModel.instance, "outdated", () => list.show([tier("甲")]));
  await game.tap("BtnRetry");
  await game.tap("Rows/0/Claim/Button");
  // The cell at index 0 now holds another entry; a handler left from the old one would claim 甲
  // twice.
  list.show([tier("乙")]);
  await game.tap("Rows/0/Claim/Button");
  expect(claimed).toEqual(["甲", "乙"]);
  list.show([]);
  await game.sees("暂无内容");
  list.destroy();
});

test("attempts are sold only within the limit and the player's gold", async () => {
  const onBuy = vi.fn();
  BuyAttemptsPopup.Show({ price: 50, left: 0, onBuy });
  await game.tap("BuyAttemptsPopup/Buy");
  await game.sees("今日购买次数已用完");
  BuyAttemptsPopup.Show({ price: 1e9, onBuy });
  await game.tap("BuyAttemptsPopup/Buy");
  await game.dismiss("MoneyAlert");
  // Ten more are cut to the 3 left, and the price function gives 3 * 3 = 9. This single call also
  // proves that both earlier taps bought nothing.
  BuyAttemptsPopup.Show({ price: (count) => count * count, left: 3, several: true, onBuy });
  await game.tap("+10");
  await game.tap("BuyAttemptsPopup/Buy");
  expect(onBuy.mock.calls).toEqual([[3, 9]]);
});

test("the bar reaches each chest at its points, and a place finds the last band that holds it", () => {
  // Each of two chests spans half the bar: 60 is midway from 20 to 100, hence 0.5 + 0.25.
  expect([0, 10, 20, 60, 100, 500].map((points) => chestProgress(points, [20, 100]))).toEqual([
    0, 0.25, 0.5, 0.75, 1, 1,
  ]);
  const bands = [
    { from: 1, to: 3, rewards: "" },
    { from: 3, rewards: "" },
  ];
  expect([0, 2, 3, 9999].map((rank) => bandOf(bands, rank)?.from)).toEqual([undefined, 1, 3, 3]);
});
