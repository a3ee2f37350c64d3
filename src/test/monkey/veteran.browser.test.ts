/*
 * One trip of random taps, with faults and outages mixed in, must leave no findings.
 */
import { practice } from "@practice/controls.ts";
import { expect, test } from "vitest";
import { game } from "../game.ts";
import { Monkey } from "./Monkey.ts";
import { newMemory } from "./memory.ts";

test("a veteran who taps at random on a bad line comes to no harm", async () => {
  const memory = newMemory(2, { hasFaults: true, hasLiberties: true });
  await practice.take(memory.liberties);
  await game.enter({ veteran: true });
  const monkey = new Monkey(game, memory);
  await monkey.trip();
  // When the monkey finds no way home, trip() doesn't throw but notes it here.
  expect(memory.findings).toEqual([]);
});
