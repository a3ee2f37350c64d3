import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { itemLook, writeGrade } from "@com/modules/controls/items/itemLook.ts";
import { setPrice } from "@engine";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import type { BusinessValue } from "@generated/proto/com/data/vo/transaction.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { TransactionShoppingRenderUI } from "@generated/ui/controls/trade/TransactionShoppingRenderUI.ts";
import { currencyName, pieceOf } from "./goods.ts";

/** What a listing, a free slot or the slot for sale shows. */
export interface Shelf {
  goods?: ResourceValue | null;
  /** Tells the goods' grade. */
  piece?: EquipValue | null;
  /** In place of the goods' name. */
  label?: string;
  price?: string;
  /** Struck through. */
  formerPrice?: string;
  locked?: boolean;
  /** A tap pays the price, in gold. */
  isForSale?: boolean;
  slect?: boolean;
  /** What a tap on the name, or on the picture, does besides selecting. */
  onName?(): void;
  onIcon?(): void;
}

/** A listing of a town's market or of the player's stall. */
export function shelfOf(listing: BusinessValue): Shelf {
  const { res, buyGold, originalPrice } = listing;
  const priced = (gold: number): string => `${currencyName()}：${StringHelper.formatNumber(gold)}`;
  const wasReduced = originalPrice > 0 && originalPrice !== buyGold;
  const formerPrice = wasReduced ? priced(originalPrice) : "";
  return { goods: res, piece: pieceOf(listing), price: priced(buyGold), formerPrice };
}

/** A cell of a market's grid or of a stall's slots. */
export class TransactionShoppingRender extends TransactionShoppingRenderUI<Shelf> {
  constructor() {
    super();
    this.onTap(this.Name, () => this.Data.onName?.());
    this.onTap(this.IconBox, () => this.Data.onIcon?.());
    this.touch = "area";
    setPrice(this, this.Price, () => this.Data.isForSale ?? false);
  }

  override commitData(): void {
    const { goods = null, piece, label, price = "", formerPrice = "" } = this.Data;
    const { locked = false, slect = false, onName } = this.Data;
    const look = itemLook(goods);
    this.Highlight.visible = slect;
    this.Lock.visible = locked;
    this.Free.visible = !goods && !locked;
    this.Icon.show(goods);
    writeGrade(this.Grade, piece);
    this.Name.text = label ?? look?.name;
    this.Name.color = look?.color ?? "#ffffff";
    this.Name.underline = Boolean(onName);
    this.Name.y = price ? 12 : 44;
    this.Num.text = goods && goods.num > 0 ? text("transaction_slds", goods.num) : "";
    this.Coin.visible = price !== "";
    this.Price.text = price;
    this.Former.visible = formerPrice !== "";
    this.Former.text = formerPrice;
  }
}
