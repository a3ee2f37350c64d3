/*
 * One trip of random taps with the tutorial on, and no faults on the line, must leave no findings.
 */
import { practice } from "@practice/controls.ts";
import { expect, test } from "vitest";
import { game } from "../game.ts";
import { Monkey } from "./Monkey.ts";
import { newMemory } from "./memory.ts";

test("a beginner who taps at random comes to no harm", async () => {
  // Seed 1 settles the liberties first, then the taps.
  const memory = newMemory(1, { hasLiberties: true });
  await practice.take(memory.liberties);
  await game.enter({ tutorial: true });
  const monkey = new Monkey(game, memory);
  await monkey.trip();
  expect(memory.findings).toEqual([]);
});
