import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import type { HeroSelectData } from "@com/component/helper/HeroHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { isTutorialAt, isTutorialPending, TutorialStep } from "@com/data/tutorial.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { HeroFightSelectPopup, mayFightNow } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { awaitFloor } from "@com/modules/controls/home/floorInfo.ts";
import { FIRST_FLOOR } from "@com/modules/controls/home/HomeModel.ts";
import { hidePopup, openPopup } from "@com/modules/controls/popups.ts";
import { Logger } from "@com/utils/Logger.ts";
import { Tween, ViewPart } from "@engine";
import type { HangupThreeView } from "../HangupThreeView.ts";
import { HangupThreeFloorBoxView } from "../popups/HangupThreeFloorBoxView.ts";

const DIFFICULTY = 1;

/** Tutorial steps that wait for a floor fight: nothing may be touched until it begins. */
const fightSteps = [
  TutorialStep.FirstFloorFight,
  TutorialStep.EquipFight,
  TutorialStep.EquipAllFight,
  TutorialStep.StrengthenOpenMaster,
  TutorialStep.HeroUpgradeFight,
  TutorialStep.CheckInFight,
];

/** Everything from a tap on the challenge button to the fight for the current floor. */
export class FloorChallenge extends ViewPart<HangupThreeView> {
  /** What a press of the button waits for, before the fight is sent. */
  awaited: "story" | "floor" | null = null;
  /** Heroes and places of the last fight sent from here, which result screens send again. */
  curFightHeroStr: string | null = null;
  _timeClick = true;

  constructor(view: HangupThreeView) {
    super(view);
    this.onTap(view.BtnNewEvent, this.onClickBtnNewEvent);
    this.listen(GlobalModel.instance, "battleStart", this.#makeWay);
    this.listen(GlobalModel.instance, "battleFinish", this.fightEnded);
    this.listen(view, "undisplay", () => {
      this.allowFight();
      this.scuffle(false);
    });
  }

  onClickBtnNewEvent(): void {
    const { hangupValue, curFloorValue, floor } = this.view.model;
    if (floor === null) {
      awaitFloor(this.view.model);
      return;
    }
    if (!isTutorialPending()) {
      if (!hangupValue) return;
      const isWon = curFloorValue?.ispass === 1;
      if (!isWon && !mayFightNow()) return;
      if (!isWon && DataManager.getJsonItem("JsonHangupDrop", floor)?.desc_front) {
        this.awaited = "story";
        DataManager.initialDialogue = false;
        DataManager.descDialogue = 1;
        void openPopup("DialoguePopup", floor);
        return;
      }
    }
    Logger.log("点击挑战");
    this.awaited = "floor";
    this.FloorBoxRew();
  }

  /** Continues a challenge once the story has played and the floor is loaded; otherwise does nothing. */
  FloorBoxRew(): void {
    if (!this.awaited) return;
    const { curFloorValue, hangupValue } = this.view.model;
    if (!curFloorValue) {
      this.awaited = hangupValue && "floor";
      if (hangupValue) this.view.model.doGetHangupFloorInfo(hangupValue.gid, DIFFICULTY);
      LabelAlert.Show(text("hangup_steepclick"));
      return;
    }
    this.awaited = null;
    if (curFloorValue.ispass === 1) this.#claim(curFloorValue.floor - FIRST_FLOOR);
    else HeroFightSelectPopup.Show((heroes) => this.onSelectHandler(heroes));
  }

  /** The gift of the floor just won, which opens the next one. The last floor stays, also when its gift is taken. */
  #claim(floor: number): void {
    const { model } = this.view;
    if (floor >= model.fooltTopNum && !showsDot(RedSlot.PassReward)) {
      LabelAlert.Show(text("hangup_allpassed"));
    } else model.doHangupFloorGift(floor);
  }

  /** Another battle has begun before this fight was sent, such as one that the player takes up again. */
  #makeWay(): void {
    if (this.awaited === "story") hidePopup("DialoguePopup");
    this.awaited = null;
  }

  /** The story before the fight was played or skipped; or it was closed, and then no fight follows. */
  storyEnded(isFinished: boolean): void {
    if (isFinished) this.FloorBoxRew();
    else this.awaited = null;
  }

  /** A floor record has arrived; null if the request failed. */
  floorArrived(arrived: boolean): void {
    if (this.awaited !== "floor") return;
    if (arrived) this.FloorBoxRew();
    else this.awaited = null;
  }

  onSelectHandler(heroes: readonly HeroSelectData[]): void {
    const floor = this.view.model.curFloorValue;
    if (!this._timeClick) {
      LabelAlert.Show(text("common_yczdtx"), 2000);
      return;
    }
    if (!floor) return;
    this._timeClick = false;
    this.after(1000, this.allowFight);
    this.curFightHeroStr = BattleHelper.getFightHeroListStr(heroes);
    this.view.model.doHangupFloorFight(floor.floor, DIFFICULTY, this.curFightHeroStr);
    HangupThreeFloorBoxView.Hide();
    this.scuffle(true);
    if (!isTutorialAt(...fightSteps)) return;
    this.view.userInfoView?.isGuiBoxBool(true);
    hooks.tutorial.pause();
  }

  allowFight(): void {
    this._timeClick = true;
  }

  /** Shows the dust effect while the fight is pending, and ends it if no battle starts. */
  scuffle(on: boolean): void {
    this.view.FightEffect.visible = on;
    if (on) this.view.FightEffect.play();
    else this.view.FightEffect.stop();
    if (on) this.after(10_000, this.#settle);
    else this.off(this.#settle);
  }

  #settle(): void {
    this.scuffle(false);
  }

  fightEnded(isWin: boolean | null): void {
    this.scuffle(false);
    // A replay has no winner of its own.
    const isReplay = GlobalModel.instance.battleType === BattleType.Report;
    if (isWin !== null && !isReplay) this.gleam(isWin ? "Green" : "Red");
  }

  /** The server did not let the fight begin: the screen can be touched again. */
  fightRefused(): void {
    this.scuffle(false);
    this.view.userInfoView?.isGuiBoxBool(false);
  }

  /** A short gleam over the screen: gold for a gift, green for a won fight, red for a lost one. */
  gleam(colour: "Yellow" | "Green" | "Red"): void {
    const overlay = this.view[`${colour}Overlay`];
    Object.assign(overlay, { visible: true, alpha: 0.6 });
    Tween.clearAll(overlay);
    this.tween(overlay, { alpha: 0 }, 700, { complete: () => (overlay.visible = false) });
  }
}
