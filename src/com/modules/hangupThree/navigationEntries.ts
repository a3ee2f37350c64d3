import { DataManager } from "@com/data/DataManager.ts";
import { carnivalSlots, leaderboardSlots, RedSlot } from "@com/data/RedSlot.ts";
import { ticker } from "@engine";

/** A link from the home screen to a feature. */
export interface NavigationEntry {
  /** A module, or a popup. */
  name: string;
  /** Picture of the atlas "City". */
  skin: string;
  label: string;
  /** Which activity of the hub; 0 for all other targets. */
  value: number;
  /** The `RedSlot`s of its red dot. */
  istype: readonly number[];
  /** Row of `JsonOpenConditions`. */
  id: number;
  /** Highlighted with a glow. */
  Special: boolean;
  /** When its countdown ends, by the ticker's clock; null without one. */
  ends: number | null;
}

type Line = [skin: string, id: number, name: string, value: number, ...slots: number[]];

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

/** The player level from which an entry can be used. */
export const openLevel = ({ id }: Pick<NavigationEntry, "id">): number =>
  id > 0 ? (DataManager.getJsonItem("JsonOpenConditions", id)?.open_point ?? 0) : 0;

export const isLocked = (it: Pick<NavigationEntry, "id">): boolean => openLevel(it) > DataManager.userValue.level;

/** An activity that has ended leaves the screen. */
export const isOver = ({ istype }: NavigationEntry): boolean =>
  istype.some((slot) => DataManager.userValue.ext_icon[slot] === -1);

export const hasRedDot = ({ istype }: NavigationEntry): boolean =>
  istype.some((slot) => (DataManager.userValue.ext_icon[slot] ?? 0) > 0);

/** Seconds until a countdown ends; null without one. */
export const secondsLeft = ({ ends }: NavigationEntry): number | null =>
  ends === null ? null : Math.max(0, Math.ceil((ends - ticker.now) / 1000));
