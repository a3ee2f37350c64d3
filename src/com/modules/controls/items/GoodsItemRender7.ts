import { GoodsItemRender7UI } from "@generated/ui/controls/GoodsItemRender7UI.ts";
import { entryOf, openItem, writeItem } from "./itemLook.ts";
import { linkCell } from "./linkCell.ts";

/** A small thing in a strip, as text. */
export class GoodsItemRender7 extends linkCell(GoodsItemRender7UI, openItem) {
  override commitData(): void {
    writeItem(this.Name, entryOf(this));
  }
}
