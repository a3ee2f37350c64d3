// What the player can do with an object of the world map, from any of its views.
import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { kindOf, objectById, townName } from "./mapObjects.ts";
import { obstacleText, siegeCost, siegeObstacle } from "./towns.ts";

/** The type of a player's own town; the markets of all others are the system's. */
const PLAYERS_TOWN = 7001;

/** Lets the player choose the hero for a duel, and passes on the lineup. */
export function withOneHero(fight: (lineup: string) => void): void {
  void openPopup("HeroFightOnceSelectPopup", {
    onSelect(heroes) {
      fight(BattleHelper.getFightHeroListStr(heroes));
      if (isTutorialAt(TutorialStep.MapBattlePickHero)) hooks.tutorial.pause();
    },
  });
}

/** Passes on the lineup in use; false if it can't fight now. */
export const withTeam = (fight: (lineup: string) => void): boolean =>
  HeroFightSelectPopup.Show((heroes) => fight(BattleHelper.getFightHeroListStr(heroes)));

export function fightTroop(lineup: string, id: number, pid: number): void {
  const global = GlobalModel.instance;
  if (isTutorialAt(TutorialStep.WorldFight)) {
    global.isUboThreeView()?.userInfoView?.isGuiBoxBool(true);
    hooks.tutorial.pause();
  }
  global.doNpcFight(lineup, id, pid);
  if (DataManager.userValue.is_newer === 1 && isTutorialAt(TutorialStep.CaptureFight)) hooks.tutorial.hide();
}

/** Starts an object's main action. `started` runs once its request is sent or the catch popup is called. */
export function act(info: EventValue, started: () => void = () => {}): void {
  const global = GlobalModel.instance;
  const { id, pid, type } = info;
  // The level may have been refreshed while the player chose a hero.
  const present = (): EventValue => objectById(id) ?? info;
  const attack = (send: (lineup: string) => void) => (lineup: string) => {
    present().desc = "fight";
    send(lineup);
    started();
  };
  const duel = (lineup: string): void => {
    global.isWorldKey(present());
    global.doCatchFightMonster(lineup, id, pid);
  };
  const besiege = (lineup: string): void => global.doTwonSiege(pid, type, lineup, id);

  switch (kindOf(info)) {
    case "hero":
      if (info.desc !== "catch") {
        withOneHero(attack(duel));
        break;
      }
      void openPopup("CatchPopup", info);
      started();
      break;
    case "troop":
      if (!withTeam(attack((lineup) => fightTroop(lineup, id, pid))) && isTutorialAt(TutorialStep.WorldFight)) {
        hooks.tutorial.hide();
      }
      break;
    case "boss":
      withTeam(attack((lineup) => global.doBossFight(lineup, id, pid)));
      break;
    case "event":
      global.doCheckMapEvent(id, pid);
      started();
      break;
    case "town":
      if (!siegeObstacle(info)) withTeam(attack(besiege));
      break;
  }
}

/** The same from a list, which says why a siege is not possible and checks its cost. */
export function actFromList(info: EventValue, started?: () => void): void {
  const isTown = kindOf(info) === "town";
  const obstacle = isTown && siegeObstacle(info);
  // One of them may have ended unnoticed, if it was begun before a reload.
  if (obstacle === "tooMany") GlobalModel.instance.doTownInfo(info.pid, info.type);
  if (obstacle) LabelAlert.Show(obstacleText(obstacle));
  else if (!isTown || UseItemAlert.CheckShow(UseItemAlert.SILVER, siegeCost(info))) act(info, started);
}

export function openMarket(town: EventValue): void {
  if (kindOf(town) !== "town") return;
  const isSys = town.type === PLAYERS_TOWN ? 0 : 1;
  void openPopup("TransactionShoppingPopup", town.pid, isSys, town.latlng ?? "", townName(town));
}
