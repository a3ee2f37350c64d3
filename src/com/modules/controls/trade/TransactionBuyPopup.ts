import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, isTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { BusinessValue } from "@generated/proto/com/data/vo/transaction.ts";
import { currencyName } from "./goods.ts";
import { PurchaseForm } from "./PurchaseForm.ts";

/** The listing by which the server knows the tutorial's free purchase. */
const DEMONSTRATION_LISTING = 12075;

/** Whether the tutorial waits at this step and its free purchase is still to be made. */
export const isDemonstration = (step: TutorialStep): boolean =>
  isTutorialAt(step) && DataManager.userValue.ext_First[FirstFlag.Market] === 1;

/** Buys from a listing of a town's market, which closes it when that has succeeded. */
export class TransactionBuyPopup extends popup("TransactionBuyPopup", PurchaseForm, { quotes: true }) {
  onShow(listing: BusinessValue): void {
    const { buyGold, upPid } = listing;
    const price = isDemonstration(TutorialStep.MarketOpenBuy) ? 0 : buyGold;
    const format = (gold: number): string => `${currencyName()}:${StringHelper.formatNumber(gold)}`;
    this.offer(listing, price, format, (count) => this.#buy(upPid, count, price));
  }

  override onOpened(): void {
    advanceTutorialAt(TutorialStep.MarketOpenBuy);
  }

  #buy(listing: number, count: number, price: number): void {
    if (!UseItemAlert.CheckShow(UseItemAlert.GOLD, price * count)) {
      hooks.tutorial.hide();
      return;
    }
    const isFree = isDemonstration(TutorialStep.MarketConfirm);
    GlobalModel.instance.doBusinessBuy(isFree ? DEMONSTRATION_LISTING : listing, count, price);
    advanceTutorialAt(TutorialStep.MarketConfirm);
    if (isFree) DataManager.userValue.ext_First[FirstFlag.Market] = 0;
  }
}
