import { popup } from "@com/modules/controls/popup.ts";
import { SpaceBattleBuffItemRenderUI } from "@generated/ui/spaceBattle/SpaceBattleBuffItemRenderUI.ts";
import { SpaceBattleBuffPopupUI } from "@generated/ui/spaceBattle/SpaceBattleBuffPopupUI.ts";

/** No run gains bonuses, so the list is fixed and its cells all look alike. */
const bonuses = [1, 2, 3, 4, 5, 4, 4, 4, 4, 5, 5, 5, 5, 6];

class SpaceBattleBuffItemRender extends SpaceBattleBuffItemRenderUI<number> {}

/** The bonuses of this run. */
export class SpaceBattleBuffPopup extends popup("SpaceBattleBuffPopup", SpaceBattleBuffPopupUI) {
  onShow(): void {
    this.BuffList.of(SpaceBattleBuffItemRender).array = bonuses;
  }
}
