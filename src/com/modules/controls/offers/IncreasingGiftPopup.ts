import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { setMoneyPrice } from "@engine";
import { IncreasingGiftPopupUI } from "@generated/ui/controls/offers/IncreasingGiftPopupUI.ts";
import { buy, chargeOf } from "./purchases.ts";

/** The current stage of a series of gifts. It closes when the next one comes on sale, since this one has been paid. */
export class IncreasingGiftPopup extends popup("IncreasingGiftPopup", IncreasingGiftPopupUI, { layer: "top" }) {
  #stage = 0;

  constructor() {
    super();
    const global = GlobalModel.instance;
    setMoneyPrice(this.Buy);
    this.watch(global, "outdated", () => global.doGetIncreaseGift());
    this.listen(global, "IncreaseGiftSuccessEvent", () => DataManager.increaseGift !== this.#stage && this.close());
  }

  onShow(): void {
    const stage = DataManager.increaseGift;
    this.#stage = stage;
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
