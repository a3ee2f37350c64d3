import { bonusText } from "@com/component/helper/bonuses.ts";
import { StringHelper, type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { Row } from "@com/data/stores/tables.ts";
import type { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { writeGrade } from "@com/modules/controls/items/itemLook.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { BagEquipBottomViewUI } from "@generated/ui/bag/BagEquipBottomViewUI.ts";

/** The picked piece of equipment: its grade, its attribute and the bonuses of its suit. */
export class BagEquipBottomView extends BagEquipBottomViewUI<GoodsData> {
  override commitData(): void {
    const entry = this.Data.resourceValue;
    const equip = DataManager.getEquipByPid(entry.tid);
    const row = DataManager.getJsonItem("JsonItemArm", entry.id);
    this.Introductionbox.show(entry, { level: equip?.level });
    this.AttributeValue.text = equip && row ? attributeOf(equip, row) : "";

    writeGrade(this.IsP, equip);
    this.IsPj.text = this.IsP.text && text("transaction_pzshux");

    const suit = row && DataManager.getJsonItem("JsonEquipSuit", row.suit);
    this.SuitAttribute.text = suit ? text("bag_equipsuit") : "";
    this.SuitAttributeValue.text = suit ? bonusesOf(suit) : "";
  }
}

/** A weapon raises both attacks. */
function attributeOf({ hp, attack, pdef, mdef }: EquipValue, row: Row<"JsonItemArm">): string {
  const line = (key: TextKey, value: number): string => `${text(key)}+${StringHelper.formatNumber(value)}`;
  if (row.base_hp) return line("handbook_hp", hp);
  if (row.base_attack) return `${line("handbook_pattack", attack)} ${line("handbook_mattack", attack)}`;
  if (row.base_physical_defend) return line("handbook_pdef", pdef);
  return row.base_magic_defend ? line("handbook_mdef", mdef) : "";
}

const bonusesOf = (suit: Row<"JsonEquipSuit">): string =>
  [
    bonusText(suit.ast_attr1) + text("bag_equiptwo"),
    bonusText(suit.ast_attr2) + text("bag_equipfour"),
    bonusText(suit.ast_attr3) + text("bag_equipfive"),
  ].join("\n");
