import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import type { FoodValue } from "@generated/proto/com/data/vo/food.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { FormationIntimacyFoodItemRenderUI } from "@generated/ui/formation/develop/FormationIntimacyFoodItemRenderUI.ts";

/** A stack of food, and the intimacy that one portion gives. */
export class FormationIntimacyFoodItemRender extends FormationIntimacyFoodItemRenderUI<FoodValue> {
  override commitData(): void {
    const { foodId, num } = this.Data;
    const food = new ResourceValue({ bid: ResourceType.FoodBid, id: foodId });
    const { name = "", color = "" } = itemLook(food) ?? {};
    this.grey = num === 0;
    this.Redn.show(food);
    this.Name.text = num === 1 ? name : `${name}x${num}`;
    this.Name.color = color;
    this.AddNum.text = `+${DataManager.getJsonItem("JsonFood", foodId)?.award_gifts ?? 0}`;
  }
}
