import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { STRAIGHT_PACKAGES } from "@com/modules/controls/offers/listedActivity.ts";
import { hidePopup, openPopup } from "@com/modules/controls/popups.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { type Node, ViewPart } from "@engine";
import { HangupThreeFastView } from "./HangupThreeFastView.ts";
import { HangupThreeStarRewardView } from "./HangupThreeStarRewardView.ts";
import type { HomeScreen } from "./HomeScreen.ts";

/** The popup in which a player chooses a name: a new level waits until that is done. */
type NamingPopup = Node & { onislevel(oldLevel: number): void };

/** The cards that open over the home screen. */
export class HomeCards<V extends HomeScreen = HomeScreen> extends ViewPart<V> {
  constructor(view: V) {
    super(view);
    this.onTap(view.BtnCollectStar, this.openCollectStarView);
    this.onTap(view.BtnFast, this.onClickBtnFast);
  }

  openCollectStarView(): void {
    HangupThreeStarRewardView.Show();
  }

  onClickBtnFast(): void {
    HangupThreeFastView.Show();
  }

  closeRewPopup(): void {
    hidePopup("HangupThreeClearPopup");
  }

  /** `hosted` shows the packages as the page of a hub. */
  async onBtnzcdlb(hosted = false): Promise<void> {
    const activity = DataManager.PuList?.find((it) => it.activityId === STRAIGHT_PACKAGES);
    const offer = [STRAIGHT_PACKAGES, activity?.pid ?? 0, activity?.isTotal ?? 0].join("|");
    await openPopup("StraightPackagePopup", offer, hosted);
  }

  /** Celebrates a new level, after whatever the player is busy with. */
  playLevelUpAnim(oldLevel: number): void {
    const naming = LayerManager.modal?.getChildByName("CreatePopup") as NamingPopup | null;
    naming?.onislevel(oldLevel);
    if (RewardPopup.instance(oldLevel, true) || naming) return;
    if (hooks.worldMap.isShown()) hooks.worldMap.hide();
    hooks.tutorial.hide();
    void openPopup("UpgradeMainPopup", oldLevel);
  }
}
