import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { Owner } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";

const buyer = new Owner();
/** The purchases that were made here. Others show their goods in their own way. */
const requests = new WeakSet<object>();

function show(goods: readonly ResourceValue[], request: object): void {
  if (requests.has(request)) RewardPopup.Show(goods, text("shop_buysuccess"), text("shop_getgoods"));
}

/** Buys goods of `JsonShop`, and shows what has come, also when the dialog has closed by then. */
export function buyGoods(id: number, count: number, shop: number): void {
  const global = GlobalModel.instance;
  buyer.listen(global, "getBuyShopSuccess", show);
  requests.add(global.doGetBuyShop(id, count, shop));
}
