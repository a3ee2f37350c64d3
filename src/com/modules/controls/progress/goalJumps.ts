/*
 * Sends the player to the place where a rank's goal can be worked on. A goal names either a module
 * or a popup. Modules pass a level check and clearWay() before one of three ways of opening them
 * is chosen; popups skip both, and a name that matches no known popup does nothing.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { isHome } from "@com/config/settings.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { isModuleName, type ModuleName } from "@com/manager/ModuleName.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { clearWay, goHome } from "@com/modules/controls/jumps.ts";
import { openPopup } from "@com/modules/controls/popups.ts";

const TO_MODULE = 1;

const hubTabs: Record<string, [hub: string, tab: number]> = {
  TrialTower: ["Play", 0],
  Mine: ["Battlefield", 1],
  Arena: ["Battlefield", 3],
  RankMatch: ["Battlefield", 4],
};
/** These open over the lineup screen. */
const sideModules: readonly ModuleName[] = ["Halo", "Fitness", "Synthesis", "Gashapon"];
/** The numbers by which the lineup screen knows its popups. */
const lineupPopups: Record<string, number> = { FormationDevelopPopup: 5, MapPopup: 7, FormationBuddyPopup: 8 };

/** Leads from the lineup screen to where a goal of the officer's rank can be reached. */
export function jumpToGoal({ jump_name: name, jump_type: type }: Row<"JsonTargetTask">): void {
  if (type === TO_MODULE) openModule(name);
  else if (name === "BreakdownPopup") void openPopup(name, 1, 0);
  else if (name in lineupPopups) {
    // Set before the call, because openPopup() is given no argument that says which popup is
    // meant.
    GlobalModel.instance.gotoModuleType = lineupPopups[name];
    ModuleManager.getViewByName("Formation")?.openPopup();
  }
}

function openModule(name: string): void {
  const global = GlobalModel.instance;
  // If several rows name the module, the last one counts. Without a row the required level is 0,
  // so the module is open to everyone.
  const condition = DataManager.getRows("JsonOpenConditions").findLast((it) => it.module_name === name);
  if (name !== "Formation" && DataManager.userValue.level < (condition?.open_point ?? 0)) {
    LabelAlert.Show(text("common_levelnotreached"));
  } else if (!clearWay()) {
    return;
  } else if (isModuleName(name) && sideModules.includes(name)) {
    void ModuleManager.openByClass(name, { as: "popup" });
  } else if (isHome(name)) {
    goHome();
  } else {
    // Mine becomes tab 1 of Battlefield; a module without an entry is opened under its own name
    // with tab -1.
    const [module, tab] = hubTabs[name] ?? [name, -1];
    global.isUboThreeView()?.navigation.ordinaryGotoModel(module, tab);
  }
}
