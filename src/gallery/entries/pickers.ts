/*
 * Opens three count pickers in a circle, each one following the confirmation of the one before.
 * show opens the first, and onChoose moves on through the shared counter next.
 */
import { readRewards } from "@com/component/helper/rewardString.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { ChangeNumPopup } from "@com/modules/controls/counts/ChangeNumPopup.ts";
import { NumAddBuyPopup } from "@com/modules/controls/counts/NumAddBuyPopup.ts";
import { NumAddCutPopup } from "@com/modules/controls/counts/NumAddCutPopup.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

/** Confirming one picker opens the next. */
const pickers = [
  () => NumAddBuyPopup.Show({ title: "购买道具", itemId: 12076, max: 25, price: 30, isShow: true, onChoose }),
  () =>
    NumAddCutPopup.Show({
      title: "购买次数",
      text: "购买后可再挑战一次。",
      max: 7,
      costs: readRewards("9,99902,50|6,12082,5"),
      onChoose,
    }),
  () =>
    ChangeNumPopup.Show({ title: "竞猜", text: "请选择投入的数量", item: "竞猜币", itemNum: 300, max: 300, onChoose }),
];
let next = 0;

/**
 * show leaves next at 1, so the first confirmation opens NumAddCutPopup. At the third, next is 3
 * and 3 % 3 = 0 leads back to NumAddBuyPopup.
 */
function onChoose(count: number, total: number): void {
  LabelAlert.Show(`${count}个，共${total}`);
  pickers[next++ % pickers.length]!();
}

export default {
  name: "CountPickers",
  async show() {
    await startGame();
    pickers[next++]!();
  },
} satisfies Entry;
