import type { Training } from "@com/global/formation/trainingRules.ts";
import { FormationTabItemRenderUI } from "@generated/ui/formation/itemRender/FormationTabItemRenderUI.ts";

export interface HeroTabData {
  name: string;
  type: Training;
  selected: boolean;
  openLevel: number;
}

/** One of the nine hero tabs. */
export class FormationTabItemRender extends FormationTabItemRenderUI<HeroTabData> {
  override commitData(): void {
    this.tabBtn.label = this.Data.name;
  }
}
