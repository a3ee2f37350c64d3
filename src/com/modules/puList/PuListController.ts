/*
 * Connects the events of the model and the global model to what the player sees. The events of an
 * activity carry its identity, and the view returns a screen for it only while that activity is
 * shown, so a late reply doesn't draw on another tab. The online rewards and the super first
 * recharge come through the global model and show their popup whatever is open.
 */
import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { ActionResultCheck } from "@com/server/ActionResultCheck.ts";
import type { Activity } from "./ActivityId.ts";
import { type Rewards, rewardEvents, spendingEvents } from "./PuListEvents.ts";
import type { PuListModel } from "./PuListModel.ts";
import type { PuListView } from "./PuListView.ts";

/** The home screen's list of activities, as `timeCountdown` numbers it. */
const ACTIVITY_ICONS = 1;

/** Hands each reply to the screen of its activity. Rewards are shown even when that screen is gone. */
export class PuListController extends Controller<PuListView, PuListModel> {
  override initialize(): void {
    const { model, view } = this;
    const global = GlobalModel.instance;
    this.listen(model, ["accPuListSuccess", "accGainUpSuccessEvent"], (it) => view.screenOf(it)?.initInData());
    // A refusal is told only to a player who is looking at that activity; otherwise it passes
    // silently.
    this.listen(model, "infoRefused", (it, { msg }) => view.screenOf(it) && ActionResultCheck.ShowMsg(msg));
    this.listen(model, rewardEvents, this.#onRewards);
    this.listen(model, spendingEvents, () => model.consciousRed());
    this.listen(global, "SuperFirstRechargeRewardUpSuccessEvent", this.onRewardSuccess);
    this.listen(model, "accOnlineRewardsUpSuccessEvent", this.#timeOnlineRewards);
    this.listen(global, "OnlineRewardsReceiveUpSuccessEvent", this.onaccOnlineRewardsReceiveSuccessEvent);
  }

  onaccOnlineRewardsReceiveSuccessEvent(values: Rewards): void {
    RewardPopup.Show(values, text("onlinerewards_receivesuccess"), text("onlinerewards_getrewards"));
    // The next reward and its waiting time come with this reply, which also starts the icon's
    // countdown again.
    this.model.doOnlineRewards();
  }

  onRewardSuccess(values: Rewards): void {
    RewardPopup.Show(values, text("superfirstrecharge_successreceive"), text("superfirstrecharge_getrewards"));
    GlobalModel.instance.doSuperFirstRecharge();
  }

  #timeOnlineRewards(): void {
    // -1 stands for no reward to wait for, or no reply yet; 0 means that a reward is due now.
    const seconds = this.model.rewards ? this.model.ctime : -1;
    GlobalModel.instance.isUboThreeView()?.navigation.timeCountdown(ACTIVITY_ICONS, "OnlineRewardsPopup", 0, seconds);
  }

  #onRewards(values: Rewards, request: Activity): void {
    const screen = this.view.screenOf(request);
    if (screen) screen.rewReturn(values, request);
    else RewardPopup.Show(values, text("puList_hqjl"), text("puList_jl"));
  }
}
