import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { LEVELS_A_STAGE, reliveCap, TOP_RELIVE } from "@com/global/formation/trainingRules.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { sixValues } from "@com/modules/controls/heroes/heroTexts.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { Image, noteChange } from "@engine";
import type { HeroInfo, HeroReliveResponse } from "@generated/proto/com/data/vo/hero.ts";
import { FormationReliveViewUI } from "@generated/ui/formation/develop/FormationReliveViewUI.ts";
import { ADVANCE, hindranceOf, LAST_OF_TAB, readAdvance } from "../advance.ts";
import { followHero, isAbout } from "../heroChanges.ts";
import type { FormationModel } from "../model.ts";
import { statKeys } from "../parts/StatTable.ts";
import { FormationReliveFramePopup } from "../popups/FormationReliveFramePopup.ts";

const FLIGHT_TIME = 250;

/** The advance tab: what the next relive level adds in three trainings, and what it takes. */
export class FormationReliveView extends FormationReliveViewUI<HeroInfo | null> {
  declare readonly model: FormationModel;
  readonly #values = [this.Hp, this.PAtk, this.MAtk, this.PDef, this.MDef];
  readonly #gains = [this.AddHp, this.AddPAtk, this.AddMAtk, this.AddPDef, this.AddMDef];

  override initialize(): void {
    this.onTap(this.OneTraining, this.#advance);
    this.onTap(this.Cost.BtnOne, () => this.Cost.pickAll());
    this.listen(this.Cost.HeroNum, "chosen", this.showStock);
    this.onTap(this.Talent, () => this.Data?.heroValue && FormationReliveFramePopup.Show(this.Data.heroValue));
    this.subscribe("display", () => advanceTutorialAt(TutorialStep.AdvanceOpenTab));
    this.subscribe("undisplay", () => this.ImgBox.destroyChildren());
    followHero(this, this.model);
    this.listen(this.model, "heroReliveUpSuccessEvent", (isCheck, reply) => {
      if (!isAbout(this.Data, reply)) return;
      if (isCheck) this.setData(reply);
      else this.#flyToHero();
      // The next advance is dear, too: a double tap pays for one.
      if (!isCheck) noteChange(this.OneTraining);
    });
  }

  override commitData(): void {
    const hero = this.Data?.heroValue ?? null;
    const isTop = hero !== null && hero.reliveLevel >= TOP_RELIVE;
    const values = hero ? sixValues(hero) : [];
    for (const [i, label] of this.#values.entries()) {
      label.text = text(`common_${statKeys[i]}label`) + (isTop ? "" : (values[i] ?? 0));
      this.#gains[i].text = isTop ? values[i] : "";
    }
    this.HpTitle.text = text(isTop ? "formation_tn" : "formation_hptrainlabel");
    this.AttackTitle.text = text(isTop ? "formation_jg" : "formation_attacktrainlabel");
    this.DefTitle.text = text(isTop ? "formation_fy" : "formation_deftrainlabel");
    const stage = Math.ceil((hero?.level ?? 1) / LEVELS_A_STAGE);
    this.TrainLabel.text = isTop
      ? text("formation_jljjmj")
      : text("formation_jljjxs", Math.min(LEVELS_A_STAGE * stage, 100), Math.min(10 * stage, TOP_RELIVE));
    this.OneTraining.visible = hero !== null && !isTop;
    this.Cost.reset(hero);
    this.showStock();
    this.Hero.Data = this.Data;
    if (hero && !isTop) this.model.doHeroReliveUp(hero.pid, 0, 1);
  }

  /** Shows the preview. */
  setData(reply: HeroReliveResponse): void {
    const preview = this.Data?.heroValue && readAdvance(this.Data.heroValue, reply);
    if (!preview) return;
    for (const [i, label] of this.#gains.entries()) label.text = `+${preview.gains[i]}`;
    this.Cost.showPrice(preview.items);
    this.showStock();
  }

  showStock(): void {
    this.Cost.mark(this.OneTraining, this.Red, this.Data, LAST_OF_TAB);
  }

  #advance(): void {
    const hero = this.Data?.heroValue;
    if (!hero) return;
    if (hero.reliveLevel >= TOP_RELIVE) {
      LabelAlert.Show(text("formation_relivemaxlevellabel"));
      return;
    }
    if (hero.reliveLevel >= Math.min(reliveCap(DataManager.userValue.level), LAST_OF_TAB)) {
      void openPopup("BStrongerPopup", 1);
      return;
    }
    advanceTutorialAt(TutorialStep.AdvancePress);
    const hindrance = hindranceOf(hero);
    if (hindrance) LabelAlert.Show(hindrance);
    else if (!this.Cost.isKnown) this.commitData();
    else if (!this.Cost.checkPrice()) return;
    else if (!this.Cost.HeroNum.isFull) this.Cost.HeroNum.openPicker();
    else this.model.doHeroReliveUp(hero.pid, ADVANCE, 0, this.Cost.HeroNum.pids);
  }

  /** The icons of the three trainings fly to the hero, who then lights up. */
  #flyToHero(): void {
    for (const source of [this.Physical, this.Attack, this.Defensive]) {
      const from = source.localToGlobal();
      const { x, y } = this.ImgBox.globalToLocal(from.x, from.y);
      const icon = this.ImgBox.addChild(new Image(source.skin)).size(40, 40).pos(x, y);
      const goal = { x: this.width / 2 - 20, y: this.Hero.height / 2 };
      icon.tween(icon, goal, FLIGHT_TIME, { complete: () => icon.destroyLater() });
    }
    this.after(FLIGHT_TIME, () => this.Hero.celebrate("ubo_upgrade"));
  }
}
