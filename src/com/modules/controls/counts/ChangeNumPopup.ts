import { text } from "@com/component/helper/StringHelper.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { type CountChoice, CountPicker } from "./CountPicker.ts";

export interface AmountChoice extends CountChoice {
  text?: string;
  /** The currency, and how much of it the player has. */
  item?: string;
  itemNum?: number;
}

/** Chooses an amount of something that the player has. */
export class ChangeNumPopup extends popup("ChangeNumPopup", CountPicker, { quotes: true }) {
  onShow(choice: AmountChoice): void {
    const { item = "", itemNum = 0 } = choice;
    this.fill(choice, { text: choice.text, below: `${item}:${itemNum}`, confirm: text("attempts_buy") });
  }
}
