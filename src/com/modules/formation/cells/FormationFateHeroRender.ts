import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { presentPeople } from "@com/modules/controls/heroes/heroTraits.ts";
import { FormationFateHeroRenderUI } from "@generated/ui/formation/itemRender/FormationFateHeroRenderUI.ts";

/** A member of a bond, by its key of `JsonHero`: grey unless that person is in the team or among its partners. */
export class FormationFateHeroRender extends FormationFateHeroRenderUI<number> {
  override commitData(): void {
    const row = DataManager.getJsonItem("JsonHero", this.Data);
    const isPresent = row !== null && presentPeople().includes(row.union_realid);
    this.Head.Data = row && { id: this.Data, quality: row.hero_quality };
    this.Head.filters = isPresent ? [] : ColorHelper.GetGrayScaleFilter();
    this.Name.text = row?.name;
    this.Name.color = isPresent ? ColorHelper.GetColorStr(row.hero_quality) : ColorHelper.GrayString;
  }
}
