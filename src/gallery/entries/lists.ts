/*
 * Shows the engine's List in four layouts: a long column, a horizontal line, a grid and one item
 * per page. The list helper fills each with the numbers from 1 up to its count, and Row writes its
 * number into a centred label.
 */
import { Image, Label, List, View } from "@engine";
import { showBoard } from "../board.ts";
import type { Entry } from "../entry.ts";

/** A row that tells its number. */
class Row extends View<number> {
  readonly #ground = this.addChild(new Image("images/Common/row.png"));
  readonly #label = this.addChild(new Label());

  constructor(width = 290, height = 64) {
    super();
    this.size(width, height);
    this.#ground.size(width, height);
    this.#label.anchorTo({ centerX: 0, centerY: 0 });
  }

  override commitData(): void {
    this.#label.text = `第${this.Data}名`;
  }
}

function list(width: number, height: number, count: number, more: Partial<List> = {}, Cell = Row): List<Row> {
  const list = new List().of(Cell);
  list.size(width, height);
  list.spaceX = list.spaceY = 6;
  // Comes after the default spacing, so more can override it, and before array, so the layout is
  // set when the data arrives.
  Object.assign(list, more);
  list.array = Array.from({ length: count }, (_, i) => i + 1);
  return list;
}

/**
 * Fixes the size in a subclass whose constructor takes no arguments, because list is handed a
 * class and not a finished row.
 */
const sized = (width: number, height: number) =>
  class extends Row {
    constructor() {
      super(width, height);
    }
  };

export default {
  name: "Lists",
  isComponent: true,
  show: (stage) =>
    showBoard(stage, {
      "竖排，五千行，可滑动": [list(600, 260, 5000, { repeatX: 1 }, sized(600, 64))],
      横排: [list(600, 64, 20, { direction: "horizontal" })],
      网格: [list(600, 204, 40, {}, sized(140, 64))],
      一页一项: [list(600, 160, 9, { direction: "horizontal" }, sized(600, 160))],
    }),
} satisfies Entry;
