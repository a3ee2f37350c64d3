import { Image, Label, List, View } from "@engine";
import { showBoard } from "../board.ts";
import type { Entry } from "../entry.ts";

/** A row that tells its number. */
class Row extends View {
  readonly #ground = this.addChild(new Image("images/Common/row.png"));
  readonly #label = this.addChild(new Label());

  constructor(width = 290, height = 64) {
    super();
    this.size(width, height);
    this.#ground.size(width, height);
    this.#label.anchorTo({ centerX: 0, centerY: 0 });
  }

  override commitData(): void {
    this.#label.text = `第${this.dataSource}名`;
  }
}

function list(width: number, height: number, count: number, more: Partial<List> = {}): List {
  const list = new List();
  list.size(width, height);
  list.spaceX = list.spaceY = 6;
  list.itemRender = Row;
  Object.assign(list, more);
  list.array = Array.from({ length: count }, (_, i) => i + 1);
  return list;
}

const small = () => new Row(140, 64);
const page = () => new Row(600, 160);

export default {
  name: "Lists",
  isComponent: true,
  show: (stage) =>
    showBoard(stage, {
      "竖排，五千行，可滑动": [list(600, 260, 5000, { repeatX: 1, cellFactory: () => new Row(600) })],
      横排: [list(600, 64, 20, { direction: "horizontal" })],
      网格: [list(600, 204, 40, { cellFactory: small })],
      一页一项: [list(600, 160, 9, { direction: "horizontal", cellFactory: page })],
    }),
} satisfies Entry;
