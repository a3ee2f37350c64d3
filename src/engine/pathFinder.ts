export type Cell = readonly [column: number, row: number];

/**
 * A shortest path through a grid, without diagonal steps: all cells from start to goal, both included.
 * `cells[row][column]` is 0 for a walkable cell. Empty when there is no path.
 */
export function findPath(cells: readonly (readonly number[])[], start: Cell, goal: Cell): Cell[] {
  const isFree = ([column, row]: Cell) => cells[row]?.[column] === 0;
  const key = ([column, row]: Cell) => `${column},${row}`;
  if (!isFree(start) || !isFree(goal)) return [];
  // Searched backwards, so that the steps found lead forwards.
  const next = new Map<string, Cell | null>([[key(goal), null]]);
  const reached: Cell[] = [goal];
  for (const cell of reached) {
    if (key(cell) === key(start)) break;
    const [column, row] = cell;
    const neighbours: Cell[] = [
      [column + 1, row],
      [column, row + 1],
      [column - 1, row],
      [column, row - 1],
    ];
    for (const neighbour of neighbours) {
      if (!isFree(neighbour) || next.has(key(neighbour))) continue;
      next.set(key(neighbour), cell);
      reached.push(neighbour);
    }
  }
  const path: Cell[] = [];
  for (let cell = next.has(key(start)) ? start : null; cell; cell = next.get(key(cell)) ?? null) path.push(cell);
  return path;
}
