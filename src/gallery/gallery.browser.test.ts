import { stage } from "@engine";
import { game } from "@test/game.ts";
import { beforeAll, beforeEach, test } from "vitest";
import { boot } from "./boot.ts";
import { entries } from "./entries.ts";
import { clearStage, sceneNames, showScene } from "./show.ts";

beforeAll(() => boot());
beforeEach(clearStage);

test.for(entries)("the entry $name shows without a problem", async ({ show }) => {
  // One entry shows what becomes of a figure that does not exist.
  game.allow(/10404/);
  await show(stage);
  await game.settle(400);
});

test.for(sceneNames)("the scene %s is built, and has all its pictures and texts", async (name) => {
  // Its view fills them in.
  game.allow(/shows ".*\{\d\}/s);
  await showScene(name);
  await game.settle(0);
});
