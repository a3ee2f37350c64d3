import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { FrameAnimation, ViewPart } from "@engine";
import { speeds, type TimeStep } from "../BattleConst.ts";
import type { BattleView } from "../BattleView.ts";

/** Either of the two lets a player skip. */
const SKIP_LEVEL = 25;
const SKIP_VIP = ({ cn: 6, cn_bt_pellum: 13 } as Record<string, number>)[GameConfig.DATASET] ?? 12;
/** The tutorial teaches the manual choice between these steps. */
const MANUAL_AFTER = TutorialStep.MapBattleStart;
const MANUAL_BEFORE = 10211;

/** The buttons below the field: speed, auto play and skip. */
export class PlaybackControls extends ViewPart<BattleView> {
  /** Holds from battle to battle. */
  isAuto = true;

  constructor(view: BattleView) {
    super(view);
    this.onTap(view.BtnSpeed, this.onClickSpeed);
    this.onTap(view.BtnAuto, this.onClickAuto);
    this.onTap(view.BtnSkip, () => view.skipDialogue());
  }

  /** A battle begins. */
  reset(): void {
    const step = DataManager.userValue.step_point;
    if (step > MANUAL_AFTER && step < MANUAL_BEFORE) this.isAuto = false;
    this.#showAuto();
    this.#showSpeed();
    this.view.BtnSkip.visible = this.view.SkipLock.visible = false;
    this.view.Controls.visible = true;
  }

  /** The battle has begun. */
  showSkip(): void {
    this.view.BtnSkip.visible = true;
    this.view.BtnSkip.grey = this.view.SkipLock.visible = !this.#canSkip;
  }

  /** The battle is over: animations elsewhere run at their own speed. */
  release(): void {
    FrameAnimation.defaultInterval = speeds[1].interval;
    this.view.Controls.visible = false;
  }

  /** If not, a notice tells what it takes. */
  maySkip(): boolean {
    if (this.#canSkip) return true;
    const vipName = DataManager.getJsonItem("JsonVipLevelup", SKIP_VIP)?.display_name ?? "";
    LabelAlert.Show(text("battle_noskiplabel", SKIP_LEVEL, vipName));
    return false;
  }

  get #canSkip(): boolean {
    const { level, vip } = DataManager.userValue;
    return level >= SKIP_LEVEL || vip >= SKIP_VIP;
  }

  onClickSpeed(): void {
    const { model } = this.view;
    model.timeStep = ((model.timeStep % 3) + 1) as TimeStep;
    this.#showSpeed();
  }

  onClickAuto(): void {
    // A quick second tap doesn't undo what the tutorial has just taught.
    if (this.isAuto && isTutorialAt(TutorialStep.MapBattleAutoPlay, TutorialStep.MapBattleEnd)) return;
    this.isAuto = !this.isAuto;
    this.#showAuto();
    if (this.isAuto) {
      this.view.ActionTips.text = "";
      this.view.choice.curHeroAutoSkill();
    }
    if (!isTutorialAt(TutorialStep.MapBattleAutoPlay)) return;
    hooks.tutorial.pause();
    this.view.battleStart();
  }

  #showSpeed(): void {
    const { timeStep } = this.view.model;
    this.view.BtnSpeed.label = `X${timeStep}`;
    FrameAnimation.defaultInterval = speeds[timeStep].interval;
  }

  #showAuto(): void {
    this.view.BtnAuto.label = text(this.isAuto ? "battle_autobattlelabel" : "battle_noautolabel");
    this.view.BtnAutoEffect.visible = this.isAuto;
  }
}
