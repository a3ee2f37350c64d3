import { type Node, Tween } from "@engine";
import { AnimationHelper } from "./AnimationHelper.ts";

/** How the cells of a list come in. */
export type ListEntry = 0 | 1 | 10;

/** Attributes that lower something of the enemy. */
const reductions = new Set([60, 61, 62, 63, 64, 67, 68, 70, 71, 72, 73, 74, 77, 78]);

export class ControlsHelper {
  /** The sign before the value of an attribute. */
  static judgeDisplay(attributeId: number): "-" | "+" {
    return reductions.has(Number(attributeId)) ? "-" : "+";
  }

  /** Animates the cells of a list in, one after another: 0 from above, 1 from the right, 10 growing. */
  static startListAnimation(list: { readonly cellsInView: readonly Node[] }, type: ListEntry = 0): void {
    ControlsHelper.startListAnimationTab(list.cellsInView, type);
  }

  /** The same shortly after the list was shown, when it has placed its cells. Until then they are not seen. */
  static enterList(list: Node & { readonly cellsInView: readonly Node[] }): void {
    list.alpha = 0;
    const complete = (): void => ControlsHelper.startListAnimation(list);
    Tween.to(list, { alpha: 1 }, 1, { delay: 50, complete });
  }

  static startListAnimationTab(cells: readonly Node[], type: ListEntry = 0): void {
    cells.forEach((cell, i) => {
      // A cell that is still animating jumps to its position first. One that its list has placed anew is opaque.
      if (cell.alpha !== 1) finish(cell);
      const { x, y } = cell;
      // Only what moves is put back: a list that scrolls meanwhile may give the cell another place.
      const moved = type === 0 ? { y } : type === 1 ? { x } : {};
      entering.set(cell, { ...moved, scale: 1, alpha: 1 });
      const complete = (): void => finish(cell);
      cell.alpha = 0;
      if (type === 0) {
        cell.y = y - cell.height;
        Tween.to(cell, { alpha: 1, y }, 350, { ease: "strongOut", delay: 80 * i, complete });
      } else if (type === 1) {
        cell.x = x + cell.height / 2;
        Tween.to(cell, { alpha: 1, x }, 500, { ease: "strongOut", delay: 100 * i, complete });
      } else {
        cell.scale = 0.9;
        Tween.to(cell, { alpha: 1, scale: 1 }, 400, { ease: AnimationHelper.backOut, delay: 20 * i, complete });
      }
    });
  }
}

const entering = new WeakMap<Node, { x?: number; y?: number; scale: number; alpha: number }>();

function finish(cell: Node): void {
  const rest = entering.get(cell);
  if (!rest) return;
  entering.delete(cell);
  Tween.clearAll(cell);
  Object.assign(cell, rest);
}
