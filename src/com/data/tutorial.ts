import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "./DataManager.ts";
import type { TutorialStep } from "./TutorialStep.ts";

export { TutorialStep } from "./TutorialStep.ts";

/** Whether the tutorial waits at one of these steps. */
export function isTutorialAt(...steps: readonly TutorialStep[]): boolean {
  return steps.some((step) => step === DataManager.userValue.step_point);
}

/** Whether any step of the tutorial is pending. */
export const isTutorialPending = (): boolean => DataManager.userValue.step_point > 0;

/**
 * Advances the tutorial if it waits at one of these steps: `advanceTutorialAt(TutorialStep.MissionOpen)`. A screen calls
 * it when the player has done what the step asks for.
 */
export function advanceTutorialAt(...steps: readonly TutorialStep[]): void {
  if (isTutorialAt(...steps)) hooks.tutorial.advance();
}
