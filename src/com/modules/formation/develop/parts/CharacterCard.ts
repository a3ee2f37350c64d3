import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { Label } from "@engine";
import { CharacterCardUI } from "@generated/ui/formation/develop/CharacterCardUI.ts";

/** A character with the attributes that it raises and lowers. */
export class CharacterCard extends CharacterCardUI {
  /** `without` is said where there is no bonus to list. */
  show(title: string, cha: string | null, without: string): void {
    const [kind] = readNumbers(cha);
    const name = kind ? (DataManager.getJsonItem("JsonHeroCha", kind)?.name ?? "") : "";
    const bonuses = HeroHelper.GetChaWashArr(cha) ?? [];
    this.Title.text = name ? `${title}：${name}` : title;
    this.Wsx.text = bonuses.length > 0 ? "" : without;
    this.Lines.destroyChildren();
    for (const { name, value } of bonuses) {
      const line = this.Lines.addChild(new Label(`${name} ${value > 0 ? "+" : ""}${value}%`));
      line.fontSize = Math.min(23, Math.floor(60 / bonuses.length));
      line.color = value > 0 ? ColorHelper.GreenString : ColorHelper.RedString;
    }
  }
}
