import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GoodsDetailsUI } from "@generated/ui/controls/trade/GoodsDetailsUI.ts";

/** The first of these that a piece has is its main attribute. */
const attributes = [
  ["base_hp", "common_hplabel2"],
  ["base_attack", "common_attacklabel"],
  ["base_physical_defend", "common_pdeflabel2"],
  ["base_magic_defend", "common_mdeflabel2"],
] as const;

/** Picture, name, quality, main attribute and description of traded goods. */
export class GoodsDetails extends GoodsDetailsUI {
  /** `strength` is a grade of `JsonWorldEquip`, `bonus` what it adds in per cent. */
  show(res: ResourceValue | null, strength = 0, bonus: string | null = null): void {
    const look = itemLook(res);
    const piece = res?.bid === ResourceType.EquipBid ? DataManager.getJsonItem("JsonItemArm", res.id) : null;
    const item = res?.bid === ResourceType.DirectBid ? DataManager.getJsonItem("JsonItemDirect", res.id) : null;
    const quality = look && text("transaction_yslist").split(",")[look.quality - 1];
    this.Icon.show(res);
    this.Name.text = look?.name;
    this.Equrt.text = quality ? text("transaction_pz", quality) : "";
    if (look) this.Name.color = this.Equrt.color = look.color;
    this.MiaoShu.text = (piece ?? item)?.info ?? "";

    const main = piece && attributes.find(([field]) => piece[field] > 0);
    this.Attribute.visible = Boolean(main);
    if (main) {
      this.ShuxName.text = `${text(main[1])}：`;
      this.ShuxNum.text = `+${Math.floor(piece[main[0]])}${bonus ? `(+${bonus}%)` : ""}`;
    }

    const grade = strength > 0 ? DataManager.getJsonItem("JsonWorldEquip", strength) : null;
    this.isParams.text = grade ? text("transaction_pzshux") : "";
    this.paramsNum.text = grade?.name;
    if (grade) this.paramsNum.color = grade.colour;
  }
}
