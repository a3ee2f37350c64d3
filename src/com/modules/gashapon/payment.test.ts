/*
 * Each row names a pool, a draw count, the means that differ from a bare player and a data set,
 * and `paymentFor` must return the listed currency, amount, num and isGoldItem, in that order.
 */
import { expect, test } from "vitest";
import { type Means, paymentFor } from "./payment.ts";
import { pools } from "./pools.ts";

/**
 * Written out as a literal, so a changed `UseItemAlert.GOLD` fails these rows.
 */
const GOLD = "9,99902";

// Three tickets for ten general draws give max(1, min(10, 3)) = 3 draws; with none, one is still
// asked for.
test.each<[keyof typeof pools, 1 | 10, Partial<Means>, string, unknown[]]>([
  ["heroSpecial", 1, { isFreeReady: true, tickets: 3 }, "cn_bt", ["", 0, 0, 0]],
  ["heroSpecial", 1, { tickets: 3 }, "cn_bt", ["6,12130", 1, 1, 1]],
  ["heroSpecial", 1, {}, "cn_bt", [GOLD, 70, 1, 0]],
  ["heroSpecial", 10, { isFreeReady: true, tickets: 7 }, "cn_bt", [GOLD, 70, 10, 0]],
  ["heroSpecial", 10, { isFirstTen: true, tickets: 5 }, "cn_bt", ["6,12130", 5, 10, 1]],
  ["heroSpecial", 10, { isFirstTen: true, tickets: 4 }, "cn_bt", [GOLD, 70, 10, 0]],
  ["equipSpecial", 10, { isFirstTen: true, tickets: 9 }, "cn_bt", [GOLD, 70, 10, 0]],
  ["equipSpecial", 10, { tickets: 10 }, "cn_bt", ["6,12131", 10, 10, 1]],
  ["heroGeneral", 10, { tickets: 3 }, "cn_bt", ["6,12082", 3, 3, 0]],
  ["equipGeneral", 10, {}, "cn_bt", ["6,12186", 1, 1, 0]],
  ["friendship", 1, { isFreeReady: true }, "cn_bt", ["9,99940", 70, 1, 0]],
  ["heroGeneral", 10, { tickets: 3 }, "cn_bt_pellum", [GOLD, 70, 10, 0]],
  ["heroSpecial", 10, {}, "cn_bt_pellum", ["6,12130", 10, 10, 1]],
])("%s x%i with %o in %s", (pool, times, means, dataSet, expected) => {
  // An expected amount of 70 therefore means that the list price was charged, not a ticket count.
  const none = { tickets: 0, isFreeReady: false, isFirstTen: false, listPrice: 70 };
  const { currency, amount, num, isGoldItem } = paymentFor(pools[pool], times, { ...none, ...means }, dataSet);
  expect([currency, amount, num, isGoldItem]).toEqual(expected);
});
