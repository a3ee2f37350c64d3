import { text } from "@com/component/helper/StringHelper.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { passes } from "@com/modules/controls/trade/goods.ts";
import { ListingBrowser } from "@com/modules/controls/trade/ListingBrowser.ts";
import type { BusinessValue } from "@generated/proto/com/modules/transaction/data/vo.ts";
import { TransactionShoppingViewUI } from "@generated/ui/transaction/TransactionShoppingViewUI.ts";
import { TransactionBuyPopup, TransactionDetPopup } from "./dialogs.ts";
import { Page, type TransactionModel } from "./TransactionModel.ts";

/** The buying page. The server searches by name and kind; the other pickers narrow its reply. */
export class TransactionShoppingView extends TransactionShoppingViewUI {
  declare readonly model: TransactionModel;
  readonly #browser: ListingBrowser<BusinessValue> = this.Board.addChild(
    new ListingBrowser<BusinessValue>({
      texts: { item: "名字", quality: "品质", empty: "transaction_nooffers" },
      // Items are shown only once one of them is chosen.
      narrow: (listings, filter) =>
        filter.bid === ResourceType.DirectBid && filter.id === 0
          ? []
          : listings.filter(({ res }) => passes(res, filter)),
      shelf: ({ res, buyGold }) => ({ goods: res, price: `${buyGold}`, onIcon: () => TransactionDetPopup.Show(res) }),
      submitted: () => this.#ask(),
    }),
  );

  override initialize(): void {
    const { model } = this;
    this.#browser.Purse.visible = false;
    this.onTap(this.Close, () => model.isIndex(Page.Overview));
    this.onTap(this.#browser.Search, this.#ask);
    this.onTap(this.#browser.Buy, this.#buy);
    this.watch(GlobalModel.instance, "outdated", this.#ask);
    this.listen(model, "transactionInfoSu", this.#refresh);
    this.listen(model, "transactionBuySi", () => {
      this.#refresh();
      LabelAlert.Show(text("transaction_gmcg"));
      TransactionBuyPopup.Hide();
    });
    this.listen(model, "transactionBuyNo", () => {
      this.#ask();
      LabelAlert.Show(text("购买失败,商品已被购买"));
      TransactionBuyPopup.Hide();
    });
  }

  #ask(): void {
    this.model.doTransaction(this.#browser.search, this.#browser.filter.bid);
  }

  #refresh(): void {
    this.#browser.show(this.model.transaction?.values ?? null);
  }

  #buy(): void {
    const listing = this.#browser.selected;
    if ((this.model.businessInfo?.cnum ?? 0) <= 0) LabelAlert.Show(text("购买次数已用完"));
    else if (listing) TransactionBuyPopup.Show(listing);
  }
}
