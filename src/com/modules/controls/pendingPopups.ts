import type { EventValue } from "@generated/proto/com/data/vo/map.ts";

/**
 * Popups that are called before they are built, with their arguments. Once a popup exists its own `onShow` counts and
 * its line here can go.
 */
export interface PendingPopups {
  CatchPopup: [wildHero: EventValue];
  ActivityTipsPopup: [];
  BStrongerPopup: [type: number];
  CustomizedPopup: [];
  GiveGiftPopup: [type: number];
  GuideListPopup: [];
  IncreasingGiftPopup: [];
  MapPopup: [width: number, height: number];
  PersonalFeedbackPopup: [type: number];
  PersonalPopup: [];
  PlotPopup: [story: [type: number, level: number]];
  RechargePopup: [];
  SilverTreasurePopup: [type: number];
  StraightPackagePopup: [activity: string];
  SuperFirstRechargePopup: [];
  TargetShowView: [];
  TransactionPopup: [];
  UpgradeLimitedTimeGiftPopup: [];
  UpgradeMainPopup: [oldLevel: number];
  WorldFalsePopup: [];
  WorldRenderPopup: [];
}
