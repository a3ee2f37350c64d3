import { GoodsItemRender } from "@com/modules/controls/items/GoodsItemRender.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { GashaponPreviewPopupUI } from "@generated/ui/gashapon/GashaponPreviewPopupUI.ts";
import type { Pool } from "./pools.ts";
import { prizesOf } from "./prizes.ts";

/** A pool's prizes, and how likely each of them is. */
export class GashaponPreviewPopup extends popup("GashaponPreviewPopup", GashaponPreviewPopupUI) {
  onShow(pool: Pool): void {
    const prizes = prizesOf(pool);
    if (prizes) this.RewardList.of(GoodsItemRender).array = prizes;
    else this.close();
  }
}
