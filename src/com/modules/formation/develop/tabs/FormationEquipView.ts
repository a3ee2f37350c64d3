import { text } from "@com/component/helper/StringHelper.ts";
import { equipRow } from "@com/data/thingRows.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import { Training, Wear } from "@com/global/formation/trainingRules.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { EquipFilter } from "@com/modules/controls/pickers/thingFilters.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { FormationEquipViewUI } from "@generated/ui/formation/develop/FormationEquipViewUI.ts";
import { wearBestEquips } from "../gearActions.ts";
import { canTrainNow, followHero } from "../heroChanges.ts";
import type { FormationModel } from "../model.ts";
import { needHero } from "../needHero.ts";
import { wornEquips } from "../parts/EquipSlot.ts";
import { playChime } from "../parts/effects.ts";
import { FormationEquipMasterView } from "../popups/FormationEquipMasterView.ts";

/** The equipment tab: the six slots around the hero, all its values, and its bonds. */
export class FormationEquipView extends FormationEquipViewUI<HeroInfo | null> {
  declare readonly model: FormationModel;
  readonly #slots = [this.Border1, this.Border2, this.Border3, this.Border4, this.Border5, this.Border6];

  override initialize(): void {
    for (const [i, slot] of this.#slots.entries()) this.onTap(slot, () => this.#openSlot(i + 1));
    this.onTap(this.BtnOneEquip, this.#wearBest);
    this.onTap(this.BtnMaster, () => {
      const hero = needHero(this.Data);
      if (hero) FormationEquipMasterView.Show(hero.pid);
    });
    this.onTap(this.BtnReplace, () => ModuleManager.getViewByName("Formation")?.replaceHeros());
    this.onTap(this.BtnRes, () => openPopup("RestraintPopup"));
    followHero(this, this.model);
    this.listen(this.model, "heroEquipSuccessEvent", playChime);
    this.listen(this.model, ["heroEquipSuccessEvent", "heroEquipOneLevelSuccessEvent"], () => {
      if (this.Hero.hasGained) void this.Hero.celebrate("ubo_upgrade");
    });
  }

  override commitData(): void {
    const hero = this.Data?.heroValue ?? null;
    const worn = wornEquips(hero?.pid);
    const suits = worn.map((it) => equipRow(it)?.suit);
    for (const [i, slot] of this.#slots.entries()) {
      slot.show(worn[i], worn[i] !== null && suits.filter((it) => it === suits[i]).length >= 2);
    }
    this.Hero.Data = this.Data;
    this.Stats.show(hero);
    this.AssistShow.Data = hero;
    this.None.visible = !hero;
    this.BtnReplace.visible = hero !== null;
    this.Red.visible = canTrainNow(Training.Equip, this.Data);
    this.BtnOneEquip.unlit = !this.Red.visible;
    this.XRed.visible = FormationRedAlert.instance.isHeroJlBool(hero?.pid ?? 0);
  }

  #openSlot(minorType: number): void {
    const hero = needHero(this.Data);
    if (!hero) return;
    const worn = wornEquips(hero.pid)[minorType - 1];
    if (worn) {
      void openPopup("EquipTrainView", worn, 0);
      return;
    }
    void openPopup("EquipSelectPopup", {
      filters: [EquipFilter.Worn],
      minorType,
      title: text("formation_equipintitlelabel"),
      button: text("formation_equipinlabel"),
      onSelect: ({ pid }) => this.model.doHeroEquip(hero.pid, Wear.On, pid, minorType),
    });
  }

  #wearBest(): void {
    advanceTutorialAt(TutorialStep.EquipPress, TutorialStep.RefineEquipAll);
    const hero = needHero(this.Data);
    if (hero) wearBestEquips(this.model, hero.pid);
  }
}
