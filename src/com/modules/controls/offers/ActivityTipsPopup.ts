import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { setMoneyPrice } from "@engine";
import { ActivityTipsPopupUI } from "@generated/ui/controls/offers/ActivityTipsPopupUI.ts";
import { buy, type Offer } from "./purchases.ts";

const fullVip: Offer = { chargeId: "com.ubo.4", money: 128, params: 0 };

/** The full-VIP gift that some channels offer. */
export class ActivityTipsPopup extends popup("ActivityTipsPopup", ActivityTipsPopupUI, { layer: "top" }) {
  constructor() {
    super();
    this.onTap(this.Recharge, () => buy(this, fullVip, () => this.close()));
    setMoneyPrice(this.Recharge);
    this.onTap([this.CloseFrame, this.BtnClose], () => this.close());
    // The first payment, which brings more, may have been made while the connection was down.
    this.watch(GlobalModel.instance, ["outdated", "monthlyBuyCard"], this.#draw);
  }

  #draw(): void {
    const charge = DataManager.getJsonItem("JsonCharge", fullVip.chargeId);
    if (!charge) return;
    const bonus = DataManager.userValue.pay_money.includes(charge.id) ? charge.gave_num : charge.gave_num2;
    this.Frame.show(`${UseItemAlert.GOLD},${charge.coins_num + bonus}`);
  }
}
