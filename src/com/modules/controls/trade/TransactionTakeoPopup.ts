import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { BusinessValue } from "@generated/proto/com/data/vo/transaction.ts";
import { currencyName } from "./goods.ts";
import { TakeDownForm } from "./TakeDownForm.ts";

/** Takes a listing off sale. The stall closes it when that has succeeded. */
export class TransactionTakeoPopup extends popup("TransactionTakeoPopup", TakeDownForm, { quotes: true }) {
  onShow(listing: BusinessValue): void {
    const { res, strength, params, upPid } = listing;
    this.Details.show(res, res?.bid === ResourceType.EquipBid ? strength : 0, params);
    this.showListing(listing, (gold) => `${currencyName()}:${StringHelper.formatNumber(gold)}`);
    this.onTap(this.Yes, () => res && GlobalModel.instance.doBusSellDown(upPid));
  }
}
