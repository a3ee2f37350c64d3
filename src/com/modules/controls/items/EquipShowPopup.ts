import { bonusText } from "@com/component/helper/bonuses.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { EquipShowPopupUI } from "@generated/ui/controls/items/EquipShowPopupUI.ts";
import type { GoodsData } from "./GoodsData.ts";
import { GoodsItemRender } from "./GoodsItemRender.ts";

const piece = (id: number): ResourceValue => new ResourceValue({ bid: ResourceType.EquipBid, id });

/** A kind of equipment with its base attribute, and the pieces and bonuses of its suit. */
export class EquipShowPopup extends popup("EquipShowPopup", EquipShowPopupUI) {
  readonly #pieces = this.Pieces.of(GoodsItemRender, { setUp: (cell) => (cell.IsShow = false) });

  /** `tid` is the pid of an owned piece, whose grade is shown as well. */
  onShow({ resourceValue: { id, tid } }: GoodsData): void {
    const row = DataManager.getJsonItem("JsonItemArm", id);
    if (!row) {
      this.close();
      return;
    }
    this.Icon.show(piece(id));
    this.NameLittle.text = row.name;
    this.NameLittle.color = ColorHelper.GetColorStr(row.quality);
    this.AttributeValue.text = baseAttribute(row);
    const { strength, strengthAttr } = DataManager.getEquipByPid(tid) ?? {};
    const grade = strength && strengthAttr ? DataManager.getJsonItem("JsonWorldEquip", strength) : null;
    this.Addition.text = grade ? `+${strengthAttr}%` : "";
    if (grade) this.Addition.color = grade.colour;
    this.#showSuit(DataManager.getJsonItem("JsonEquipSuit", row.suit));
  }

  #showSuit(suit: Row<"JsonEquipSuit"> | null): void {
    this.Suit.visible = suit !== null;
    this.Window.height = suit ? 800 : 280;
    if (!suit) return;
    this.SuitName.text = text("details_suit", suit.name);
    this.#pieces.array = readNumbers(suit.suit_items).map(piece);
    this.Effect1.text = text("handbook_equiptwo") + bonusText(suit.ast_attr1);
    this.Effect2.text = text("handbook_equipfour") + bonusText(suit.ast_attr2);
    this.Effect3.text = text("handbook_equipsix") + bonusText(suit.ast_attr3);
  }
}

/** A weapon raises both attacks. */
function baseAttribute({ base_hp, base_attack, base_physical_defend, base_magic_defend }: Row<"JsonItemArm">): string {
  if (base_hp) return `${text("handbook_hp")}+${base_hp}`;
  if (base_attack) return `${text("handbook_pattack")}+${base_attack} ${text("handbook_mattack")}+${base_attack}`;
  if (base_physical_defend) return `${text("handbook_pdef")}+${base_physical_defend}`;
  return base_magic_defend ? `${text("handbook_mdef")}+${base_magic_defend}` : "";
}
