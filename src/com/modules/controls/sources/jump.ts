import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { isHome } from "@com/config/settings.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { isModuleName } from "@com/manager/ModuleName.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { clearWay, goHome, gotoModule, openActivity } from "@com/modules/controls/jumps.ts";

/** The level from which a module is open. */
function openLevel(moduleName: string): number {
  const row = DataManager.getRows("JsonOpenConditions").find(
    (it) => it.module_name === moduleName && Number(it.index) === 0,
  );
  return Number(row?.open_point) || 0;
}

/**
 * Takes the player to where something can be obtained; if that is still locked, says so and returns false.
 * `activityField` is the column that names the activity to select.
 */
export function jumpToSource(icon: number, lockedText: TextKey, activityField: "index" | "module_ID2"): boolean {
  const row = DataManager.getJsonItem("JsonAccessIcon", icon);
  if (!row) return false;
  const level = openLevel(row.module_ID);
  if (DataManager.userValue.level < level) {
    LabelAlert.Show(text(lockedText, level));
    return false;
  }
  if (!clearWay()) return false;
  hooks.tutorial.hide();
  const home = GlobalModel.instance.isUboThreeView();
  if (GlobalConst.GOTOJSON) {
    home?.navigation.gotoTypeModel({ moduleText: row.moduleText ?? "", indexText: row.indexText ?? 0 });
  } else if (row.module_ID === "PuList") {
    void openActivity(Number(row[activityField]));
  } else if (!isModuleName(row.module_ID) || row.module_ID === "Union") {
    gotoModule(row.module_ID);
  } else if (isHome(row.module_ID)) {
    goHome();
    home?.challenge.onClickBtnNewEvent();
  } else {
    if (row.module_ID === "Shop") {
      GlobalConst.ShopIndex = Math.max(0, Number(row.index) || 0);
      const shop = ModuleManager.getViewByName("Shop");
      if (shop?.onStage) shop.openPopup();
    }
    // What is open already stays so.
    void ModuleManager.openByClass(row.module_ID, { toggle: false });
  }
  return true;
}
