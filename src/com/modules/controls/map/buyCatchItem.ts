/*
 * Finds the shop row and the catch record of an item, turns away a player below the row's VIP
 * level with a message, then opens a popup for the count and sends the purchase from its callback.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { buyGoods } from "@com/modules/controls/offers/buyGoods.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { readNumbers } from "@com/utils/lists.ts";

const MOST = 999;

/** Offers a gift that the player lacks, from the first shop that sells it. */
export function buyCatchItem(itemId: number): void {
  const goods = DataManager.getRows("JsonShop").find((it) => it.direct_id === itemId);
  const item = DataManager.getJsonItem("JsonItemCatch", itemId);
  // An item missing from either table ends here without a message.
  if (!goods || !item) return;
  const { name: title } = item;
  if (goods.limit_vip > DataManager.userValue.vip) {
    LabelAlert.Show(text("catch_needvip", title, goods.limit_vip));
    return;
  }
  // The first number is skipped: a cost read as 5, 8, 20 gives currency 8 and price 20. Whatever
  // isn't silver counts as gold below.
  const [, currency, price] = readNumbers(goods.gold_cost);
  const isSilver = currency === ResourceType.SilverID;
  void openPopup("NumAddBuyPopup", {
    title,
    max: MOST,
    currency: isSilver ? 1 : 2,
    price,
    itemId,
    itemKind: ResourceType.CatchItemBid,
    onChoose(count, total) {
      // The total depends on the chosen count, so it is checked here; a false result sends no
      // purchase.
      if (!UseItemAlert.CheckShow(isSilver ? UseItemAlert.SILVER : UseItemAlert.GOLD, total)) return;
      buyGoods(goods.id, count, goods.purchase_type, () => LabelAlert.Show(text("common_gmcg")));
    },
  });
}
