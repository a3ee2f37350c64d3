import "../pixels.ts";
import { practice } from "@practice/controls.ts";
import { GameDriver } from "../GameDriver.ts";
import { Monkey } from "./Monkey.ts";
import type { Memory } from "./memory.ts";

// The page's side of `npm run monkey`.

const game = new GameDriver();

/** Plays until the time is over or the game asks for a reload. A monkey that has played before goes on with its account. */
async function play(memory: Memory, veteran: boolean, ms: number): Promise<Memory> {
  const end = performance.now() + ms;
  await practice.take(memory.liberties);
  await (memory.steps > 0 ? game.resume() : game.enter({ veteran, tutorial: true, earns: true }));
  const monkey = new Monkey(game, memory);
  while (!monkey.needsReload && performance.now() < end) await monkey.trip();
  return memory;
}

Object.assign(window, { play });
