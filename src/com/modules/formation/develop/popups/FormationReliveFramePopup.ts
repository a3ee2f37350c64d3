import { talentsOf } from "@com/modules/controls/heroes/heroTraits.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { FormationReliveFramePopupUI } from "@generated/ui/formation/develop/FormationReliveFramePopupUI.ts";
import { FormationTalentListRender } from "../parts/FormationTalentListRender.ts";

/** Tells which talents a hero has, and which come with further advances. */
export class FormationReliveFramePopup extends popup("FormationReliveFramePopup", FormationReliveFramePopupUI, {
  layer: "top",
}) {
  onShow(hero: HeroValue): void {
    this.TalentList.of(FormationTalentListRender).array = talentsOf(hero.id, hero.reliveLevel);
  }
}
