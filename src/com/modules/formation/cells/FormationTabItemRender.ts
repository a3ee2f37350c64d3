import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import { Training } from "@com/global/formation/trainingRules.ts";
import { FormationTabItemRenderUI } from "@generated/ui/formation/itemRender/FormationTabItemRenderUI.ts";
import { LAST_OF_TAB } from "../develop/advance.ts";

export interface HeroTabData {
  name: string;
  type: Training;
  selected: boolean;
  openLevel: number;
  /** The selected hero, whose red dot the tab shows; 0 = none. */
  heroPid: number;
}

/** One of the nine hero tabs. A locked one can be tapped too: the screen then gives advice. */
export class FormationTabItemRender extends FormationTabItemRenderUI<HeroTabData> {
  override commitData(): void {
    const { name, type, selected, openLevel, heroPid } = this.Data;
    const isLocked = openLevel > DataManager.userValue.level;
    const reds = FormationRedAlert.instance;
    this.tabBtn.label = name;
    this.tabBtn.selected = selected;
    this.tabBtn.alpha = isLocked ? 0.6 : 1;
    this.Limit.visible = isLocked;
    this.Level.text = text("formation_dsj", openLevel);
    const relive = DataManager.getHeroByPid(heroPid)?.heroValue?.reliveLevel ?? 0;
    const isFinished = isLocked || (type === Training.Relive && relive >= LAST_OF_TAB);
    this.Red.visible =
      !isFinished && (reds.isButtonRed(heroPid, type) || (type === Training.Equip && reds.isHeroJlBool(heroPid)));
  }
}
