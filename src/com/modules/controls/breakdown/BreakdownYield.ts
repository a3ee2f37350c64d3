import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { GoodsItemRender4 } from "@com/modules/controls/items/GoodsItemRender4.ts";
import { fitGrid, gridHeight } from "@com/modules/controls/items/rewardGrid.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { BreakdownYieldUI } from "@generated/ui/controls/breakdown/BreakdownYieldUI.ts";

/** The previewed yield of a breakdown, in a box that grows with it. */
export class BreakdownYield extends BreakdownYieldUI {
  protected fill(list: readonly ResourceValue[], title: string, description = ""): void {
    const rows = ResourceHelper.rewardOverlay(list);
    this.Title.text = title;
    this.Desc.text = description;
    this.ListBox.top = description ? 96 : 56;
    this.BoxImg.height = this.ListBox.top + this.ListBox.bottom! + gridHeight(rows.length) + 20;
    fitGrid(this.RewardList, rows.length);
    this.RewardList.of(GoodsItemRender4).array = rows;
  }
}
