import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GashaponOneSuccessPopupUI } from "@generated/ui/gashapon/GashaponOneSuccessPopupUI.ts";
import { Drawn } from "./reveal/Drawn.ts";
import { showBonus } from "./reveal/showBonus.ts";

/** Milliseconds from the turn of the card until the result has been seen. A rare one arrives with more ado. */
const SEEN_AFTER = 700;
const RARE_SEEN_AFTER = 1600;

/** Reveals a single draw: its card gathers light, the longer the better it is. It can't be closed before it was seen. */
export class GashaponOneSuccessPopup extends popup("GashaponOneSuccessPopup", GashaponOneSuccessPopupUI, {
  effect: false,
}) {
  onShow(result: ResourceValue, bonus: ResourceValue | null): void {
    const drawn = new Drawn(result);
    showBonus(this, bonus);
    this.Heading.alpha = this.Bonus.alpha = 0;
    this.CloseTips.visible = false;
    this.Close.touch = this.Content.touch = "none";
    this.Content.show(drawn);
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
    for (const node of [this.Heading, this.Bonus]) this.tween(node, { alpha: 1 }, 300, { delay: 300 });
    this.after(drawn.isRare ? RARE_SEEN_AFTER : SEEN_AFTER, () => this.#allowClosing(drawn));
  }

  #allowClosing({ isRare }: Drawn): void {
    this.CloseTips.visible = true;
    this.Close.touch = "area";
    // A tap on the card tells what it is, unless the hero covers it or the tutorial has announced that any tap goes on.
    if (!isRare && DataManager.userValue.step_point === 0) this.Content.touch = "auto";
  }
}
