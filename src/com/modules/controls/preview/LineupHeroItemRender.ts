import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { LineupHeroItemRenderUI } from "@generated/ui/controls/preview/LineupHeroItemRenderUI.ts";

export interface LineupPreData {
  hero: HeroValue;
  /** Left out where no hero can be chosen. */
  select?: boolean;
}

/** A hero in the strip of another player's lineup. */
export class LineupHeroItemRender extends LineupHeroItemRenderUI<LineupPreData> {
  override commitData(): void {
    this.Card.show(this.Data.hero);
    this.Select.visible = this.Data.select === true;
    this.Card.alpha = this.Data.select === false ? 0.6 : 1;
  }
}
