/*
 * Looks up the hourly drop row of the floor in the idle record and the bonus row of the player's
 * VIP level, and writes both straight into the view's labels.
 */
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { percent, wholePercent } from "./floorInfo.ts";
import { FIRST_FLOOR } from "./HomeModel.ts";
import type { HomeScreen } from "./HomeScreen.ts";

const FLOORS_A_CHAPTER = 5;

/** Shows the chapter, and what the team earns in an hour with its bonuses. False while it earns nothing. */
export function showHourlyYields(view: HomeScreen): boolean {
  const { hangupValue } = view.model;
  if (!hangupValue) return false;
  const { vip, mcard } = DataManager.userValue;
  const hourly = DataManager.getJsonItem("JsonHangupDrop", hangupValue.gid)?.drop_fix_hour;
  // The order of the items in the string decides which label each amount reaches; a missing item
  // counts as 0.
  const [silver, exp, soul] = ResourceHelper.itemStrToValue(hourly) ?? [];
  const perHour = (amount: number): string => `${StringHelper.formatNumber(amount)}/${text("common_hourlabel")}`;
  view.Silver.text = perHour(silver?.num ?? 0);
  view.Exp.text = perHour(exp?.num ?? 0);
  if (!hourly) {
    view.Mcard.text = percent(mcard);
    view.FloorLabel.text = text("hangup_startfloorlabel");
    return false;
  }
  view.Herosoul.text = perHour(soul?.num ?? 0);
  const bonus = DataManager.getJsonItem("JsonVip", vip);
  // `mcard` is added as whole percent, the VIP share is a fraction: 10 and 0.29 give "+39%".
  view.Mcard.text = percent(mcard + wholePercent(bonus?.hang_up_experience ?? 0));
  view.JyNum.text = percent(wholePercent(bonus?.hang_up_gold_coin ?? 0));
  // Rounding up keeps a chapter's last floor in it: floor 5 gives 1, floor 6 gives 2. Floor 0
  // gives 0 and leaves the label as it was.
  const chapter = Math.ceil((hangupValue.gid - FIRST_FLOOR) / FLOORS_A_CHAPTER);
  if (chapter > 0) view.FloorLabel.text = text("hangup_floornumberlabel", chapter);
  return true;
}
