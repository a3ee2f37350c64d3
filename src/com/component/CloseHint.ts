import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { Label } from "@engine";

const [MARGIN_X, MARGIN_Y] = [16, 5];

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
    this.drawRect(-MARGIN_X, -MARGIN_Y, this.width + 2 * MARGIN_X, this.height + 2 * MARGIN_Y, "#0b0908", 0.75);
  }
}
