import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { bondGifts, presentPeople } from "@com/modules/controls/heroes/heroTraits.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { Label } from "@engine";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { BondPagerUI } from "@generated/ui/formation/develop/BondPagerUI.ts";

/** A hero's bonds, one at a time: who belongs to it, whether they are all there, and what it gives. */
export class BondPager extends BondPagerUI<HeroValue | null> {
  #page = 0;

  constructor() {
    super();
    this.onTap(this.LeftMove, () => this.#turn(-1));
    this.onTap(this.RightMove, () => this.#turn(1));
    this.listen(this as BondPager, "undisplay", () => (this.#page = 0));
  }

  override commitData(): void {
    const row = this.Data && DataManager.getJsonItem("JsonHero", this.Data.id);
    const ids = readNumbers(row?.union_id_group);
    this.#page = ids.length > 0 ? (this.#page + ids.length) % ids.length : 0;
    const bond = ids.length > 0 && DataManager.getJsonItem("JsonHeroUnion", ids[this.#page]);
    this.visible = Boolean(bond);
    if (!bond) return;
    const present = presentPeople();
    const members = bond.group_heros_id.split("|").map((it) => readNumbers(it)[1]);
    const isActive = members.every((id) => present.includes(id));
    this.AssistName.text = bond.name;
    this.IfActivation.text = `(${text(isActive ? "formation_activated" : "formation_notactive")})`;
    this.IfActivation.color = isActive ? ColorHelper.GreenString : ColorHelper.WhiteString;
    this.Attribute.text = bondGifts(bond).join("，");
    this.Attribute.color = isActive ? ColorHelper.GreenString : ColorHelper.RedString;
    this.AssistList.destroyChildren();
    for (const member of members.flatMap((id) => DataManager.getJsonItem("JsonHero", id) ?? [])) {
      const label = this.AssistList.addChild(new Label(member.name));
      const isThere = present.includes(member.union_realid);
      label.fontSize = 20;
      label.color = isThere ? ColorHelper.GetColorStr(member.hero_quality) : ColorHelper.GrayString;
    }
  }

  #turn(by: number): void {
    this.#page += by;
    this.commitData();
  }
}
