import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { HeroCardUI } from "@generated/ui/formation/itemRender/HeroCardUI.ts";
import { heroRow, raceSeal, writeHeroName } from "../heroLook.ts";

/** An owned hero as a card, or an empty place for one. Its list adds the marks. */
export class HeroCard extends HeroCardUI<HeroInfo | null> {
  override commitData(): void {
    const hero = this.Data?.heroValue;
    this.Info.visible = Boolean(hero);
    this.Empty.visible = !hero;
    if (!hero) return;
    const model = heroRow(hero)?.model_id;
    this.Picture.skin = model ? `sprites/HeroCard/${model}.jpg` : "";
    this.Border.skin = GameConfig.getFrameImagePath(`card_${hero.quality}`);
    this.RaceImg.skin = raceSeal(hero);
    this.Level.text = text("formation_dsj", hero.level);
    this.Stars.show(hero.qualifications);
    writeHeroName(this.Name, hero);
  }
}
