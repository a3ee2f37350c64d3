import { readNumbers } from "@com/utils/lists.ts";
import { giftOf } from "./identity.ts";
import type { Player } from "./player.ts";
import { row } from "./tables.ts";
import { perPlayer } from "./world.ts";

/** The shared level of a player's tactics, those that are unlocked, and the one in use (0 for none). */
export const tactics = perPlayer(() => ({ level: 1, exp: 0, unlocked: new Set([1]), active: 0 }));

/** The sums of all training levels up to one, by the attribute ids of training. */
export function trainedUpTo(level: number): Map<number, number> {
  const sums = new Map<number, number>();
  for (let step = 1; step <= level; step++) {
    const [id, amount] = readNumbers(row("JsonFitness", step)!.fate_supply);
    sums.set(id, (sums.get(id) ?? 0) + amount);
  }
  return sums;
}

/** In training, life and attack have each other's ids. */
const heroAttributes: Record<number, number> = { 1: 2, 2: 1, 6: 6, 7: 7 };

/** What every hero of a player gets, each as "attribute,amount". */
export function armyBonuses(player: Player): string[] {
  const trained = [...trainedUpTo(player.record.fateLv)].map(([id, amount]) => `${heroAttributes[id]},${amount}`);
  const { level, active } = tactics(player);
  const step = row("JsonTemperaments", active)?.formation_att.split("|")[level - 1];
  const tactic = step ? [step.split(":")[1]] : [];
  return [...trained, ...tactic, giftOf(player).army ?? ""];
}
