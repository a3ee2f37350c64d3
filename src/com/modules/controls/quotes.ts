import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { Owner, ticker } from "@engine";

/** For so many milliseconds after its dialog has closed, a payment may still be on its way. */
const LONGEST_PAYMENT = 60_000;

const openQuotes = () => CustomPopUpManager.dialogs.filter((it) => "quotes" in it && it.quotes);

/** When a dialog that quotes a price was last open, except for those that are open now. */
let lastQuote = Number.NEGATIVE_INFINITY;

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

/** Whoever has paid and got no answer must not pay again. Returns whether the player may have paid. */
function warnPayer(): boolean {
  const mayHavePaid = closeAll() || ticker.now - lastQuote < LONGEST_PAYMENT;
  if (mayHavePaid) LabelAlert.Show(text("quotes_unanswered"), 4000);
  return mayHavePaid;
}

export function tellUnanswered(): void {
  if (!warnPayer()) LabelAlert.Show(text("common_loadfailed"));
}

export function watchQuotes(): void {
  const owner = new Owner();
  let wereOpen = false;
  owner.listen(CustomPopUpManager.changes, "changed", () => {
    if (wereOpen) lastQuote = ticker.now;
    wereOpen = openQuotes().length > 0;
  });
  owner.listen(GlobalModel.instance, "outdated", () => {
    if (GlobalModel.instance.wasInterrupted) warnPayer();
    else closeQuotes();
  });
}
