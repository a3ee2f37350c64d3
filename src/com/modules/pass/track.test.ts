/*
 * Checks the pass's row rules as pure functions of a hand-built track: first each row's button
 * action together with the red dot, then the bar fills.
 */
import { expect, test } from "vitest";
import { actionOf, barsOf, redDotOf, type Track } from "./track.ts";

/** Rows are written as "level:open tracks", with f for the free and s for the super reward. */
function track(level: number, isSuper: boolean, rows: string): Track {
  // parseInt stops at the colon, and a missing letter means claimed, so "1:" has nothing left to
  // claim.
  const row = (it: string) => ({
    id: Number.parseInt(it, 10),
    nStatus: it.includes("f") ? 0 : 2,
    sStatus: it.includes("s") ? 1 : 2,
  });
  return { level, isSuper, rows: rows.split(" ").map(row) };
}

// At level 10 row 10 isn't pending yet, so it gives "claim"; at 11 it is, hence "claimAll" and a
// lit dot. "unlock" needs GameConfig.isPay.
test.each([
  [3, false, "1:s 5:fs", "unlock ahead", 0],
  [3, true, "1:s 5:fs", "claim ahead", 1],
  [10, false, "1:s 5:s 10:fs", "unlock unlock claim", 0],
  [11, false, "1:s 5:s 10:fs", "unlock unlock claimAll", 1],
  [10, false, "1:s 5:fs 10:s", "unlock claim done", 1],
  [12, false, "1:s 5:s 10:s 15:fs", "unlock unlock unlock ahead", 0],
  [12, true, "1: 5:s 10:f", "done claim claimAll", 1],
  [200, false, "195:s 200:s", "unlock unlock", 0],
  [200, true, "195:f 200:", "claim done", 1],
  [200, true, "195: 200:", "done done", -1],
])("level %i, super pass %s, rows %s", (level, isSuper, rows, actions, dot) => {
  const it = track(level, isSuper, rows);
  expect([it.rows.map((row) => actionOf(row, it)).join(" "), redDotOf(it)]).toEqual([actions, dot]);
});

test("the way to the next row fills the bar below the player's row, then the one above the next", () => {
  const bars = (level: number, experience: number) =>
    [1, 5, 10].flatMap((id) => barsOf(id, level, experience)).map((it) => Math.round(it * 100));
  expect(bars(3, 0.5)).toEqual([100, 50, 0, 0, 0, 0]);
  // The way is (0 + 4 - 1) / 5 = 0.6, past 0.55, so row 5's upper bar gets 0.6 - 0.15.
  expect(bars(4, 0)).toEqual([100, 100, 45, 0, 0, 0]);
  expect(bars(9, 0)).toEqual([100, 100, 100, 100, 65, 0]);
});
