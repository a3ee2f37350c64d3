import { text } from "@com/component/helper/StringHelper.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { setPrice } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { TransactionBuyPopupUI } from "@generated/ui/controls/trade/TransactionBuyPopupUI.ts";

/** How many units of a listing to buy, and what they cost. */
export class PurchaseForm extends TransactionBuyPopupUI {
  /** `confirm` gets a quantity above 0. */
  protected offer(
    goods: ResourceValue | null,
    price: number,
    format: (gold: number) => string,
    confirm: (count: number) => void,
  ): void {
    const look = itemLook(goods);
    const { Stepper } = this;
    this.Icon.show(goods);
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
