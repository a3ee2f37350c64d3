import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { TransactionShopTextPopupUI } from "@generated/ui/controls/trade/TransactionShopTextPopupUI.ts";

/** The owner, the opening date, the listings and the daily fee of the player's stall. */
export class TransactionShopTextPopup extends popup("TransactionShopTextPopup", TransactionShopTextPopupUI) {
  constructor() {
    super();
    // The trading module writes its values into these captions.
    this.dzhu.text = text("transaction_dzhu", "");
    this.kdrq.text = text("transaction_kdrqi", "");
    this.sjsl.text = text("transaction_sjsl", "");
    this.watch(GlobalModel.instance, "GtransactionInfoSu", this.#draw);
  }

  #draw(): void {
    const stall = DataManager.businessSell;
    if (!stall) return;
    this.Name.text = DataManager.userValue.nickname;
    this.Opening.text = StringHelper.formatTime6(stall.openTime);
    this.Shelves.text = stall.sellValues.length;
    this.Num.text = text("transaction_yb", stall.fee);
  }
}
