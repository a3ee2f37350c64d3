import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/UserValue.ts";
import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";

/** A place in `ext_icon`, and the row of `JsonOpenConditions` that must be open for its news to count. */
type News = readonly [slot: number, condition: number];

/** A button of the navigation bar. */
export interface BarEntry {
  /** The module that it opens. */
  name: ModuleName;
  label: string;
  /** The row of `JsonOpenConditions` that brings it into the bar. */
  id: number;
  news: readonly News[];
  /** Chosen last. */
  select: boolean;
}

const carnival: readonly number[] = [RedSlot.Carnival1, ...Array.from({ length: 6 }, (_, i) => RedSlot.Carnival2 + i)];
const guild = [RedSlot.GuildApplicants, RedSlot.GuildBoss, RedSlot.GuildRedEnvelopes, RedSlot.GuildDonation];
const welfare: News[] = [
  [RedSlot.DailyTasks, 48],
  [RedSlot.CheckIn, 11],
  [RedSlot.TradeCard, 71],
  [RedSlot.BattlePass, 74],
  ...carnival.map((slot): News => [slot, 25]),
  [RedSlot.StraightPackage, 77],
  [RedSlot.WelfareActivities, 22],
  [RedSlot.RechargeActivities, 21],
];

const entries: [name: ModuleName, label: string, id: number, ...news: News[]][] = [
  ["Formation", "city_formationlabel", 33],
  ["Bag", "common_xn", 30],
  ["Play", "city_playlabel", 32, [RedSlot.Tower, 36], [RedSlot.Explore, 37], [RedSlot.WorldBoss, 42]],
  ["Battlefield", "common_battlefield", 81, [RedSlot.DailyTreasure, 52], [RedSlot.Arena, 47], [RedSlot.RankMatch, 17]],
  ["Shop", "common_sp", 8],
  ["Union", "common_jt", 73, ...guild.map((slot): News => [slot, 73])],
  ["Courtesy", "common_hl", 75, ...welfare],
  ["Campaign", "common_my", 84],
];

/** All buttons in their order; the player sees those that are open. */
export const barEntries = (): BarEntry[] =>
  entries.map(([name, label, id, ...news]) => ({
    name,
    label: DataManager.GetLanguage(label) ?? "",
    id,
    news,
    select: name === "Formation",
  }));

const isReached = (level: number): boolean => level <= DataManager.userValue.level;
const conditionLevel = (id: number): number | undefined =>
  DataManager.getJsonItem("JsonOpenConditions", id)?.open_point;

/** Whether the player has come to the level of a row of `JsonOpenConditions`; nobody has to one that is missing. */
export const isOpen = (id: number): boolean => isReached(conditionLevel(id) ?? Number.POSITIVE_INFINITY);

/** The level from which a module can be used: that of its first part. */
export const moduleLevel = (name: ModuleName): number =>
  DataManager.getRows("JsonOpenConditions")
    .filter((it) => it.module_name === name)
    .reduce((level, { open_point }) => (level === 0 ? open_point : Math.min(level, open_point)), 0);

export function hasNews({ name, id, news }: BarEntry): boolean {
  if (name === "Formation") return FormationRedAlert.instance.formationHeroRed.some((it) => it.heroBool || it.isjl);
  const { ext_icon } = DataManager.userValue;
  const counts = ([slot, condition]: News) => isReached(conditionLevel(condition) ?? 0) && (ext_icon[slot] ?? 0) > 0;
  return isReached(conditionLevel(id) ?? 0) && news.some(counts);
}
