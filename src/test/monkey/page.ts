import "../pixels.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { practice } from "@practice/controls.ts";
import { GameDriver } from "../GameDriver.ts";
import { Monkey } from "./Monkey.ts";
import type { Memory } from "./memory.ts";

// The page's side of `npm run monkey`.

const game = new GameDriver();

/** Things that must not be used up like their ordinary twins. */
async function giveSpecial(): Promise<void> {
  const spare = DataManager.getUnequippedEquipArr(DataManager.Equips).filter((_, i) => i % 3 === 0);
  for (const { pid } of spare) await game.player.changeEquip(pid, { strength: 5, strengthAttr: "40" });
  for (const id of [10001, 10004, 10007]) await game.player.giveHero(id, { intimacyExp: 125 });
}

/** Plays until the time is over or the game asks for a reload. A monkey that has played before goes on with its account. */
async function play(memory: Memory, veteran: boolean, ms: number): Promise<Memory> {
  const end = performance.now() + ms;
  await practice.take(memory.liberties);
  if (memory.steps > 0) {
    await game.resume();
  } else {
    await game.enter({ veteran, tutorial: true, earns: true });
    await giveSpecial();
  }
  const monkey = new Monkey(game, memory);
  while (!monkey.needsReload && performance.now() < end) await monkey.trip();
  return memory;
}

Object.assign(window, { play });
