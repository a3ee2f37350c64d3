import { text } from "@com/component/helper/StringHelper.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { AccContinuRechargeInfoResponse } from "@generated/proto/com/modules/puList/data/vo.ts";
import { ContinuousRecharge7dayPopupUI } from "@generated/ui/puList/ContinuousRecharge7dayPopupUI.ts";
import { isClaimed, isReady } from "../records.ts";

/** The luxury package, and how many days in a row up to today have met their target. */
export class ContinuousRecharge7dayPopup extends popup("ContinuousRecharge7dayPopup", ContinuousRecharge7dayPopupUI, {
  layer: "top",
}) {
  onShow({ values, curDay, dayPayNum, lastValue }: AccContinuRechargeInfoResponse): void {
    const days = curDay > 0 ? values.slice(0, curDay) : values;
    const inARow = days.reduce((count, day) => (isReady(day) || isClaimed(day) ? count + 1 : 0), 0);
    this.RendList.show(lastValue?.rewards);
    this.hdnum.text = text("puList_hdqjcz", dayPayNum);
    this.Numcharge.text = text("puList_numcharge", inARow);
    this.Numcharge.color = inARow > 0 ? "#2cfb10" : "#fb2310";
  }
}
