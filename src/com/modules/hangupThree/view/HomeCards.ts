import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { hasPopup, openPopup } from "@com/modules/controls/popups.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { type Dialog, type Node, ViewPart } from "@engine";
import type { HangupThreeView } from "../HangupThreeView.ts";
import { HangupThreeClearPopup } from "../popups/HangupThreeClearPopup.ts";
import { HangupThreeFastView } from "../popups/HangupThreeFastView.ts";
import { HangupThreeFloorBoxView } from "../popups/HangupThreeFloorBoxView.ts";
import { HangupThreeStarRewardView } from "../popups/HangupThreeStarRewardView.ts";

/** The activity of the packages that are bought outright. */
const STRAIGHT_PACKAGES = 1067;

/** The popup in which a player chooses a name: a new level waits until that is done. */
type NamingPopup = Node & { onislevel(oldLevel: number): void };

/** The cards that open over the home screen. */
export class HomeCards extends ViewPart<HangupThreeView> {
  floorBoxView: HangupThreeFloorBoxView | null = null;
  collectStarView: HangupThreeStarRewardView | null = null;
  fastView: HangupThreeFastView | null = null;
  clearRewPopup: HangupThreeClearPopup | null = null;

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
    this.floorBoxView = HangupThreeFloorBoxView.Show(this.view.model, 1);
  }

  openCollectStarView(): void {
    this.collectStarView ??= this.newCard(new HangupThreeStarRewardView());
    CustomPopUpManager.addDialog(this.collectStarView, LayerManager.top, { keep: true });
  }

  onClickBtnFast(): void {
    this.fastView ??= this.newCard(new HangupThreeFastView());
    CustomPopUpManager.addDialog(this.fastView, LayerManager.top, { keep: true });
  }

  /** A card that is kept for the next time. */
  newCard<Card extends Dialog>(card: Card): Card {
    card.settle(this.view.model);
    return card;
  }

  openRewPopup(): void {
    const popup = HangupThreeClearPopup.Show(this.view.model);
    this.clearRewPopup = popup;
    this.listenOnce(popup, "removed", () => (this.clearRewPopup = null));
  }
  closeRewPopup(): void {
    HangupThreeClearPopup.Hide();
  }

  openBuddyPopup(): void {
    void openPopup("FormationSelectPopup", ModuleManager.getModelByName("Formation"));
  }

  onBtnzcdlb(): void {
    const activity = DataManager.PuList?.find((it) => it.activityId === STRAIGHT_PACKAGES);
    void openPopup("StraightPackagePopup", [STRAIGHT_PACKAGES, activity?.pid ?? 0, activity?.isTotal ?? 0].join("|"));
  }

  /** What the team has earned since the box was opened last. */
  onBtnBuy(): void {
    void openPopup("HangupThreeRewPopup", this.view.model.takeEarnings());
    this.view.showIdleTime();
  }

  /** Celebrates a new level, after whatever the player is busy with. */
  playLevelUpAnim(oldLevel: number): void {
    const naming = LayerManager.modal?.getChildByName("CreatePopup") as NamingPopup | null;
    naming?.onislevel(oldLevel);
    if (RewardPopup.instance(oldLevel, true) || naming || !hasPopup("UpgradeMainPopup")) return;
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
