import { HeroHelper, type HeroSelectData } from "@com/component/helper/HeroHelper.ts";
import type { TextKey } from "@com/component/helper/StringHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialPending } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { sound } from "@engine";

function refuse(key: TextKey): false {
  LabelAlert.Show(text(key));
  return false;
}

/** Whether a fight can start; if not, a notice says why. */
export function mayFightNow(): boolean {
  if (DataManager.isMathQueue) return refuse("common_ltbztzz");
  const { isBattle, isInterrupted } = GlobalModel.instance;
  return !(isBattle || isInterrupted) || refuse("common_zzzdz");
}

/** The heroes of the lineup in use, with their places in battle. */
function fighters(positions: string | null | undefined): HeroSelectData[] {
  return (positions ?? "").split(",").flatMap((pid, i) => {
    const heroInfo = Number(pid) > 0 ? DataManager.getHeroByPid(Number(pid)) : null;
    return heroInfo ? [{ heroInfo, selectTeamPos: i + 1 }] : [];
  });
}

/**
 * Provides the heroes for every team fight. The player arranges them beforehand on the lineup screen, so no dialog is
 * shown; if a fight is not possible, a notice says why.
 */
export class HeroFightSelectPopup {
  /** Passes the lineup and its id to the callback at once; false if no fight is possible now. */
  static Show(selectHandler: (heroes: HeroSelectData[], teamPid: number) => void): boolean {
    if (!mayFightNow()) return false;
    const team = DataManager.getCurHeroTeam()?.teamInfo;
    const heroes = fighters(team?.teamPosHerosPid);
    if (heroes.length === 0 || HeroHelper.isAllAuxiliaryHero(heroes)) {
      if (isTutorialPending()) hooks.tutorial.hide();
      return refuse(heroes.length === 0 ? "common_nofightherouptips" : "common_allauxiliaryhero");
    }
    selectHandler(heroes, team?.pid ?? 0);
    sound.play(GameConfig.getSoundPath("battle_buttom"));
    return true;
  }
}
