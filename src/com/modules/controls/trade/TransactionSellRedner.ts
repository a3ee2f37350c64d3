import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { writeGrade } from "@com/modules/controls/items/itemLook.ts";
import { TransactionSellRednerUI } from "@generated/ui/controls/trade/TransactionSellRednerUI.ts";
import { type Listing, pieceOf } from "./goods.ts";

/** Goods that the player can list; without any, the cell that tells where to get some. */
export class TransactionSellRedner<Goods extends Listing> extends TransactionSellRednerUI<Goods | null> {
  override commitData(): void {
    const { Item, Data: goods } = this;
    Item.IsShow = false;
    Item.Data = goods?.res ?? null;
    this.Render.visible = !goods;
    writeGrade(Item.IfGod, goods && pieceOf(goods));
    if (goods) return;
    Item.Name.text = text("transaction_getgoods");
    Item.Name.color = ColorHelper.WhiteString;
    Item.Border.skin = GameConfig.getImagePath("Common", "item_bg_1");
  }
}
