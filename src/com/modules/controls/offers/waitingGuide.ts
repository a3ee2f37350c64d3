import { GlobalModel } from "@com/global/GlobalModel.ts";
import { startTutorial } from "@com/modules/controls/tutorial/tutorialHook.ts";

/** Starts the tutorial step that has waited behind a gift popup, if one has. */
export function startWaitingGuide(step: number): void {
  const global = GlobalModel.instance;
  if (!global.isFbMax) return;
  global.isFbMax = false;
  if (step !== 0) void startTutorial(step);
}
