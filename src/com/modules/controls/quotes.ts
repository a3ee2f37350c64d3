import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { openRequests } from "@com/server/OpenRequests.ts";
import { Owner, ticker } from "@engine";

const openQuotes = () => CustomPopUpManager.dialogs.filter((it) => "quotes" in it && it.quotes);

/** When a price was last accepted, or a dialog that quotes one was last closed. */
let acceptedAt = Number.NEGATIVE_INFINITY;

/** The player can pay what the next request costs. */
export function notePayment(): void {
  acceptedAt = ticker.now;
}

function closeAll(): boolean {
  const open = openQuotes().reverse();
  for (const dialog of open) dialog.close();
  return open.length > 0;
}

/**
 * Closes every dialog with the option `quotes`, and tells the player why. A feature calls it when its offers are replaced
 * by others; the rest comes with the event "outdated".
 */
export function closeQuotes(): void {
  if (closeAll()) LabelAlert.Show(text("quotes_renewed"), 2000);
}

/** Whoever has paid and got no answer must not pay again. Returns whether there is such a payment. */
function warnPayer(): boolean {
  if (!openRequests.hasLostPayment) return false;
  openRequests.hasLostPayment = false;
  closeAll();
  LabelAlert.Show(text("quotes_unanswered"), 4000);
  return true;
}

export function tellUnanswered(): void {
  if (!warnPayer()) LabelAlert.Show(text("common_loadfailed"));
}

export const isPaying = (): boolean => acceptedAt === ticker.now || openQuotes().length > 0;

export function watchQuotes(): void {
  const owner = new Owner();
  let wereOpen = false;
  owner.listen(CustomPopUpManager.changes, "changed", () => {
    if (wereOpen) notePayment();
    wereOpen = openQuotes().length > 0;
  });
  owner.listen(GlobalModel.instance, "outdated", () => warnPayer() || closeQuotes());
}
