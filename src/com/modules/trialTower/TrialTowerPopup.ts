import { text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { Tier } from "@com/modules/controls/rewards/TierList.ts";
import { TrialTowerPopupUI } from "@generated/ui/trialTower/TrialTowerPopupUI.ts";
import { GiftState, milestones } from "./TowerInfoConst.ts";

const claimStates: Record<number, number> = {
  [GiftState.Ready]: ClaimState.Ready,
  [GiftState.Claimed]: ClaimState.Claimed,
};

/** The one-time rewards of every fifth floor. */
export class TrialTowerPopup extends popup("TrialTowerPopup", TrialTowerPopupUI, {
  module: "TrialTower",
  layer: "top",
}) {
  onShow(): void {
    this.onTap(this.oneReceive, this.#claimAll);
    this.listen(this.model, ["rewardUpSuccessEvent", "trialTowerUpSuccessEvent"], this.#list);
    this.#list();
    const firstUnclaimed = this.PopupList.rows.array.findIndex((it) => it.state !== ClaimState.Claimed);
    this.PopupList.enter(Math.max(0, firstUnclaimed - 1));
  }

  #list(): void {
    const { model } = this;
    const tiers = milestones().map(
      ({ tower_floor: floor, tower_name, display_reward }): Tier => ({
        title: tower_name,
        rewards: display_reward,
        state: claimStates[model.displayReward.get(floor) ?? GiftState.None] ?? ClaimState.NotYet,
        ready: text("trialTower_Receiveaprize"),
        onClaim: () => model.doReward(floor),
      }),
    );
    this.PopupList.show(tiers);
    this.oneReceive.unlit = !model.hasReward;
  }

  #claimAll(): void {
    if (this.model.hasReward) this.model.doReward(0);
    else LabelAlert.Show(text("trialTower_noreward"));
  }
}
