/*
 * Shows four goods cards on one board, covering a plain offer, a note, a tag and a sold-out one.
 * The game is started before card parses its strings.
 */
import { readRewards } from "@com/component/helper/rewardString.ts";
import { GoodsCard, type GoodsOnSale } from "@com/modules/controls/offers/GoodsCard.ts";
import { showBoard } from "../board.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

/** Goods and price as the tables write them. */
function card(goods: string, price: string, rest: Partial<GoodsOnSale> = {}): GoodsCard {
  const shown = new GoodsCard();
  // Only the first reward of each string is used. rest is spread last, so its soldOut: true
  // replaces the false before it.
  shown.show({ goods: readRewards(goods)[0]!, price: readRewards(price)[0]!, soldOut: false, ...rest });
  return shown;
}

export default {
  name: "GoodsCard",
  async show(stage) {
    await startGame();
    showBoard(stage, {
      货架: [
        card("6,12061,10", "9,99902,50"),
        card("6,12076,1", "9,99901,120000", { note: "每日限购5次" }),
        card("6,12082,1", "9,99902,300", { tag: "VIP5限购" }),
        card("9,99901,50000", "9,99902,20", { soldOut: true }),
      ],
    });
  },
} satisfies Entry;
