import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import type { CountStepper } from "@com/modules/controls/counts/CountStepper.ts";
import { showItem } from "@com/modules/controls/items/itemLook.ts";
import { BagCountPopupUI } from "@generated/ui/bag/BagCountPopupUI.ts";
import type { Item, Stack } from "./items.ts";
import { freeRoom, roomOf } from "./rooms.ts";

/** Lets a stepper count from 1 to `most`, or to the free room of the bag that the item fills. */
export function limitCount(stepper: CountStepper, item: Item, most: number): void {
  stepper.jumpToEnds(text("bag_min"), text("bag_max"));
  stepper.max = Math.max(1, Math.min(most, freeRoom(roomOf(item))));
  stepper.value = 1;
}

/** An item and a count: what using many and merging fragments share. */
export class BagCountPopup extends BagCountPopupUI {
  protected stack!: Stack;

  protected fill(stack: Stack, most: number, title: TextKey, button: TextKey): void {
    this.stack = stack;
    this.Title.text = text(title);
    this.Use.label = text(button);
    showItem(this, stack.entry);
    this.Introduce.text = stack.item.info;
    limitCount(this.Stepper, stack.item, most);
  }
}
