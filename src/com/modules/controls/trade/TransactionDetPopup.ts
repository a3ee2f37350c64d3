import { popup } from "@com/modules/controls/popup.ts";
import type { BusinessValue } from "@generated/proto/com/data/vo/transaction.ts";
import { TransactionDetPopupUI } from "@generated/ui/controls/trade/TransactionDetPopupUI.ts";

/** What a listing of a town's market offers. */
export class TransactionDetPopup extends popup("TransactionDetPopup", TransactionDetPopupUI) {
  onShow({ res, strength, params }: BusinessValue): void {
    this.Details.show(res, params ? strength : 0, params);
  }
}
