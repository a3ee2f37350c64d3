import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { HeroUpData } from "@com/data/stores/heroes.ts";
import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import { racePicture } from "@com/modules/controls/heroes/heroTexts.ts";
import { canFieldHero } from "@com/modules/controls/pickers/heroFilters.ts";
import { FormationHeadItemRenderUI } from "@generated/ui/formation/itemRender/FormationHeadItemRenderUI.ts";
import { heroRow, writeHeroName } from "../heroLook.ts";

/** One slot of the lineup in the head strip: a hero, an invitation to field one, or the level that opens it. */
export class FormationHeadItemRender extends FormationHeadItemRenderUI<HeroUpData> {
  override commitData(): void {
    const { heroInfo, openLevel, selected } = this.Data;
    const hero = heroInfo?.heroValue ?? null;
    const isLocked = !hero && openLevel > DataManager.userValue.level;
    this.Head.Data = hero;
    this.Head.alpha = isLocked ? 0.6 : 1;
    this.Select.visible = selected && hero !== null;
    this.Red.visible = FormationRedAlert.instance.isHeroRed(hero?.pid ?? 0);
    this.Info.visible = hero !== null;
    this.Lock.visible = isLocked;
    this.Add.visible = !hero && !isLocked;
    this.SzLab.visible = !hero;
    this.SzLab.text = isLocked ? text("formation_slotopens", openLevel) : text("common_sz");
    this.SzLab.color = isLocked ? ColorHelper.RedString : ColorHelper.GreenString;
    AnimHelper.planAndStopAnim("AnimLab", this.Add.visible && canFieldHero(), this);
    if (!hero) return;

    writeHeroName(this.Name, hero);
    this.Relive.text = text("formation_dsj", hero.level);
    this.StarBox.count = hero.qualifications;
    this.RaceImg.skin = racePicture(heroRow(hero)?.race_new);
    const god = heroRow(hero)?.if_god;
    this.ifGod.text = god === 2 ? text("common_shen") : god === 1 ? text("common_ming") : "";
    this.ifGod.color = ColorHelper.GetColorStr(god === 2 ? 7 : 6);
  }
}
