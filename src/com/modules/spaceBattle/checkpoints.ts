// A layer's checkpoints stand in rows, which are centred on one another. The way leads from row to row.

const rows = [[1], [2, 3], [4, 5, 6], [7, 8], [9, 10, 11], [12, 13], [14, 15, 16], [17, 18], [19]];

export const checkpoints: readonly number[] = rows.flat();

/** A checkpoint's row, from 0, and how many places it lies to the right of the middle. */
export function placeOf(checkpoint: number): { row: number; side: number } {
  const row = rows.findIndex((it) => it.includes(checkpoint));
  const beside = rows[row] ?? [];
  return { row, side: beside.indexOf(checkpoint) - (beside.length - 1) / 2 };
}

/** The checkpoints that can be entered from one: its neighbours in the next row. */
export function nextOf(checkpoint: number): number[] {
  const { row, side } = placeOf(checkpoint);
  if (row < 0) return [];
  return (rows[row + 1] ?? []).filter((it) => Math.abs(placeOf(it).side - side) < 1);
}

/** A checkpoint's key in `JsonSpaceBattle`; layers count from 1. */
export const keyOf = (checkpoint: number, layer: number): number => checkpoint + (layer - 1) * checkpoints.length;
