/*
 * Checks the price scales, the listing fee and the accounts' days by worked numbers, without a
 * server or a screen.
 */
import { expect, test } from "vitest";
import { lastSevenDays } from "./goods.ts";
import { FreePrice, listingFee, PriceLadder, type PriceScale } from "./prices.ts";

/** The prices and percentages that the plus button leads through from the lowest. */
function climb(scale: PriceScale): { prices: number[]; percents: number[] } {
  scale.jump(-1);
  const [prices, percents] = [[scale.price], [scale.percent]];
  // The percentage tells when the top is reached, because neighbouring prices can be equal: from
  // 2, 4 and 8 both step sizes round down to 0, which leaves fourteen 4s in a row.
  for (scale.step(1); scale.percent !== percents.at(-1); scale.step(1)) {
    prices.push(scale.price);
    percents.push(scale.percent);
  }
  return { prices, percents };
}

test("the ends of the ladder take up the rounding, and its steps stop at the limits", () => {
  const { prices, percents } = climb(new PriceLadder(7, 20, 33));
  expect(prices).toEqual([7, 12, 14, 16, 18, 20, 21, 22, 23, 24, 25, 26, 27, 28, 29, 33]);
  expect([percents[0], percents[5], percents[15]]).toEqual([50, 100, 200]);
  expect(climb(new PriceLadder(2, 4, 8)).prices).toEqual([2, ...Array(14).fill(4), 8]);
  for (const direction of [-1, 1] as const) {
    // With equal ends there is no room either way, so the rung and its 100 percent stay put.
    const fixed = new PriceLadder(5, 5, 5);
    fixed.step(direction);
    expect([fixed.price, fixed.percent]).toEqual([5, 100]);
  }
});

test("a free price runs from half to double", () => {
  expect(climb(new FreePrice(3))).toEqual({ prices: [1, 2, 3, 4, 5, 6], percents: [34, 67, 100, 133, 166, 200] });
});

// With the pass 4% is rounded down but is at least 1, so 149 gives 5; without it 8% is rounded up,
// so 101 gives 9.
test.each([
  [10, true, 1],
  [149, true, 5],
  [10, false, 1],
  [101, false, 9],
  [0, false, 0],
])("the fee of %i with pass %s is %i", (total, hasPass, fee) => expect(listingFee(total, hasPass)).toBe(fee));

test("the accounts' days follow the calendar", () => {
  // Months count from 0, so this is ten past midnight on 1 March of a leap year.
  const days = lastSevenDays(new Date(2024, 2, 1, 0, 10));
  expect([days.length, days[0], days[1], days[6]]).toEqual([7, "2024-03-01", "2024-02-29", "2024-02-24"]);
});
