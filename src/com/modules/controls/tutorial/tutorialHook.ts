import type { Tutorial } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { hidePopup, openedPopup, openPopup } from "@com/modules/controls/popups.ts";

// Kept apart from the overlay, whose code and pictures are downloaded only when a guide starts.

const overlay = () => openedPopup("GuidePopup");

export const tutorialHook: Tutorial = {
  isShown: () => overlay() !== undefined,
  show: () => overlay()?.resume(),
  hide: () => hidePopup("GuidePopup"),
  advance: () => overlay()?.nextGuide(),
  pause: () => overlay()?.pause(),
};

/** Starts a guide at this step, in place of one that is running. */
export async function startTutorial(step: number): Promise<void> {
  const { userValue } = DataManager;
  tutorialHook.hide();
  userValue.step_point = step;
  // It would cover what the guide points at. Until it is claimed, it comes back after each guide.
  hidePopup("HangupThreeOfflinePopup");
  // A pending step without an overlay would keep the screens locked.
  if (!(await openPopup("GuidePopup", step)) && userValue.step_point === step && !overlay()) userValue.step_point = 0;
}

/** Saved steps that go on at another one. */
const resumedAs: Record<number, number> = {
  10000: TutorialStep.SummonStart,
  [TutorialStep.SummonDialogue]: TutorialStep.MapBattleStart,
  [TutorialStep.SummonNarration]: TutorialStep.MapBattleStart,
  [TutorialStep.MapBattleStart]: TutorialStep.MapBattleOpenMap,
};

/** The step at which something has ended the first guides before the first fight; 0 if nothing has. */
let interruptedAt = 0;

export function noteInterruption(step: number): void {
  if (step >= TutorialStep.SummonStart && step <= TutorialStep.MapBattleWait) interruptedAt = step;
}

/** Goes on with interrupted first guides. A home screen calls it while nothing covers it. */
export function continueTutorial(): void {
  const { level, step_point } = DataManager.userValue;
  if (interruptedAt === 0 || step_point > 0 || overlay()) return;
  const step = interruptedAt;
  interruptedAt = 0;
  if (level === 1) void startTutorial(resumedAs[step] ?? step);
}

/** After login: goes on with a saved step of the first guides, and forgets any other. */
export function resumeTutorial(): void {
  const step = DataManager.userValue.step_point;
  if (step === 0 || overlay()) return;
  if (step > 0 && step < TutorialStep.NewPlayerShowGift) void startTutorial(resumedAs[step] ?? step);
  else DataManager.userValue.step_point = 0;
}
