import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { BusinessValue } from "@generated/proto/com/data/vo/transaction.ts";
import { currencyName } from "./goods.ts";
import { TakeDownForm } from "./TakeDownForm.ts";

/** Takes a listing off sale. The stall closes it when that has succeeded. */
export class TransactionTakeoPopup extends popup("TransactionTakeoPopup", TakeDownForm, { quotes: true }) {
  #listing: BusinessValue | null = null;

  constructor() {
    super();
    this.onTap(this.Yes, () => this.#listing?.res && GlobalModel.instance.doBusSellDown(this.#listing.upPid));
    // Others may buy some of the goods meanwhile.
    this.listen(GlobalModel.instance, "GtransactionInfoSu", () => {
      const listing = DataManager.businessSell?.sellValues.find((it) => it.upPid === this.#listing?.upPid);
      if (listing) this.onShow(listing);
    });
  }

  onShow(listing: BusinessValue): void {
    const { res, strength, params } = listing;
    this.#listing = listing;
    this.Details.show(res, res?.bid === ResourceType.EquipBid ? strength : 0, params);
    this.showListing(listing, (gold) => `${currencyName()}:${StringHelper.formatNumber(gold)}`);
  }
}
