import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GoodsItemRender5UI } from "@generated/ui/controls/items/GoodsItemRender5UI.ts";
import { openHero, showItem } from "./itemLook.ts";
import { linkCell } from "./linkCell.ts";

/** The name of a hero in somebody's lineup. */
export class GoodsItemRender5 extends linkCell(GoodsItemRender5UI<ResourceValue | null>, openHero) {
  override commitData(): void {
    showItem(this, this.Data, "");
  }
}
