import { readRewards } from "@com/component/helper/rewardString.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { description } from "@com/modules/controls/sources/ways.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { BuyGoodsViewUI } from "@generated/ui/controls/offers/BuyGoodsViewUI.ts";
import { buyGoods } from "./buyGoods.ts";

const UNLIMITED = 99_999_999;
/** A price in this halo is paid with halo fragments. */
const HALO_PRICE = 71086;

/** Buys a chosen quantity of one of the shop's goods without opening the shop. */
export class BuyGoodsView extends popup("BuyGoodsView", BuyGoodsViewUI, { quotes: true }) {
  /** Takes the row of `JsonShop`, and how many the player has bought within its limit. */
  onShow([id, bought]: readonly [id: number, bought: number]): void {
    const row = DataManager.getJsonItem("JsonShop", id);
    const [cost] = readRewards(row?.gold_cost);
    const [goods] = readRewards(row?.purchase_things);
    if (!row || !cost || !goods) {
      this.close();
      return;
    }
    const limits = [row.times_limit_every, row.times_limit].filter((it) => it > 0);
    const left = Math.max(0, Math.min(UNLIMITED, ...limits.map((it) => it - bought)));
    const currency = cost.id === HALO_PRICE ? UseItemAlert.GUANGHUANSUIPIAN : `${cost.bid},${cost.id}`;
    const total = (): number => cost.num * this.Stepper.value;
    this.#showGoods(goods);
    this.Currency.text = `${itemLook(readRewards(currency)[0] ?? null)?.name ?? ""}:`;
    this.BuyNum.text = limits.length > 0 ? text("shop_currentpurchasabletimes") + left : "";
    this.Stepper.max = Math.max(1, left);
    this.Stepper.value = 1;
    this.Stepper.changeHandler = () => this.Price.show(currency, total());
    this.Price.show(currency, total());
    this.Price.payer = this.Buy;

    this.onTap(this.Buy, () => {
      if (left === 0) LabelAlert.Show(text("shop_insufficientfrequency"));
      else if (UseItemAlert.CheckShow(currency, total())) {
        buyGoods(id, this.Stepper.value, row.purchase_type);
        this.listen(GlobalModel.instance, "getBuyShopSuccess", this.close);
      }
    });
  }

  #showGoods(goods: ResourceValue): void {
    const look = itemLook(goods);
    this.Icon.show(goods);
    this.Name.text = look?.name;
    if (look) this.Name.color = look.color;
    this.Introduce.text = description(goods.bid, goods.id);
  }
}
