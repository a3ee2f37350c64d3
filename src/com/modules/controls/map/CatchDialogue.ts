import { text } from "@com/component/helper/StringHelper.ts";
import { Tween, ViewPart } from "@engine";
import type { CatchPopupUI } from "@generated/ui/controls/map/CatchPopupUI.ts";
import { CatchDescItemRender } from "./CatchDescItemRender.ts";

const ROW_STEP = 210;

/** The talk with a wild hero: a line for each tap, then the gift, then the end. */
export class CatchDialogue extends ViewPart<CatchPopupUI> {
  #rows: CatchDescItemRender[] = [];
  /** What each of the coming taps does. */
  #steps: (() => void)[] = [];

  start(heroId: number, offer: () => void, end: () => void): void {
    const lines = text("catch_dialogue", heroId).split(",");
    this.clear();
    this.#steps = [...lines.map((line) => () => this.#say(line)), offer, end];
    this.view.GuideBox.visible = true;
    this.onTap(this.view.GuideBox, this.#next);
    this.#next();
  }

  showResult(isCaught: boolean): void {
    this.#rows[0]?.showResult(isCaught);
  }

  clear(): void {
    for (const row of this.#rows.splice(0)) row.destroy();
    this.view.GuideBox.visible = false;
  }

  #next(): void {
    this.#steps.shift()?.();
  }

  #say(line: string): void {
    const { GuideBox, height } = this.view;
    const row = GuideBox.addChild(new CatchDescItemRender()).pos(50, height);
    row.Data = line;
    this.#rows.unshift(row);
    for (const [i, it] of this.#rows.entries()) {
      Tween.clearAll(it);
      this.tween(it, { y: height - (i + 1) * ROW_STEP }, 180, { ease: "backOut" });
    }
  }
}
