import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { StallShelves } from "@com/modules/controls/trade/StallShelves.ts";
import type { BusinessValue } from "@generated/proto/com/modules/transaction/data/vo.ts";
import { TransactionSellViewUI } from "@generated/ui/transaction/TransactionSellViewUI.ts";
import { TransactionAccPopup, TransactionShopTextPopup, TransactionTakeoPopup } from "./dialogs.ts";
import { Page, type TransactionModel } from "./TransactionModel.ts";
import { TransactionShelvesPopup } from "./TransactionShelvesPopup.ts";

/** The player's own stall, where goods are offered. */
export class TransactionSellView extends TransactionSellViewUI {
  declare readonly model: TransactionModel;
  readonly #shelves = this.Board.addChild(
    new StallShelves<BusinessValue>({
      list: (goods) => TransactionShelvesPopup.Show(goods),
      takeDown: (listing) => TransactionTakeoPopup.Show(listing),
      buySlot: () => UseItemAlert.CheckShow(UseItemAlert.GOLD, this.#slotPrice) && this.model.doOpenGz(),
    }),
  );

  override initialize(): void {
    const { model } = this;
    this.onTap(this.Close, () => model.isIndex(Page.Overview));
    this.onTap(this.#shelves.BtnShop, () => TransactionShopTextPopup.Show());
    this.onTap(this.#shelves.BtnAccounts, () => TransactionAccPopup.Show());
    this.watch(GlobalModel.instance, "outdated", () => model.doBusinessSellInfo());
    this.listen(model, "transactionInfoSu", this.#draw);
    this.listen(model, "transactionSellUpSu", () => {
      LabelAlert.Show(text("transaction_sjcg"));
      this.#draw();
      TransactionShelvesPopup.Hide();
    });
    this.listen(model, "transactionSellDOWNSu", () => {
      LabelAlert.Show(text("transaction_xjcg"));
      this.#draw();
      TransactionTakeoPopup.Hide();
    });
    this.listen(model, "transactionOpenGzSu", () => {
      this.#draw();
      LabelAlert.Show(text("transaction_dpkqcg"));
    });
  }

  get #slotPrice(): number {
    return ((this.model.businessSell?.upNum ?? 0) - 3) * 100;
  }

  #draw(): void {
    const stall = this.model.businessSell;
    if (!stall) return;
    this.#shelves.show(stall, {
      counter: `${stall.sellValues.length}/${stall.upNum}`,
      listing: ({ res, buyGold }) => ({ goods: res, price: `${buyGold}` }),
      free: { label: text("transaction_djycwp") },
      locked: { label: text("transaction_jsgz"), price: `${this.#slotPrice}`, isForSale: true },
    });
  }
}
