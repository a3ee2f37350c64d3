import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { GoodsItemRender } from "@com/modules/controls/items/GoodsItemRender.ts";
import { openDetails } from "@com/modules/controls/items/itemLook.ts";
import { PrizeShelfUI } from "@generated/ui/controls/offers/PrizeShelfUI.ts";

const tile = { width: 100, height: 120 };
const MARGIN = 12;
const SMALLEST = 0.8;

/** What an offer brings, as large as the shelf allows. It scrolls when even small tiles don't fit. */
export class PrizeShelf extends PrizeShelfUI {
  readonly #prizes = this.Prizes.of(GoodsItemRender, {
    setUp: (cell) => (cell.IsShow = false),
    tap: openDetails,
  });

  /** Takes a reward string. */
  show(rewards: string | null | undefined): void {
    const things = (rewards && ResourceHelper.itemStrToValue(rewards)) || [];
    const list = this.Prizes;
    const room = this.width - 2 * MARGIN;
    const needed = Math.max(1, things.length) * (tile.width + list.spaceX) - list.spaceX;
    const scale = Math.max(SMALLEST, Math.min(room / needed, (this.height - 2 * MARGIN) / tile.height));
    list.scaleX = list.scaleY = scale;
    list.width = Math.min(needed, room / scale);
    list.pos((this.width - list.width * scale) / 2, (this.height - tile.height * scale) / 2);
    this.#prizes.array = things;
  }
}
