import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { TowerValue } from "@generated/proto/com/modules/trialTower/data/vo.ts";
import { TrialTowerRenderUI } from "@generated/ui/trialTower/TrialTowerRenderUI.ts";
import { FloorState } from "./TowerInfoConst.ts";

/** One storey of the tower with its boss, and beside it what the floor asks and brings. */
export class TrialTowerRender extends TrialTowerRenderUI<TowerValue> {
  override commitData(): void {
    const { floorId, state } = this.Data;
    const row = DataManager.getJsonItem("JsonTower", floorId);
    const boss = row && DataManager.getJsonItem("JsonHero", row.image);
    const isOpen = state === FloorState.Open;
    const isReached = isOpen || state === FloorState.Cleared;
    this.Storey.skin = GameConfig.getImagePath("TrialTower", isReached ? "storey_lit" : "storey_dark");
    this.isImg.skin = GameConfig.getImagePath("Common", isOpen ? "row_select" : "row");
    this.challenge.visible = isReached;
    this.challenge.disabled = !isOpen;
    this.challenge.label = text(isOpen ? "trialTower_challenge" : "trialTower_haschallenged");
    this.Lock.visible = !isReached;
    this.Details.visible = Boolean(row);
    this.NumberOfLayers.text = text("trialTower_floor", floorId);
    this.CombatPower.text = row ? text("trialTower_zhanli", StringHelper.formatNumber(row.recommend)) : "";
    this.Boss.show(boss ? new ResourceValue({ bid: ResourceType.HeroBid, id: row.image }) : null);
    this.Name.text = boss?.name;
    if (boss) this.Name.color = ColorHelper.GetColorStr(HeroHelper.GetHeroQualityWithBase(boss));
    this.ScBox.show(row?.first_reward);
    this.JlBox.show(row?.base_rewards);
    this.TsBox.show(row?.special_rewardsq);
    this.TsDesc.text = row?.special_rewardsq ? text("特殊奖励：") : "";
  }
}
