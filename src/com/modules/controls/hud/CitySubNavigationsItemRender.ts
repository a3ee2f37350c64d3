import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { CitySubNavigationsItemRenderUI } from "@generated/ui/controls/hud/CitySubNavigationsItemRenderUI.ts";
import type { BarEntry } from "./barEntries.ts";

/** One button of the navigation bar. */
export class CitySubNavigationsItemRender extends CitySubNavigationsItemRenderUI<BarEntry> {
  override commitData(): void {
    const { name, label, select } = this.Data;
    this.name = name;
    this.button.skin = GameConfig.getImagePath("City", `nav_${name}`);
    this.labelname.text = label;
    this.labelname.color = select ? ColorHelper.GreenString : "#ffffff";
    const isLit = this.Data.hasRedDot();
    this.Red.visible = isLit;
    AnimHelper.planAndStopAnim("AnimItem", isLit, this);
  }
}
