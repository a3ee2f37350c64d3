import { popup } from "@com/modules/controls/popup.ts";
import { SpaceBattleRewardSelectPopupUI } from "@generated/ui/spaceBattle/SpaceBattleRewardSelectPopupUI.ts";
import { offerChoice } from "./offerChoice.ts";

/** The choice of one of two rewards. */
export class SpaceBattleRewardSelectPopup extends popup(
  "SpaceBattleRewardSelectPopup",
  SpaceBattleRewardSelectPopupUI,
) {
  onShow(): void {
    offerChoice(this, [this.Select0, this.Select1], this.Confirm, "spacebattle_selectreward");
  }
}
