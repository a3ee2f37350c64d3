import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "./LabelAlert.ts";

/**
 * Tells why something can't be had by the numbers that are shown. Others or the time may have changed them, or they have not
 * come yet ("list_waiting"), so the open screens ask for them again.
 */
export function refuse(reason: TextKey): void {
  LabelAlert.Show(text(reason));
  GlobalModel.instance.askAgain();
}
