import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { percent, wholePercent } from "@com/modules/controls/home/floorInfo.ts";
import { GoodsItemRender } from "@com/modules/controls/items/GoodsItemRender.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { HangupThreeRewPopupUI } from "@generated/ui/hangupThree/HangupThreeRewPopupUI.ts";

/** What the idle team has brought, and what it earns a minute. */
export class HangupThreeRewPopup extends popup("HangupThreeRewPopup", HangupThreeRewPopupUI<ResourceValue[]>, {
  module: "HangupThree",
  layer: "top",
}) {
  readonly #rewards = this.RewardList.of(GoodsItemRender, { setUp: (cell) => (cell.IsShow = false) });

  onShow(rewards: readonly ResourceValue[]): void {
    this.Data = ResourceHelper.rewardOverlay(rewards);
  }

  override commitData(): void {
    this.#rewards.array = this.Data;
    this.EmptyHint.visible = this.Data.length === 0;
    this.RewardList.x = 20 + Math.max(0, 4 - this.Data.length) * 60;
    const { vip, mcard } = DataManager.userValue;
    const floor = this.model.hangupValue?.gid ?? 0;
    const hourly = ResourceHelper.itemStrToValue(DataManager.getJsonItem("JsonHangupDrop", floor)?.drop_fix_hour);
    [this.Silver, this.Exp, this.Herosoul].forEach((label, i) => {
      label.text = `${StringHelper.formatNumber(Math.floor((hourly?.[i]?.num ?? 0) / 60))}/${text("分")}`;
    });
    const rights = hourly && DataManager.getJsonItem("JsonVip", vip);
    this.Mcard.text = percent(mcard + wholePercent(rights?.hang_up_experience ?? 0));
    this.JyNum.text = percent(wholePercent(rights?.hang_up_gold_coin ?? 0));
  }
}
