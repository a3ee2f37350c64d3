import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { writeGod } from "@com/modules/controls/items/itemLook.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { Node } from "@engine";
import { HeroShowPopupUI } from "@generated/ui/controls/heroes/HeroShowPopupUI.ts";
import { AttributeCell } from "./AttributeCell.ts";
import { racePicture, sixValues } from "./heroTexts.ts";
import { bondsOf, skillsOf, talentsOf } from "./heroTraits.ts";
import { type Trait, TraitRow } from "./TraitRow.ts";

const labels = [
  "handbook_hp",
  "handbook_pattack",
  "handbook_mattack",
  "handbook_pdef",
  "handbook_mdef",
  "handbook_speed",
] as const;

/** One hero's attributes, skills, talents and bonds. */
export class HeroShowPopup extends popup("HeroShowPopup", HeroShowPopupUI) {
  readonly #attributes = this.Attributes.of(AttributeCell);

  /** `tid` is the pid of an owned hero. With 0, or for one that is gone, the tables describe the hero. */
  onShow({ resourceValue: { id, tid, ctype, heroName } }: GoodsData): void {
    const row = DataManager.getJsonItem("JsonHero", id);
    if (!row) {
      this.close();
      return;
    }
    const owned = tid ? DataManager.getHeroByPid(tid)?.heroValue : null;
    this.Body.skin = GameConfig.getHeroBreandImagePath(row.model_id);
    this.Name.text = ((tid && heroName) || row.name) ?? "";
    this.Name.color = ColorHelper.GetColorStr(owned?.quality || Number(ctype) || row.hero_quality);
    this.Stars.count = owned?.qualifications ?? row.hero_star;
    this.Race.skin = racePicture(row.race_new);
    writeGod(this.God, row.if_god);
    const values = owned ? sixValues(owned) : row.base_value_all.split(",");
    this.#attributes.array = labels.map((key, i) => [text(key), String(values[i] ?? 0)] as const);
    fill(this.SkillList, skillsOf(row));
    this.TalentFrame.visible = fill(this.TalentList, talentsOf(id, owned?.reliveLevel));
    this.AssistFrame.visible = fill(this.AssistList, bondsOf(row));
    this.BoxPanel.refresh();
    this.BoxPanel.scrollToStart();
  }
}

/** Returns whether there is anything to show. */
function fill(box: Node, traits: readonly Trait[]): boolean {
  box.destroyChildren();
  for (const trait of traits) box.addChild(new TraitRow(trait));
  return traits.length > 0;
}
