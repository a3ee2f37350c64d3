/*
 * Checks the exact route through a small maze and the cases that give an empty path.
 */
import { expect, test } from "vitest";
import { findPath } from "./pathFinder.ts";

/**
 * Indexed by row first, while a cell is given column first: [3, 4] is the last 0 of the bottom
 * row.
 */
const cells = [
  [0, 0, 0, 0],
  [1, 1, 1, 0],
  [0, 0, 0, 0],
  [0, 1, 1, 1],
  [0, 1, 0, 0],
];

test("finds a shortest way around walls, with both ends and no diagonal steps", () => {
  const path = findPath(cells, [0, 0], [0, 4]);
  expect(path.map(String)).toEqual(["0,0", "1,0", "2,0", "3,0", "3,1", "3,2", "2,2", "1,2", "0,2", "0,3", "0,4"]);
});

test("there is no way into a closed room, into a wall or off the grid", () => {
  expect(findPath(cells, [0, 0], [3, 4])).toEqual([]);
  expect(findPath(cells, [0, 0], [0, 1])).toEqual([]);
  expect(findPath(cells, [0, 0], [9, 9])).toEqual([]);
  expect(findPath(cells, [2, 2], [2, 2])).toEqual([[2, 2]]);
});
