import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { MineCardBoxUI } from "@generated/ui/mine/MineCardBoxUI.ts";
import { cardsOf } from "./MineConst.ts";
import { hasCard } from "./MineSelectItemRender.ts";

interface CardOffer {
  /** The row of `JsonConsumeItem` that names the card, and the row of `JsonShop` that sells it. */
  row: number;
  shopRow: number;
  countLabel: TextKey;
  use(): void;
  cancel(): void;
}

/** One card with the button that uses it or, while the player has none, leads to buying it. */
export class MineCardBox extends MineCardBoxUI {
  offer({ row, shopRow, countLabel, use, cancel }: CardOffer): void {
    const [card] = cardsOf(row);
    this.onTap(this.Cancel, cancel);
    if (!card) return;
    this.Card.visible = true;
    this.Card.Data = card;
    this.Card.NumText.text = text(countLabel);
    this.onTap(this.Confirm, use);
    this.onTap(this.ToBuy, () => openPopup("BuyGoodsView", [shopRow, 0]));
    this.listen(GlobalModel.instance, ["belongingsChanged", "reconnected"], this.#count);
    this.#count();
  }

  #count(): void {
    this.Card.commitData();
    this.Confirm.visible = hasCard(this.Card.Data);
    this.ToBuy.visible = !this.Confirm.visible;
  }
}
