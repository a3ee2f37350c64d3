import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import type { DayTreasureValue } from "@generated/proto/com/modules/dailyTreasure/data/vo.ts";
import { DailyTreasureButtonRenderUI } from "@generated/ui/dailyTreasure/DailyTreasureButtonRenderUI.ts";
import { marksType, rowsOf } from "./dungeons.ts";

/** The tab of a dungeon type, marked while it has something to give. */
export class DailyTreasureButtonRender extends DailyTreasureButtonRenderUI<DayTreasureValue> {
  draw(isSelected: boolean): void {
    this.BtnClick.selected = isSelected;
    this.BtnClickLab.text = rowsOf(this.Data.type)[0]?.name;
    this.BtnClickLab.color = isSelected ? ColorHelper.GreenString : "#ffffff";
    this.Red.visible = marksType(this.Data);
    AnimHelper.planAndStopAnim("AnimLab", this.Red.visible, this);
  }
}
