import { List, View } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { ResourceHelper } from "../../../component/helper/ResourceHelper.ts";
import { Logger } from "../../../utils/Logger.ts";

/** A row or column of rewards: the base of the strips that screens fill from a reward string of a table. */
export abstract class ItemStrip<Cell extends View> extends View {
  readonly ItemList = new List();
  /** Whether a tap on a thing tells more about it. */
  isClick = true;
  /** Sets things that take less than the whole width in the middle. */
  isCenter = false;

  protected constructor(CellClass: new () => Cell, space: number, direction: "horizontal" | "vertical" = "horizontal") {
    super();
    this.touch = "through";
    this.ItemList.direction = direction;
    if (direction === "horizontal") this.ItemList.spaceX = space;
    else this.ItemList.spaceY = space;
    this.ItemList.itemRender = CellClass;
    this.ItemList.renderHandler = (cell: View) => {
      cell.commitData();
      this.dress(cell as Cell);
    };
    this.addChild(this.ItemList);
  }

  /**
   * Shows a list of things, or in its place those of a reward string: `kind,id,count|…`. The size is that of the scene
   * unless it is given.
   */
  setData(
    values: readonly ResourceValue[] | null,
    itemStrs: string | null = "",
    width = this.width || 490,
    height = this.height || 120,
  ): void {
    this.size(width, height);
    this.ItemList.size(width, height);
    const things = (itemStrs ? this.parse(itemStrs) : values) ?? [];
    if (things.length === 0) Logger.log("<HItemListRender> setData() ===> error : 水平物品列表组件数据为空");
    this.ItemList.array = things;
    this.#center();
  }

  clear(): void {
    this.ItemList.array = [];
  }

  protected parse(items: string): ResourceValue[] | null {
    return ResourceHelper.itemStrToValueS(items);
  }

  /** What a strip does to its cells once they show their thing. */
  protected dress(_cell: Cell): void {}

  #center(): void {
    const list = this.ItemList;
    const cell = list.cells[0];
    const content = cell ? list.array.length * (cell.width + list.spaceX) - list.spaceX : 0;
    list.x = this.isCenter && list.direction === "horizontal" ? Math.max(0, (this.width - content) / 2) : 0;
  }
}
