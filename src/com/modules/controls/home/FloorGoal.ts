import type { Components } from "@com/component/components.ts";
import type { Figure } from "@com/component/Figure.ts";
import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { MonsterPopup } from "@com/modules/controls/battle/MonsterPopup.ts";
import { type Dialog, type Node, ViewPart } from "@engine";
import type { HangupFloorInfoResponse } from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import { fightRewards, powerOf } from "./floorInfo.ts";
import { HangupThreeFightPopup } from "./HangupThreeFightPopup.ts";
import type { HomeModel } from "./HomeModel.ts";
import { FIRST_FLOOR } from "./HomeModel.ts";

/** Every fifth floor has a boss. Its number also stands for the four floors before it. */
const groupOf = (floor: number): number => Math.ceil((floor - FIRST_FLOOR) / 5) * 5;

/** The card of a floor's goal, in the layout of either home. */
export interface GoalCard
  extends Dialog<HangupFloorInfoResponse | null>,
    Record<"BoxFight" | "RewardBg", Node>,
    Record<"BtnFight" | "BtnCheck" | "BtnNextFloor", Components["CustomButton"]>,
    Record<"Title" | "Name" | "TotalAbility", Components["Label"]> {
  readonly model: HomeModel;
  readonly Anim: Figure;
  readonly Rewards: { setData(values: null, rewards: string): void };
}

/** Fills a goal card and answers its buttons: the fight, its details, and the gift of a floor that is won. */
export class FloorGoal extends ViewPart<GoalCard> {
  difficulty = 0;
  /** Lineup of the last fight that began here. */
  curFightHeroStr: string | null = null;
  readonly #onFight: (() => void) | undefined;

  /** `onFight` runs when a fight has been asked for. */
  constructor(view: GoalCard, onFight?: () => void) {
    super(view);
    this.#onFight = onFight;
    this.onTap(view.BtnFight, this.#fight);
    this.onTap(view.BtnCheck, () => HangupThreeFightPopup.Show(this.difficulty));
    this.onTap(view.BtnNextFloor, this.#claim);
    // It can't be closed for a while, so it comes only to those who ask for it.
    this.onTap(view.Anim, () => MonsterPopup.Show());
  }

  /** True if the floor is won and its gift waits. */
  show(record: HangupFloorInfoResponse): boolean {
    const { view } = this;
    const { floor, ispass, heros } = record;
    const group = groupOf(floor);
    const isWon = group > 0 && ispass !== 0;
    const name =
      group > 0
        ? DataManager.getJsonItem("JsonHangupGift", group)?.floor_name
        : DataManager.getJsonItem("JsonHangup", floor)?.name;
    view.Title.text = name;
    view.BoxFight.visible = !isWon;
    view.BtnNextFloor.visible = isWon;
    const captain = DataManager.getJsonItem("JsonHero", heros[0]?.id ?? 0);
    view.Name.text = captain?.name;
    view.Name.color = ColorHelper.GetColorStr(heros[0]?.quality ?? 0);
    view.TotalAbility.text = text("hangup_prebattlenumlabel") + powerOf(record);
    view.Anim.model = captain?.model_id ?? 0;
    view.Anim.play();
    const rewards = fightRewards(floor, this.difficulty);
    view.RewardBg.visible = !isWon && rewards !== "";
    view.Rewards.setData(null, rewards);
    return isWon;
  }

  /** The claim has been answered: another one may follow. */
  resetBtnNextFloor(): void {
    this.view.BtnNextFloor.locked = false;
  }

  #claim(): void {
    const floor = this.view.model.curFloorValue?.floor;
    if (!floor) return;
    this.view.BtnNextFloor.locked = true;
    this.view.model.doHangupFloorGift(floor - FIRST_FLOOR);
  }

  #fight(): void {
    const floor = this.view.Data?.floor;
    if (!floor) return;
    HeroFightSelectPopup.Show((heroes) => {
      this.curFightHeroStr = BattleHelper.getFightHeroListStr(heroes);
      this.view.model.doHangupFloorFight(floor, this.difficulty, this.curFightHeroStr);
      this.view.close();
      this.#onFight?.();
    });
  }
}
