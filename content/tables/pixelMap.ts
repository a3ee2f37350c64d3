// The map of the older home screen. Its picture is drawn from this table, so the team always walks on the roads.

import { range } from "./rows.ts";

type Cell = [column: number, row: number];

const columns = 24;
const rows = 28;
const cellSize = 56;

/** Each road runs straight from corner to corner: "column,row column,row …". The first is the loop that the team walks. */
const roads = [
  "4,7 11,7 11,10 19,10 19,16 15,16 15,20 6,20 6,14 4,14 4,7",
  "11,7 11,5",
  "19,13 23,13",
  "9,20 9,27",
  "4,11 0,11",
  "6,16 9,16 9,15",
].map((road) => road.split(" ").map((corner) => corner.split(",").map(Number) as Cell));

const isBetween = (value: number, one: number, other: number): boolean => (value - one) * (value - other) <= 0;

const isRoad = (x: number, y: number): boolean =>
  roads.some((road) =>
    road.slice(1).some((to, i) => isBetween(x, road[i]![0], to[0]) && isBetween(y, road[i]![1], to[1])),
  );

const lineOf = (y: number): string =>
  range(0, columns - 1)
    .map((x) => (isRoad(x, y) ? "0" : "1"))
    .join("");

export const JsonPixelMap = {
  1: {
    width: columns,
    height: rows,
    // One text a row: "0" on a road, "1" beside it.
    data: range(0, rows - 1)
      .map(lineOf)
      .join("|"),
    picwidth: columns * cellSize,
    picheight: rows * cellSize,
    astar: [
      [4, 11],
      [11, 7],
      [19, 13],
      [15, 18],
      [9, 20],
      [6, 15],
    ],
  },
};
