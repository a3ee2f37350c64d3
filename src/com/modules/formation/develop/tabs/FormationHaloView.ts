import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { canImproveHalo, haloAt, haloPositions, isHaloOpen } from "@com/global/formation/halos.ts";
import { Stock } from "@com/global/formation/Stock.ts";
import { Training, Wear } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { FormationHaloViewUI } from "@generated/ui/formation/develop/FormationHaloViewUI.ts";
import { followHero } from "../heroChanges.ts";
import type { FormationModel } from "../model.ts";
import { needHero } from "../needHero.ts";
import { playChime } from "../parts/effects.ts";
import { FormationHaloMasterView } from "../popups/FormationHaloMasterView.ts";
import { FormationHaloPopup } from "../popups/FormationHaloPopup.ts";

/** The halo tab: eight positions around the hero, and all its values. */
export class FormationHaloView extends FormationHaloViewUI<HeroInfo | null> {
  declare readonly model: FormationModel;

  override initialize(): void {
    for (const pos of haloPositions) {
      this.onTap(this[`Border${pos}`], () => this.#openSlot(pos));
      this.onTap(this[`More${pos}`], () => FormationHaloPopup.Show(pos, this.Data?.heroValue?.pid ?? 0));
    }
    this.onTap(this.BtnMaster, () => {
      const hero = needHero(this.Data);
      if (hero) FormationHaloMasterView.Show(hero.pid);
    });
    this.onTap(this.Explain, () => ExplainPopup.Show("halo_info"));
    this.onTap(this.GetHalo, this.#goToDraw);
    this.subscribe("display", () => advanceTutorialAt(TutorialStep.HaloOpenTab));
    this.listen(GlobalModel.instance, "playerLevelUp", this.commitData);
    followHero(this, this.model);
    this.listen(this.model, "heroHaloSuccessEvent", () => {
      playChime();
      void this.Hero.celebrate("ubo_upgrade");
    });
  }

  override commitData(): void {
    const hero = this.Data?.heroValue ?? null;
    const pid = hero?.pid ?? 0;
    const stock = new Stock();
    for (const pos of haloPositions) {
      const slot = this[`Border${pos}`];
      slot.show(pid, pos);
      slot.Red.visible = canImproveHalo(pid, pos, stock);
      this[`More${pos}`].visible = haloAt(pid, pos, stock) !== null;
    }
    this.Hero.Data = this.Data;
    this.Stats.show(hero);
  }

  #openSlot(pos: number): void {
    const hero = isHaloOpen(pos) && needHero(this.Data);
    if (!hero) return;
    const worn = haloAt(hero.pid, pos);
    if (worn) {
      void openPopup("HaloDevelopPopup", worn);
      return;
    }
    void openPopup("HaloSelectPopup", {
      pos,
      heroPid: hero.pid,
      onSelect: ({ pid }) => this.model.doHeroHalo(hero.pid, Wear.On, pid, pos),
    });
  }

  #goToDraw(): void {
    const jump = StringHelper.stringModuleName("Halo", 0, 0, "Formation", Training.Halo, this.model.curSelectHeroIndex);
    GlobalModel.instance.modelNameAndIndex(jump);
    void ModuleManager.openByClass("Halo", { as: "popup" });
  }
}
