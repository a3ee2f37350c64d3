/*
 * Finds the level at which a training opens by way of its condition row.
 */
import { openingLevel } from "@com/data/openings.ts";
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

export function trainingLevel(training: Training): number {
  const condition = trainingConditions[training];
  // Compares with `undefined`, so a condition numbered 0 would still be looked up.
  return condition === undefined ? 0 : openingLevel(condition);
}
