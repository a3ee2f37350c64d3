import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { heroName } from "@com/modules/controls/heroes/heroTexts.ts";
import { FormationHeroRenderUI } from "@generated/ui/formation/itemRender/FormationHeroRenderUI.ts";

/** A hero of the team, by its pid, whose bonds can be shown. */
export class FormationHeroRender extends FormationHeroRenderUI<number> {
  override commitData(): void {
    const hero = DataManager.getHeroByPid(this.Data)?.heroValue ?? null;
    this.Head.Data = hero;
    this.Name.text = hero ? heroName(hero) : "";
    this.Name.color = ColorHelper.GetColorStr(hero?.quality ?? 0);
  }
}
