import { stage } from "@engine";
import { afterEach } from "vitest";
import { GameDriver } from "./GameDriver.ts";
import { problems } from "./problems.ts";

/**
 * The driver of a browser test:
 *
 *     beforeAll(() => game.enter({ veteran: true }));
 *
 *     test("a mop-up brings its income", async () => {
 *       await game.tap("BtnFast");
 *       await game.reads("CostNum", "免费");
 *       await game.tap("BtnMopup");
 *       await game.dismiss("RewardPopup");
 *     });
 *
 * A test fails at any uncaught error, console error or warning, refused request, missing file, and missing or broken text.
 */
export const game = new GameDriver();

afterEach(async ({ task }) => {
  // After a failure, the later tests of the file seldom get far.
  if (task.result?.state === "fail") game.timeout = 40_000;
  try {
    // One frame shows whether all that is on the stage can be drawn.
    stage.render();
    await game.answered();
    game.check();
  } finally {
    problems.allowNothing();
  }
});
