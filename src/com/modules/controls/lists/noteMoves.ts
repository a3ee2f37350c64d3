import { type List, type Node, noteChange, type RowOf } from "@engine";

/**
 * To be called before a list gets new entries, where a tap on one acts without asking. A tap that was meant for one entry
 * must not reach another that has moved to its place. `keyOf` tells them apart.
 */
export function noteMoves<C extends Node>(
  list: List<C>,
  next: readonly RowOf<C>[],
  keyOf: (row: RowOf<C>) => unknown,
): void {
  const hasMoved = list.array.some((it, i) => i >= next.length || keyOf(it) !== keyOf(next[i]!));
  if (hasMoved) noteChange(list);
}
