import { amountText, attributeName, readBonuses } from "@com/component/helper/bonuses.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { GenuineMasterValue } from "@generated/proto/com/data/vo/halo.ts";
import { HaloSuitRenderUI } from "@generated/ui/controls/training/HaloSuitRenderUI.ts";

/** One of the three sets of halos, with the bonuses that a hero has from it. */
export class HaloSuitRender extends HaloSuitRenderUI<{ suitId: number; master?: GenuineMasterValue }> {
  override commitData(): void {
    const { suitId, master } = this.Data;
    const name = DataManager.getJsonItem("JsonZhenQiSuit", suitId)?.name ?? "";
    const bonuses = master?.upLevel ? readBonuses(master.curUpAttr).filter(([id]) => attributeName(id)) : [];
    const active = bonuses.length > 0;
    const lines = bonuses.map(([id, amount]) => `${attributeName(id)}:${amountText(id, amount)}`);
    this.Name.text = active ? `${name}${master?.upLevel}${text("halo_levelstr")}` : name;
    this.Attribute.text = active ? lines.join("\n") : text("halo_nothing");
    this.Attribute.color = active ? ColorHelper.GreenString : ColorHelper.GrayString;
  }
}
