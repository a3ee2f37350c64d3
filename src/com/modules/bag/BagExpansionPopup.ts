import { priceIn } from "@com/component/helper/prices.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { BagExpansionPopupUI } from "@generated/ui/bag/BagExpansionPopupUI.ts";
import type { Room } from "./rooms.ts";

const PRICE_ROW = 7012;

/** Sells more capacity for one of the bags. */
export class BagExpansionPopup extends popup("BagExpansionPopup", BagExpansionPopupUI, {
  quotes: true,
}) {
  #room!: Room;

  constructor() {
    super();
    this.onTap(this.Confirm, this.#confirm);
    this.Price.payer = this.Confirm;
  }

  onShow(room: Room): void {
    const price = priceIn(PRICE_ROW);
    this.#room = room;
    this.Tips1.text = text("bag_expansion", text(room.name));
    if (price) this.Price.amount = price.num;
    else this.close();
  }

  #confirm(): void {
    const { type, capacity } = this.#room;
    if (capacity() >= (DataManager.getJsonItem("JsonCapacity", type)?.max_num ?? 0)) {
      LabelAlert.Show(text("bag_expansionlimit"));
      this.close();
    } else if (UseItemAlert.CheckShow(UseItemAlert.GOLD, this.Price.amount)) {
      GlobalModel.instance.doPlayerBagNum(type);
      this.close();
    }
  }
}
