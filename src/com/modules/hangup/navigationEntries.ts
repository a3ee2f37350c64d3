/*
 * Turns two fixed tables into the entries of the home's navigation lists, one for activities and
 * one for features. Both tables pass through the same builder, which translates the label and
 * looks up the open condition. This happens at each call, so the entries follow the tables and
 * texts loaded by then. Levels are only handed on here, not compared with the player's.
 */
import { emblemOf } from "@com/component/helper/emblems.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { carnivalSlots, leaderboardSlots, RedSlot } from "@com/data/RedSlot.ts";
import type { NavigationEntry, NavigationTarget } from "@com/modules/controls/home/navigationEntry.ts";

const FIRST_RECHARGE = 1002;

/**
 * The slots at the end may be missing or many: RechargePopup ends up with an empty istype,
 * SevenDayCarnival with all of carnivalSlots.
 */
type Line = [skin: string, label: TextKey, name: NavigationTarget, value: number, ...slots: number[]];

/** In the order of the list, each with the level from which it is listed. */
const activities: [level: number, ...line: Line][] = [
  [1, "icon_recharge", "common_chargelabel", "RechargePopup", 0],
  [1, "icon_onlinerewards", "common_onlinerewardlabel", "OnlineRewardsPopup", 0, RedSlot.OnlineRewards],
  [2, "icon_active_05", "common_welfareactivitylabel", "PuList", 1, RedSlot.WelfareActivities],
  [3, "icon_fund", "common_onegainlabel", "PuList", 1063, RedSlot.OneGain],
  [5, "icon_active_08", "common_signlabel", "CheckIn", 0, RedSlot.CheckIn],
  [5, "icon_levelgift", "common_levelgiftlabel", "PuList", 1059, RedSlot.LevelGift],
  [8, "icon_carnival", "common_sevencanivallabel", "SevenDayCarnival", 0, ...carnivalSlots],
  [8, "icon_competition", "common_sevencompetlabel", "SevenDayCompetition", 0, RedSlot.Competition],
  [9, "icon_firstrecharge", "common_firstpaylabel", "PuList", FIRST_RECHARGE, RedSlot.FirstRecharge],
  [9, "icon_wheel", "common_hangupxyzp", "PuList", 1019, RedSlot.LuckyWheel],
  [12, "icon_active_02", "common_chargeactivitylabel", "PuList", 0, RedSlot.RechargeActivities],
  [15, "icon_monthcard", "common_monthlabel", "PuList", 1016, RedSlot.MonthCard],
  [20, "icon_growth", "common_grownplanlabel", "PuList", 1003, RedSlot.GrowthPlan],
  [31, "icon_tradecard", "common_hangupmyk", "TradeCardPopup", 0],
];
const features: [label: TextKey, name: NavigationTarget, ...slots: number[]][] = [
  ["common_handbooklabel", "Handbook", RedSlot.Handbook],
  ["common_summonlabel", "Gashapon", RedSlot.Summon],
  ["common_fitnesslabel", "Fitness", RedSlot.Fitness],
  ["common_synthesislabel", "Synthesis"],
  ["common_halolabel", "Halo"],
  ["common_temperamentlabel", "Temperament", RedSlot.Tactics],
  ["common_hangupjy", "Transaction"],
  ["common_rankinglabel", "Leaderboard", ...leaderboardSlots],
];

/** The open condition of a module: that of the entry's own tab if there is one, else the earliest. 0 without any. */
function conditionOf(name: string, value: number): number {
  const rows = Object.entries(DataManager.getJson("JsonOpenConditions") ?? {})
    .filter(([, row]) => row.module_name === name)
    .sort(([, a], [, b]) => a.open_point - b.open_point);
  // The sort matters only for the fallback. For PuList with 1063, a row whose index is 1063 wins
  // even over one with a lower open_point; without such a row the lowest open_point decides.
  const [id] = rows.find(([, row]) => row.index === value) ?? rows[0] ?? [0];
  return Number(id);
}

function entry([skin, label, name, value, ...istype]: Line): NavigationEntry {
  const id = conditionOf(name, value);
  // Special holds for the value 1002 alone, so of the rows above only the one with
  // icon_firstrecharge gets it.
  return { name, skin, label: text(label), value, istype, id, Special: value === FIRST_RECHARGE, ends: null };
}

export const activityEntries = (): (NavigationEntry & { level: number })[] =>
  activities.map(([level, ...line]) => ({ ...entry(line), level }));

/**
 * A feature has no tab of its own, so its value is 0 and a condition row with index 0 is
 * preferred.
 */
export const featureEntries = (): NavigationEntry[] =>
  features.map(([label, name, ...slots]) => entry([emblemOf(name), label, name, 0, ...slots]));
