import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { type Corner, Label } from "@engine";

const [MARGIN_X, MARGIN_Y, CORNER] = [22, 6, 7];

/**
 * Tells how a popup is closed. It lies outside the popup's window, over whatever is there, and so on a dark ground. Of
 * stacked popups only the frontmost shows it.
 */
export class CloseHint extends Label {
  constructor() {
    super();
    this.watch(CustomPopUpManager.changes, "changed", () => (this.alpha = CustomPopUpManager.covers(this) ? 0 : 1));
  }

  protected override sizeChanged(): void {
    super.sizeChanged();
    this.clearDrawing();
    // The ground must be drawn after the text exists, or it would lie over it.
    if (!this.text) return;
    const [right, bottom] = [this.width + 2 * MARGIN_X, this.height + 2 * MARGIN_Y];
    const corners: Corner[] = [
      [CORNER, 0],
      [right - CORNER, 0],
      [right, CORNER],
      [right, bottom - CORNER],
      [right - CORNER, bottom],
      [CORNER, bottom],
      [0, bottom - CORNER],
      [0, CORNER],
    ];
    this.drawPoly(-MARGIN_X, -MARGIN_Y, corners, "#14100df0", "#8a6a3a");
  }
}
