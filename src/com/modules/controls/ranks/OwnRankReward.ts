import { text } from "@com/component/helper/StringHelper.ts";
import type { Rewards } from "@com/modules/controls/items/RewardIcons.ts";
import { OwnRankRewardUI } from "@generated/ui/controls/ranks/OwnRankRewardUI.ts";

/** The player's place and what it earns, as a row below a ranking or its rewards. */
export class OwnRankReward extends OwnRankRewardUI {
  show(caption: string, rank: number, rewards: Rewards | undefined): void {
    this.Caption.text = caption;
    this.CurrentRank.text = rank > 0 ? rank : text("rank_none");
    this.CurrentRewardList.show(rewards);
  }
}
