import { DataManager } from "@com/data/DataManager.ts";
import { HomeNavigation } from "@com/modules/controls/home/HomeNavigation.ts";
import { isOver } from "@com/modules/controls/home/navigationEntry.ts";
import { Tween } from "@engine";
import type { HangupView } from "../HangupView.ts";
import { activityEntries, featureEntries } from "../navigationEntries.ts";

/** The activities in rows at the top, and the features in the lower left corner. */
export class IconGrids extends HomeNavigation<HangupView> {
  readonly #activities = activityEntries();

  constructor(view: HangupView) {
    super(view, featureEntries());
  }

  limitImg(): void {
    this.top.array = this.#activities.filter((it) => it.level <= DataManager.userValue.level);
    this.clearActivity();
  }

  clearActivity(): void {
    this.top.array = this.top.array.filter((it) => !isOver(it));
    this.bottom.refresh();
    this.view.cards.showGifts();
  }

  /** Shows the first row of activities, or both. */
  onClickTop(): void {
    const open = this._topType === 2;
    this._topType = open ? 1 : 2;
    this.view.BtnTop.rotation = open ? 180 : 0;
    this.view.TopList.height = open ? 164 : 80;
  }

  /** Shrinks the features into their corner, and brings them back. */
  onClickChange(): void {
    const open = this.bottomType === 2;
    this.bottomType = open ? 1 : 2;
    const { BtnChange, BottomList } = this.view;
    for (const key of ["rotation", "x"]) Tween.clear(BtnChange, key);
    Tween.clearAll(BottomList);
    this.tween(BtnChange, { rotation: open ? 540 : 0 }, 500, { ease: "backOut" });
    this.tween(BtnChange, open ? { x: 380, y: -130 } : { x: 25, y: -50 }, 200);
    BottomList.visible = true;
    this.tween(BottomList, { scale: open ? 1 : 0 }, 200, { complete: () => (BottomList.visible = open) });
  }
}
