import { text } from "@com/component/helper/StringHelper.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { ResultScreen } from "./ResultScreen.ts";

const TOP_FLOOR = 500;

/** Ends a fight in the trial tower, and leads on to the next one. */
export class BattleTowerView extends ResultScreen {
  protected override readonly leadsToFloor = false;

  override show(): void {
    super.show();
    const { isWin } = this.result;
    const tower = ModuleManager.getModelByName("TrialTower");
    // After a recovery the tower no longer knows the challenge.
    if (tower && this.battle.parameter && (isWin ? tower.hasNextFloor : tower.floor < TOP_FLOOR)) {
      if (!isWin) this.NextFloor.label = text("result_again");
      this.offer(this.NextFloor, () => this.onClickConfirm() && tower.isBattle(isWin));
    }
    advanceTutorialAt(TutorialStep.TowerFight);
  }
}
