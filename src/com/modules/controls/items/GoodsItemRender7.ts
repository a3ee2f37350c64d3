import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GoodsItemRender7UI } from "@generated/ui/controls/GoodsItemRender7UI.ts";
import { openItem, writeItem } from "./itemLook.ts";
import { linkCell } from "./linkCell.ts";

/** A small thing in a strip, as text. */
export class GoodsItemRender7 extends linkCell(GoodsItemRender7UI<ResourceValue | null>, openItem) {
  override commitData(): void {
    writeItem(this.Name, this.Data);
  }
}
