import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { isGift } from "@com/data/stoneGift.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { itemLook, showItem, timesText } from "@com/modules/controls/items/itemLook.ts";
import { buyGoods } from "@com/modules/controls/offers/buyGoods.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { checkCost } from "@com/modules/controls/sources/UseItemAlert.ts";
import { description } from "@com/modules/controls/sources/ways.ts";
import type { ShopItemValue } from "@generated/proto/com/data/vo/shop.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { ShopBuyGoodsViewUI } from "@generated/ui/shop/ShopBuyGoodsViewUI.ts";
import { bagFor, purchasesLeft } from "./shopRules.ts";

const MOST_AT_ONCE = 999;

/** Of a rune stone only one attribute is told. */
function introduction({ bid, id }: ResourceValue): string {
  if (bid !== ResourceType.StoneBid) return description(bid, id);
  const [attribute, value = ""] = DataManager.getJsonItem("JsonFuShi", id)?.main_num.split("#")[1]?.split(",") ?? [];
  const name = attribute && DataManager.getJsonItem("JsonNumericCell", attribute)?.display;
  return name ? `${name}+${value}` : "";
}

/** Buys a chosen count of one of the shop's goods. */
export class ShopBuyGoodsView extends popup("ShopBuyGoodsView", ShopBuyGoodsViewUI, { quotes: true }) {
  onShow({ id, bnum }: ShopItemValue): void {
    const global = GlobalModel.instance;
    const row = DataManager.getJsonItem("JsonShop", id);
    const goods = ResourceHelper.itemStrToValueAtOnce(row?.purchase_things);
    const price = ResourceHelper.itemStrToValueAtOnce(row?.gold_cost);
    if (!row || !goods || !price) {
      this.close();
      return;
    }
    const isFree = isGift(id);
    if (isFree) price.num = 0;
    const left = purchasesLeft(row, bnum);
    const room = Math.floor((bagFor(goods)?.room ?? Number.POSITIVE_INFINITY) / Math.max(1, goods.num));

    showItem(this, goods, goods.num > 1 ? timesText(goods.num) : "");
    this.Introduce.text = introduction(goods);
    this.IntroducePanel.refresh();
    this.Currency.text = `${itemLook(price)?.name ?? ""}:`;
    this.Price.show(price);
    this.Price.payer = this.Buy;
    this.BuyNum.text = Number.isFinite(left) ? text("shop_currentpurchasabletimes") + left : "";
    this.Stepper.max = Math.max(1, Math.min(left, room, isFree ? 1 : MOST_AT_ONCE));
    this.Stepper.value = 1;
    this.Stepper.changeHandler = (count) => this.Price.show(price, price.num * count);

    this.onTap(this.Buy, () => {
      if (!this.#canBuy(goods, price, left)) return;
      buyGoods(id, this.Stepper.value, row.purchase_type);
      this.listen(global, "getBuyShopSuccess", this.onUpdataBuyShop);
    });
  }

  override onOpened(): void {
    advanceTutorialAt(TutorialStep.StoneOpenBuy);
  }

  onUpdataBuyShop(): void {
    this.close();
  }

  /** Tells the player why not. */
  #canBuy(goods: ResourceValue, price: ResourceValue, left: number): boolean {
    const count = this.Stepper.value;
    const bag = bagFor(goods);
    if (left < count) LabelAlert.Show(text("shop_insufficientfrequency"));
    else if (!checkCost(price, count)) hooks.tutorial.hide();
    else if (bag && bag.room < goods.num * count) LabelAlert.Show(text(bag.full));
    else return true;
    return false;
  }
}
