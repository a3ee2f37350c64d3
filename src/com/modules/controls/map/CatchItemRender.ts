import { CatchHelper } from "@com/component/helper/CatchHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { CatchItemRenderUI } from "@generated/ui/controls/map/CatchItemRenderUI.ts";

export interface CatchItemData {
  itemId: number;
  num: number;
  isSelect: boolean;
}

/** A gift for a wild hero: how many the player has, and how likely it is to win him over. */
export class CatchItemRender extends CatchItemRenderUI<CatchItemData> {
  override commitData(): void {
    const { itemId, num, isSelect } = this.Data;
    const row = DataManager.getJsonItem("JsonItemCatch", itemId);
    if (!row) return;
    this.Select.visible = isSelect;
    this.Icon.show(new ResourceValue({ bid: ResourceType.CatchItemBid, id: itemId }));
    this.Name.text = row.name;
    this.Range.text = CatchHelper.GetRangeStr(row.quality);
    for (const label of [this.Name, this.Range]) label.color = ColorHelper.GetColorStr(row.quality);
    this.Num.text = text("catch_count", num);
    this.Num.color = num > 0 ? ColorHelper.GreenString : ColorHelper.RedString;
    this.Syong.text = text(num > 0 ? "catch_use" : "catch_buy");
  }
}
