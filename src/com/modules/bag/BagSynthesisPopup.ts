/*
 * Showing the popup bounds the stepper; a tap checks the room once more, sends the request if
 * anything fits, and closes without waiting for the answer.
 */
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { BagCountPopup } from "./BagCountPopup.ts";
import type { Stack } from "./items.ts";
import { fitting, roomOf } from "./rooms.ts";

/** Merges fragments. The player counts whole things; the request counts fragments. */
export class BagSynthesisPopup extends popup("BagSynthesisPopup", BagCountPopup, { layer: "top", quotes: true }) {
  constructor() {
    super();
    this.onTap(this.Use, this.#merge);
  }

  onShow(stack: Stack): void {
    // Fragments short of a whole stay behind: 25 of them at 10 to a whole give 2.
    this.fill(stack, Math.floor(stack.entry.num / stack.item.need_item_num), "bag_synthesis", "bag_synthesis");
  }

  #merge(): void {
    const { entry, item } = this.stack;
    const count = fitting(roomOf(item), this.Stepper.value);
    if (count > 0) GlobalModel.instance.doGetUseDirect(entry.tid, count * item.need_item_num);
    this.close();
  }
}
