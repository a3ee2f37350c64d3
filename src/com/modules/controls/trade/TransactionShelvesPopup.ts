import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { setPrice } from "@engine";
import type { BusinessValue } from "@generated/proto/com/data/vo/transaction.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { currencyName } from "./goods.ts";
import { ListingForm } from "./ListingForm.ts";
import { listingFee, PriceLadder } from "./prices.ts";
import { askForSilver, offerToOpenStall } from "./questions.ts";

/** Puts goods on sale in the player's stall, which closes it when that has succeeded. */
export class TransactionShelvesPopup extends popup("TransactionShelvesPopup", ListingForm, {
  quotes: true,
}) {
  #goods: ResourceValue | null = null;
  /** What the system pays for a unit that nobody buys. */
  #recycledFor = 0;

  constructor() {
    super();
    this.onTap(this.Yes, this.#confirm);
    this.listen(GlobalModel.instance, "TransferData", this.#showPrice);
    // Goods are given away here, so a quick finger has to rest first, as before gold is taken.
    setPrice(this.Yes, this.ZGlod, () => !this.#asksFirst);
  }

  onShow({ res, strength, params }: BusinessValue): void {
    this.#goods = res;
    this.Details.show(res, strength, params);
    this.isSj.selected = true;
    this.Recycling.visible = false;
    this.offer(res?.num ?? 0);
    this.#askPrice();
  }

  protected override drawSums(): void {
    this.ZGlod.text = text("transaction_zj", this.total) + currencyName();
    this.SxfNum.text = text("transaction_sxf", listingFee(this.total, DataManager.userValue.hasPass));
    this.SeGold.text = StringHelper.formatNumber(this.#recycledFor * this.Nums.value) + currencyName();
  }

  #askPrice(): void {
    if (this.#goods) GlobalModel.instance.doBusGlod(this.#goods.id);
  }

  #showPrice(recommended: number): void {
    const { goldButt, goldTop, goldDese } = GlobalModel.instance;
    this.#recycledFor = goldDese;
    this.Recycling.visible = Boolean(DataManager.businessInfo?.isGc) && goldDese > 0;
    this.priced(goldTop > 0 ? new PriceLadder(goldButt, recommended, goldTop) : null);
  }

  /** Whether the player has to agree to the price at which the system buys what nobody else does. */
  get #asksFirst(): boolean {
    return this.Recycling.visible && this.isSj.selected;
  }

  #confirm(): void {
    const { businessInfo: status, businessSell: stall } = DataManager;
    if (status?.arrearsNum) {
      const question = text("transaction_dqqfdsqian", StringHelper.formatNumber(status.arrearsNum));
      askForSilver(question, "transaction_qianfeitongzhi", status.arrearsNum, () =>
        GlobalModel.instance.doBusionessQf(),
      );
    } else if (status?.isOpen !== 1) {
      offerToOpenStall();
    } else if (stall && stall.sellValues.length >= stall.upNum) {
      LabelAlert.Show(text("transaction_sjslym"));
    } else if (this.#asksFirst) {
      CustomAlert.Show(text("transaction_xthsts", this.#recycledFor * this.Nums.value), {
        title: text("transaction_sj"),
        ask: true,
        quotes: true,
        needsPause: true,
        yes: text("transaction_tsqueding"),
        no: text("transaction_qx"),
        onClose: (yes) => yes && this.#send(1),
      });
    } else {
      this.#send(0);
    }
  }

  #send(isGc: number): void {
    if (!this.#goods || !this.prices) return;
    const { bid, id, tid } = this.#goods;
    GlobalModel.instance.doBusSellUp(bid, id, tid, this.Nums.value, this.prices.price, isGc);
  }
}
