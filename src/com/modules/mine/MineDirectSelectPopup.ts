import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { MineDirectSelectPopupUI } from "@generated/ui/mine/MineDirectSelectPopupUI.ts";
import { CardRow, CardType, cardsOf } from "./MineConst.ts";
import { hasCard, MineSelectItemRender } from "./MineSelectItemRender.ts";

/** By item: the grade that the request names, and the row of `JsonShop` that sells it. */
const gainCards: Record<number, { grade: number; shopRow: number }> = {
  12169: { grade: 1, shopRow: 3315 },
  12174: { grade: 2, shopRow: 3316 },
  12175: { grade: 3, shopRow: 3317 },
};

/** The choice of a gain card for the player's hole. */
export class MineDirectSelectPopup extends popup("MineDirectSelectPopup", MineDirectSelectPopupUI, {
  module: "Mine",
}) {
  #chosen: ResourceValue | null = null;
  readonly #cards = this.SelectList.of(MineSelectItemRender, {
    render: (cell) => {
      cell.commitData();
      cell.Select.visible = cell.Data === this.#chosen;
    },
    tap: (card) => this.#choose(card),
  });

  override initialize(): void {
    this.onTap(this.BtnConfirm, this.#use);
    this.onTap(this.BtnToBuy, this.#buy);
    this.listen(GlobalModel.instance, ["belongingsChanged", "reconnected"], this.#count);
  }

  onShow(): void {
    this.#cards.array = cardsOf(CardRow.Gain).filter(({ id }) => id in gainCards);
    this.#choose(null);
  }

  #choose(card: ResourceValue | null): void {
    this.#chosen = card;
    this.#count();
  }

  #count(): void {
    this.#cards.refresh();
    this.BtnConfirm.visible = !this.#chosen || hasCard(this.#chosen);
    this.BtnToBuy.visible = !this.BtnConfirm.visible;
  }

  #use(): void {
    if (!this.#chosen) {
      LabelAlert.Show(text("mine_pleaseselect"));
      return;
    }
    this.model.doGetGainOrProtect(CardType.Gain, gainCards[this.#chosen.id].grade);
    this.close();
  }

  #buy(): void {
    if (this.#chosen) void openPopup("BuyGoodsView", [gainCards[this.#chosen.id].shopRow, 0]);
  }
}
