import type { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { BagSelectItemRenderUI } from "@generated/ui/bag/BagSelectItemRenderUI.ts";

/** One reward of a choice box, above its check mark. */
export class BagSelectItemRender extends BagSelectItemRenderUI<GoodsData> {
  override commitData(): void {
    this.Content.Data = this.Data.resourceValue;
    this.Select.visible = this.Data.selected;
  }
}
