import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { type Node, ViewPart } from "@engine";
import type { HangupThreeView } from "../HangupThreeView.ts";
import { HangupThreeClearPopup } from "../popups/HangupThreeClearPopup.ts";
import { HangupThreeFastView } from "../popups/HangupThreeFastView.ts";
import { HangupThreeFloorBoxView } from "../popups/HangupThreeFloorBoxView.ts";
import { HangupThreeRewPopup } from "../popups/HangupThreeRewPopup.ts";
import { HangupThreeStarRewardView } from "../popups/HangupThreeStarRewardView.ts";

/** The activity of the packages that are bought outright. */
const STRAIGHT_PACKAGES = 1067;

/** The popup in which a player chooses a name: a new level waits until that is done. */
type NamingPopup = Node & { onislevel(oldLevel: number): void };

/** The cards that open over the home screen. */
export class HomeCards extends ViewPart<HangupThreeView> {
  /** The package popup that was opened last. */
  inStraightPackage: Awaited<ReturnType<typeof openPopup<"StraightPackagePopup">>> = null;

  constructor(view: HangupThreeView) {
    super(view);
    this.onTap(view.FloorPlate, this.openFloorBoxView);
    this.onTap([view.BtnCollectStar, view.CollectStarHead], this.openCollectStarView);
    this.onTap(view.BtnFast, this.onClickBtnFast);
    this.onTap(view.BtnSetStar, this.openRewPopup);
    this.onTap(view.BtnBuddy, this.openBuddyPopup);
    this.onTap(view.BtnBuy, this.onBtnBuy);
  }

  openFloorBoxView(): void {
    HangupThreeFloorBoxView.Show(1);
  }

  openCollectStarView(): void {
    HangupThreeStarRewardView.Show();
  }

  onClickBtnFast(): void {
    HangupThreeFastView.Show();
  }

  openRewPopup(): void {
    HangupThreeClearPopup.Show();
  }
  closeRewPopup(): void {
    HangupThreeClearPopup.Hide();
  }

  openBuddyPopup(): void {
    void openPopup("FormationSelectPopup");
  }

  /** `hosted` shows the packages as the page of a hub. */
  async onBtnzcdlb(hosted = false): Promise<void> {
    const activity = DataManager.PuList?.find((it) => it.activityId === STRAIGHT_PACKAGES);
    const offer = [STRAIGHT_PACKAGES, activity?.pid ?? 0, activity?.isTotal ?? 0].join("|");
    this.inStraightPackage = await openPopup("StraightPackagePopup", offer, hosted);
  }

  /** What the team has earned since the box was opened last. */
  onBtnBuy(): void {
    HangupThreeRewPopup.Show(this.view.model.takeEarnings());
    this.view.showIdleTime();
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

  /** Highlights the buttons that have something to claim. */
  showAttention(): void {
    const passReward = (DataManager.userValue.ext_icon[RedSlot.PassReward] ?? 0) > 0;
    AnimHelper.planImgAndStopAnim(["AnimButtonStar", "AnimImgStar", "AnimLabStar"], passReward, this.view);
    const freePlace = DataManager.getUpHeroBool();
    AnimHelper.planImgAndStopAnim(["AnimButtonBuddy", "AnimImgBuddy", "AnimLabBuddy"], freePlace, this.view);
  }
}
