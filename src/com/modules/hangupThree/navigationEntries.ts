import { DataManager } from "@com/data/DataManager.ts";
import { carnivalSlots, leaderboardSlots, RedSlot } from "@com/data/RedSlot.ts";
import type { NavigationEntry, NavigationTarget } from "@com/modules/controls/home/navigationEntry.ts";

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
const features: Line[] = [
  ["icon_summon", 39, "Gashapon", 0, RedSlot.Summon],
  ["icon_mission", 48, "Mission", 0, RedSlot.DailyTasks],
  ["icon_handbook", 5, "Handbook", 0, RedSlot.Handbook],
  ["icon_leaderboard", 27, "Leaderboard", 0, ...leaderboardSlots],
  ["icon_world", 28, "WorldFalsePopup", 0],
  ["fate_n", 66, "Fitness", 0, RedSlot.Fitness],
  ["synthesis_n", 12, "Synthesis", 0],
  ["yuanli_n", 45, "Temperament", 0, RedSlot.Tactics],
  ["icon_halo", 58, "Halo", 0],
  ["icon_jy", 69, "Transaction", 0],
];

const entry = ([skin, id, name, value, ...istype]: Line): NavigationEntry => {
  const label = DataManager.getJsonItem("JsonOpenConditions", id)?.name ?? "";
  return { name, skin, label, value, istype, id, Special: name === "SuperFirstRechargePopup", ends: null };
};

export const activityEntries = (): NavigationEntry[] => activities.map(entry);
export const featureEntries = (): NavigationEntry[] => features.map(entry);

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
