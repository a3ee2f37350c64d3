import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { ListingForm } from "@com/modules/controls/trade/ListingForm.ts";
import { FreePrice, flatFee } from "@com/modules/controls/trade/prices.ts";
import { askForSilver } from "@com/modules/controls/trade/questions.ts";
import { setPrice } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { BusinessValue } from "@generated/proto/com/modules/transaction/data/vo.ts";
import { closeByButtonsOnly, quoting } from "./dialogs.ts";

const OPENING_SILVER = 100_000;

/** Puts goods on sale at a free price. */
export class TransactionShelvesPopup extends popup("OlderShelvesPopup", ListingForm, quoting) {
  #goods: ResourceValue | null = null;

  constructor() {
    super();
    closeByButtonsOnly(this);
    this.Recycling.visible = false;
    this.Panel.height -= this.Recycling.height;
    this.onTap(this.Yes, this.#confirm);
    this.listen(GlobalModel.instance, "TransferData", (price) => this.priced(new FreePrice(price)));
    setPrice(this.Yes, this.SxfNum);
  }

  onShow({ res }: BusinessValue): void {
    this.#goods = res;
    this.Details.show(res);
    this.offer(res?.num ?? 0);
    this.#askPrice();
  }

  protected override drawSums(): void {
    this.ZGlod.text = text("transaction_zj", this.total);
    this.SxfNum.text = text("transaction_sxf", flatFee(this.total));
  }

  #askPrice(): void {
    if (this.#goods) this.model.doBusGlod(this.#goods.id);
  }

  #confirm(): void {
    const { model, prices } = this;
    if (!model.businessInfo || !this.#goods || !prices) return;
    const { bid, id, tid } = this.#goods;
    if (model.businessInfo.isOpen !== 1) {
      const question = text("transaction_sjsphfjg", OPENING_SILVER);
      askForSilver(question, "transaction_kqdp", OPENING_SILVER, () => model.doSellOpen());
    } else if (UseItemAlert.CheckShow(UseItemAlert.GOLD, flatFee(this.total))) {
      model.doBusSellUp(bid, id, tid, this.Nums.value, prices.price);
    }
  }
}
