import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { sound, Tween } from "@engine";
import { BattleInkViewUI } from "@generated/ui/battle/BattleInkViewUI.ts";
import { Direction } from "../BattleConst.ts";

/** Heroes with a higher id have no cut-in. */
export const LAST_HERO_WITH_CUT_IN = 10270;
export const INK = "ink";

const SLIDE_TIME = 1800;
const INK_FRAME = 113;

/** The cut-in of a rage skill: the hero and the skill's name sweep in on a stroke of ink, above the field. */
export class BattleInkView extends BattleInkViewUI {
  playInk(heroId: number, skillId: number, direction: Direction, timeScale: number): void {
    const hero = DataManager.getJsonItem("JsonHero", heroId);
    const skill = DataManager.getJsonItem("JsonSkill", skillId);
    if (!hero || !skill) return;
    const { Band, Hero, SkillName, InkAnim, Flash } = this;
    for (const node of [this, Hero, SkillName, Flash]) Tween.clearAll(node);
    // The other side's cut-in comes from the right; its name must still be readable.
    Band.scaleX = SkillName.scaleX = direction === Direction.Owner ? 1 : -1;
    Object.assign(this, { visible: true, alpha: 1 });
    Object.assign(Hero, { skin: GameConfig.getHeroBreandImagePath(hero.model_id), x: -Hero.width });
    Object.assign(SkillName, { text: skill.name, x: this.width + 200 });
    Flash.alpha = 0.55;
    const ms = SLIDE_TIME / timeScale;
    this.tween(Flash, { alpha: 0 }, ms / 4);
    this.tween(Hero, { x: -10 }, ms / 2, { ease: "strongOut" });
    this.tween(SkillName, { x: 440 }, ms / 2, { ease: "strongOut" });
    this.tween<"alpha">(this, { alpha: 0 }, ms * 0.15, { delay: ms * 0.85, complete: () => this.stop() });
    InkAnim.interval = INK_FRAME / timeScale;
    InkAnim.play(0, false, GameConfig.getAnimationPath(INK));
    void sound.play(GameConfig.getSoundPath("rage"));
  }

  /** Makes room when the next hero acts. */
  leave(): void {
    if (!this.visible) return;
    Tween.clearAll(this);
    this.tween<"alpha">(this, { alpha: 0 }, 120, { complete: () => this.stop() });
  }

  stop(): void {
    this.InkAnim.stop();
    this.visible = false;
  }
}
