import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { BusinessValue } from "@generated/proto/com/data/vo/transaction.ts";
import { TransactionShoppingPopupUI } from "@generated/ui/controls/trade/TransactionShoppingPopupUI.ts";
import { currencyName } from "./goods.ts";
import { ListingBrowser } from "./ListingBrowser.ts";
import { isDemonstration, TransactionBuyPopup } from "./TransactionBuyPopup.ts";
import { TransactionDetPopup } from "./TransactionDetPopup.ts";
import { shelfOf } from "./TransactionShoppingRender.ts";
import { townListings } from "./townListings.ts";

/** The market of a town. Its listings come in one reply, and are narrowed here. */
export class TransactionShoppingPopup extends popup("TransactionShoppingPopup", TransactionShoppingPopupUI) {
  readonly browser = this.Board.addChild(
    new ListingBrowser<BusinessValue>({
      texts: {
        item: "transaction_mz",
        quality: "transaction_pzsd",
        filled: "transaction_gcccsyxwp",
        empty: "transaction_gcczwcswp",
      },
      narrow: townListings,
      shelf: (listing) => ({ ...shelfOf(listing), onName: () => TransactionDetPopup.Show(listing) }),
      ignores: (typed) => typed.includes("\\"),
      filtered: () => advanceTutorialAt(TutorialStep.MarketShowList),
      tapped: () => advanceTutorialAt(TutorialStep.MarketPickProduct),
    }),
  );
  #town: [pid: number, isSys: number, latlng: string] = [0, 0, ""];
  #cameFromMap = false;

  constructor() {
    super();
    const global = GlobalModel.instance;
    this.onTap(this.Close, this.#leave);
    this.onTap(this.browser.Search, this.#search);
    this.onTap(this.browser.Buy, this.#buy);
    this.listen(global, "GtransactionInfoSu", this.#refresh);
    this.listen(global, "GtransactionBuySi", () => {
      this.#refresh();
      TransactionBuyPopup.Hide();
    });
    // Mostly somebody else was quicker.
    this.listen(global, "GtransactionBuyNo", this.#ask);
    this.watch(global, "outdated", this.#ask);
    this.watch(global, "playerGold", this.#showGold);
  }

  /** `isSys` is the kind of the town, `latlng` its position. */
  onShow(pid: number, isSys: number, latlng: string, name: string): void {
    this.#town = [pid, isSys, latlng];
    this.Title.text = name;
    this.browser.clear();
    DataManager.transaction = null;
    if (hooks.worldMap.isShown()) {
      this.#cameFromMap = true;
      hooks.worldMap.hide();
    }
    if (this.onStage) this.#ask();
  }

  #leave(): void {
    if (this.#cameFromMap) hooks.worldMap.show();
    this.close();
  }

  #ask(): void {
    // How many purchases are left today.
    GlobalModel.instance.doBusinessInfo();
    if (isDemonstration(TutorialStep.MarketShowList)) GlobalModel.instance.GuideJsj();
    else GlobalModel.instance.doTransaction(...this.#town);
  }

  #refresh(): void {
    this.browser.show(DataManager.transaction?.values ?? null);
    this.#showGold();
  }

  #showGold(): void {
    this.browser.GoldNum.text = `${currencyName()}：${DataManager.userValue.gold}`;
  }

  #search(): void {
    const { browser } = this;
    browser.search = browser.SearchFor.text.trim();
    browser.Item.fold();
    browser.applyFilters();
  }

  #buy(): void {
    const listing = this.browser.selected;
    if (!listing) return;
    const hasNoneLeft = (DataManager.businessInfo?.cnum ?? 1) <= 0;
    if (hasNoneLeft && !isDemonstration(TutorialStep.MarketOpenBuy)) LabelAlert.Show(text("购买次数已用完"));
    else TransactionBuyPopup.Show(listing);
  }
}
