import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GoodsItemRender8UI } from "@generated/ui/controls/items/GoodsItemRender8UI.ts";
import { showItem } from "./itemLook.ts";

/** A line of a reward toast, on its own banner. */
export class GoodsItemRender8 extends GoodsItemRender8UI<ResourceValue | null> {
  override commitData(): void {
    showItem(this, this.Data);
  }
}
