/*
 * Taps faster than the guide points, to check that neither a claim made ahead of the hand nor a
 * second tap on the same spot throws the player off the way. The second test goes on with the game
 * that the first one entered.
 */
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep as Step } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { openedPopup } from "@com/modules/controls/popups.ts";
import { followOnce } from "@test/following.ts";
import { game } from "@test/game.ts";
import { expect, test } from "vitest";

const step = (): number => DataManager.userValue.step_point;

test("the hand leads on for a player who claims before it points, and taps on where a step has ended", async () => {
  await game.enter({ tutorial: true });
  await game.follow(Step.MapBattleWait);
  // The hero who was picked joins the lineup.
  await followOnce(game);
  await followOnce(game);
  game.showsLevelUps = true;
  await game.player.change({ level: 2 });
  await game.levelUp();
  await game.sees("CreateGiftPopup");
  GlobalModel.instance.doCreatGift();
  await game.dismiss("RewardPopup");

  while (!game.shows("upOneBtn")) await followOnce(game);
  await game.tapTwice("upOneBtn", 50);
  const pointer = () => openedPopup("GuidePopup")!.pointer;
  // The step number changes before the hand has its target, so a wait for the number alone could
  // find the way still empty and its first entry undefined.
  await game.until(() => step() === Step.NewPlayerLevelUpNext && pointer().way.length > 0);
  // A second tap on a selected hero would replace him.
  await game.tapAt(pointer().way[0]!, { times: 2 });
  await game.follow(Step.FirstFloorFight);
  // Either popup would be open if a second tap had landed on what came after its target.
  expect([game.shows("BStrongerPopup"), game.shows("HeroSelectPopup")]).toEqual([false, false]);
});

test("tapping on claims one guide's reward after the other", async () => {
  hooks.tutorial.hide();
  await game.closeAll();
  // Then the next guide begins.
  await game.drum("BtnGuideText", 400, () => /\(0\/1\)/.test(game.texts("GuideDesc").join()));
});
