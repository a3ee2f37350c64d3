import { practice } from "@practice/controls.ts";
import { liberties } from "@practice/liberties.ts";
import { expect, test } from "vitest";
import { game } from "../game.ts";
import { Monkey } from "./Monkey.ts";
import { newMemory } from "./memory.ts";

test("a veteran who taps at random on a bad line comes to no harm", async () => {
  // The other tests meet the server's usual ways.
  await practice.take(liberties);
  await game.enter({ veteran: true });
  const memory = newMemory(2, true);
  const monkey = new Monkey(game, memory);
  await monkey.trip();
  expect(memory.findings).toEqual([]);
});
