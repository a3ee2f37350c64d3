import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { isHome } from "@com/config/settings.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { isModuleName } from "@com/manager/ModuleName.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { HubView } from "@com/modules/controls/hub/HubView.ts";
import { openPopup } from "./popups.ts";

/** The index with which a jump to the home screen also opens the mop-up card. */
const MOP_UP = 2;
/** The tab of the activities in the welfare hub. */
const ACTIVITIES_TAB = 9;

/**
 * Every jump begins with it, wherever the player is: it leaves the result of a battle, and closes what would lie over the
 * target. The page of a hub closes with its hub. False while the result still offers something to choose.
 */
export function clearWay(): boolean {
  // What leaving the battle brings is news.
  const { dialogs } = CustomPopUpManager;
  if (ModuleManager.getControllerByName("Battle")?.leaveResult() === false) {
    LabelAlert.Show(text("result_pickone"));
    return false;
  }
  const { showingWindow: window } = ModuleManager;
  const page = window instanceof HubView ? window.tabs.current?.content.name : null;
  for (const dialog of dialogs.reverse()) {
    if ("stays" in dialog && !dialog.stays && dialog.name !== page) dialog.close();
  }
  ModuleManager.closeModelPopup(page && isModuleName(page) ? ModuleManager.getViewByName(page) : null);
  return true;
}

/** Leads to a tab of a module, as tasks, guides and advice name it in their tables. An open module stays open. */
export function gotoModule(module: string, index = 0): void {
  const global = GlobalModel.instance;
  if (!clearWay()) return;
  if (module === "PuList") {
    void openActivity(index);
  } else if (module === "MapPopup") {
    openWorldMap();
    ModuleManager.CloseShowView();
  } else if (module === "SilverTreasurePopup") {
    void openPopup(module);
  } else if (!isModuleName(module)) {
    LabelAlert.Show(text("hangup_notopenyet"));
  } else if (isHome(module)) {
    goHome();
    if (index === MOP_UP) global.isUboThreeView()?.cards.onClickBtnFast();
  } else if (module === "Union" && DataManager.userValue.family_id > 0) {
    void ModuleManager.openByClass("UnionJoin", { toggle: false });
  } else {
    global.modelNameAndIndex(index || module === "Formation" ? StringHelper.stringModuleName(module, index, 0) : "");
    const lineup = module === "Formation" ? ModuleManager.getModuleByName(module) : null;
    if (lineup?.view.onStage) lineup.controller.followJump();
    else void ModuleManager.openByClass(module, { toggle: false });
  }
}

/** Opens the activity hub on a category (0 recharge, 1 welfare) or on the activity with this id. */
export async function openActivity(activity: number): Promise<void> {
  const hub = await ModuleManager.registerModule("PuList", false);
  hub?.model.deafultIdAndPid(activity);
  await ModuleManager.openByClass("PuList", { toggle: false });
}

/** Opens the welfare hub on one of its activities. */
export function openWelfare(activity: number): void {
  GlobalModel.instance.isPulistId = activity;
  GlobalModel.instance.isUboThreeView()?.navigation.ordinaryGotoModel("Courtesy", ACTIVITIES_TAB);
}

export function openWorldMap(): void {
  void openPopup("MapPopup");
}

/** Closes the window and shows the home screen. */
export function goHome(): void {
  ModuleManager.CloseShowView();
  void ModuleManager.openByClass(GlobalModel.instance.isUboThreeName());
}
