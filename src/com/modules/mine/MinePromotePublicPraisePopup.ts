import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { noteChange } from "@engine";
import { MinePromotePublicPraisePopupUI } from "@generated/ui/mine/MinePromotePublicPraisePopupUI.ts";
import { CardRow } from "./MineConst.ts";

const MOST_PRAISE = 100;

/** Raises the player's praise with transfer cards. */
export class MinePromotePublicPraisePopup extends popup(
  "MinePromotePublicPraisePopup",
  MinePromotePublicPraisePopupUI,
  { module: "Mine" },
) {
  override initialize(): void {
    this.watch(this.model, ["getPromotePublicPraiseSuccessEvent", "getMineSuccessEvent"], this.#showPraise);
    // The second tap of a double tap would use another card.
    this.listen(this.model, "getPromotePublicPraiseSuccessEvent", () => noteChange(this.CardBox));
    this.CardBox.offer({
      row: CardRow.Praise,
      shopRow: 3302,
      countLabel: "mine_transfercardnum",
      use: () => this.#promote(),
      cancel: () => this.close(),
    });
  }

  #showPraise(): void {
    const { focuNum } = this.model.mine;
    this.TipsNum.text = focuNum;
    this.TipsNum.color = focuNum > 0 ? ColorHelper.GreenString : ColorHelper.RedString;
    this.Meter.value = focuNum / MOST_PRAISE;
  }

  #promote(): void {
    if (this.model.mine.focuNum >= MOST_PRAISE) LabelAlert.Show(text("mine_publicpraiseoverflow"));
    else this.model.doGetPromotePublicPraise();
  }
}
