import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import type { AccGainInfoResponse } from "@generated/proto/com/modules/puList/data/vo.ts";
import { GainViewUI } from "@generated/ui/puList/GainViewUI.ts";
import type { Activity } from "../ActivityId.ts";
import type { Rewards } from "../PuListEvents.ts";
import { ActivityScreen, openRecharge } from "./ActivityScreen.ts";

/** Gold that every won floor saves up, to be collected from a VIP level on. */
export class GainView extends ActivityScreen<AccGainInfoResponse> {
  readonly #ui = this.body(new GainViewUI());

  commitData(): void {
    this.model.doGain();
  }
  protected get record() {
    return this.model.gain;
  }
  protected override get rewardTitle(): string {
    return text("gain_receivesuccess");
  }

  /** Only the server knows what is left of the total. */
  override rewReturn(values: Rewards, request: Activity): void {
    super.rewReturn(values, request);
    this.commitData();
  }

  protected draw({ vip, gold, goldMax }: AccGainInfoResponse): void {
    const ui = this.#ui;
    const ownVip = DataManager.userValue.vip;
    const isAllowed = ownVip >= vip;
    const leadsToRecharge = !isAllowed && GameConfig.isPay;
    this.describe(text("gain_viplevel", DataManager.getJsonItem("JsonVipLevelup", vip)?.display_name ?? vip));
    ui.GoToRecharge.visible = !isAllowed;
    ui.Recharge.visible = leadsToRecharge;
    ui.VIP.text = text("gain_currentviplevel") + ownVip;
    ui.Tips2.text = text("gain_total", goldMax);
    ui.ProgressBarValue.value = goldMax > 0 ? gold / goldMax : 0;
    ui.Progress.text = `${gold}/${goldMax}`;
    ui.Receive.label = text(leadsToRecharge ? "gain_recharge" : "gain_receive");
    ui.Receive.unlit = !leadsToRecharge && (!isAllowed || gold === 0);
    ui.Red.visible = isAllowed && gold > 0;
    AnimHelper.planAndStopAnim("AnimButtonReceive", ui.Red.visible, ui);
    this.onTap(ui.Recharge, openRecharge);
    this.onTap(ui.Receive, () => {
      if (leadsToRecharge) openRecharge();
      else if (!isAllowed) LabelAlert.Show(text("puList_novip"));
      else if (gold === 0) LabelAlert.Show(text("gain_nothing"));
      else this.model.doGainReceive();
    });
  }
}
