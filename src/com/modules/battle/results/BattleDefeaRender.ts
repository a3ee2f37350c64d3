import { GameConfig } from "@com/config/GameConfig.ts";
import type { Advice } from "@com/modules/controls/progress/advice.ts";
import { BattleDefeaRenderUI } from "@generated/ui/battle/results/BattleDefeaRenderUI.ts";

/** The modules, and the tabs of the lineup, that have an emblem of their own. */
const emblems = [
  ...["HangupThree", "Mission", "Gashapon", "Fitness", "Synthesis", "Halo", "Temperament", "MapPopup"],
  ...["Formation0", "Formation1", "Formation2", "Formation4"],
];

/** One way to become stronger. */
export class BattleDefeaRender extends BattleDefeaRenderUI<Advice> {
  override commitData(): void {
    const { module, index, module_name } = this.Data;
    const target = module === "Formation" ? module + index : module;
    this.Icon.skin = GameConfig.getImagePath("BattleResults", emblems.includes(target) ? `advice_${target}` : "advice");
    this.Name.text = module_name;
  }
}
