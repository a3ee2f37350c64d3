import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, isTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { forPartners } from "@com/modules/controls/pickers/heroFilters.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { FormationAssistPopupUI } from "@generated/ui/formation/FormationAssistPopupUI.ts";
import { FormationFateRender } from "../cells/FormationFateRender.ts";
import { FormationHeroRender } from "../cells/FormationHeroRender.ts";
import { heroRow } from "../heroLook.ts";
import { partnerIds, purchaseRefusal } from "../partners.ts";
import { FormationAssistUnlockPopup } from "./FormationAssistUnlockPopup.ts";

/** The partner page: the slots to fill or buy, and the bonds of the team's heroes, which partners complete. */
export class FormationAssistPopup extends FormationAssistPopupUI {
  #selected = 0;
  readonly #bonds = this.FettersList.of(FormationFateRender);
  readonly #heroes = this.IconList.of(FormationHeroRender, {
    render: (cell, index) => {
      cell.commitData();
      cell.Select.visible = index === this.#selected;
    },
    tap: (_, index) => {
      this.#selected = index;
      this.commitData();
    },
  });

  constructor() {
    super();
    this.listen(this.Partners, "picked", this.onClickIcon);
    this.listen(this, "display", this.#continueTutorial);
    this.watch(GlobalModel.instance, "getTeamInfoSuccess", this.commitData);
  }

  override commitData(): void {
    const heroes = DataManager.getTeamHeros().flatMap((it) => it?.heroValue ?? []);
    const hero = heroes[this.#selected];
    this.#heroes.array = heroes.map((it) => it.pid);
    this.#bonds.array = readNumbers(hero && heroRow(hero)?.union_id_group).filter((id) => id > 0);
    this.NoBonds.visible = this.#bonds.array.length === 0;
  }

  onClickIcon(slot: number): void {
    if (DataManager.isPartnerPlaceOpen(slot)) {
      void openPopup("HeroSelectPopup", {
        ...forPartners(partnerIds()[slot - 1]),
        onSelect: (hero) => GlobalModel.instance.doGetAssist(hero.heroValue?.pid ?? 0, slot),
      });
      return;
    }
    const refusal = purchaseRefusal(slot);
    if (refusal) LabelAlert.Show(refusal);
    else FormationAssistUnlockPopup.Show(slot);
  }

  #continueTutorial(): void {
    if (!isTutorialAt(TutorialStep.AssistOpen)) return;
    advanceTutorialAt(TutorialStep.AssistOpen);
    GlobalModel.instance.doGuiComplete(TutorialStep.AssistOpenFormation);
  }
}
