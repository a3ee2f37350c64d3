import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { Owner } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";

const buyer = new Owner();
type Tell = (goods: readonly ResourceValue[]) => void;

/** How the goods of each purchase are shown. */
const requests = new WeakMap<object, Tell>();

const show = (goods: readonly ResourceValue[], request: object): void => requests.get(request)?.(goods);

const showGoods: Tell = (goods) => RewardPopup.Show(goods, text("shop_buysuccess"), text("shop_getgoods"));

/** Buys goods of `JsonShop`, and tells what has come, also when the dialog has closed by then. */
export function buyGoods(id: number, count: number, shop: number, tell = showGoods): void {
  const global = GlobalModel.instance;
  buyer.listen(global, "getBuyShopSuccess", show);
  requests.set(global.doGetBuyShop(id, count, shop), tell);
}
