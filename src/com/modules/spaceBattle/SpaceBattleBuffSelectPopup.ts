import { popup } from "@com/modules/controls/popup.ts";
import { SpaceBattleBuffSelectPopupUI } from "@generated/ui/spaceBattle/SpaceBattleBuffSelectPopupUI.ts";
import { offerChoice } from "./offerChoice.ts";

/** The choice of one of three bonuses. */
export class SpaceBattleBuffSelectPopup extends popup("SpaceBattleBuffSelectPopup", SpaceBattleBuffSelectPopupUI) {
  onShow(): void {
    offerChoice(this, [this.Select0, this.Select1, this.Select2], this.Select, "spacebattle_selectbuff");
  }
}
