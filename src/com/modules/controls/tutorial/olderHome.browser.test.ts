/*
 * Enters once, follows the hand through the first guides on the older home screen, then starts the
 * guide to the tasks directly and checks that it ends on the Mission screen.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { game } from "@test/game.ts";
import { expect, test } from "vitest";
import { startTutorial } from "./tutorialHook.ts";

test("the first guides also lead through the older home screen", async () => {
  game.showsLevelUps = true;
  await game.enter({ tutorial: true });
  await game.follow();
  expect([DataManager.userValue.level, DataManager.officerLevel]).toEqual([7, 2]);
  // Here the tasks have no button of their own.
  void startTutorial(TutorialStep.MissionOpen);
  await game.follow();
  await game.screen("Mission");
});
