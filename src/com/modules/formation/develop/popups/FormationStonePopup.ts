import { amountText, attributeName, bonusText, readBonuses } from "@com/component/helper/bonuses.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { stoneRow } from "@com/data/thingRows.ts";
import { Wear } from "@com/global/formation/trainingRules.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { FormationStonePopupUI } from "@generated/ui/formation/develop/FormationStonePopupUI.ts";
import { type StoneSuit, stoneSuit } from "../stones.ts";

/** From this level on a stone is washed and no longer strengthened here. */
const WASH_LEVEL = 30;

/** One worn rune stone with its suit: train it, replace it or take it off. */
export class FormationStonePopup extends popup("FormationStonePopup", FormationStonePopupUI, {
  module: "Formation",
  layer: "top",
}) {
  onShow(stone: StoneValue): void {
    const row = stoneRow(stone);
    if (!row) {
      this.close();
      return;
    }
    const { heroPid } = stone;
    const extras = readBonuses(stone.washAttr);
    this.Border.skin = GameConfig.getImagePath("Common", `item_bg_${row.quality}`);
    this.Icon.skin = GameConfig.getSpritePath("StoneIcon", row.head_icon);
    this.Name.text = row.name;
    this.Name.color = ColorHelper.GetColorStr(row.quality);
    this.ZsxNum.text = bonusText(stone.mainAttr ?? "");
    for (const i of [0, 1, 2, 3] as const) this[`Form${i}`].text = extras[i] ? bonusText(extras[i]) : "";
    this.#showSuit(stoneSuit(row.suit, DataManager.getStoneHeroPid(heroPid)));
    this.Qh.visible = stone.level < WASH_LEVEL;
    this.Xl.visible = !this.Qh.visible;

    const wear = ({ pid }: StoneValue, type: number): void => {
      this.model.doHeroStone(heroPid, pid, row.minor_type, type);
      this.close();
    };
    this.onTap(this.Qh, () => openPopup("StoneTrainView", stone, 0));
    this.onTap(this.Xl, () => openPopup("StoneTrainView", stone, 1));
    this.onTap(this.Xx, () => wear(stone, Wear.Off));
    this.onTap(this.Gh, () =>
      openPopup("StoneSelectPopup", { minorType: row.minor_type, onSelect: (it) => wear(it, Wear.On) }),
    );
  }

  #showSuit(suit: StoneSuit | null): void {
    this.TzTetle.text = suit ? text("stone_tzsx", suit.name) : text("stone_dqwtzjc");
    for (const i of [0, 1, 2] as const) {
      const tier = suit?.tiers[i];
      const line = this[`TzNr${i}`];
      line.text = tier ? text("stone_tzsxt", tier.pieces, attributeName(tier.bonus[0]), amountText(...tier.bonus)) : "";
      line.color = tier?.isReached ? ColorHelper.GreenString : ColorHelper.RedString;
    }
  }
}
