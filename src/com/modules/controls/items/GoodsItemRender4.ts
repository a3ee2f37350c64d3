import { ResourceType } from "@com/data/ResourceType.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GoodsItemRender4UI } from "@generated/ui/controls/items/GoodsItemRender4UI.ts";
import { showItem, timesText } from "./itemLook.ts";

/** A tile of a grid of rewards, with name and count below. What was lost shows its minus sign. */
export class GoodsItemRender4 extends GoodsItemRender4UI<ResourceValue | null> {
  override commitData(): void {
    const entry = this.Data;
    const { bid, num = 0 } = entry ?? {};
    showItem(this, entry, bid === ResourceType.ResourceBid && num < 0 ? String(num) : timesText(num));
  }
}
