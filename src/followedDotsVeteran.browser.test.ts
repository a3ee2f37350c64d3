/*
 * Lets DotFollower go after a veteran's red dots and expects no lies, with over twenty presses to
 * show that it found some.
 */
import { DotFollower } from "@test/DotFollower.ts";
import { game } from "@test/game.ts";
import { expect, test } from "vitest";

test("a veteran is promised nothing in vain by red dots", async () => {
  await game.enter({ veteran: true });
  const follower = new DotFollower(game);
  expect(await follower.follow()).toEqual([]);
  expect(follower.pressed.length).toBeGreaterThan(20);
});
