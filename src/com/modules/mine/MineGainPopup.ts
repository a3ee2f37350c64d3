import { popup } from "@com/modules/controls/popup.ts";
import { MineGainPopupUI } from "@generated/ui/mine/MineGainPopupUI.ts";
import { CardRow, CardType } from "./MineConst.ts";

/** Uses a protection card on the player's hole. */
export class MineGainPopup extends popup("MineGainPopup", MineGainPopupUI, { module: "Mine" }) {
  onShow(): void {
    this.CardBox.offer({
      row: CardRow.Protect,
      shopRow: 3314,
      countLabel: "mine_protectcardnum",
      use: () => {
        this.model.doGetGainOrProtect(CardType.Protect, 0);
        this.close();
      },
      cancel: () => this.close(),
    });
  }
}
