import type { ActionResult, ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { Activity } from "./ActivityId.ts";

export type Rewards = readonly ResourceValue[];

/** Accepted requests that can cost gold, which counts towards other activities. */
export const spendingEvents = [
  "accaccCornucopiaBuyUpSuccessEvent",
  "accVipGiftBuyUpSuccessEvent",
  "accContinuRechargeGetBuyUpSuccessEvent",
  "accEatingFruitBuyUpSuccessEvent",
  "accGrownPlanGetUpSuccessEvent",
  "accExcessGiftBuyUpSuccessEvent",
  "accLuckyTabUpSuccessEvent",
  "accSaleShopUpSuccessEvent",
  "accGoldGiftBuyUpSuccessEvent",
] as const;

/** An accepted claim or purchase of each kind. */
export const rewardEvents = [
  ...spendingEvents,
  "accGainReceiveUpSuccessEvent",
  "accLevelGiftReceiveUpSuccessEvent",
  "accFristRechargeRewardUpSuccessEvent",
  "accContinuRechargeGetUpSuccessEvent",
  "accumulativeRechargeGetUpSuccessEvent",
  "accSignGetUpSuccessEvent",
  "accMonthCardGetUpSuccessEvent",
  "accRecomTeamGetUpSuccessEvent",
  "accOneChargeGetUpSuccessEvent",
  "accDayChargeUpSuccessEvent",
  "accDayConsumeUpSuccessEvent",
  "accConsumeUpSuccessEvent",
  "accRecommendNumberReceiveUpSuccessEvent",
  "accGrownPlanRmbGetUpSuccessEvent",
  "accMultipleGetEvent",
  "accMultipleGetCzkEvent",
] as const;
export type RewardEvent = (typeof rewardEvents)[number];

/** Every event names its activity, since a reply may arrive after the player has chosen another tab. */
export type PuListEvents = Record<RewardEvent, [values: Rewards, request: Activity]> & {
  /** The state of an activity has arrived. */
  accPuListSuccess: [activity: Activity];
  accGainUpSuccessEvent: [activity: Activity];
  /** The state was refused, or will not come. */
  infoRefused: [activity: Activity, refusal: ActionResult];
  accOnlineRewardsUpSuccessEvent: [];
  /** The tabs, the selected one or their red dots have changed. */
  tabsChanged: [];
  /** The selected activity has left the server's list. */
  activityEnded: [];
};
