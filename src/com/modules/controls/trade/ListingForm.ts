import { text } from "@com/component/helper/StringHelper.ts";
import type { Node } from "@engine";
import { TransactionShelvesPopupUI } from "@generated/ui/controls/trade/TransactionShelvesPopupUI.ts";
import type { PriceScale } from "./prices.ts";

/** A price button held this long jumps to the end of the scale. */
const HOLD_TIME = 3000;

/** The quantity and the price of a new listing. Subclasses supply the prices, and write and send the result. */
export class ListingForm extends TransactionShelvesPopupUI {
  /** Null until the goods' price has arrived; nothing can be listed before. */
  protected prices: PriceScale | null = null;

  constructor() {
    super();
    this.Nums.changeHandler = () => this.#draw();
    this.#priceButton(this.Reduce, -1);
    this.#priceButton(this.Add, 1);
  }

  protected get total(): number {
    return this.Nums.value * (this.prices?.price ?? 0);
  }

  /** Begins with other goods, whose price is still to come. */
  protected offer(owned: number): void {
    this.Nums.max = owned;
    this.Nums.value = 1;
    this.priced(null);
  }

  protected priced(prices: PriceScale | null): void {
    this.prices = prices;
    this.Yes.disabled = !prices || this.Nums.max < 1;
    this.#draw();
  }

  /** Writes the total and the fee. */
  protected drawSums(): void {}

  #draw(): void {
    this.Glods.text = this.prices?.price ?? "";
    this.Tuij.text = this.prices ? text("transaction_tjjg", this.prices.percent) : "";
    this.drawSums();
  }

  #priceButton(button: Node, direction: -1 | 1): void {
    const jump = (): void => {
      this.prices?.jump(direction);
      this.#draw();
    };
    this.listen(button, "mousedown", () => this.after(HOLD_TIME, jump));
    this.listen(button, ["mouseup", "mouseout"], () => this.off(jump));
    this.onTap(button, () => {
      this.prices?.step(direction);
      this.#draw();
    });
  }
}
