import { emblemOf } from "@com/component/helper/emblems.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import type { Advice } from "@com/modules/controls/progress/advice.ts";
import { BattleDefeaRenderUI } from "@generated/ui/battle/results/BattleDefeaRenderUI.ts";

/** One way to become stronger. */
export class BattleDefeaRender extends BattleDefeaRenderUI<Advice> {
  override commitData(): void {
    this.Icon.skin = GameConfig.getImagePath("City", emblemOf(this.Data.module));
    this.Name.text = this.Data.module_name;
  }
}
