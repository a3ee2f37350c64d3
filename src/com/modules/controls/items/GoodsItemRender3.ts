import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GoodsItemRender3UI } from "@generated/ui/controls/items/GoodsItemRender3UI.ts";
import { openDetails, showItem } from "./itemLook.ts";
import { linkCell } from "./linkCell.ts";

/** A thing in a list of rewards: a small picture, name and count. Its owner switches the tap on with `IsShow`. */
export class GoodsItemRender3 extends linkCell(GoodsItemRender3UI<ResourceValue | null>, openDetails) {
  override commitData(): void {
    showItem(this, this.Data);
  }
}
