import { text } from "@com/component/helper/StringHelper.ts";
import { RewardDisplayPopup } from "@com/modules/controls/rewards/RewardDisplayPopup.ts";

/** Shows what a milestone gives; one that is ready can be claimed there. */
export function previewRewards(title: string, it: { state: number; rewards: string | null }, claim: () => void): void {
  RewardDisplayPopup.Show({
    title,
    state: it.state,
    rewards: it.rewards,
    ready: text("puList_lq"),
    notYet: text("puList_wdc"),
    claimed: text("puList_ylq"),
    onClose: (isClaiming) => isClaiming && claim(),
  });
}
