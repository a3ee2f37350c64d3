/*
 * Steers a run through the first gap, then lets the bird drop; the second test needs the end frame
 * that this leaves, so the order matters.
 */
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";
import { GAP, SIZE } from "./Flight.ts";

beforeAll(async () => {
  await game.enter({ veteran: true });
  await game.tap("玩法");
  await game.tap("TabList/Tab9");
});

test("the bird scores for a gap that it passes, and the run ends when it is left to fall", async () => {
  const view = await game.screen("FlyBirdGame");
  await game.tap("Begin");
  const flight = view.flight!;
  // The bird fits down to gapTop + 100, so this leaves 30 to fall between two checks.
  const lowest = flight.obstacles[0]!.gapTop + GAP - SIZE - 30;
  while (flight.score === 0 && !flight.isOver) {
    if (flight.y > lowest) await game.tapAt({ x: 320, y: 900 });
    await game.pass(20);
  }
  await game.reads("CurrentMark", "当前得分：1");
  await game.reads("Mark", "最终得分：1");
});

test("another run starts afresh, and leaving the tab ends it", async () => {
  const view = await game.screen("FlyBirdGame");
  await game.tap("Again");
  await game.reads("CurrentMark", "当前得分：0");
  // Starting runs tick 0 at once, which adds the first pillars; the next come 690 ticks later.
  expect(view.flight!.obstacles).toHaveLength(1);
  await game.tap("TabList/Tab2");
  await game.tap("TabList/Tab9");
  await game.sees("Begin");
  expect(game.shows("Subject")).toBe(false);
});
