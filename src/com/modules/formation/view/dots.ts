import type { Node } from "@engine";

/** Keeps the first red dot of a row as it is and makes the others small, so that it leads the eye to one thing. */
export function leadByOne(dots: readonly Node[]): void {
  const lit = dots.filter((it) => it.visible && it.parent?.visible);
  for (const [i, dot] of lit.entries()) {
    // They shrink towards the lower left, where the thing that they mark is.
    Object.assign(dot, { anchorX: 0, anchorY: 1, scale: i === 0 ? 1 : 0.5 }).anchorTo({});
  }
}
