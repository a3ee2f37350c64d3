import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { ItemNameHelper } from "@com/component/helper/ItemNameHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { Training } from "@com/global/formation/trainingRules.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import type { HeroCard } from "@com/modules/controls/heroes/HeroCard.ts";
import { sixValues } from "@com/modules/controls/heroes/heroTexts.ts";
import { checkCost } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { Image } from "@engine";
import type { HeroInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { FormationEvolveViewUI } from "@generated/ui/formation/develop/FormationEvolveViewUI.ts";
import { canTrainNow, followHero, isAbout } from "../heroChanges.ts";
import { Evolve, type FormationModel } from "../model.ts";

/** The hero in one of its forms, with a star for each quality. */
function showForm(card: HeroCard, sex: Image, hero: HeroValue, id: number, quality: number): void {
  card.showKind(id, quality);
  card.Name.text += `+${hero.reliveLevel}`;
  card.Stars.count = HeroHelper.GetHeroQuity(quality);
  sex.skin = hero.sex > 0 ? GameConfig.getImagePath("Controls", `sex_${hero.sex}`) : "";
}

/** The evolution tab: turns the hero into its next form. */
export class FormationEvolveView extends FormationEvolveViewUI<HeroInfo | null> {
  declare readonly model: FormationModel;

  override initialize(): void {
    this.onTap(this.BtnEvolve, this.#evolve);
    this.onTap(this.Tswb, () => {
      advanceTutorialAt(TutorialStep.EvolveHelp);
      ExplainPopup.Show("formation_jhtswb");
    });
    this.subscribe("display", () => advanceTutorialAt(TutorialStep.EvolveOpenTab));
    followHero(this, this.model);
    this.listen(this.model, "heroEvolveSuccessEvent", (isCheck, reply, { type }) => {
      if (type !== Evolve.Form || !isAbout(this.Data, reply)) return;
      if (isCheck) this.Stats.showNext(sixValues(reply));
      else void this.Hero.celebrate("BlueBallEffects");
    });
  }

  override commitData(): void {
    const hero = this.Data?.heroValue ?? null;
    const row = hero && DataManager.getJsonItem("JsonHero", hero.id);
    const next = row && row.evolve_next > 0 ? DataManager.getJsonItem("JsonHero", row.evolve_next) : null;
    this.Hero.Data = this.Data;
    this.Stats.show(hero);
    this.BoxEvoFront.visible = row !== null;
    this.MaxLabel.visible = row !== null && !next;
    for (const node of [this.BoxEvoAfter, this.Arrow, this.EvoTitle, this.NeedLevel, this.ImgBox, this.BtnEvolve]) {
      node.visible = next !== null;
    }
    this.showStock();
    if (!hero || !row) return;
    showForm(this.Card1, this.Sex1, hero, hero.id, hero.quality);
    if (!next) return;
    showForm(this.Card2, this.Sex2, hero, next.id, next.hero_quality);
    const cost = ResourceHelper.itemStrToValueAtOnce(row.evolve_item);
    this.BtnEvolve.unlit = hero.reliveLevel < row.evolve_level;
    this.NeedLevel.text = text("formation_heroevolveneedlevellabel", row.evolve_level);
    this.NeedLevel.color = hero.reliveLevel < row.evolve_level ? ColorHelper.RedString : ColorHelper.GreenString;
    this.Material.text = cost ? `${ItemNameHelper.GetNameColor(cost)?.name ?? ""}：` : "";
    this.MaterialNum.show(cost);
    this.model.doHeroEvolve(hero.pid, Evolve.Form, "", 1);
  }

  showStock(): void {
    this.Red.visible = canTrainNow(Training.Evolve, this.Data);
  }

  #evolve(): void {
    const hero = this.Data?.heroValue;
    const row = hero && DataManager.getJsonItem("JsonHero", hero.id);
    if (!row) return;
    const cost = ResourceHelper.itemStrToValueAtOnce(row.evolve_item);
    if (row.evolve_next <= 0) LabelAlert.Show(text("formation_heroevolvemaxlabel"));
    else if (hero.reliveLevel < row.evolve_level) LabelAlert.Show(text("formation_heroevolvelevelnolabel"));
    else if (!cost || checkCost(cost)) {
      this.model.doHeroEvolve(hero.pid, Evolve.Form, "", 0);
    }
  }
}
