import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { setMoneyPrice } from "@engine";
import { ActivityTipsPopupUI } from "@generated/ui/controls/offers/ActivityTipsPopupUI.ts";
import { buy, type Offer } from "./purchases.ts";

const fullVip: Offer = { chargeId: "com.ubo.4", money: 128, params: 0 };

/** The full-VIP gift that some channels offer. It closes when something has been paid, however the game learns of it. */
export class ActivityTipsPopup extends popup("ActivityTipsPopup", ActivityTipsPopupUI, { layer: "top" }) {
  #paidBefore = 0;

  constructor() {
    super();
    this.onTap(this.Recharge, () => buy(this, fullVip));
    setMoneyPrice(this.Recharge);
    this.onTap([this.CloseFrame, this.BtnClose], () => this.close());
    this.listen(GlobalModel.instance, ["outdated", "monthlyBuyCard"], () => {
      if (DataManager.userValue.haspay > this.#paidBefore) this.close();
    });
  }

  onShow(): void {
    this.#paidBefore = DataManager.userValue.haspay;
    const charge = DataManager.getJsonItem("JsonCharge", fullVip.chargeId);
    if (!charge) return;
    const bonus = DataManager.userValue.pay_money.includes(charge.id) ? charge.gave_num : charge.gave_num2;
    this.Frame.show(`${UseItemAlert.GOLD},${charge.coins_num + bonus}`);
  }
}
