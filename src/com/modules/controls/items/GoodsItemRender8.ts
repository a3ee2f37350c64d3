import { GoodsItemRender8UI } from "@generated/ui/controls/GoodsItemRender8UI.ts";
import { entryOf, writeItem } from "./itemLook.ts";

/** A line of a reward toast, on its own banner. */
export class GoodsItemRender8 extends GoodsItemRender8UI {
  override commitData(): void {
    writeItem(this.Name, entryOf(this));
  }
}
