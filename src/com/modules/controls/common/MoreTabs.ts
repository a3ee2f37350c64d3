import type { List } from "@engine";
import { MoreTabsUI } from "@generated/ui/controls/common/MoreTabsUI.ts";

/** The part of a tab, from its right end, that holds half of its red dot. */
const HALF_DOT = 11;

/** The sign at the right end of a strip of tabs: more follow, and with its red dot, one of those is marked. */
export class MoreTabs extends MoreTabsUI {
  follow(strip: List, isMarked: (index: number) => boolean): void {
    this.every(200, () => {
      const end = strip.localToGlobal(strip.width, 0).x;
      const isInView = (_: unknown, index: number): boolean => {
        const cell = strip.getCell(index);
        return cell !== null && cell.localToGlobal(cell.width - HALF_DOT, 0).x <= end;
      };
      const hidden = [...strip.array.keys()].slice(strip.array.findLastIndex(isInView) + 1);
      this.visible = hidden.length > 0;
      this.Red.visible = hidden.some(isMarked);
    });
  }
}
