import { DataManager } from "@com/data/DataManager.ts";
import { type Training, trainingConditions } from "@com/global/formation/trainingRules.ts";

/** Rows of `JsonOpenConditions`. */
export const Opening = {
  Handbook: 5,
  Synthesis: 12,
  Partners: 21,
  Develop: 34,
  Summon: 39,
  Tactics: 45,
  HaloDraw: 58,
  Fitness: 66,
} as const;

/** The player level that opens something; without its row it never opens. */
export const openingLevel = (condition: number): number =>
  DataManager.getJsonItem("JsonOpenConditions", condition)?.open_point ?? Number.POSITIVE_INFINITY;

export const isOpened = (condition: number): boolean => openingLevel(condition) <= DataManager.userValue.level;

export function trainingLevel(training: Training): number {
  const condition = trainingConditions[training];
  return condition === undefined ? 0 : openingLevel(condition);
}
