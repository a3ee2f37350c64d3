import { popup } from "@com/modules/controls/popup.ts";
import { SuperFirstRechargePopupUI } from "@generated/ui/controls/offers/SuperFirstRechargePopupUI.ts";

/** The super first recharge, as a page of the welfare hub or on its own. */
export class SuperFirstRechargePopup extends popup("SuperFirstRechargePopup", SuperFirstRechargePopupUI, {
  layer: "top",
  modal: false,
  effect: false,
}) {
  /** In a hub it has no title bar and no way back of its own. */
  onShow(hosted = false): void {
    this.OwnBar.visible = !hosted;
  }
}
