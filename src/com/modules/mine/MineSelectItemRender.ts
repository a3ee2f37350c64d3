import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { description } from "@com/modules/controls/sources/ways.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { MineSelectItemRenderUI } from "@generated/ui/mine/MineSelectItemRenderUI.ts";

export const hasCard = ({ id }: ResourceValue): boolean => DataManager.getDirectByIdNum(id) > 0;

/** A card, what it does, and how many of it the player has. */
export class MineSelectItemRender extends MineSelectItemRenderUI<ResourceValue> {
  override commitData(): void {
    const { bid, id } = this.Data;
    const look = itemLook(this.Data);
    this.Icon.show(this.Data);
    this.Name.text = look?.name;
    if (look) this.Name.color = look.color;
    this.Introduce.text = description(bid, id);
    this.Num.text = DataManager.getDirectByIdNum(id);
    this.Num.color = hasCard(this.Data) ? ColorHelper.GreenString : ColorHelper.RedString;
  }
}
