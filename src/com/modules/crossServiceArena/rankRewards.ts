import { DataManager } from "@com/data/DataManager.ts";
import type { Rewards } from "@com/modules/controls/items/RewardIcons.ts";
import { bandOf, type RankBand, readBand } from "@com/modules/controls/ranks/RankRewardList.ts";

export const rankBands = (): RankBand[] =>
  DataManager.getRows("JsonCrossArenaRankReward").map((it) => readBand(it.ranking, it.rewards_item));

/** What a rank earns at the end of the season. */
export const rankRewards = (rank: number): Rewards | undefined => bandOf(rankBands(), rank)?.rewards;
