import { DataManager } from "@com/data/DataManager.ts";
import { BattleInkNewViewUI } from "@generated/ui/battle/BattleInkNewViewUI.ts";
import type { Direction } from "../BattleConst.ts";
import { sideCentre } from "../playback/Field.ts";

/** The cut-in of army mode: a rage skill's name bursts over the caster's side. It destroys itself. */
export class BattleInkNewView extends BattleInkNewViewUI {
  playInk(skillId: number, direction: Direction, timeScale: number): void {
    const skill = DataManager.getJsonItem("JsonSkill", skillId);
    if (!skill) {
      this.destroy();
      return;
    }
    const ms = (time: number): number => Math.floor(time / timeScale);
    const { Burst } = this;
    this.SkillName.text = skill.name;
    Burst.pos(sideCentre(direction).x, 330).scale = 1.6;
    this.tween(Burst, { scale: 1 }, ms(160), { ease: "backOut" });
    this.tween(Burst, { y: Burst.y - 50, alpha: 0 }, ms(600), { delay: ms(660), complete: () => this.destroy() });
  }
}
