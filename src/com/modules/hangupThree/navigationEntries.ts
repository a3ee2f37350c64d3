/*
 * Turns compact tuples into the navigation entries for two lists and the buttons beside them. The
 * tables stay constant at module level, while the exported functions run each row through one
 * shared converter when called. Labels are therefore read from the config table at that moment,
 * not on import, and every call returns new entry objects.
 */
import { emblemOf } from "@com/component/helper/emblems.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { carnivalSlots, leaderboardSlots, RedSlot } from "@com/data/RedSlot.ts";
import type { NavigationEntry, NavigationTarget } from "@com/modules/controls/home/navigationEntry.ts";

/**
 * Order matters, since rows are destructured by position; whatever follows the fourth element is
 * collected as red slots, possibly none.
 */
type Line = [skin: string, id: number, name: NavigationTarget, value: number, ...slots: number[]];

// An entry unlocks with its row of `JsonOpenConditions`, and takes its label from it.
const activities: Line[] = [
  ["icon_recharge", 24, "RechargePopup", 0],
  ["icon_onlinerewards", 3, "OnlineRewardsPopup", 0, RedSlot.OnlineRewards],
  ["icon_fund", 51, "PuList", 1063, RedSlot.OneGain],
  ["icon_active_08", 11, "CheckIn", 0, RedSlot.CheckIn],
  ["icon_levelgift", 2, "PuList", 1059, RedSlot.LevelGift],
  ["icon_carnival", 25, "SevenDayCarnival", 0, ...carnivalSlots],
  ["icon_competition", 26, "SevenDayCompetition", 0, RedSlot.Competition],
  ["icon_firstrecharge", 72, "SuperFirstRechargePopup", 1070, RedSlot.SuperFirstRecharge],
  ["icon_wheel", 70, "PuList", 1019, RedSlot.LuckyWheel],
  ["icon_vipgift", 14, "PuList", 1056, RedSlot.VipGift],
  ["icon_monthcard", 23, "PuList", 1016, RedSlot.MonthCard],
  ["icon_growth", 4, "PuList", 1004, RedSlot.GrowthPlan],
  ["icon_tradecard", 71, "TradeCardPopup", 0, RedSlot.TradeCard],
];
/**
 * These rows omit skin and value, which are filled in when the entries are built.
 */
const features: [id: number, name: NavigationTarget, ...slots: number[]][] = [
  [39, "Gashapon", RedSlot.Summon],
  [48, "Mission", RedSlot.DailyTasks],
  [5, "Handbook", RedSlot.Handbook],
  [27, "Leaderboard", ...leaderboardSlots],
  [28, "WorldFalsePopup"],
  [66, "Fitness", RedSlot.Fitness],
  [12, "Synthesis"],
  [45, "Temperament", RedSlot.Tactics],
  [58, "Halo"],
  [69, "Transaction"],
];

const entry = ([skin, id, name, value, ...istype]: Line): NavigationEntry => {
  // A missing config row gives an empty label instead of an error.
  const label = DataManager.getJsonItem("JsonOpenConditions", id)?.name ?? "";
  return { name, skin, label, value, istype, id, Special: name === "SuperFirstRechargePopup", ends: null };
};

export const activityEntries = (): NavigationEntry[] => activities.map(entry);
/**
 * For example, `[39, "Gashapon", RedSlot.Summon]` becomes `[emblemOf("Gashapon"), 39, "Gashapon",
 * 0, RedSlot.Summon]`, so id and name move behind the skin and the slots stay last.
 */
export const featureEntries = (): NavigationEntry[] =>
  features.map(([id, name, ...slots]) => entry([emblemOf(name), id, name, 0, ...slots]));

/** What the buttons beside the lists open, by their numbers. */
export const sideEntries = (): NavigationEntry[] =>
  (
    [
      ["", 74, "Pass", 1072, RedSlot.BattlePass],
      ["", 0, "RecommendNumberPopup", 1071],
      ["", 21, "PuList", 0, RedSlot.RechargeActivities],
      ["", 22, "PuList", 1, RedSlot.WelfareActivities],
      ["", 77, "Straight", 0, RedSlot.StraightPackage],
    ] satisfies Line[]
  ).map((it) => entry(it as Line));
