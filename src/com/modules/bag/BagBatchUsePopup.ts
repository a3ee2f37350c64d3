/*
 * Showing the popup bounds its stepper by the usable part of the stack; a tap on `Use` checks the
 * chosen count against the bag's room again, since that can shrink while the popup is open, and
 * requests nothing when none fits.
 */
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { BagCountPopup } from "./BagCountPopup.ts";
import { type Stack, usableCount } from "./items.ts";
import { fitting, roomOf } from "./rooms.ts";

/** Uses several items of a stack. It stays open until the server has accepted. */
export class BagBatchUsePopup extends popup("BagBatchUsePopup", BagCountPopup, { layer: "top", quotes: true }) {
  constructor() {
    super();
    this.onTap(this.Use, this.#use);
  }

  onShow(stack: Stack): void {
    this.fill(stack, usableCount(stack), "bag_batchuse", "bag_use");
  }

  #use(): void {
    const { entry, item } = this.stack;
    const count = fitting(roomOf(item), this.Stepper.value);
    if (count > 0) GlobalModel.instance.doGetUseDirect(entry.tid, count);
  }
}
