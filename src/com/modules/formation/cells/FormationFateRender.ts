import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { bondGifts, isBondActive } from "@com/modules/controls/heroes/heroTraits.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { FormationFateRenderUI } from "@generated/ui/formation/itemRender/FormationFateRenderUI.ts";
import { FormationFateHeroRender } from "./FormationFateHeroRender.ts";

/** A bond, by its key of `JsonHeroUnion`: its bonuses and members, highlighted while all of them are present. */
export class FormationFateRender extends FormationFateRenderUI<number> {
  readonly #members = this.HeroList.of(FormationFateHeroRender);

  override commitData(): void {
    const bond = DataManager.getJsonItem("JsonHeroUnion", this.Data);
    const members = bond?.group_heros_id.split("|").map((it) => readNumbers(it)[1] ?? 0) ?? [];
    const gifts = bond ? bondGifts(bond) : [];
    const isActive = bond !== null && isBondActive(bond);
    this.Name.text = bond?.name;
    this.Back.skin = GameConfig.getImagePath("Common", isActive ? "row_select" : "row");
    this.#members.array = members;
    for (const [i, label] of [this.Attribute1, this.Attribute2].entries()) {
      label.text = gifts[i];
      label.color = isActive ? ColorHelper.GreenString : ColorHelper.WhiteString;
    }
  }
}
