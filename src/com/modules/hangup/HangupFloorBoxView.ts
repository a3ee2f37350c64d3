import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { FloorGoal } from "@com/modules/controls/home/FloorGoal.ts";
import { FIRST_FLOOR } from "@com/modules/controls/home/HomeModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { HangupFloorInfoResponse } from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import { HangupFloorBoxViewUI } from "@generated/ui/hangup/HangupFloorBoxViewUI.ts";

const marks = [1, 2, 3, 4, 5] as const;

/** The goal card of the older home: the floor's place, and a line of flags for the five floors of its group. */
export class HangupFloorBoxView extends popup(
  "HangupFloorBoxView",
  HangupFloorBoxViewUI<HangupFloorInfoResponse | null>,
  { module: "Hangup", layer: "top", keep: true },
) {
  readonly goal: FloorGoal = new FloorGoal(this, () => hooks.tutorial.pause());

  onShow(difficulty: number): void {
    this.goal.difficulty = difficulty;
    this.goal.resetBtnNextFloor();
    const { curFloorValue, hangupValue } = this.model;
    // Either reply leads to a floor record, with which the controller fills the card.
    if (curFloorValue) this.Data = curFloorValue;
    else if (hangupValue) this.model.doGetHangupFloorInfo(hangupValue.gid, difficulty);
    else this.model.doGetHangupInfo();
  }

  override onOpened(): void {
    advanceTutorialAt(TutorialStep.FloorBoxOpen, TutorialStep.HeroUpgradeOpen);
  }

  override commitData(): void {
    if (!this.Data) return;
    const number = this.Data.floor - FIRST_FLOOR;
    const isWon = this.goal.show(this.Data);
    const scene = DataManager.getJsonItem("JsonHangup", this.Data.floor)?.fire_scene;
    this.TopBg.skin = scene ? GameConfig.getSpritePath("Hangup", `background${scene}`, "jpg") : "";
    this.BoxGift.visible = isWon;
    if (isWon) this.Gift.setData(null, DataManager.getJsonItem("JsonHangupGift", number)?.gift.replaceAll("#", "|"));
    this.#showMarks(number, isWon);
  }

  /** The opening floor belongs to no group, and has one flag in the middle. */
  #showMarks(number: number, isWon: boolean): void {
    const isAlone = number === 0;
    const position = isAlone ? 1 : number % marks.length || marks.length;
    const current = isWon ? marks.length + 1 : position;
    for (const i of marks) {
      this[`Flag${i}`].visible = i === 1 || !isAlone;
      this[`FloorPass${i}`].visible = i < current;
      this[`FloorArrow${i}`].visible = i === current;
      Object.assign(this[`FloorOrder${i}`], { visible: i >= current, text: String(i) });
    }
    this.Flag1.pos(isAlone ? 266 : 72, isAlone ? 128 : 134);
    this.Road.visible = !isAlone;
    this.Road.value = Math.min(1, (current - 1) / (marks.length - 1));
  }
}
