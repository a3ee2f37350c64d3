import { text } from "@com/component/helper/StringHelper.ts";
import { FilterPickerUI } from "@generated/ui/controls/trade/FilterPickerUI.ts";

/** One of a market's four pickers: a caption over the present choice. */
export class FilterPicker extends FilterPickerUI {
  show(choice = text("transaction_wu")): void {
    this.visible = true;
    this.Choice.text = choice;
  }
}
