import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { conditionLevel } from "@com/data/openings.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import type { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { BagCatchItemBottomViewUI } from "@generated/ui/bag/BagCatchItemBottomViewUI.ts";

const WORLD_OPENING = 28;
const WORLD_TAB = 6;

/** The picked gift for wild heroes; its button leads to where they are. */
export class BagCatchItemBottomView extends BagCatchItemBottomViewUI<GoodsData> {
  constructor() {
    super();
    this.onTap(this.UseButton, this.#use);
  }

  override commitData(): void {
    const entry = this.Data.resourceValue;
    const row = DataManager.getJsonItem("JsonItemCatch", entry.id);
    this.UseButton.visible = row !== null;
    this.Introductionbox.show(entry, { information: row?.info ?? "", narrow: true });
  }

  #use(): void {
    const level = conditionLevel(WORLD_OPENING);
    if (level === undefined) return;
    if (DataManager.userValue.level < level) LabelAlert.Show(text("bag_uselevel", level));
    else GlobalModel.instance.isUboThreeView()?.navigation.ordinaryGotoModel("Battlefield", WORLD_TAB);
  }
}
