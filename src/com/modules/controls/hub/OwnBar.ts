import { LayerManager } from "@com/manager/LayerManager.ts";
import type { View } from "@engine";
import { OwnBarUI } from "@generated/ui/controls/hub/OwnBarUI.ts";

/** The title and the way back of a hosted screen, shown only while the screen is a window of its own. A child of its root. */
export class OwnBar extends OwnBarUI {
  constructor() {
    super();
    this.listen(this, "display", () => (this.visible = this.parent?.parent === LayerManager.window));
    this.onTap(this.BtnBack, () => (this.parent as View).close());
  }

  set text(title: string) {
    this.Title.text = title;
  }
}
