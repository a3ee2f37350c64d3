import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { Image } from "@engine";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { LineupHeroViewUI } from "@generated/ui/controls/preview/LineupHeroViewUI.ts";
import { fullName } from "./readings.ts";

const MOST_STARS = 12;

/** The name and the stars of the hero whom the tabs describe. */
export class LineupHeroView extends LineupHeroViewUI<HeroValue> {
  readonly #stars = Array.from({ length: MOST_STARS }, () => this.Stars.addChild(new Image().size(28, 28)));

  override commitData(): void {
    const hero = this.Data;
    this.Name.text = fullName(hero);
    this.Name.color = ColorHelper.GetColorStr(hero.quality);
    for (const [i, star] of this.#stars.entries()) {
      star.skin = GameConfig.getImagePath("Common", i < hero.qualifications ? "star" : "star_null");
    }
  }
}
