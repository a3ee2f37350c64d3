import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LEVELS_A_STAGE, TOP_RELIVE } from "@com/global/formation/trainingRules.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { sixValues } from "@com/modules/controls/heroes/heroTexts.ts";
import { talentsOf } from "@com/modules/controls/heroes/heroTraits.ts";
import { noteChange } from "@engine";
import type { HeroInfo, HeroReliveResponse } from "@generated/proto/com/data/vo/hero.ts";
import { FormationDAdvancedViewUI } from "@generated/ui/formation/develop/FormationDAdvancedViewUI.ts";
import { ADVANCE, hindranceOf, readAdvance } from "../advance.ts";
import { followHero, isAbout } from "../heroChanges.ts";
import type { FormationModel } from "../model.ts";

/** The lowest level goes first, and ordinary heroes before named and divine ones. */
function worth({ heroValue }: HeroInfo): number {
  const { level = 0, id = 0 } = heroValue ?? {};
  return 10 * level + (DataManager.getJsonItem("JsonHero", id)?.if_god ?? 0);
}

/** The advance page: the values after the next relive level, and the next talent. */
export class FormationDAdvancedView extends FormationDAdvancedViewUI<HeroInfo | null> {
  declare readonly model: FormationModel;

  override initialize(): void {
    this.Hero.isDevelop = true;
    this.Stats.isShort = true;
    this.onTap(this.OneTraining, this.#advance);
    this.onTap(this.Cost.BtnOne, () => this.Cost.pickAll(worth));
    this.listen(this.Cost.HeroNum, "chosen", this.showStock);
    followHero(this, this.model);
    this.listen(this.model, "heroReliveUpSuccessEvent", (isCheck, reply) => {
      if (!isAbout(this.Data, reply)) return;
      if (isCheck) this.setNextData(reply);
      else void this.Hero.celebrate("ubo_upgrade");
      // The next advance is dear, too: a double tap pays for one.
      if (!isCheck) noteChange(this.OneTraining);
    });
  }

  override commitData(): void {
    const hero = this.Data?.heroValue;
    if (!hero) return;
    const isTop = hero.reliveLevel >= TOP_RELIVE;
    const talent = isTop ? undefined : talentsOf(hero.id, hero.reliveLevel).find((it) => !it.active);
    this.Hero.Data = this.Data;
    this.Stats.show(hero);
    this.AdvancedLevel.text = text("formation_jinjieLevel", hero.reliveLevel);
    this.AdvancedDescLabel.text = isTop ? text("formation_jinjiemax") : "";
    if (talent) this.AdvancedDescLabel.text = text("formation_dsjjstf1", talent.level);
    this.AdvancedDesc.text = talent ? `【${talent.info}】` : "";
    this.Cost.reset(hero);
    this.showStock();
    this.model.doHeroReliveUp(hero.pid, 0, 1);
  }

  showStock(): void {
    this.Cost.mark(this.OneTraining, this.Red, this.Data);
  }

  setNextData(reply: HeroReliveResponse): void {
    const hero = this.Data?.heroValue;
    const preview = hero && readAdvance(hero, reply);
    if (!preview) return;
    this.Stats.showNext(sixValues(hero).map((value, i) => value + preview.gains[i]));
    this.Cost.showPrice(preview.items);
    this.showStock();
  }

  #advance(): void {
    const hero = this.Data?.heroValue;
    if (!hero) return;
    const hindrance = hindranceOf(hero);
    if (hero.reliveLevel >= TOP_RELIVE) LabelAlert.Show(text("formation_jinjiemji"));
    else if (hero.level < LEVELS_A_STAGE) LabelAlert.Show(text("进阶需等级达到8级"));
    else if (hindrance) LabelAlert.Show(hindrance);
    else if (!this.Cost.isKnown) this.commitData();
    else if (!this.Cost.checkPrice()) return;
    else if (!this.Cost.HeroNum.isFull) LabelAlert.Show(text("formation_queshaoyx"));
    else this.model.doHeroReliveUp(hero.pid, ADVANCE, 0, this.Cost.HeroNum.pids);
  }
}
