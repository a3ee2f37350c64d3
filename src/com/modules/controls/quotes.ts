import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { Owner } from "@engine";

/**
 * Closes every dialog with the option `quotes`, and tells the player why. A feature calls it when its offers are replaced
 * by others; the rest comes with the event "outdated".
 */
export function closeQuotes(): void {
  const open = CustomPopUpManager.dialogs.filter((it) => "quotes" in it && it.quotes).reverse();
  for (const dialog of open) dialog.close();
  if (open.length > 0) LabelAlert.Show(text("quotes_renewed"), 2000);
}

export const watchQuotes = (): void => new Owner().listen(GlobalModel.instance, "outdated", closeQuotes);
