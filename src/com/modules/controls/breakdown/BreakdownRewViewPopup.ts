import { text } from "@com/component/helper/StringHelper.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { BreakdownYield } from "./BreakdownYield.ts";

/** Only shows what a breakdown would yield. */
export class BreakdownRewViewPopup extends popup("BreakdownRewViewPopup", BreakdownYield) {
  onShow(list: readonly ResourceValue[], title: string): void {
    this.fill(list, title);
    this.BtnXj.visible = false;
    this.BtnKsfr.label = text("breakdown_bqd");
    this.BtnKsfr.left = (this.BoxImg.width - this.BtnKsfr.width) / 2;
  }
}
