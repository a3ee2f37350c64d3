import { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { GoodsItemRender } from "@com/modules/controls/items/GoodsItemRender.ts";
import { GoodsItemRender2 } from "@com/modules/controls/items/GoodsItemRender2.ts";
import { GoodsItemRender3 } from "@com/modules/controls/items/GoodsItemRender3.ts";
import { GoodsItemRender4 } from "@com/modules/controls/items/GoodsItemRender4.ts";
import { GoodsItemRender5 } from "@com/modules/controls/items/GoodsItemRender5.ts";
import { GoodsItemRender7 } from "@com/modules/controls/items/GoodsItemRender7.ts";
import { GoodsItemRender8 } from "@com/modules/controls/items/GoodsItemRender8.ts";
import { GoodsItemRewRender } from "@com/modules/controls/items/GoodsItemRewRender.ts";
import { GoodsSelectItemRender } from "@com/modules/controls/items/GoodsSelectItemRender.ts";
import type { Node, View } from "@engine";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

const thing = (bid: number, id: number, num = 1, more: object = {}) => new ResourceValue({ bid, id, num, ...more });

/** One of each kind, with long names, large counts and an entry that no table knows. */
export const things = [
  thing(7, 10001, 1, { tid: 5 }),
  thing(7, 10102, 3, { tid: 8 }),
  thing(1, 1011, 1, { ctype: "1550" }),
  thing(6, 12061, 99999),
  thing(9, 99901, 2_345_678),
  thing(12, 8012, 2),
  thing(13, 4104, 10),
  thing(14, 1111),
  thing(17, 202301, 12),
  thing(6, 404),
];

function row(stage: Node, Cell: new () => View, y: number, from = 0, count = 4, step = 150): void {
  things.slice(from, from + count).forEach((entry, i) => {
    const cell = stage.addChild(new Cell()).pos(15 + i * step, y);
    cell.Data = entry;
    if (cell instanceof GoodsItemRender3) cell.IsShow = true;
    if (cell instanceof GoodsItemRender2) {
      cell.isSock = i === 1;
      cell.isState = i === 2;
    }
  });
}

export default {
  name: "ItemCells",
  async show() {
    const stage = await startGame();
    row(stage, GoodsItemRender, 20, 0, 5, 122);
    row(stage, GoodsItemRender, 140, 5, 5, 122);
    row(stage, GoodsItemRender2, 270);
    row(stage, GoodsItemRender3, 320, 3);
    row(stage, GoodsItemRender5, 370, 0, 2);
    row(stage, GoodsItemRender7, 420, 3, 5, 120);
    row(stage, GoodsItemRender4, 470, 4, 1);
    row(stage, GoodsItemRender8, 520, 6, 1);
    row(stage, GoodsItemRewRender, 570, 4, 1);
    things.forEach((entry, i) => {
      const cell = stage.addChild(new GoodsSelectItemRender()).pos(10 + (i % 4) * 155, 615 + Math.floor(i / 4) * 155);
      const goods = new GoodsData(entry);
      goods.selected = i === 3;
      cell.dataSource = goods;
      cell.commitData();
    });
  },
} satisfies Entry;
