import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { setMoneyPrice } from "@engine";
import { IncreasingGiftPopupUI } from "@generated/ui/controls/offers/IncreasingGiftPopupUI.ts";
import { buy, chargeOf } from "./purchases.ts";

/** The current stage of a series of gifts; buying it brings the next one on sale. */
export class IncreasingGiftPopup extends popup("IncreasingGiftPopup", IncreasingGiftPopupUI, { layer: "top" }) {
  constructor() {
    super();
    const global = GlobalModel.instance;
    setMoneyPrice(this.Buy);
    // The stage that is held may have been paid while the connection was down.
    this.watch(global, "outdated", () => global.doGetIncreaseGift());
    this.listen(global, "IncreaseGiftSuccessEvent", () => this.isOpen && this.onShow());
  }

  onShow(): void {
    const stage = DataManager.increaseGift;
    const gift = DataManager.getJsonItem("JsonChargeGift", stage);
    if (!gift) {
      this.close();
      return;
    }
    const charge = chargeOf(gift);
    this.Title.text = gift.name;
    this.RewardList.show(gift.rewards);
    this.Buy.visible = charge !== null;
    if (!charge) return;
    const receipt = { title: text("superfirstrecharge_successreceive"), text: text("superfirstrecharge_getrewards") };
    const offer = { chargeId: charge.id, money: charge.price, params: stage, receipt };
    this.Buy.label = text("recharge_price", charge.price);
    this.onTap(this.Buy, () => buy(this, offer, () => this.close()));
  }
}
