import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { TrialTowerChallengePopupUI } from "@generated/ui/trialTower/TrialTowerChallengePopupUI.ts";
import { FloorState } from "./TowerInfoConst.ts";
import type { TrialTowerModel } from "./TrialTowerModel.ts";

/** Bosses with higher ids are not named here. */
const LAST_NAMED_BOSS = 10162;

const stateOf = (model: TrialTowerModel, floor: number): number | undefined =>
  model.TrialTowerArr?.towers.find((it) => it.floorId === floor)?.state;

/** Fights the open floor with the lineup in use. */
export function challengeFloor(model: TrialTowerModel, floor: number): void {
  const info = model.TrialTowerArr;
  if (info && info.curFloor <= info.topFloor && stateOf(model, floor) === FloorState.Open) {
    TrialTowerChallengePopup.Hide();
    HeroFightSelectPopup.Show((heroes) => model.doChallenge(floor, BattleHelper.getFightHeroListStr(heroes)));
  }
  if (isTutorialAt(TutorialStep.TowerFight)) hooks.tutorial.hide();
}

/** A floor's boss and rewards at full size. */
export class TrialTowerChallengePopup extends popup("TrialTowerChallengePopup", TrialTowerChallengePopupUI, {
  module: "TrialTower",
  layer: "top",
}) {
  onShow(floor: number): void {
    const row = DataManager.getJsonItem("JsonTower", floor);
    if (!row) {
      this.close();
      return;
    }
    const boss = DataManager.getJsonItem("JsonHero", row.image);
    const state = stateOf(this.model, floor);
    this.NumberOfLayers.text = row.tower_name;
    this.Body.skin = boss ? GameConfig.getHeroBreandImagePath(boss.model_id) : "";
    this.HeorName.text = row.image <= LAST_NAMED_BOSS ? (boss?.name ?? "") : "";
    if (boss) this.HeorName.color = ColorHelper.GetColorStr(HeroHelper.GetHeroQualityWithBase(boss));
    this.Challenge.text = `${text("trialTower_combatpower")}：${StringHelper.formatNumber(row.recommend)}`;
    this.Reward1.setData(null, row.first_reward);
    this.Reward2.setData(null, row.base_rewards);
    this.challenge.disabled = state !== FloorState.Open;
    this.challenge.label = text(state === FloorState.Cleared ? "trialTower_haschallenged" : "trialTower_challenge");
    this.onTap(this.challenge, () => challengeFloor(this.model, floor));
  }
}
