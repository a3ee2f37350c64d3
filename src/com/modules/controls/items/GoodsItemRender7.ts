import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GoodsItemRender7UI } from "@generated/ui/controls/items/GoodsItemRender7UI.ts";
import { openItem, showItem } from "./itemLook.ts";
import { linkCell } from "./linkCell.ts";

/** A small thing in a strip. */
export class GoodsItemRender7 extends linkCell(GoodsItemRender7UI<ResourceValue | null>, openItem) {
  override commitData(): void {
    showItem(this, this.Data);
  }
}
