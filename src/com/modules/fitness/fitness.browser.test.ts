/*
 * Trains one account through the window that Formation opens, and checks what is shown, the red
 * dot and the requests sent. The tests share that account and must run in order: the count of
 * upgrade requests runs on from test to test, from 3 to 4, 5 and 6.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { fitness } from "@com/server/operations/heroes.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

const power = async () => Number((await game.player.record()).battleNum);

beforeAll(() => game.enter({ record: { level: 30, floorStar: 5 }, goods: "9,99901,900000" }));

test("without the silver for a level nothing is marked, whatever the stars", async () => {
  const { silver } = DataManager.userValue;
  await game.open("Formation");
  await game.sees("AnimFitness");
  // The five stars still cover the first cost of 1, so silver alone decides here.
  await game.player.change({ silver: "10" });
  await game.gone("AnimFitness");
  await game.player.change({ silver: String(silver) });
  await game.sees("AnimFitness");
  expect(await game.wrongDots()).toEqual([]);
});

test("one tap trains until the stars run out, and the power rises", async () => {
  const before = await power();
  await game.open("Formation");
  await game.sees("AnimFitness");
  await game.tap("BtnFitness");
  await game.reads("TurnOff", "当前习武：0阶");
  await game.reads("XuText", "1/5");
  expect(DataManager.userValue.ext_icon[RedSlot.Fitness]).toBe(1);
  await game.tap("But");
  // Lands inside the first step, whose slide alone takes 500 ms, so the fresh state arrives while
  // the series is running and must not break it off.
  await game.pass(200);
  // On the hour, the window asks for its state again.
  GlobalModel.instance.outdate();
  // Stars are compared with the cost, not spent: after three levels the next one costs 7, and the
  // 5 stars are still there.
  await game.reads("XuText", "7/5");
  await game.reads("Life/Now", "65");
  expect(game.sent(fitness.fitnessUpgrade)).toBe(3);
  expect(DataManager.userValue.ext_icon[RedSlot.Fitness]).toBe(0);
  expect(await power()).toBeGreaterThan(before);
});

test("the window opens again, and training ends at the top level", async () => {
  await game.tap("FitnessModule/BtnClose");
  // One level below the top, with stars and silver to spare, so only the top itself can end the
  // series.
  await game.player.change({ fateLv: 626, floorStar: 5000, silver: "2000000000" });
  await game.tap("BtnFitness");
  await game.reads("TurnOff", "当前习武：626阶");
  await game.tap("But");
  await game.sees("topText");
  // Long enough for the slide to end and for a further request, if there were one, to be counted.
  await game.pass(1500);
  expect(game.sent(fitness.fitnessUpgrade)).toBe(4);
});

test("a refused or lost step ends the series and frees the button; without silver a way leads to more", async () => {
  await game.tap("FitnessModule/BtnClose");
  await game.player.change({ fateLv: 0, floorStar: 3 });
  await game.tap("BtnFitness");
  await game.reads("TurnOff", "当前习武：0阶");
  await game.disturb({ kind: "refuse", on: "16-2" });
  await game.tap("But");
  await game.pass(1500);
  expect(game.sent(fitness.fitnessUpgrade)).toBe(5);
  await game.disturb({ kind: "lose", on: "16-2" });
  await game.tap("But");
  // The level rises although the answer was lost, yet no second step may follow.
  await game.reads("TurnOff", "当前习武：1阶");
  await game.pass(1500);
  expect(game.sent(fitness.fitnessUpgrade)).toBe(6);

  await game.player.change({ silver: "0" });
  await game.tap("But");
  await game.tap("DropForwardAlert/IconList/0");
  await game.gone("FitnessModule");
  // Without silver the tap opens the way to more and sends nothing.
  expect(game.sent(fitness.fitnessUpgrade)).toBe(6);
});
