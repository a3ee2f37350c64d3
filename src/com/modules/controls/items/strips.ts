import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GoodsItemRender } from "./GoodsItemRender.ts";
import { GoodsItemRender2 } from "./GoodsItemRender2.ts";
import { GoodsItemRender3 } from "./GoodsItemRender3.ts";
import { GoodsItemRender4 } from "./GoodsItemRender4.ts";
import { GoodsItemRender7 } from "./GoodsItemRender7.ts";
import { ItemStrip } from "./ItemStrip.ts";
import { fitGrid, gridHeight } from "./rewardGrid.ts";

// The strips differ in their cells. Those of tiles show a thing as often as the string names it, the others add it up.

/** A row of tiles. */
export class HItemListRender extends ItemStrip<GoodsItemRender> {
  /** Width of a tile including its spacing; 0 keeps the default. */
  isWins = 0;
  isheight = 110;

  constructor() {
    super(GoodsItemRender, 20);
  }

  protected override parse(items: string): ResourceValue[] | null {
    return ResourceHelper.itemStrToValue(items);
  }

  protected override dress(cell: GoodsItemRender): void {
    cell.IsShow = this.isClick;
    if (this.isWins === 0) return;
    cell.size(this.isWins, this.isheight);
    cell.BoxWin.width = this.isWins;
    cell.Name.width = this.isWins - 10;
  }
}

/** The same without names. */
export class HItemListRender2 extends HItemListRender {
  protected override dress(cell: GoodsItemRender): void {
    super.dress(cell);
    cell.Name.text = "";
  }
}

/** The rewards of a step on a track. */
export class HItemListRender3 extends ItemStrip<GoodsItemRender2> {
  /** The step is locked: the names are grey. */
  isSock = false;
  /** The step is claimed: the cells show the stamp. */
  isState = false;

  constructor() {
    super(GoodsItemRender2, 20);
  }

  protected override dress(cell: GoodsItemRender2): void {
    cell.IsShow = this.isClick;
    cell.isSock = this.isSock;
    cell.isState = this.isState;
  }
}

/** A row of names with counts. */
export class HItemListRender4 extends ItemStrip<GoodsItemRender3> {
  constructor() {
    super(GoodsItemRender3, 0);
  }

  protected override dress(cell: GoodsItemRender3): void {
    cell.IsShow = this.isClick;
  }
}

/** A grid of tiles with their names and counts. It takes the size that they need. */
export class HItemListRender5 extends ItemStrip<GoodsItemRender4> {
  constructor() {
    super(GoodsItemRender4, 0, "vertical");
  }

  override setData(values: readonly ResourceValue[] | null, itemStrs: string | null = ""): void {
    super.setData(values, itemStrs);
    fitGrid(this, this.ItemList.array.length);
    this.height = gridHeight(this.ItemList.array.length);
  }
}

/** A row of small names with counts. */
export class HItemListRender6 extends ItemStrip<GoodsItemRender7> {
  override isClick = false;

  constructor() {
    super(GoodsItemRender7, 0);
  }

  protected override dress(cell: GoodsItemRender7): void {
    cell.IsShow = this.isClick;
  }
}
