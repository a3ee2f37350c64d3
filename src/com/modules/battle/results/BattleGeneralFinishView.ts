import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { ResultScreen } from "./ResultScreen.ts";

/** Ends every battle that has no screen of its own. */
export class BattleGeneralFinishView extends ResultScreen {
  override show(): void {
    super.show();
    advanceTutorialAt(TutorialStep.WorldFight);
  }
}
