import { SinglePopup } from "@com/modules/controls/common/SinglePopup.ts";
import { type CountChoice, CountPicker } from "./CountPicker.ts";

export interface AmountChoice extends CountChoice {
  text?: string;
  /** The currency, and how much of it the player has. */
  item?: string;
  itemNum?: number;
}

/** Chooses an amount of something that the player has. */
export class ChangeNumPopup extends CountPicker {
  static readonly #only = new SinglePopup(() => new ChangeNumPopup());

  static Show(choice: AmountChoice): void {
    const { text, item = "", itemNum = 0 } = choice;
    ChangeNumPopup.#only.show((it) => it.fill(choice, { text, below: `${item}:${itemNum}`, confirm: "购买" }));
  }
  static Hide(): void {
    ChangeNumPopup.#only.hide();
  }

  private constructor() {
    super("ChangeNumPopup", ChangeNumPopup.Hide);
  }
}
