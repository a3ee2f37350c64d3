import { practice } from "@practice/controls.ts";
import { DotFollower } from "@test/DotFollower.ts";
import { game } from "@test/game.ts";
import { expect, test } from "vitest";

test("a veteran is promised nothing in vain by red dots", async () => {
  await game.enter({ veteran: true });
  const follower = new DotFollower(game);
  // A server that takes this liberty may begin a fight when the line breaks, and no fight goes on over a new connection.
  const reconnects = !(await practice.takes("battlesLate"));
  expect(await follower.follow({ reconnects })).toEqual([]);
  expect(follower.pressed.length).toBeGreaterThan(20);
});
