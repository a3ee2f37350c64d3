import type { Player } from "./player.ts";
import { numbers, row } from "./tables.ts";

/** The sums of all training levels up to one, by the attribute ids of training. */
export function trainedUpTo(level: number): Map<number, number> {
  const sums = new Map<number, number>();
  for (let step = 1; step <= level; step++) {
    const [id, amount] = numbers(row("JsonFitness", step)!.fate_supply);
    sums.set(id, (sums.get(id) ?? 0) + amount);
  }
  return sums;
}

/** In training, life and attack have each other's ids. */
const heroAttributes: Record<number, number> = { 1: 2, 2: 1, 6: 6, 7: 7 };

/** What every hero of a player gets, each as "attribute,amount". */
export function armyBonuses(player: Player): string[] {
  return [...trainedUpTo(player.record.fateLv)].map(([id, amount]) => `${heroAttributes[id]},${amount}`);
}
