import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { conditionLevel } from "@com/data/openings.ts";
import { isSlotWithheld } from "@com/data/payments.ts";
import { carnivalSlots, guildSlots, RedSlot } from "@com/data/RedSlot.ts";
import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";

/** A `RedSlot`, and the row of `JsonOpenConditions` that must be open for its red dot to show. */
type DotRule = readonly [slot: number, condition: number];

/** A button of the navigation bar. */
export interface BarEntry {
  /** The module that it opens. */
  name: ModuleName;
  label: string;
  /** The row of `JsonOpenConditions` that adds it to the bar. */
  id: number;
  dots: readonly DotRule[];
  /** Its screen is shown. */
  select: boolean;
}

const welfare: DotRule[] = [
  [RedSlot.DailyTasks, 48],
  [RedSlot.CheckIn, 11],
  [RedSlot.TradeCard, 71],
  [RedSlot.BattlePass, 74],
  ...carnivalSlots.map((slot): DotRule => [slot, 25]),
  [RedSlot.StraightPackage, 77],
  [RedSlot.WelfareActivities, 22],
  [RedSlot.RechargeActivities, 21],
];

const entries: [name: ModuleName, label: TextKey, id: number, ...dots: DotRule[]][] = [
  ["Formation", "city_formationlabel", 33],
  ["Bag", "common_xn", 30],
  ["Play", "city_playlabel", 32, [RedSlot.Tower, 36], [RedSlot.Explore, 37], [RedSlot.WorldBoss, 42]],
  ["Battlefield", "common_battlefield", 81, [RedSlot.DailyTreasure, 52], [RedSlot.Arena, 47], [RedSlot.RankMatch, 17]],
  ["Shop", "common_sp", 8],
  ["Union", "common_jt", 73, ...guildSlots.map((slot): DotRule => [slot, 73])],
  ["Courtesy", "common_hl", 75, ...welfare],
  ["Campaign", "common_my", 84],
];

/** All buttons in their order; the player sees those that are open. */
export const barEntries = (): BarEntry[] =>
  entries.map(([name, label, id, ...dots]) => ({
    name,
    label: text(label),
    id,
    dots,
    select: false,
  }));

const isReached = (level: number): boolean => level <= DataManager.userValue.level;

/** The level from which a module can be used: that of its first part. */
export const moduleLevel = (name: ModuleName): number =>
  DataManager.getRows("JsonOpenConditions")
    .filter((it) => it.module_name === name)
    .reduce((level, { open_point }) => (level === 0 ? open_point : Math.min(level, open_point)), 0);

export function hasRedDot({ name, id, dots }: BarEntry): boolean {
  if (name === "Formation") return FormationRedAlert.instance.formationHeroRed.some((it) => it.heroBool || it.isjl);
  const counts = ([slot, condition]: DotRule) =>
    !isSlotWithheld(slot) && isReached(conditionLevel(condition) ?? 0) && DataManager.userValue.isLit(slot);
  return isReached(conditionLevel(id) ?? 0) && dots.some(counts);
}
