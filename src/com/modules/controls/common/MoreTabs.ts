import type { List } from "@engine";
import { MoreTabsUI } from "@generated/ui/controls/common/MoreTabsUI.ts";
import { beyondView } from "./beyondView.ts";

/** The sign at the right end of a strip of tabs: more follow, and with its red dot, one of those is marked. */
export class MoreTabs extends MoreTabsUI {
  follow(strip: List, isMarked: (index: number) => boolean): void {
    this.every(200, () => {
      const hidden = beyondView(strip);
      this.visible = hidden.length > 0;
      this.Red.visible = hidden.some(isMarked);
    });
  }
}
