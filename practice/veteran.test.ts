/*
 * Makes a veteran on a player without a connection and compares the player's state with the tables
 * and the server's replies, then checks how phases are counted from the world's start.
 */
import { core } from "@com/server/operations/index.ts";
import { floorEnemies, teamPower } from "@content/tables/growth.ts";
import { expect, test } from "vitest";
import { floorOf } from "./areas/campaign.ts";
import { phaseOf } from "./clock.ts";
import { table } from "./tables.ts";
import { testPlayer } from "./testPlayer.ts";
import { makeVeteran } from "./veteran.ts";
import { World } from "./world.ts";

test("a veteran can open everything, can win the next floor, and has room in every bag", () => {
  const { player, ask } = testPlayer();
  makeVeteran(player);
  // The reverse of `hasOpened`: a row is closed while its `open_point` is above the level.
  const closed = Object.values(table("JsonOpenConditions")).filter((it) => it.open_point > player.record.level);
  expect(closed).toEqual([]);
  expect(player.record.battleNum).toBeGreaterThan(teamPower(floorEnemies(floorOf(player))));
  const { heroes, equips, halos, stones, directs } = player.own;
  const bags = [
    [heroes, ask(core.doGetHero)],
    [equips, ask(core.doGetEquip)],
    [halos, ask(core.doGetHaloList)],
    [stones, ask(core.doStone)],
    [directs, ask(core.doGetDirect)],
  ] as const;
  for (const [bag, { maxNum }] of bags) {
    expect(bag.all.length).toBeGreaterThan(10);
    expect(maxNum - bag.all.length).toBeGreaterThan(30);
  }
});

test.each([
  [0.5, { round: 0, phase: 0, secondsLeft: 30 }],
  [1.5, { round: 0, phase: 1, secondsLeft: 90 }],
  [3.5, { round: 1, phase: 0, secondsLeft: 30 }],
])("phases of one and two minutes, %d minutes after the start", (minutes, expected) => {
  const world = new World();
  // Set after the world is made, so `startedAt` stays behind: at 3.5 minutes one round of 1 + 2
  // minutes is over, and phase 0 has 30 seconds left.
  world.ahead = minutes * 60_000;
  expect(phaseOf(world, [1, 2])).toMatchObject(expected);
});
