import { ItemNameHelper } from "@com/component/helper/ItemNameHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { nextVipWith } from "@com/data/vip.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { type CountChoice, CountPicker, type CountPrice } from "./CountPicker.ts";

export interface ItemChoice extends CountChoice, CountPrice {
  itemId?: number;
  /** 6 an item, 17 something to catch heroes with. */
  itemKind?: 6 | 17;
  /** Says that `max` is what is left for today, and which VIP level may buy more. */
  isShow?: boolean;
}

/** The next VIP level with more purchases a day, or the player's own when there is none. */
function dailyLimit(): string {
  const row = nextVipWith("tansuo_time") ?? DataManager.getJsonItem("JsonVip", DataManager.userValue.vip);
  if (!row) return "";
  const { vip_level: level, tansuo_time: limit } = row;
  const name = DataManager.getJsonItem("JsonVipLevelup", level)?.display_name;
  return name ? text("explore_vipnum", name, limit) : text("explore_tsvipnum", level, limit);
}

/** Buys several of an item, or uses them when they cost nothing. */
export class NumAddBuyPopup extends popup("NumAddBuyPopup", CountPicker, { quotes: true }) {
  onShow(choice: ItemChoice): void {
    const { itemId: id = 0, itemKind: bid = ResourceType.DirectBid, isShow, max, price = 0 } = choice;
    const isItem = bid === ResourceType.DirectBid;
    const row = id === 0 ? null : DataManager.getJsonItem(isItem ? "JsonItemDirect" : "JsonItemCatch", id);
    const thing = row && new ResourceValue({ bid, id });
    const look = thing && isItem ? ItemNameHelper.GetNameColor(thing) : null;
    this.fill(choice, {
      thing,
      name: look?.name,
      nameColor: look?.color,
      text: row?.info ?? "",
      priced: price > 0,
      hint: isShow ? `${dailyLimit()}\n${text("explore_jrhkygm", max)}` : "",
      confirm: text(price > 0 ? "explore_gm" : "explore_sy"),
    });
  }
}
