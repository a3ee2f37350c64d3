import { itemLook, timesText } from "@com/modules/controls/items/itemLook.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GoodsCardUI } from "@generated/ui/controls/offers/GoodsCardUI.ts";

export interface GoodsOnSale {
  goods: ResourceValue | null;
  price: ResourceValue | null;
  /** A line above the price, such as the limit. */
  note?: string;
  /** A few characters on a ribbon, such as who may buy it. */
  tag?: string;
  /** Whether the count is written on the picture; by default it is, when above 1. */
  counted?: boolean;
  soldOut: boolean;
}

/** One thing on a shop's shelf, with its price; four fit side by side. A list fills it in `render`. */
export class GoodsCard<Row = unknown> extends GoodsCardUI<Row> {
  constructor() {
    super();
    this.listen(this as GoodsCardUI, "mousedown", () => this.tween(this.Body, { scale: 0.9 }, 100));
    this.listen(this as GoodsCardUI, ["mouseup", "mouseout"], () => this.tween(this.Body, { scale: 1 }, 100));
  }

  show({ goods, price, note = "", tag = "", counted = true, soldOut }: GoodsOnSale): void {
    const look = itemLook(goods);
    this.Icon.show(goods);
    this.Num.text = goods && counted && goods.num > 1 ? timesText(goods.num) : "";
    this.Name.text = look?.name;
    if (look) this.Name.color = look.color;
    this.Tips.text = note;
    this.Tag.visible = tag !== "";
    this.Limit.text = tag;
    this.Price.show(price);
    this.IfSellOut.visible = this.Border.grey = soldOut;
    this.Icon.alpha = soldOut ? 0.3 : 1;
  }
}
