import { readdirSync, readFileSync } from "node:fs";
import { core } from "@com/server/operations/index.ts";
import { expect, test } from "vitest";
import { allTexts } from "../content/texts/index.ts";
import { handle, refuse } from "./operations.ts";
import { testPlayer } from "./testPlayer.ts";
import { perDay } from "./world.ts";

test("what a handler changes reaches the client before the reply, and a refusal changes nothing", () => {
  const { player, ask, pushed } = testPlayer();
  const [hero] = player.own.heroes.add(10001);
  player.give("9,99901,500|9,99902,10|6,12061,3|18,1,2");
  player.update();
  pushed(core.pushResources);
  pushed(core.pushDirect);

  player.pay("9,99901,100|6,12061,1");
  hero.exp = 7;
  player.own.foods.take(1, 2);
  player.update();
  const numbers = pushed(core.pushResources).flatMap((it) => it.pushResourceList);
  expect(numbers.map(({ type, value }) => [type, value])).toEqual([["silver", "400"]]);
  expect(pushed(core.pushDirect)[0].directList.map(({ itemId, num }) => [itemId, num])).toEqual([[12061, 2]]);
  expect(pushed(core.pushHero).at(-1)!.heroList[0].exp).toBe(7);
  // What is gone is told with a count of 0.
  expect(pushed(core.pushFood).at(-1)!.foodList.map(({ foodId, num }) => [foodId, num])).toEqual([[1, 0]]);

  expect(() => player.pay("9,99901,400|9,99902,11")).toThrow("9_99902");
  expect(player.countOf(9, 99901)).toBe(400);
});
