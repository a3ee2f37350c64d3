/*
 * Links the tower's model to its view and popups. The model applies a server answer to its own
 * data before it dispatches the events handled here, so the popups appear over an updated tower.
 */
import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import type { TrialTowerModel } from "./TrialTowerModel.ts";
import type { TrialTowerView } from "./TrialTowerView.ts";

/** Fetches the tower while it is shown, and tells the player what an action has brought. */
export class TrialTowerController extends Controller<TrialTowerView, TrialTowerModel> {
  override initialize(): void {
    const { view, model } = this;
    view.watch(GlobalModel.instance, "outdated", () => model.doTrialTower());
    // Emptying the model sets its tower to null. A battle result that arrives after closing is
    // then ignored, and a refused sweep no longer fetches the tower again.
    this.listen(view, "removed", () => {
      view.clear();
      model.empty();
    });
    this.listen(model, "resetUpSuccessEvent", () => LabelAlert.Show(text("trialTower_buysuccess")));
    this.listen(model, "sweepingUpSuccessEvent", (rewards) =>
      RewardPopup.Show(rewards, text("dailyTreasure_yjtz"), text("dailyTreasure_zlp")),
    );
    this.listen(model, "rewardUpSuccessEvent", (rewards) =>
      RewardPopup.Show(rewards, text("dailyTreasure_lqcg"), text("dailyTreasure_zlp")),
    );
  }
}
