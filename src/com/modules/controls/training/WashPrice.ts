import type { Button } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { WashPriceUI } from "@generated/ui/controls/training/WashPriceUI.ts";

/** All that so many washes take, on their button. */
export class WashPrice extends WashPriceUI {
  show(button: Button, [first, second]: readonly ResourceValue[], times: number): void {
    this.First.payer = button;
    for (const [price, cost] of [
      [this.First, first],
      [this.Second, second],
    ] as const) {
      price.show(cost ?? null, (cost?.num ?? 0) * times);
    }
  }
}
