import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TemperamentAttributeListRenderUI } from "@generated/ui/temperament/TemperamentAttributeListRenderUI.ts";

/**
 * One step of a tactic's bonuses, "level:attribute,amount"; green once the tactics level has reached it. The row after
 * the last has null, and says that this tactic leads no further.
 */
export class TemperamentAttributeListRender extends TemperamentAttributeListRenderUI<{
  step: string | null;
  reached: number;
}> {
  override commitData(): void {
    const [level, id, amount] = this.Data.step?.split(/[:,]/) ?? [];
    const attribute = DataManager.getJsonItem("JsonNumericCell", id);
    this.Attribute.text = attribute ? `LV:${level} ${attribute.display}+${amount}` : "";
    this.Attribute.color = Number(level) <= this.Data.reached ? "#00ff00" : "#ffffff";
    const ahead = Number(level) - this.Data.reached;
    this.Frame.skin = GameConfig.getImagePath("Common", ahead === 0 ? "row_select" : "row");
    this.Current.visible = ahead === 0;
    this.Following.visible = ahead === 1;
    this.Limit.visible = this.Data.step === null;
  }
}
