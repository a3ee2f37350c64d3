import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { numberedText, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { HeroCardUI } from "@generated/ui/controls/heroes/HeroCardUI.ts";
import { heroName, racePicture } from "./heroTexts.ts";

/** By `if_god`: the mark, and the quality whose colour it has. */
export const godMarks = { 1: ["common_ming", 6], 2: ["common_shen", 7] } as const;

/** A hero's card with name, level, stars, race and role. It is 180 x 250 and stays readable down to a scale of 0.7. */
export class HeroCard extends HeroCardUI<HeroValue | null> {
  /** A word on a ribbon, such as "上阵"; empty for none. */
  set mark(value: string) {
    this.Mark.visible = value !== "";
    this.MarkText.text = value;
  }

  override commitData(): void {
    this.show(this.Data);
  }

  /** Somebody's hero; null leaves the empty frame. */
  show(hero: HeroValue | null): void {
    this.showKind(hero?.id ?? 0, hero?.quality);
    if (!hero) return;
    this.Name.text = `${heroName(hero)}+${hero.reliveLevel}`;
    this.Level.text = text("common_levellabel", hero.level);
    this.Stars.count = hero.qualifications;
  }

  /** A hero as the tables describe it. */
  showKind(heroId: number, quality?: number): void {
    const row = heroId > 0 ? DataManager.getJsonItem("JsonHero", heroId) : null;
    const grade = Math.min(8, quality || row?.hero_quality || 0);
    const god = godMarks[row?.if_god as keyof typeof godMarks];
    this.Art.skin = row ? GameConfig.getSpritePath("HeroCard", row.model_id, "jpg") : "";
    this.Frame.skin = GameConfig.getFrameImagePath(`card_${grade}`);
    this.Name.text = row?.name;
    this.Name.color = ColorHelper.GetColorStr(grade);
    this.Level.text = "";
    this.Stars.count = row?.hero_star ?? 0;
    this.Race.skin = racePicture(row?.race_new);
    this.Role.text = row ? numberedText("common_herotypelabel", row.hero_position) : "";
    this.God.text = god ? text(god[0]) : "";
    if (god) this.God.color = ColorHelper.GetColorStr(god[1]);
  }
}
