// The ways to become stronger that are offered after a defeat, and where the player's level is too low.
import { isHome } from "@com/config/settings.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { clearWay, goHome, gotoModule } from "@com/modules/controls/jumps.ts";
import type { Tables } from "@generated/tables.ts";

export type Advice = Tables["JsonBecomeStrongthcom"];

/** The advice that leads to the home screen and challenges its floor. */
const CHALLENGE = 3;

export const adviceFor = (isAdvised: (advice: Advice) => boolean): Advice[] =>
  DataManager.getRows("JsonBecomeStrongthcom")
    .filter((it) => it.battle_sigh === 1 && isAdvised(it))
    .sort((a, b) => a.sort_id - b.sort_id);

export function followAdvice(advice: Advice): void {
  const global = GlobalModel.instance;
  const home = global.isUboThreeView();
  if (!clearWay()) return;
  if (GlobalConst.GOTOJSON) {
    home?.navigation.gotoTypeModel(advice);
  } else if (isHome(advice.module)) {
    goHome();
    if (advice.id === CHALLENGE) home?.challenge.onClickBtnNewEvent();
  } else {
    gotoModule(advice.module, advice.module === "Formation" ? advice.index : 0);
  }
}
