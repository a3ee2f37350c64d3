import { attributeName, readBonuses, signedAmount } from "@com/component/helper/bonuses.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { MoreAttributePopupUI } from "@generated/ui/controls/heroes/MoreAttributePopupUI.ts";
import { AttributeCell } from "./AttributeCell.ts";

const rates = [
  ["common_hitlabel", "hitRate"],
  ["common_dodgelabel", "dodgeRate"],
  ["common_critlabel", "critRate"],
  ["common_recritlabel", "resistcritRate"],
  ["common_blocklabel", "blockRate"],
  ["common_reblocklabel", "resistblockRate"],
] as const;

/** The rates and extra attributes of an owned hero. Whoever opens it asks for them with `GlobalModel.doHeroSuit`. */
export class MoreAttributePopup extends popup("MoreAttributePopup", MoreAttributePopupUI<number>) {
  readonly #rates = this.RateList.of(AttributeCell);
  readonly #extras = this.AttributeList.of(AttributeCell);

  onShow(heroPid: number): void {
    this.listen(GlobalModel.instance, "getHeroAttSuccess", this.commitData);
    this.Data = heroPid;
  }

  override commitData(): void {
    // The last reply may be about another hero.
    const reply = GlobalModel.instance.heroAttribute;
    const told = reply?.hero.find((it) => it.heroValue?.pid === this.Data);
    const hero = (told ?? DataManager.getHeroByPid(this.Data))?.heroValue ?? null;
    const extras = readBonuses(told && reply?.attrAdd).filter(([id]) => attributeName(id));
    this.Card.show(hero);
    this.#rates.array = hero && rates.map(([key, rate]) => [text(key), `${hero[rate] / 10}%`] as const);
    this.#extras.array = extras.map(([id, amount]) => [`${attributeName(id)}：`, signedAmount(id, amount)] as const);
    this.None.visible = told !== undefined && extras.length === 0;
  }
}
