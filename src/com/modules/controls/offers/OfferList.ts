import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import type { Rewards } from "@com/modules/controls/items/RewardIcons.ts";
import { noteMoves } from "@com/modules/controls/lists/noteMoves.ts";
import { RowList } from "@com/modules/controls/lists/RowList.ts";
import { setMoneyPrice } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { OfferRowUI } from "@generated/ui/controls/offers/OfferRowUI.ts";

export interface OfferEntry {
  title: string;
  goods: Rewards;
  /** What it costs in the game, `kind,id,count`, or real money in words. Without a price it is free. */
  price?: string | ResourceValue | { money: string };
  /** Struck through above the price. */
  formerPrice?: string | ResourceValue;
  /** Two characters before the title: "5折". */
  tag?: string;
  /** Purchases left, and of how many. With 0 left it is sold out; without `left` there is no limit. */
  left?: number;
  limit?: number;
  /** In place of the line that tells the limit. */
  note?: string;
  /** The button is grey; `note` says why. */
  locked?: boolean;
  /** By default only what is free has one. */
  hasRedDot?: boolean;
  /** Checks the price and asks the server, or the player first. */
  onBuy(): void;
  asksFirst?: boolean;
}

function limitText({ left, limit }: OfferEntry): string {
  if (left === undefined) return "";
  return limit === undefined ? text("offer_left", Math.max(0, left)) : text("offer_limit", Math.max(0, left), limit);
}

const moneyOf = ({ price }: OfferEntry): string | null =>
  typeof price === "object" && "money" in price ? price.money : null;

export class OfferRow extends OfferRowUI<OfferEntry> {
  constructor() {
    super();
    this.Strike.drawRect(0, 0, this.Strike.width, this.Strike.height, ColorHelper.RedString);
    this.onTap(this.Buy, () => this.Data.onBuy());
    setMoneyPrice(this.Buy, this.Buy, () => moneyOf(this.Data) !== null);
  }

  override commitData(): void {
    const { title, goods, price, formerPrice, tag, left = 1, note, locked = false, asksFirst } = this.Data;
    this.Tag.visible = Boolean(tag);
    this.TagText.text = tag;
    this.Title.left = tag ? this.Tag.width + 6 : 24;
    this.Title.text = title;
    this.Goods.show(goods);
    this.SoldOut.visible = left <= 0;
    this.Buy.visible = left > 0;
    this.Buy.disabled = locked;
    const money = moneyOf(this.Data);
    this.Price.show(money === null ? (price as string | ResourceValue) || null : null);
    this.Price.payer = asksFirst ? null : this.Buy;
    this.Buy.label = money ?? (price ? "" : text("offer_free"));
    this.Plate.visible = this.Buy.label === "";
    this.Red.visible = (this.Data.hasRedDot ?? !price) && !locked;
    this.Former.visible = Boolean(formerPrice) && left > 0;
    this.FormerPrice.show(formerPrice ?? null);
    this.Limit.text = note ?? limitText(this.Data);
    this.Limit.visible = this.Limit.text !== "";
  }
}

/** Packages and exchanges: goods, price and limit. */
export class OfferList extends RowList<OfferEntry> {
  constructor() {
    super(OfferRow, "offer_empty");
  }

  /** What is sold out goes to the end, and returns with a new day. */
  override show(rows: readonly OfferEntry[]): void {
    noteMoves(this.rows, rows, (it) => it.title);
    super.show(rows);
  }
}
