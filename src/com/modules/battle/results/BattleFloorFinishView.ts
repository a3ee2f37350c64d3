import { ItemNameHelper } from "@com/component/helper/ItemNameHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isOpened } from "@com/data/openings.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { advanceTutorialAt, isTutorialAt, isTutorialPending, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { FIRST_FLOOR } from "@com/modules/controls/home/HomeModel.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { HangupFloorFightRequest } from "@generated/proto/com/modules/battle/data/vo.ts";
import type { HangupFloorInfoResponse } from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import { addGain, GAIN_CONDITION, openGain } from "./gain.ts";
import { ResultScreen } from "./ResultScreen.ts";

const FLOORS_A_GIFT = 5;
/** The value of `descDialogue` for the story that follows a floor. */
const STORY_AFTER = 2;

const fightSteps = [
  TutorialStep.FirstFloorFight,
  TutorialStep.EquipFight,
  TutorialStep.EquipAllFight,
  TutorialStep.StrengthenOpenMaster,
  TutorialStep.CheckInFight,
  TutorialStep.HeroUpgradeFight,
  TutorialStep.LineupFight,
  TutorialStep.EquipAllFightFromFloorBox,
  TutorialStep.WorldFightFromFloorBox,
  TutorialStep.FloorBoxFight,
  TutorialStep.MapBattleEnd,
];

/** Ends a fight of the idle campaign: it also tells how far the next gift is, and leads on to the next floor. */
export class BattleFloorFinishView extends ResultScreen {
  protected override readonly seconds = 5;
  protected override readonly leadsToFloor = false;
  /** Null for a recovered battle. */
  readonly #request = this.battle.parameter instanceof HangupFloorFightRequest ? this.battle.parameter : null;
  /** Read now, because the home screen moves on to the next floor while this one is shown. */
  readonly #floor = this.#request?.floor ?? this.#recoveredFloor;
  /** After a victory the record of that floor, until the next one's replaces it in the home's model. */
  #wonFloor: HangupFloorInfoResponse | null = null;

  override show(): void {
    super.show();
    const heroes = this.#request?.cpid ?? this.lastHeroes;
    if (!this.result.isWin) this.NextFloor.label = text("result_again");
    // A guide's fight mostly brings a level and the next guide, which another fight would hide.
    const goOn = (): void => {
      if (heroes && !this.onClickNextFloor(heroes)) this.listenOnce(this.home!, "getHangupFloorInfoEvent", goOn);
    };
    if (heroes && !isTutorialPending()) this.offer(this.NextFloor, goOn);
    if (!isTutorialAt(...fightSteps)) this.onTap(this.GainRewardImg, () => this.onClickConfirm() && openGain());
    advanceTutorialAt(...fightSteps);
  }

  /** What comes `then` waits for the story that is due. */
  override onClickConfirm(then?: () => void): boolean {
    const tellsStory = this.#hasStory;
    if (!super.onClickConfirm()) return false;
    if (tellsStory) void this.#tellStory(then);
    else then?.();
    return true;
  }

  /** False while the next floor isn't known: the server would refuse another fight for the floor just won. */
  onClickNextFloor(heroes: string): boolean {
    if (this.#wonFloor && this.home?.curFloorValue === this.#wonFloor) return false;
    this.battle.goesOn = !this.#hasStory;
    this.onClickConfirm(() => this.fightFloor(heroes));
    return true;
  }

  protected override showVictory(): void {
    super.showVictory();
    const gold = addGain();
    this.GainRewardImg.visible = gold !== null && isOpened(GAIN_CONDITION);
    this.GainNum.text = `${text("common_goldlabel")}x${gold ?? 0}`;
    this.#wonFloor = this.home?.curFloorValue ?? null;
    if (!this.#request) this.home?.askForFloor();
    else if (DataManager.getJsonItem("JsonHangup", this.#floor)) {
      this.home?.doGetHangupFloorInfo(this.#floor + 1, this.#request.difficulty);
      this.#showNextGift(this.#floor - FIRST_FLOOR);
    }
  }

  /**
   * Nothing tells the floor of a recovered battle. The server may have counted the win before the interruption; then
   * the home screen shows the next floor already, with other enemies. 0 if the floor can't be told.
   */
  get #recoveredFloor(): number {
    const { floor = 0, heros = [] } = (this.battle.isRecover && this.home?.curFloorValue) || {};
    const isNext = heros.some(({ id }, i) => id !== this.battle.enemyHeros[i]?.heroId);
    return heros.length === 0 ? 0 : isNext ? floor - 1 : floor;
  }

  #showNextGift(won: number): void {
    if (won === 0) return;
    const toGo = FLOORS_A_GIFT - (won % FLOORS_A_GIFT);
    if (toGo === FLOORS_A_GIFT) GlobalModel.instance.redChange(RedSlot.PassReward, 1);
    if (!DataManager.getJsonItem("JsonHangup", FIRST_FLOOR + won + toGo)) return;
    const gifts = DataManager.getJsonItem("JsonHangupGift", won + toGo)?.gift;
    const gift = ResourceHelper.itemStrToValueAtOnce(gifts?.split("#")[0]);
    const { name = text("通关奖励"), color = "#ffa300" } = ItemNameHelper.GetNameColor(gift, true) ?? {};
    this.StarBox.visible = true;
    this.FlootNum.text = text("{0}关", toGo);
    this.RewIcon.show(gift);
    Object.assign(this.RewStr, { text: name, color });
  }

  /** No story is told during the tutorial. */
  get #hasStory(): boolean {
    if (!this.result.isWin || isTutorialPending()) return false;
    return Boolean(DataManager.getJsonItem("JsonHangupDrop", this.#floor)?.desc_front);
  }

  async #tellStory(then?: () => void): Promise<void> {
    DataManager.initialDialogue = false;
    DataManager.descDialogue = STORY_AFTER;
    const story = await openPopup("DialoguePopup", this.#floor);
    // A new level may bring a guide meanwhile.
    const goOn = (): void => void (isTutorialPending() || then?.());
    if (story) story.subscribe("removed", goOn);
    else goOn();
  }
}
