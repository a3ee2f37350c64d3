import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GashaponOneSuccessPopupUI } from "@generated/ui/gashapon/GashaponOneSuccessPopupUI.ts";
import { Drawn } from "./reveal/Drawn.ts";
import { showBonus } from "./reveal/showBonus.ts";

/** For so long after the reveal a tap on its middle does nothing, so that an impatient player sees the result. */
const ADMIRED_FOR = 1600;

/** Reveals a single draw: its card gathers light, the longer the better it is. It can be closed at any moment. */
export class GashaponOneSuccessPopup extends popup("GashaponOneSuccessPopup", GashaponOneSuccessPopupUI, {
  effect: false,
  closedByJumps: true,
}) {
  onShow(result: ResourceValue, bonus: ResourceValue | null): void {
    const drawn = new Drawn(result);
    showBonus(this, bonus);
    this.Heading.alpha = this.Bonus.alpha = 0;
    this.Content.show(drawn);
    this.Content.locked = false;
    this.Content.touch = "auto";
    this.Arrival.prepare(drawn);
    AnimHelper.planAndStopAnim("AnimOneGet", true, this);
    this.stopTimers();
    this.after(10, () => {
      this.Content.drop();
      this.Seal.charge(this.Content, drawn, () => this.#reveal(drawn));
    });
  }

  override onOpened(): void {
    advanceTutorialAt(TutorialStep.SummonShowResult);
  }

  override close(): void {
    if (!this.isOpen) return;
    super.close();
    advanceTutorialAt(TutorialStep.SummonCloseResult);
  }

  #reveal(drawn: Drawn): void {
    this.Content.turnOver();
    if (drawn.isRare) this.Arrival.play();
    if (drawn.isRare || DataManager.userValue.step_point > 0) this.#closeAnywhere();
    for (const node of [this.Heading, this.Bonus]) this.tween(node, { alpha: 1 }, 300, { delay: 300 });
  }

  /** The card is covered by the hero, or the tutorial has announced that any tap goes on. */
  #closeAnywhere(): void {
    this.Content.locked = true;
    this.after(ADMIRED_FOR, () => (this.Content.touch = "none"));
  }
}
