import { text } from "@com/component/helper/StringHelper.ts";
import { itemLook, writeGrade } from "@com/modules/controls/items/itemLook.ts";
import { setPrice } from "@engine";
import { TransactionBuyPopupUI } from "@generated/ui/controls/trade/TransactionBuyPopupUI.ts";
import { type Listing, pieceOf } from "./goods.ts";

/** How many units of a listing to buy, and what they cost. */
export class PurchaseForm extends TransactionBuyPopupUI {
  /** `confirm` gets a quantity above 0. */
  protected offer(
    listing: Listing,
    price: number,
    format: (gold: number) => string,
    confirm: (count: number) => void,
  ): void {
    const goods = listing.res;
    const look = itemLook(goods);
    const { Stepper } = this;
    this.Icon.show(goods);
    writeGrade(this.Grade, pieceOf(listing));
    this.Name.text = look?.name;
    if (look) this.Name.color = look.color;
    Stepper.max = goods?.num ?? 0;
    Stepper.value = 1;
    Stepper.changeHandler = (count) => (this.Glod.text = format(price * count));
    Stepper.changeHandler(Stepper.value);
    setPrice(this.Yes, this.Glod, () => price > 0);
    this.YonyNum.text = text("transaction_yongyou", Stepper.max);
    this.onTap(this.Yes, () => Stepper.value > 0 && confirm(Stepper.value));
  }
}
