/*
 * Checks who leads floors of the campaign's stories, and that power grows over the late floors
 * without sudden jumps. It also holds the tower's table to the enemies it describes.
 */
import { expect, test } from "vitest";
import { FLOORS, floorEnemies, teamPower } from "./growth.ts";
import { people } from "./heroes.ts";
import { JsonTower, towerEnemies } from "./modes.ts";
import { range } from "./rows.ts";

const names = (floor: number) => floorEnemies(floor).map(({ heroId }) => people.find(({ id }) => id === heroId)?.name);

test("the enemy of a story leads its floor", () => {
  const leaders = { 5: "管亥", 10: "张梁", 30: "张角", 75: "吕布", 100: "董卓", 400: "曹操", 500: "孟获" };
  for (const [floor, name] of Object.entries(leaders)) expect(names(Number(floor))[0]).toBe(name);
});

test("enemies grow to the last floor, and the tower says how strong its are", () => {
  const powers = [600, 900, 1200, 1500, 1800, 2000].map((floor) => teamPower(floorEnemies(floor)));
  expect(powers).toEqual(powers.toSorted((a, b) => a - b));
  expect(powers.at(-1)).toBeGreaterThan(1.5 * powers[2]);
  for (const [floor, { recommend, image }] of Object.entries(JsonTower)) {
    const enemies = towerEnemies(Number(floor));
    expect([floor, enemies[0].heroId, recommend >= teamPower(enemies)]).toEqual([floor, image, true]);
    expect(image).not.toBe(JsonTower[Number(floor) + 1]?.image);
  }
});

test("every floor is manned, and a change of army makes no floor much easier or harder", () => {
  const powers = range(0, FLOORS).map((floor) => teamPower(floorEnemies(floor)));
  // The logarithm treats rise and fall alike: a floor fails with more than double or less than
  // half the power of the one before. Floor 0 has no predecessor, so the comparison starts at 1.
  const jumps = range(1, FLOORS).filter((floor) => Math.abs(Math.log(powers[floor] / powers[floor - 1])) > Math.log(2));
  expect(jumps).toEqual([]);
});
