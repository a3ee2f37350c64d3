import type { List } from "@engine";

/** How far the middle of an entry's red dot lies from its upper right corner. */
const DOT = 11;

/** The entries behind those in view. Their red dots can't be seen. */
export function beyondView(list: List): number[] {
  const end = list.localToGlobal(list.width, list.height);
  const last = list.array.findLastIndex((_, index) => {
    const cell = list.getCell(index);
    const dot = cell?.localToGlobal(cell.width - DOT, DOT);
    return dot && dot.x <= end.x && dot.y <= end.y;
  });
  return [...list.array.keys()].slice(last + 1);
}
