import { text } from "@com/component/helper/StringHelper.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { TemperamentStrengthenItemRenderUI } from "@generated/ui/temperament/TemperamentStrengthenItemRenderUI.ts";
import { fragmentOf } from "./rules.ts";

/** The player's fragments of one tactic. */
export class TemperamentStrengthenItemRender extends TemperamentStrengthenItemRenderUI<{
  fragmentId: number;
  num: number;
}> {
  override commitData(): void {
    const fragment = fragmentOf(this.Data.fragmentId);
    const look = itemLook(fragment);
    this.Border.show(fragment);
    this.Name.text = look?.name ?? "";
    if (look) this.Name.color = look.color;
    this.Num.text = text("temperament_num") + this.Data.num;
  }
}
