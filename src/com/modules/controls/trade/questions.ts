/*
 * Puts a silver payment to the player before any request is sent; opening the stall uses the same
 * dialog, and one constant supplies both the sum it names and the sum it checks.
 */
import { StringHelper, type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";

const OPENING_SILVER = 3_000_000;

/** Asks for a payment in silver, and calls `pay` if the player agrees and has that much. */
export function askForSilver(question: string, title: TextKey, silver: number, pay: () => void): void {
  CustomAlert.Show(question, {
    title: text(title),
    ask: true,
    quotes: true,
    yes: text("transaction_kq"),
    no: text("transaction_qx"),
    // The order matters: a refusal ends the chain before the silver is checked, and `pay` runs
    // only once that check has passed.
    onClose: (yes) => yes && UseItemAlert.CheckShow(UseItemAlert.SILVER, silver) && pay(),
  });
}

export function offerToOpenStall(): void {
  const question = text("transaction_sjsphfjg", StringHelper.formatNumber(OPENING_SILVER));
  askForSilver(question, "transaction_kqdp", OPENING_SILVER, () => GlobalModel.instance.doSellOpen());
}
