import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { FormationFateHeroRenderUI } from "@generated/ui/formation/itemRender/FormationFateHeroRenderUI.ts";
import { presentHeroIds } from "../partners.ts";

const rowOf = (id: number) => DataManager.getJsonItem("JsonHero", id);

/** A member of a bond, by its key of `JsonHero`: grey unless that person is in the team or among its partners. */
export class FormationFateHeroRender extends FormationFateHeroRenderUI<number> {
  override commitData(): void {
    const row = rowOf(this.Data);
    const isPresent = row !== null && presentHeroIds().some((id) => rowOf(id)?.union_realid === row.union_realid);
    this.Head.Data = row && { id: this.Data, quality: row.hero_quality };
    this.Head.filters = isPresent ? [] : ColorHelper.GetGrayScaleFilter();
    this.Name.text = StringHelper.unicodeDecode(row?.name);
    this.Name.color = isPresent ? ColorHelper.GetColorStr(row.hero_quality) : ColorHelper.GrayString;
  }
}
