import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { HangupFloorInfoResponse } from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import { HangupThreeFloorBoxViewUI } from "@generated/ui/hangupThree/HangupThreeFloorBoxViewUI.ts";
import { FIRST_FLOOR } from "../HangupThreeModel.ts";
import { fightRewards, fillWithFloor, powerOf } from "./floorInfo.ts";
import { HangupThreeFightPopup } from "./HangupThreeFightPopup.ts";

/** Milliseconds for which a tap beside the filled card does nothing: it may be the second half of a double tap. */
const closeDelay = 350;

/** Floors come in groups of five; the last one is the boss's, and its number names the group. */
const groupOf = (floor: number): number => Math.ceil((floor - FIRST_FLOOR) / 5) * 5;

/** The goal card of the present floor: who holds it and what it gives, or the reward of the one just won. */
export class HangupThreeFloorBoxView extends popup(
  "HangupThreeFloorBoxView",
  HangupThreeFloorBoxViewUI<HangupFloorInfoResponse | null>,
  { module: "HangupThree", layer: "top", keep: true },
) {
  difficulty = 0;
  /** Lineup of the last fight that began here. */
  curFightHeroStr: string | null = null;
  fightPopup: HangupThreeFightPopup | null = null;

  constructor() {
    super();
    this.onTap(this.BtnFight, this.#fight);
    this.onTap(this.BtnCheck, () => {
      this.fightPopup = HangupThreeFightPopup.Show(this.difficulty);
    });
    this.onTap(this.BtnNextFloor, this.#claim);
  }

  onShow(difficulty: number): void {
    this.difficulty = difficulty;
    this.resetBtnNextFloor();
    if (!fillWithFloor(this, this.model)) this.close();
  }

  override onOpened(): void {
    advanceTutorialAt(TutorialStep.FloorBoxOpen, TutorialStep.HeroUpgradeOpen);
  }

  override commitData(): void {
    this.Close.locked = true;
    this.after(closeDelay, this.#allowClose);
    const record = this.Data;
    if (!record) return;
    const { floor, ispass, heros } = record;
    const group = groupOf(floor);
    const isWon = group > 0 && ispass !== 0;
    const name =
      group > 0
        ? DataManager.getJsonItem("JsonHangupGift", group)?.floor_name
        : DataManager.getJsonItem("JsonHangup", floor)?.name;
    this.Title.text = StringHelper.unicodeDecode(name);
    this.BoxHei.height = isWon ? 230 : 500;
    this.BoxFight.visible = !isWon;
    this.BtnNextFloor.visible = isWon;
    const captain = DataManager.getJsonItem("JsonHero", heros[0]?.id ?? 0);
    this.Name.text = StringHelper.unicodeDecode(captain?.name);
    this.Name.color = ColorHelper.GetColorStr(heros[0]?.quality ?? 0);
    this.TotalAbility.text = text("hangup_prebattlenumlabel") + powerOf(record);
    this.Anim.model = captain?.model_id ?? 0;
    this.Anim.play();
    const rewards = fightRewards(floor, this.difficulty);
    this.RewardBg.visible = !isWon && rewards !== "";
    this.Rewards.setData(null, rewards);
  }

  /** The claim has been answered: another one may follow. */
  resetBtnNextFloor(): void {
    this.BtnNextFloor.locked = false;
  }

  #allowClose(): void {
    this.Close.locked = false;
  }

  #claim(): void {
    const floor = this.model.curFloorValue?.floor;
    if (!floor) return;
    this.BtnNextFloor.locked = true;
    this.model.doHangupFloorGift(floor - FIRST_FLOOR);
  }

  #fight(): void {
    const { floor = 0 } = this.Data ?? {};
    HeroFightSelectPopup.Show((heroes) => {
      this.curFightHeroStr = BattleHelper.getFightHeroListStr(heroes);
      this.model.doHangupFloorFight(floor, this.difficulty, this.curFightHeroStr);
      this.close();
    });
  }
}
