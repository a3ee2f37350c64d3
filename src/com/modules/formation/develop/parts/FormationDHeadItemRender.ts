import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { numberedText, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { godMarks } from "@com/modules/controls/heroes/HeroCard.ts";
import { heroName, racePicture } from "@com/modules/controls/heroes/heroTexts.ts";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { FormationDHeadItemRenderUI } from "@generated/ui/formation/develop/FormationDHeadItemRenderUI.ts";

export interface HeroDpData {
  hero: HeroValue;
  select: boolean;
  red: boolean;
}

/** A hero's head in the strip of a develop popup. */
export class FormationDHeadItemRender extends FormationDHeadItemRenderUI<HeroDpData> {
  override commitData(): void {
    const { hero, select, red } = this.Data;
    const row = DataManager.getJsonItem("JsonHero", hero.id);
    const god = godMarks[row?.if_god as keyof typeof godMarks];
    this.Select.visible = select;
    this.Head.Data = hero;
    this.Name.text = `${heroName(hero)}+${hero.reliveLevel}`;
    this.Name.color = ColorHelper.GetColorStr(hero.quality);
    this.StarBox.count = hero.qualifications;
    this.Relive.text = text("formation_dsj", hero.level);
    this.RaceImg.skin = racePicture(row?.race_new);
    this.Race.text = row ? numberedText("restraint_race", row.race_new) : "";
    this.ifGod.text = god ? text(god[0]) : "";
    if (god) this.ifGod.color = ColorHelper.GetColorStr(god[1]);
    this.Red.visible = red;
    AnimHelper.planAndStopAnim("AnimCo", red, this);
  }
}
