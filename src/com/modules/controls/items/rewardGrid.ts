import { clamp } from "@com/utils/Mathf.ts";
import type { Node } from "@engine";

/** The size of a `GoodsItemRender4`. */
const TILE = { width: 120, height: 142 };
const COLUMNS = 4;
/** A part of the next row shows that there is more. */
const MOST_ROWS = 3.5;

/** The height of a grid of so many rewards; a longer one scrolls. */
export const gridHeight = (count: number): number => clamp(Math.ceil(count / COLUMNS), 1, MOST_ROWS) * TILE.height;

/** Makes a centred list as wide as its rewards need, so that a few stand in the middle. */
export function fitGrid(list: Node, count: number): void {
  list.width = clamp(count, 1, COLUMNS) * TILE.width;
}
