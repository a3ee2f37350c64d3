import { text } from "@com/component/helper/StringHelper.ts";
import { isTutorialPending } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { NORMAL } from "@com/modules/controls/home/HomeModel.ts";
import { ViewPart } from "@engine";
import { HangupFloorBoxView } from "../HangupFloorBoxView.ts";
import type { HangupView } from "../HangupView.ts";

/** The challenge button: here every fight and every gift begins on the floor's goal card. */
export class GoalChallenge extends ViewPart<HangupView> {
  #card: HangupFloorBoxView | null = null;

  constructor(view: HangupView) {
    super(view);
    this.onTap(view.BtnNewEvent, this.onClickBtnNewEvent);
  }

  /** Heroes and places of the last fight sent from here, which result screens send again. */
  get curFightHeroStr(): string | null {
    return this.#card?.goal.curFightHeroStr ?? null;
  }

  onClickBtnNewEvent(): void {
    if (GlobalModel.instance.isBattle && !isTutorialPending()) LabelAlert.Show(text("common_zzzdz"));
    else this.FloorBoxRew();
  }

  FloorBoxRew(): void {
    this.#card = HangupFloorBoxView.Show(NORMAL);
  }

  /** This home tells no story before a fight, so no challenge waits for one. */
  storyEnded(_isFinished: boolean): void {}
}
