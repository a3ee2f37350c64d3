import { ItemNameHelper } from "@com/component/helper/ItemNameHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { Training } from "@com/global/formation/trainingRules.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { sixValues } from "@com/modules/controls/heroes/heroTexts.ts";
import { checkCost } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { FormationDEvolutionViewUI } from "@generated/ui/formation/develop/FormationDEvolutionViewUI.ts";
import { canTrainNow, followHero, isAbout } from "../heroChanges.ts";
import { Evolve, type FormationModel } from "../model.ts";
import { type StarDemand, starDemands } from "../starDemands.ts";

/** The star page, where other heroes and an item are given for one more star. */
export class FormationDEvolutionView extends FormationDEvolutionViewUI<HeroInfo | null> {
  declare readonly model: FormationModel;
  readonly #slots = [this.BtnOwn1, this.BtnOwn2, this.BtnOwn3, this.BtnOwn4];
  #demands: StarDemand[] = [];
  #cost: ResourceValue | null = null;

  override initialize(): void {
    this.Hero.isDevelop = true;
    this.Stats.isShort = true;
    this.onTap(this.BtnEvolution, this.#starUp);
    for (const [i, slot] of this.#slots.entries()) {
      slot.takenElsewhere = () => this.#slots.flatMap((other) => (other === slot ? [] : other.pids));
      this.listen(slot, "chosen", () => {
        if (slot.pids.length === 0) slot.Desc.text = this.#demands[i].reminder;
        this.showStock();
      });
    }
    followHero(this, this.model);
    this.listen(this.model, "heroEvolveSuccessEvent", (isCheck, reply, { type }) => {
      if (type !== Evolve.Star || !isAbout(this.Data, reply)) return;
      if (isCheck) this.Stats.showNext(sixValues(reply));
      else void this.Hero.celebrate("BlueBallEffects");
    });
  }

  override commitData(): void {
    const hero = this.Data?.heroValue;
    if (!hero) return;
    const step = DataManager.getJsonItem("JsonHeroUpStar", hero.qualifications);
    const hasNext = step !== null && step.next_star > 0;
    this.#demands = starDemands(hero);
    this.#cost = hasNext ? ResourceHelper.itemStrToValueAtOnce(step.res) : null;
    this.Hero.Data = this.Data;
    this.Stats.show(hero);
    this.AdvancedDesc.text = hasNext ? text("formation_dsx", hero.qualifications) : (step?.qualifName ?? "");
    for (const [i, slot] of this.#slots.entries()) {
      const { demand = { eq: 0, num: 0 }, description = "" } = this.#demands[i] ?? {};
      slot.ask(demand, description);
    }
    this.Cost.visible = this.#cost !== null;
    this.Material.text = `${ItemNameHelper.GetNameColor(this.#cost)?.name ?? ""}：`;
    this.MaterialNum.show(this.#cost);
    this.BtnEvolution.visible = hasNext;
    this.showStock();
    if (hasNext) this.model.doHeroEvolve(hero.pid, Evolve.Star, "", 1);
  }

  showStock(): void {
    const canRise = canTrainNow(Training.Star, this.Data);
    const isFull = this.#slots.every((it) => it.isFull);
    for (const slot of this.#slots) slot.Red.visible = canRise && !slot.isFull;
    this.Red.visible = canRise && isFull;
    this.BtnEvolution.unlit = !isFull;
  }

  #starUp(): void {
    const hero = this.Data?.heroValue;
    const cost = this.#cost;
    const short = this.#demands.find((_, i) => !this.#slots[i].isFull);
    if (short) LabelAlert.Show(short.shortage);
    if (!hero || short || (cost && !checkCost(cost))) return;
    const material = this.#demands.map(({ mark }, i) => `${mark}#${this.#slots[i].pids.join(",")}`).join("|");
    this.model.doHeroEvolve(hero.pid, Evolve.Star, material, 0);
  }
}
