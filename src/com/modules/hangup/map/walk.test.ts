/*
 * Checks the order of cells, the facings and the file of followers of a walk on a grid of one row,
 * then takes the real table's map through the same walk and checks how its picture is held at the
 * corners. Each walk is stepped by hand, without timers or figures, so the digits can be compared
 * exactly.
 */
import { GameConfig } from "@com/config/GameConfig.ts";
import { JsonPixelMap } from "@content/tables/pixelMap.ts";
import type { Cell } from "@engine";
import { expect, test } from "vitest";
import { MapGeometry } from "./MapGeometry.ts";
import { WayPointWalk } from "./WayPointWalk.ts";

/** A road of four cells, and one cell that is cut off from it. */
const grid = [[0, 0, 0, 0, 1, 0]];
const walkOf = (columns: number[]) =>
  new WayPointWalk(
    grid,
    columns.map((x): Cell => [x, 0]),
  );

test.each([
  ["begins at the second way point, and takes each only once", [0, 1, 3], "1123210123"],
  ["skips a way point without a route", [0, 1, 5, 3], "1123210123"],
  ["skips one in a rock, and one where it stands", [0, 1, 4, 1, 3], "1123210123"],
  ["begins elsewhere if its start is cut off", [0, 5, 2], "2210121012"],
  ["stands if no way points are joined", [0, 5], ""],
  ["stands without way points", [], ""],
])("the walk %s", (_, columns, cells) => {
  const walk = walkOf(columns);
  // The first digit comes twice because the first leg still holds its own starting cell: with 0,
  // 1, 3 the leg is 1, 2, 3, and the return to 0 adds 2, 1, 0. A walk that stands yields
  // undefined, which join turns into nothing.
  expect(Array.from({ length: 10 }, () => walk.step()[0]?.cell[0]).join("")).toBe(cells);
});

test("followers join one by one and tread in the leader's steps, facing as the leader did", () => {
  const walk = walkOf([3, 0]);
  const steps = Array.from({ length: 12 }, () => walk.step());
  expect(steps.map((it) => it.length).slice(0, 8)).toEqual([1, 2, 3, 4, 5, 6, 7, 7]);
  // Step 11 lists the leader's records of steps 11 back to 5, seven in all.
  expect(steps[11]).toEqual(
    steps
      .slice(5)
      .reverse()
      .map(([leader]) => leader),
  );
  expect(steps.map(([leader]) => leader!.direction).join("")).toBe("111113331113");
});

test("the game's map leads past all its way points, and always covers the viewport", () => {
  const map = new MapGeometry(JsonPixelMap[1]);
  const walk = new WayPointWalk(map.cellArr, map.mapAstarArr);
  const cells = Array.from({ length: 70 }, () => walk.step()[0]!.cell);
  expect(cells).toEqual(expect.arrayContaining(map.mapAstarArr));
  const { picwidth, picheight, width, height } = map.mapXml;
  expect(map.getPositionByXYAstar([0, 0])).toEqual({ x: 0, y: 0 });
  const far = { x: 640 - picwidth, y: GameConfig.gameHeight - 150 - picheight };
  expect(map.getPositionByXYAstar([width - 1, height - 1])).toEqual(far);
});
