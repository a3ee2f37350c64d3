/** Sorts by several numbers, each from high to low. They are worked out once a row; equal rows keep their order. */
export function highestFirst<Row>(rows: readonly Row[], keysOf: (row: Row) => readonly number[]): Row[] {
  return rows
    .map((row) => ({ row, keys: keysOf(row) }))
    .sort((a, b) => {
      for (let i = 0; i < a.keys.length; i++) if (a.keys[i] !== b.keys[i]) return b.keys[i]! - a.keys[i]!;
      return 0;
    })
    .map((it) => it.row);
}
