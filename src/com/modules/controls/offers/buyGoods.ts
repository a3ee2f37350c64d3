import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { Owner } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";

const buyer = new Owner();

const show = (goods: readonly ResourceValue[]): void =>
  RewardPopup.Show(goods, text("shop_buysuccess"), text("shop_getgoods"));

/** Buys goods of `JsonShop`, and shows what has come, also when the dialog has closed by then. */
export function buyGoods(id: number, count: number, shop: number): void {
  buyer.listenOnce(GlobalModel.instance, "getBuyShopSuccess", show);
  GlobalModel.instance.doGetBuyShop(id, count, shop);
}
