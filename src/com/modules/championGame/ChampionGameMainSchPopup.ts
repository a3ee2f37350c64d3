import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { ChampionGameMainSchPopupUI } from "@generated/ui/championGame/ChampionGameMainSchPopupUI.ts";
import { Stage } from "./phases.ts";

/** The player's schedule. One who takes no part is led to the guesses instead. */
export class ChampionGameMainSchPopup extends popup("ChampionGameMainSchPopup", ChampionGameMainSchPopupUI, {
  module: "ChampionGame",
}) {
  override initialize(): void {
    this.watch(GlobalModel.instance, "outdated", () => this.model.doFullChampionshipCourseDetail());
    this.listen(this.model, "FullChampionshipDetailEvent", (schedule) => {
      // Until the preliminaries have ended, a player without matches may still take part.
      const isOpen = (this.model.fullChampionshipInfo?.curStage ?? Stage.Promotion) < Stage.Promotion;
      this.ScDescImg.visible = schedule.length === 0 && !isOpen;
      this.DaList.show(schedule);
    });
  }

  onShow(goToGuesses?: () => void): void {
    this.onTap(this.ScDescImg, () => {
      goToGuesses?.();
      this.close();
    });
  }
}
