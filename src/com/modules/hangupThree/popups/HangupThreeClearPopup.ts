import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { advanceTutorialAt, isTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { FIRST_FLOOR } from "@com/modules/controls/home/HomeModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { HangupPassRewardValue } from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import { HangupThreeClearPopupUI } from "@generated/ui/hangupThree/HangupThreeClearPopupUI.ts";
import { HangupThreeClearRednder } from "./HangupThreeClearRednder.ts";
import { HangupThreeClearTab } from "./HangupThreeClearTab.ts";

/** Floors of one tab. */
const CHAPTER = 500;
/** A tab shows this many floors before its own begin. */
const EARLY = 50;

/** One tab: a chapter of floors. */
export interface HangupClearTabData {
  /** From 1. */
  id: number;
  select: boolean;
  /** Something in it can be claimed. */
  red: boolean;
}

/** One row: the reward of a boss floor. */
export interface HangupClearData {
  /** Floors passed. */
  currentNum: number;
  data: HangupPassRewardValue;
}

/** One-time rewards for passed floors, by chapters. */
export class HangupThreeClearPopup extends popup("HangupThreeClearPopup", HangupThreeClearPopupUI, {
  module: "HangupThree",
  layer: "top",
}) {
  readonly #rows = this.ClearList.of(HangupThreeClearRednder);
  readonly #tabRows = this.TabList.of(HangupThreeClearTab, { select: (_, index) => this.#select(index) });
  #tabs: HangupClearTabData[] = [];
  #passed = 0;
  #isFirst = true;

  constructor() {
    super();
    this.onTap(this.CloseBg, () => advanceTutorialAt(TutorialStep.PassRewardClose));
    this.listen(GlobalModel.instance, "outdated", () => this.model.doHangupClear(this.TabList.selectedIndex + 1));
  }

  onShow(): void {
    const { floor = 0, ispass } = this.model.curFloorValue ?? {};
    // A boss floor that is won stays the current one until its reward is claimed.
    this.#passed = Math.max(0, floor - FIRST_FLOOR - (ispass === 1 ? 0 : 1));
    const most = Math.max(1, Math.ceil(this.model.fooltTopNum / CHAPTER));
    const count = Math.min(most, 1 + Math.floor((this.#passed + EARLY) / CHAPTER));
    this.#tabs = Array.from({ length: count }, (_, i) => ({ id: i + 1, select: false, red: false }));
    this.#tabRows.array = this.#tabs;
    ControlsHelper.startListAnimation(this.TabList);
    this.TabList.selectedIndex = -1;
    this.TabList.selectedIndex = count - 1;
    this.TabList.scrollTo(count - 1);
  }

  #select(index: number): void {
    if (index < 0) return;
    this.#tabs.forEach((tab, i) => {
      tab.select = i === index;
    });
    this.TabList.refresh();
    this.ClearList.scrollTo(0);
    this.model.doHangupClear(index + 1);
  }

  /** Shows the list that has come, or what a claim has changed in it. */
  initData(): void {
    const { values = [], reds = [] } = this.model.hangupPassReward ?? {};
    this.#rows.array = values.map((data) => ({ currentNum: this.#passed, data }));
    for (const tab of this.#tabs) tab.red = (reds[tab.id - 1] ?? 0) > 0;
    this.TabList.refresh();
    if (this.#isFirst) {
      this.#isFirst = false;
      // The tutorial points at the first row: it must be in its place.
      if (isTutorialAt(TutorialStep.PassRewardOpen)) hooks.tutorial.advance();
      else ControlsHelper.startListAnimation(this.ClearList, 1);
    }
  }
}
