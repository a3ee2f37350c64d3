import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { HomeCards } from "@com/modules/controls/home/HomeCards.ts";
import { canAddPartner } from "@com/modules/controls/pickers/heroFilters.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { HangupThreeView } from "../HangupThreeView.ts";
import { HangupThreeClearPopup } from "../popups/HangupThreeClearPopup.ts";
import { HangupThreeFloorBoxView } from "../popups/HangupThreeFloorBoxView.ts";
import { HangupThreeRewPopup } from "../popups/HangupThreeRewPopup.ts";

/** The cards of every home, and those of the floor, its gifts, the lineup and the box of income. */
export class CampaignCards extends HomeCards<HangupThreeView> {
  constructor(view: HangupThreeView) {
    super(view);
    this.onTap(view.FloorPlate, this.openFloorBoxView);
    this.onTap(view.CollectStarHead, this.openCollectStarView);
    this.onTap(view.BtnSetStar, this.openRewPopup);
    this.onTap(view.BtnBuddy, this.openBuddyPopup);
    this.onTap(view.BtnBuy, this.onBtnBuy);
    this.watch(GlobalModel.instance, ["TypeRedDisplay", "ForMationEvent"], this.showAttention);
  }

  openFloorBoxView(): void {
    HangupThreeFloorBoxView.Show(1);
  }

  openRewPopup(): void {
    HangupThreeClearPopup.Show();
  }

  openBuddyPopup(): void {
    void openPopup("FormationSelectPopup");
  }

  /** What the team has earned since the box was opened last. */
  onBtnBuy(): void {
    HangupThreeRewPopup.Show(this.view.model.takeEarnings());
    this.view.showIdleTime();
  }

  /** Highlights the buttons that have something to claim. */
  showAttention(): void {
    const passReward = showsDot(RedSlot.PassReward);
    AnimHelper.planImgAndStopAnim(["AnimButtonStar", "AnimImgStar", "AnimLabStar"], passReward, this.view);
    // That popup only moves the heroes, and leads to their partners.
    AnimHelper.planImgAndStopAnim(["AnimButtonBuddy", "AnimImgBuddy", "AnimLabBuddy"], canAddPartner(), this.view);
  }
}
