import { popup } from "@com/modules/controls/popup.ts";
import { setPrice } from "@engine";
import { ExpeditionTipPopupUI } from "@generated/ui/expedition/ExpeditionTipPopupUI.ts";
import { Order } from "./ExpeditionConst.ts";

/** Asks before a refresh discards a good offer. */
export class ExpeditionTipPopup extends popup("ExpeditionTipPopup", ExpeditionTipPopupUI, {
  module: "Expedition",
  layer: "top",
  quotes: true,
}) {
  /** `offers` holds the pids of the offered tasks, joined by ",". */
  onShow(offers: string, price: number): void {
    setPrice(this.BtnConfirm, this.BtnConfirm, () => price > 0);
    this.onTap(this.BtnCancel, this.close);
    this.onTap(this.BtnConfirm, () => {
      this.model.doHeroExpeditionOperate(Order.Refresh, 0, "", offers);
      this.close();
    });
  }
}
