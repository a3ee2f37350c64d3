import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GoodsItemRewRenderUI } from "@generated/ui/controls/items/GoodsItemRewRenderUI.ts";
import { itemLook, showItem, timesText } from "./itemLook.ts";

/** One line of the home screen's ticker: what the team has just earned. */
export class GoodsItemRewRender extends GoodsItemRewRenderUI<ResourceValue | null> {
  override commitData(): void {
    const entry = this.Data;
    showItem(this, entry, "");
    this.Num.text = itemLook(entry) ? timesText(entry?.num ?? 0) : "";
  }
}
