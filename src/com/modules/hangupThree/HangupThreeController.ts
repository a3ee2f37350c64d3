import { HomeController } from "@com/modules/controls/home/HomeController.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { HangupThreeModel } from "./HangupThreeModel.ts";
import type { HangupThreeView } from "./HangupThreeView.ts";
import { HangupThreeClearPopup } from "./popups/HangupThreeClearPopup.ts";
import { HangupThreeFloorBoxView } from "./popups/HangupThreeFloorBoxView.ts";

/** Adds what only this home has: the challenge from its button, the idle battle and the list of gifts. */
export class HangupThreeController extends HomeController<HangupThreeView, HangupThreeModel> {
  protected readonly foldDelay = 300;

  protected get floorBoxView(): HangupThreeFloorBoxView | null {
    return HangupThreeFloorBoxView.current();
  }

  override initialize(): void {
    super.initialize();
    const { view, model } = this;
    this.listen(model, "getHangupFloorInfoFailEvent", () => view.challenge.floorArrived(false));
    this.listen(model, "hangupFloorFightFailEvent", () => view.challenge.fightRefused());
    this.listen(model, "getHangupClearEvent", () => HangupThreeClearPopup.current()?.initData());
    this.listen(model, "leaveBattleEvent", () => view.isShowyHangupBattle(true));
  }

  override onGetHangupFloorInfo(): void {
    super.onGetHangupFloorInfo();
    this.view.challenge.floorArrived(true);
  }

  override onGetHangupFloorGift(rewards: readonly ResourceValue[]): void {
    this.view.challenge.gleam("Yellow");
    super.onGetHangupFloorGift(rewards);
    // The row that was just claimed must not offer itself again.
    HangupThreeClearPopup.current()?.initData();
  }

  protected override showStars(): void {
    super.showStars();
    this.view.yields.starReward();
  }
}
