import { SinglePopup } from "@com/modules/controls/common/SinglePopup.ts";
import { type CountChoice, CountPicker, type CountPrice } from "./CountPicker.ts";

/** Buys several of something that the caller describes. */
export class NumAddCutPopup extends CountPicker {
  static readonly #only = new SinglePopup(() => new NumAddCutPopup());

  static Show(choice: CountChoice & CountPrice & { text?: string }): void {
    NumAddCutPopup.#only.show((it) => it.fill(choice, { text: choice.text, priced: true, confirm: "购买" }));
  }
  static Hide(): void {
    NumAddCutPopup.#only.hide();
  }

  private constructor() {
    super("NumAddCutPopup", NumAddCutPopup.Hide);
    this.Stepper.jumpToEnds("最小", "最大");
  }
}
