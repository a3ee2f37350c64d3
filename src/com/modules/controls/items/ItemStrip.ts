import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { Logger } from "@com/utils/Logger.ts";
import { List, View } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";

/** A row or column of rewards: the base of the strips that screens fill from a reward string of a table. */
export abstract class ItemStrip<Cell extends View<ResourceValue | null>> extends View {
  readonly ItemList: List<View<ResourceValue | null>>;
  /** Whether a tap on a thing shows its details. */
  isClick = true;
  /** Centres things that take less than the whole width. */
  isCenter = false;

  protected constructor(CellClass: new () => Cell, space: number, direction: "horizontal" | "vertical" = "horizontal") {
    super();
    this.touch = "through";
    this.ItemList = new List().of(CellClass, {
      render: (cell) => {
        cell.commitData();
        this.dress(cell);
      },
    });
    this.ItemList.direction = direction;
    if (direction === "horizontal") this.ItemList.spaceX = space;
    else this.ItemList.spaceY = space;
    this.addChild(this.ItemList).anchorTo({ left: 0, right: 0, top: 0, bottom: 0 });
  }

  protected override contentWidth(): number {
    return 490;
  }
  protected override contentHeight(): number {
    return 120;
  }

  /** Shows a list of things, or in its place those of a reward string: `kind,id,count|…`. */
  setData(
    values: readonly ResourceValue[] | null,
    itemStrs: string | null = "",
    width?: number,
    height?: number,
  ): void {
    if (width !== undefined) this.width = width;
    if (height !== undefined) this.height = height;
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

  /** Adjusts a cell after it has been filled. */
  protected dress(_cell: Cell): void {}

  #center(): void {
    const list = this.ItemList;
    const step = (list.cells[0]?.width ?? 0) + list.spaceX;
    const content = list.array.length * step - list.spaceX;
    list.left = this.isCenter ? Math.max(0, Math.floor((this.width - content) / 2)) : 0;
  }
}
