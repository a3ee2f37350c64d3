import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { ChampionGameGuessPopupUI } from "@generated/ui/championGame/ChampionGameGuessPopupUI.ts";

/** The player's guesses with their stakes. */
export class ChampionGameGuessPopup extends popup("ChampionGameGuessPopup", ChampionGameGuessPopupUI, {
  module: "ChampionGame",
}) {
  override initialize(): void {
    const { model } = this;
    this.watch(GlobalModel.instance, "outdated", () => model.doGetGuessRecord());
    this.listen(model, "GetGuessRecordEvent", (guesses) => this.DaList.show(guesses));
  }
}
