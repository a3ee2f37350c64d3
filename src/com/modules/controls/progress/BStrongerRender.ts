import { emblemOf } from "@com/component/helper/emblems.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { BStrongerRenderUI } from "@generated/ui/controls/progress/BStrongerRenderUI.ts";
import type { Advice } from "./advice.ts";

/** One way to become stronger. */
export class BStrongerRender extends BStrongerRenderUI<Advice> {
  override commitData(): void {
    this.Icon.skin = GameConfig.getImagePath("City", emblemOf(this.Data.module));
    this.Name.text = this.Data.module_name;
  }
}
