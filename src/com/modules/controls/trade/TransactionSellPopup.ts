import { priceIn } from "@com/component/helper/prices.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { BusinessValue } from "@generated/proto/com/data/vo/transaction.ts";
import { TransactionSellPopupUI } from "@generated/ui/controls/trade/TransactionSellPopupUI.ts";
import { offerToOpenStall } from "./questions.ts";
import { StallShelves } from "./StallShelves.ts";
import { TransactionAccPopup } from "./TransactionAccPopup.ts";
import { TransactionShelvesPopup } from "./TransactionShelvesPopup.ts";
import { shelfOf } from "./TransactionShoppingRender.ts";
import { TransactionShopTextPopup } from "./TransactionShopTextPopup.ts";
import { TransactionTakeoPopup } from "./TransactionTakeoPopup.ts";

const SLOT_COST = 7014;

/** Each slot costs more than the one before. */
function nextSlotPrice(): number {
  return ((DataManager.businessSell?.upNum ?? 0) - 3) * (priceIn(SLOT_COST)?.num ?? 0);
}

/** The player's own stall, as a page of the trade hub or on its own. */
export class TransactionSellPopup extends popup("TransactionSellPopup", TransactionSellPopupUI, {
  layer: "top",
  modal: false,
  effect: false,
}) {
  readonly shelves = this.Board.addChild(
    new StallShelves<BusinessValue>({
      list: (goods) => TransactionShelvesPopup.Show(goods),
      takeDown: (listing) => TransactionTakeoPopup.Show(listing),
      buySlot: () => this.#offerSlot(),
    }),
  );

  constructor() {
    super();
    const global = GlobalModel.instance;
    this.onTap(this.shelves.BtnAccounts, () => TransactionAccPopup.Show());
    this.onTap(this.shelves.BtnShop, () =>
      DataManager.businessInfo?.isOpen === 1 ? TransactionShopTextPopup.Show() : offerToOpenStall(),
    );
    // A mail tells of each sale.
    this.watch(global, ["outdated", "GetMailPushSuccessEvent"], () => {
      global.doBusinessInfo();
      global.doBusinessSellInfo();
    });
    // The server says which of the belongings can be sold.
    this.listen(global, "belongingsChanged", () => global.doBusinessSellInfo());
    this.listen(global, "GtransactionInfoSu", this.#draw);
    this.listen(global, "GtransactionSellUpSu", () => {
      this.#draw();
      TransactionShelvesPopup.Hide();
    });
    this.listen(global, "GtransactionSellDOWNSu", () => {
      this.#draw();
      TransactionTakeoPopup.Hide();
      // Some of the goods may have been sold meanwhile, and the rest may have joined another stack.
      global.doBusinessSellInfo();
    });
    this.listen(global, "GtransactionOpenGzSu", () => {
      this.#draw();
    });
  }

  /** In a hub it has no title bar and no way back of its own. */
  onShow(hosted = false): void {
    this.OwnBar.visible = !hosted;
  }

  #draw(): void {
    const stall = DataManager.businessSell;
    if (!stall) return;
    this.shelves.show(stall, {
      counter: text("transaction_gzsl", stall.sellValues.length, stall.upNum),
      listing: shelfOf,
      free: { label: text("transaction_qsj") },
      locked: { label: text("transaction_js"), price: text("transaction_dsyb", nextSlotPrice()) },
    });
  }

  #offerSlot(): void {
    CustomAlert.Show(text("transaction_hfzskqge", nextSlotPrice()), {
      title: text("transaction_zjgz"),
      ask: true,
      quotes: true,
      needsPause: true,
      yes: text("formationhero_qd"),
      no: text("formationhero_qx"),
      onClose: (yes) =>
        yes && UseItemAlert.CheckShow(UseItemAlert.GOLD, nextSlotPrice()) && GlobalModel.instance.doOpenGz(),
    });
  }
}
