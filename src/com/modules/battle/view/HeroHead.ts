import { GameConfig } from "@com/config/GameConfig.ts";
import { lookOf } from "@com/modules/controls/battle/FightFigure.ts";
import type { BattleHeroValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { HeroHeadUI } from "@generated/ui/battle/itemRender/HeroHeadUI.ts";

export const headPathOf = (look: number): string => (look > 0 ? GameConfig.getHeadImagePath(`hero_${look}`) : "");

/** A hero's head in the ring of its quality, 80 wide, with a caption below. */
export class HeroHead extends HeroHeadUI {
  show(hero: BattleHeroValue, caption = ""): this {
    this.Ring.skin = GameConfig.getFrameImagePath(`Ring_${hero.quality}`);
    this.HeadIcon.skin = headPathOf(lookOf(hero));
    this.Caption.text = caption;
    return this;
  }

  /** Puts the colour of its side behind it. */
  onSide(direction: number): this {
    this.Side.skin = GameConfig.getImagePath("Battle", `side${direction}`);
    return this;
  }
}
