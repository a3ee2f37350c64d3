import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { guildSlots } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import { isHubLit } from "@com/modules/controls/hub/hubs.ts";
import { canAddPartner, canFieldHero } from "@com/modules/controls/pickers/heroFilters.ts";
import { canMergeAny } from "@com/modules/controls/synthesis/synthesisKinds.ts";

/** A button of the navigation bar. */
export interface BarEntry {
  /** The module that it opens. */
  name: ModuleName;
  label: string;
  /** The row of `JsonOpenConditions` that adds it to the bar. */
  id: number;
  hasRedDot(): boolean;
  /** Its screen is shown. */
  select: boolean;
}

const never = (): boolean => false;

/** All buttons in their order; the player sees those that are open. */
export function barEntries(): BarEntry[] {
  const entries: [name: ModuleName, label: TextKey, id: number, isLit: () => boolean][] = [
    [
      "Formation",
      "city_formationlabel",
      33,
      () => FormationRedAlert.instance.isLit || canFieldHero() || canAddPartner() || canMergeAny(),
    ],
    ["Bag", "common_xn", 30, never],
    ["Play", "city_playlabel", 32, () => isHubLit("Play")],
    ["Battlefield", "common_battlefield", 81, () => isHubLit("Battlefield")],
    ["Shop", "common_sp", 8, never],
    ["Union", "common_jt", 73, () => guildSlots.some(showsDot)],
    ["Courtesy", "common_hl", 75, () => isHubLit("Courtesy")],
    ["Campaign", "common_my", 84, () => isHubLit("Campaign")],
  ];
  return entries.map(([name, label, id, isLit]) => ({ name, label: text(label), id, hasRedDot: isLit, select: false }));
}

/** The level from which a module can be used: that of its first part. */
export const moduleLevel = (name: ModuleName): number =>
  DataManager.getRows("JsonOpenConditions")
    .filter((it) => it.module_name === name)
    .reduce((level, { open_point }) => (level === 0 ? open_point : Math.min(level, open_point)), 0);
