import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { hidePopup } from "@com/modules/controls/popups.ts";
import { DailyTreasureInterfaceRenderUI } from "@generated/ui/dailyTreasure/DailyTreasureInterfaceRenderUI.ts";
import { buyAttempts } from "./attempts.ts";
import type { DailyTreasureModel } from "./DailyTreasureModel.ts";
import { type DailyTreasureData, DifficultyState } from "./dungeons.ts";

const names: readonly TextKey[] = [
  "dailyTreasure_xs",
  "dailyTreasure_jd",
  "dailyTreasure_pt",
  "dailyTreasure_jy",
  "dailyTreasure_zj",
];

/** One difficulty: its drops, and the button that fights or sweeps it. */
export class DailyTreasureInterfaceRender extends DailyTreasureInterfaceRenderUI<DailyTreasureData> {
  declare readonly model: DailyTreasureModel;

  override initialize(): void {
    this.onTap(this.StatesAttitude, this.#play);
    this.onTap(this.userLivel1, () => this.model.doDailyTreasureReward(this.Data.copyType, this.Data.difficult));
  }

  override commitData(): void {
    const { difficult, giftshow, openlv, states } = this.Data;
    const name = names[difficult - 1];
    const isReached = DataManager.userValue.level >= openlv;
    const isCleared = isReached && (states === DifficultyState.Won || states === DifficultyState.Claimed);
    const isOffered = isCleared || (isReached && states === DifficultyState.Open);
    this.xsname.text = name ? text(name) : text("dailyTreasure_difficulty", difficult);
    this.xsname.color = ColorHelper.GetColorStr(Math.min(difficult, names.length) + 2);
    this.DropEquipment.show(giftshow);
    this.jsdj.text = isReached ? "" : text("dailyTreasure_jsdj") + openlv + text("dailyTreasure_kq");
    this.userLivel2.visible = isCleared;
    this.userLivel1.visible = isCleared && states === DifficultyState.Won;
    this.StatesAttitude.disabled = !isOffered;
    this.StatesAttitude.label = text(isCleared ? "dailyTreasure_sd" : "dailyTreasure_tz");
    AnimHelper.planAndStopAnim("AnimLab1", this.userLivel1.visible, this);
    AnimHelper.planImgAndStopAnim(["ImgAmin", "AminButtom"], isOffered && this.#hasAttempt, this);
  }

  get #hasAttempt(): boolean {
    return (this.model.recordOf(this.Data.copyType)?.cnum ?? 0) > 0;
  }

  #play(): void {
    if (this.StatesAttitude.disabled) return;
    const { copyType, difficult, states } = this.Data;
    if (!this.#hasAttempt) buyAttempts(this.model, copyType, text("dailyTreasure_noBuynum"));
    else if (states !== DifficultyState.Open) this.model.doDailyTreasureSweeping(copyType, difficult);
    else {
      HeroFightSelectPopup.Show((heroes) => {
        this.model.doDailyTreasureChallenge(copyType, difficult, BattleHelper.getFightHeroListStr(heroes));
        hidePopup("HangupThreeFightPopup");
      });
    }
  }
}
