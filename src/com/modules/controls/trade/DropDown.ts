import { ease } from "@engine";
import { DropDownUI } from "@generated/ui/controls/trade/DropDownUI.ts";
import { TransactionItemRenderUI } from "@generated/ui/controls/trade/TransactionItemRenderUI.ts";

const ROW_HEIGHT = 50;
const PADDING = 20;

class TransactionItemRender extends TransactionItemRenderUI<string> {
  override commitData(): void {
    this.Name.text = this.Data;
  }
}

interface Placement {
  x: number;
  y: number;
  /** Rows in view; more are reached by scrolling. */
  rows?: number;
  unfolds?: boolean;
}

/** A list of texts under a picker or an input, which closes when one is chosen. */
export class DropDown extends DropDownUI {
  #choose: (index: number) => void = () => {};
  readonly #entries = this.ItemList.of(TransactionItemRender, {
    tap: (_, index) => {
      this.fold();
      this.#choose(index);
    },
  });

  /** Without entries it closes. */
  unfold(
    entries: readonly string[],
    { x, y, rows = 5, unfolds = true }: Placement,
    choose: (index: number) => void,
  ): void {
    this.#choose = choose;
    this.#entries.array = entries;
    this.#entries.scrollTo(0);
    this.visible = entries.length > 0;
    this.pos(x, y);
    this.height = Math.min(entries.length, rows) * ROW_HEIGHT + PADDING;
    if (!unfolds) return;
    this.scaleY = 0;
    this.tween(this, { scaleY: 1 }, 200, { ease: ease.bounceInOut });
  }

  fold(): void {
    this.visible = false;
  }
}
