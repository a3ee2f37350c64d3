// A server can switch payments off (`GameConfig.isPay`). Then nothing leads to what is only sold for money.
import { GameConfig } from "@com/config/GameConfig.ts";
import { RedSlot } from "./RedSlot.ts";

/** Popups, and "Straight", which stands for the packages. */
const sellers: readonly string[] = [
  "ActivityTipsPopup",
  "IncreasingGiftPopup",
  "RechargePopup",
  "Straight",
  "StraightPackagePopup",
  "SuperFirstRechargePopup",
  "TradeCardPopup",
  "UpgradeLimitedTimeGiftPopup",
];
/**
 * Of the activity hub: the recharge category, and each activity that sells for money or rewards recharges. The category
 * also holds the growth fund, which is paid in gold.
 */
const sellingActivities: readonly number[] = [
  0, 1002, 1004, 1006, 1016, 1026, 1034, 1047, 1068, 1070, 1073, 1074, 1084, 1085, 1086,
];
const sellingSlots: readonly number[] = [
  RedSlot.SuperFirstRecharge,
  RedSlot.TradeCard,
  RedSlot.StraightPackage,
  RedSlot.RechargeActivities,
  RedSlot.Leaderboard3,
  RedSlot.GuildRedEnvelopes,
];

/** Whether payments are off, and a popup or an activity of the hub ("PuList") is of no use without them. */
export const isWithheld = (target: string, activity = 0): boolean =>
  !GameConfig.isPay && (target === "PuList" ? sellingActivities.includes(activity) : sellers.includes(target));

/** The same for a page of any other screen, by its red dot. */
export const isSlotWithheld = (slot: number): boolean => !GameConfig.isPay && sellingSlots.includes(slot);
