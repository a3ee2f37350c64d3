import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isBondActive } from "@com/modules/controls/heroes/heroTraits.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { FormationFateRenderUI } from "@generated/ui/formation/itemRender/FormationFateRenderUI.ts";
import { FormationFateHeroRender } from "./FormationFateHeroRender.ts";

const pairsOf = (list: string | undefined): number[][] => (list ? list.split("|").map(readNumbers) : []);

/** A bond, by its key of `JsonHeroUnion`: its bonuses and members, highlighted while all of them are present. */
export class FormationFateRender extends FormationFateRenderUI<number> {
  readonly #members = this.HeroList.of(FormationFateHeroRender);

  override commitData(): void {
    const bond = DataManager.getJsonItem("JsonHeroUnion", this.Data);
    const members = pairsOf(bond?.group_heros_id).map(([, id = 0]) => id);
    const bonuses = pairsOf(bond?.attribute_type);
    const isActive = bond !== null && isBondActive(bond);
    this.Name.text = bond?.name;
    this.Back.skin = GameConfig.getImagePath("Common", isActive ? "row_select" : "row");
    this.#members.array = members;
    for (const [i, label] of [this.Attribute1, this.Attribute2].entries()) {
      const [id = 0, amount = 0] = bonuses[i] ?? [];
      const attribute = DataManager.getJsonItem("JsonNumericCell", id);
      label.text = attribute ? `${attribute.display}+${amount / 10}%` : "";
      label.color = isActive ? ColorHelper.GreenString : ColorHelper.WhiteString;
    }
  }
}
