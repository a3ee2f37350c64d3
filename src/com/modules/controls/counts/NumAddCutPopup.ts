/*
 * Lets the player pick a count through the shared picker, with outer stepper buttons that jump to
 * the ends.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { type CountChoice, CountPicker, type CountPrice } from "./CountPicker.ts";

/** Buys several of something that the caller describes. */
export class NumAddCutPopup extends popup("NumAddCutPopup", CountPicker, { quotes: true }) {
  constructor() {
    super();
    this.Stepper.jumpToEnds(text("bag_min"), text("bag_max"));
  }

  onShow(choice: CountChoice & CountPrice & { text?: string }): void {
    // Tests for presence, not amount: a price of 0 still shows a total, unlike in NumAddBuyPopup.
    const priced = choice.price !== undefined || choice.costs !== undefined;
    this.fill(choice, { text: choice.text, priced, confirm: text("attempts_buy") });
  }
}
