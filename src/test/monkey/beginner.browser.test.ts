import { expect, test } from "vitest";
import { game } from "../game.ts";
import { Monkey } from "./Monkey.ts";
import { newMemory } from "./memory.ts";

test("a beginner who taps at random comes to no harm", async () => {
  await game.enter({ tutorial: true });
  const memory = newMemory(1, false);
  const monkey = new Monkey(game, memory);
  await monkey.trip();
  expect(memory.findings).toEqual([]);
});
