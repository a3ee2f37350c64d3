import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { closePopups } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";

/** The level from which a module is open. */
export function openLevel(moduleName: string): number {
  const row = DataManager.getRows("JsonOpenConditions").find(
    (it) => it.module_name === moduleName && Number(it.index) === 0,
  );
  return Number(row?.open_point) || 0;
}

/** Takes the player to where something can be obtained; if that is still locked, says so and returns false. */
export function jumpToSource(icon: number): boolean {
  const row = DataManager.getJsonItem("JsonAccessIcon", icon);
  if (!row) return false;
  const level = openLevel(row.module_ID);
  if (DataManager.userValue.level < level) {
    LabelAlert.Show(text("limitLevel_djbz", level));
    return false;
  }
  hooks.tutorial.hide();
  closePopups((popup) => popup.closedByJumps);
  ModuleManager.closeModelPopup();
  const home = GlobalModel.instance.isUboThreeName();
  const homeView = ModuleManager.getViewByName("HangupThree");
  if (GlobalConst.GOTOJSON) {
    homeView?.navigation.gotoTypeModel({ moduleText: row.moduleText ?? "", indexText: row.indexText ?? 0 });
  } else if (row.module_ID === "MapPopup") {
    ModuleManager.CloseShowView();
    // Between the top bar and the navigation.
    void openPopup("MapPopup", 630, GameConfig.gameHeight - 637);
  } else if (row.module_ID === "SilverTreasurePopup") {
    void openPopup("SilverTreasurePopup", 1);
  } else if (row.module_ID === home) {
    ModuleManager.CloseShowView();
    void ModuleManager.openByClass(home);
    homeView?.challenge.onClickBtnNewEvent();
  } else {
    if (row.module_ID === "Shop") {
      // It would cover the shop.
      hooks.worldMap.hide();
      GlobalConst.ShopIndex = Math.max(0, Number(row.index) || 0);
    }
    if (row.module_ID === "PuList") GlobalModel.instance.isPulistId = Number(row.index);
    // What is open already stays so.
    void ModuleManager.openByClass(row.module_ID as ModuleName, { toggle: false });
  }
  return true;
}
