import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { AccountBook, type AccountLine } from "@com/modules/controls/trade/AccountBook.ts";
import { PurchaseForm } from "@com/modules/controls/trade/PurchaseForm.ts";
import { TakeDownForm } from "@com/modules/controls/trade/TakeDownForm.ts";
import type { Node } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { BusinessValue } from "@generated/proto/com/modules/transaction/data/vo.ts";
import { TransactionDetPopupUI } from "@generated/ui/controls/trade/TransactionDetPopupUI.ts";
import { TransactionShopTextPopupUI } from "@generated/ui/controls/trade/TransactionShopTextPopupUI.ts";

// The module's popups have the scenes of their namesakes in `controls/trade`, and work on the module's model.

const ofModule = { module: "Transaction", layer: "top" } as const;
export const quoting = { ...ofModule, quotes: true } as const;

/** The module's popups don't close by a tap beside them. */
export function closeByButtonsOnly({ Backdrop, CloseLabel }: { Backdrop: Node; CloseLabel: Node }): void {
  Backdrop.visible = CloseLabel.visible = false;
}

/** Takes a listing off sale. */
export class TransactionTakeoPopup extends popup("OlderTakeoPopup", TakeDownForm, quoting) {
  onShow(listing: BusinessValue): void {
    const { res } = listing;
    closeByButtonsOnly(this);
    this.Details.show(res);
    this.showListing(listing, String);
    this.onTap(this.Yes, () => res && this.model.doBusSellDown(res.tid));
  }
}

/** The facts about the stall, also before it is opened. */
export class TransactionShopTextPopup extends popup("OlderShopTextPopup", TransactionShopTextPopupUI, ofModule) {
  onShow(): void {
    closeByButtonsOnly(this);
    const stall = this.model.businessSell;
    if (!stall) return;
    const opened = stall.openTime > 0 ? StringHelper.formatTime5(stall.openTime) : text("transaction_wu");
    this.dzhu.text = text("transaction_dzhu", DataManager.userValue.nickname);
    this.kdrq.text = text("transaction_kdrqi", opened);
    this.sjsl.text = text("transaction_sjsl", stall.sellValues.length);
    this.Num.text = stall.fee;
  }
}

/** Buys from a listing. */
export class TransactionBuyPopup extends popup("OlderBuyPopup", PurchaseForm, quoting) {
  onShow(listing: BusinessValue): void {
    const { res, buyGold } = listing;
    closeByButtonsOnly(this);
    this.offer(listing, buyGold, String, (count) => {
      if (!res || !UseItemAlert.CheckShow(UseItemAlert.GOLD, buyGold * count)) return;
      this.model.doBusinessBuy(res.tid, count, buyGold);
    });
  }
}

/** What a listing offers. */
export class TransactionDetPopup extends popup("OlderDetPopup", TransactionDetPopupUI, ofModule) {
  onShow(goods: ResourceValue | null): void {
    closeByButtonsOnly(this);
    this.Details.show(goods);
  }
}

/** The accounts, whose lines are named by the server. */
export class TransactionAccPopup extends popup("OlderAccPopup", AccountBook, ofModule) {
  onShow(): void {
    closeByButtonsOnly(this);
    this.Time.visible = false;
  }

  protected override ask(day: string): void {
    this.model.doBill(day);
  }

  protected override lines(): AccountLine[] {
    return (this.model.timeBill?.values ?? []).map(({ name, num, gold }) => ({ name: name ?? "", num, gold }));
  }
}
