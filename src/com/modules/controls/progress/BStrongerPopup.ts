import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isOpened } from "@com/data/openings.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { BStrongerPopupUI } from "@generated/ui/controls/progress/BStrongerPopupUI.ts";
import { type Advice, followAdvice } from "./advice.ts";
import { BStrongerRender } from "./BStrongerRender.ts";

/** Which advice each type of the popup gives: 1 on gaining levels, 2 on gaining battle power. */
const advised: Record<number, (advice: Advice) => boolean> = {
  1: (it) => it.level_sigh === 1 && isOpened(it.open_Id),
  2: (it) => DataManager.userValue.level >= it.level_limit,
};
const ROW_HEIGHT = 88;
const MOST_ROWS = 8.5;

/** Lists ways to become stronger, and leads to them. */
export class BStrongerPopup extends popup("BStrongerPopup", BStrongerPopupUI, { effect: false }) {
  readonly #list = this.BqList.of(BStrongerRender, { tap: (advice) => this.#follow(advice) });

  onShow(type: number): void {
    const rows = DataManager.getRows("JsonBecomeStrongthcom").filter(
      (it) => it.battle_sigh === 1 && advised[type]?.(it),
    );
    this.Content.height = 130 + ROW_HEIGHT * Math.min(rows.length, MOST_ROWS);
    this.#list.array = rows;
  }

  #follow(advice: Advice): void {
    this.close();
    if (!advice.module) return;
    hooks.tutorial.hide();
    followAdvice(advice);
  }
}
