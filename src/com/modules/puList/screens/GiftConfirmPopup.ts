import { text } from "@com/component/helper/StringHelper.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { setPrice } from "@engine";
import { GiftConfirmPopupUI } from "@generated/ui/puList/GiftConfirmPopupUI.ts";

interface Gift {
  name: string | null;
  buyGold: number;
  rewards: string | null;
}

/** Asks before a gift is bought for gold. It stays open unless `buy` says that the purchase is on its way. */
export class GiftConfirmPopup extends popup("GiftConfirmPopup", GiftConfirmPopupUI, { quotes: true }) {
  onShow({ name, buyGold, rewards }: Gift, buy: () => boolean): void {
    this.Content.text = text("puList_confirmbuy", buyGold, name ?? "");
    this.Goods.show(rewards);
    setPrice(this.Confirm, this.Content);
    this.onTap(this.Confirm, () => buy() && this.close());
  }
}
