/*
 * Plays guides by following the hand and compares the steps passed with the chains read from the
 * tables. The first test enters as a new player and plays the opening guides. The tests after it
 * go on with that same player, from the lowest level up, so they depend on running in this order.
 * The last test looks at the tables alone.
 */
import { hooks } from "@com/config/hooks.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { JsonGuideNewSteps, JsonGuideNews } from "@content/tables/guides.ts";
import type * as battle from "@practice/areas/battle.ts";
import type * as world from "@practice/areas/map.ts";
import { game } from "@test/game.ts";
import { visibleAreaOf } from "@test/nodes.ts";
import { expect, test } from "vitest";
import { startTutorial } from "./tutorialHook.ts";

const user = () => DataManager.userValue;
const stateOf = (id: number) => DataManager.guide?.values.find((it) => it.id === id)?.state;

/** The steps from one to the end of its chain, through its stories. */
function chainOf(id: number): number[] {
  const { nextstep, jump_id } = JsonGuideNewSteps[id]!;
  // With nextstep 0 and a jump_id of 5 the chain goes on at row 5; with both 0 it ends here. Rows
  // that led back to each other would recurse without end.
  const next = nextstep || jump_id;
  return next > 0 ? [id, ...chainOf(next)] : [id];
}

const opening = [10101, 10401, 10701, 10611, 10801, 10621, 10851];
const later = Object.values(JsonGuideNews)
  .filter(({ id }) => !opening.includes(id) && id !== TutorialStep.FirstFloorFight)
  .sort((a, b) => a.oepn_level - b.oepn_level);

test("a new player who only follows the hand wins six floors and a promotion", async () => {
  game.showsLevelUps = true;
  await game.enter({ tutorial: true });
  expect(await game.follow()).toEqual(opening.flatMap(chainOf));
  expect([user().level, DataManager.officerLevel]).toEqual([7, 2]);
  for (const id of opening) expect([id, stateOf(id)]).toEqual([id, ClaimState.Ready]);
  expect(await game.differences()).toEqual([]);
});

/**
 * Set by the capture guide and read by the synthesis guide, so it is still 0 if that one runs
 * alone.
 */
let captured = 0;

test.each(later)("level $oepn_level: the guide $id is played to its end", async ({ id, oepn_level }) => {
  game.showsLevelUps = false;
  // A guide that is still open would keep its own step, and the one under test would not start.
  hooks.tutorial.hide();
  await game.player.area<typeof battle>("battle").rig({ outcome: "win" });
  await game.player.area<typeof world>("map").rigCatch(true);
  // No level may come in between, whose screen would end the guide.
  await game.player.change({ level: Math.max(oepn_level, user().level), exp: 0, maxExp: 10_000_000 });
  await game.pass(1500);
  await startTutorial(id);
  expect(await game.follow()).toEqual(chainOf(id));
  expect(stateOf(id)).toBe(ClaimState.Ready);
  if (id === TutorialStep.CaptureStart) captured = DataManager.Heros!.at(-1)!.heroValue!.pid;
  if (id === TutorialStep.SynthesisOpenFormation) expect(DataManager.getHeroByPid(captured)).not.toBeNull();
  // Ending a guide scrolls this list back to its start, so the first icon has to be in sight
  // again.
  const [firstIcon] = GlobalModel.instance.isUboThreeView()!.BottomList.cells;
  expect(visibleAreaOf(firstIcon!)).not.toBeNull();
});

test("every step belongs to a guide", () => {
  const played = new Set(Object.values(JsonGuideNews).flatMap(({ id }) => chainOf(id)));
  // Our tables don't offer the guide to a floor's card, since an earlier one teaches the same.
  const spare: number[] = [TutorialStep.FloorBoxOpen, TutorialStep.FloorBoxFight];
  // The comparison minds the order, so spare has to list its steps as TutorialStep does.
  expect(Object.values(TutorialStep).filter((it) => !played.has(it))).toEqual(spare);
});
