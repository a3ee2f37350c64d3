import { text } from "@com/component/helper/StringHelper.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { CrossServiceArenaRewardPopupUI } from "@generated/ui/crossServiceArena/CrossServiceArenaRewardPopupUI.ts";
import { rankBands, rankRewards } from "./rankRewards.ts";

/** What each rank earns at the end of the season. */
export class CrossServiceArenaRewardPopup extends popup(
  "CrossServiceArenaRewardPopup",
  CrossServiceArenaRewardPopupUI,
  { module: "CrossServiceArena" },
) {
  onShow(): void {
    const { ownRank } = this.model;
    this.CurrentFrame.show(text("crossservicearena_ownrank"), ownRank, rankRewards(ownRank));
    this.RewardList.show(rankBands(), ownRank);
    this.RewardList.enter();
  }
}
