import { text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import type { AccFirstPayInfoResponse } from "@generated/proto/com/modules/puList/data/vo.ts";
import { FirstRechargeViewUI } from "@generated/ui/puList/FirstRechargeViewUI.ts";
import { ActivityScreen, openRecharge } from "./ActivityScreen.ts";

/** The gift for the first payment. */
export class FirstRechargeView extends ActivityScreen<AccFirstPayInfoResponse> {
  readonly #ui = this.body(new FirstRechargeViewUI());

  commitData(): void {
    this.model.doFirstRecharge();
  }
  protected get record() {
    return this.model.firstrecharge;
  }
  protected override get rewardTitle(): string {
    return text("firstRecharge_successreceive");
  }
  protected override get rewardText(): string {
    return text("firstRecharge_getrewards");
  }

  protected draw({ state, value, rewards, name, desc }: AccFirstPayInfoResponse): void {
    const ui = this.#ui;
    this.describe(desc);
    ui.Name.text = name;
    ui.Prizes.show(rewards);
    ui.Worth.visible = value > 0;
    ui.Value.amount = value;
    ui.Recharge.visible = state === ClaimState.NotYet;
    ui.Receive.visible = !ui.Recharge.visible;
    ui.Receive.state = state;
    this.onTap(ui.Recharge, openRecharge);
    this.onTap(ui.Receive.Button, this.model.doFirstRechargeReward);
  }
}
