import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { FloorGoal } from "@com/modules/controls/home/FloorGoal.ts";
import { fillWithFloor } from "@com/modules/controls/home/floorInfo.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { HangupFloorInfoResponse } from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import { HangupThreeFloorBoxViewUI } from "@generated/ui/hangupThree/HangupThreeFloorBoxViewUI.ts";

/** Milliseconds for which a tap beside the filled card does nothing: it may be the second half of a double tap. */
const closeDelay = 350;

/** The goal card of the present floor: who holds it and what it gives, or the reward of the one just won. */
export class HangupThreeFloorBoxView extends popup(
  "HangupThreeFloorBoxView",
  HangupThreeFloorBoxViewUI<HangupFloorInfoResponse | null>,
  { module: "HangupThree", layer: "top", keep: true },
) {
  readonly goal: FloorGoal = new FloorGoal(this);

  onShow(difficulty: number): void {
    this.goal.difficulty = difficulty;
    this.goal.resetBtnNextFloor();
    if (!fillWithFloor(this, this.model)) this.close();
  }

  override onOpened(): void {
    advanceTutorialAt(TutorialStep.FloorBoxOpen, TutorialStep.HeroUpgradeOpen);
  }

  override commitData(): void {
    this.Close.locked = true;
    this.after(closeDelay, this.#allowClose);
    if (this.Data) this.BoxHei.height = this.goal.show(this.Data) ? 230 : 500;
  }

  #allowClose(): void {
    this.Close.locked = false;
  }
}
