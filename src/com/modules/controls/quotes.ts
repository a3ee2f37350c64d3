import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { endOfBattle } from "@com/modules/controls/popups.ts";
import { openRequests } from "@com/server/OpenRequests.ts";
import { attention, type Dialog, Owner, ticker } from "@engine";

/** The open dialogs with the option `quotes`, and when each has opened. */
let quotes = new Map<Dialog, number>();
/** A payment has got no answer, and the player hasn't been told yet. */
let hasLostPayment = false;
/** What tells him. */
let warning: CustomAlert | null = null;

function close(dialogs: readonly Dialog[]): boolean {
  for (const dialog of dialogs.toReversed()) dialog.close();
  return dialogs.length > 0;
}

function renew(dialogs: readonly Dialog[]): void {
  if (close(dialogs)) LabelAlert.Show(text("quotes_renewed"), 2000);
}

/**
 * Closes every dialog with the option `quotes`, and tells the player why. A feature calls it when its offers are replaced
 * by others; the rest comes with the event "pricesOutdated", and with the answers to payments.
 */
export const closeQuotes = (): void => renew([...quotes.keys()]);

/**
 * Whoever has paid and got no answer must not pay again. No reward stops the thumb that goes on tapping, and would buy the
 * same once more, or what has come in its place. So the player has to close this, and not by the same thumb.
 */
export async function warnPayer(key: TextKey): Promise<void> {
  const message = text(key);
  attention.answered();
  await endOfBattle();
  warning?.close();
  warning = null;
  // A guide lets the player touch nothing else.
  if (hooks.tutorial.isShown()) {
    LabelAlert.Show(message, 4000);
    return;
  }
  warning = CustomAlert.Show(message, { closable: false, aside: true, onClose: () => attention.answered() });
}

function onLostPayment(): void {
  hasLostPayment = false;
  close([...quotes.keys()]);
  void warnPayer("quotes_unanswered");
}

export function watchQuotes(): void {
  const owner = new Owner();
  owner.listen(CustomPopUpManager.changes, "changed", () => {
    const open = CustomPopUpManager.dialogs.filter((it) => "quotes" in it && it.quotes);
    quotes = new Map(open.map((it) => [it, quotes.get(it) ?? ticker.now]));
  });
  owner.listen(openRequests, "paid", (sentAt) => {
    attention.answered();
    // What has opened since the payment was sent shows what held before it.
    renew([...quotes].filter(([, openedAt]) => openedAt >= sentAt).map(([dialog]) => dialog));
  });
  owner.listen(openRequests, "answerLost", () => (hasLostPayment = true));
  owner.listen(GlobalModel.instance, "pricesOutdated", () => (hasLostPayment ? onLostPayment() : closeQuotes()));
}
