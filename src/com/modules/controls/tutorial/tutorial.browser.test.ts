/*
 * Runs guide chains and stories in a live test game, with small handlers registered by the tests
 * in place of the real ones. Control passes from row to row of JsonGuideNewSteps, which the tests
 * patch in place, while step_point holds the pending step and 0 stands for none. The tests share
 * one signed-in player, so patched rows and registered handlers last into later tests and their
 * order matters. The arena cases at the end stand apart: they call a plain function with made-up
 * rows.
 */
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, type TutorialStep } from "@com/data/tutorial.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { battleView, record } from "@com/modules/battle/replays.fixture.ts";
import { battle } from "@com/server/operations/adventures.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test, vi } from "vitest";
import { GuidePopup } from "./GuidePopup.ts";
import { stepHandlers } from "./stepHandlers.ts";
import { arenaOpponent } from "./steps/modes.ts";
import { resumeTutorial, startTutorial } from "./tutorialHook.ts";

const step = (): number => DataManager.userValue.step_point;
const rowOf = (id: number) => DataManager.getJsonItem("JsonGuideNewSteps", id)!;
const home = () => game.screen("HangupThree");

/**
 * The start isn't awaited. startTutorial writes the step before its first await, so a 0 left by an
 * earlier guide can't end the wait; a 0 seen here means that this guide is already over.
 */
async function start(id: number): Promise<void> {
  void startTutorial(id);
  await game.until(() => hooks.tutorial.isShown() || step() === 0);
}

beforeAll(async () => {
  await game.enter({ record: { level: 30 } });
  // Emptied in place, because the overlay's code shares this very object. From here on a step has
  // a handler only if a test gives it one.
  for (const id of Object.keys(stepHandlers)) delete stepHandlers[Number(id)];
});

test("a chain points, describes, and hands over to the story, which starts the next guide", async () => {
  const { BtnFast } = await home();
  Object.assign(rowOf(10101), { tips: "点这里", nextstep: 10103 });
  Object.assign(rowOf(10192), { jump_id: 10301 });
  // The bar splits the text into two sentences, and each needs a tap of its own before the guide
  // goes on.
  Object.assign(rowOf(10103), { desc: "2#第一句|1#第二句", nextstep: 10105 });
  stepHandlers[10101] = (guide) => guide.wait(100, () => guide.playHand({ at: () => BtnFast }));
  stepHandlers[10103] = (guide) => guide.playDesc();
  stepHandlers[10105] = (guide) => guide.nextGuide();
  stepHandlers[10301] = (guide) => guide.playHand({ at: () => BtnFast });
  await start(10101);
  await game.sees(rowOf(10101).tips);
  expect(GuidePopup.current()!.CloseRed.visible).toBe(false);
  await game.tap("BtnFast");
  await game.sees("HangupThreeFastView");
  GuidePopup.current()!.openHangupView();
  await game.gone("HangupThreeFastView");
  // Tapping the target hasn't moved the chain on, so the step is advanced by hand; 10103 then
  // speaks its first sentence.
  advanceTutorialAt(10101 as TutorialStep);
  await game.sees("第一句");
  await game.tap("GuidePopup/GuideBox");
  await game.sees("第二句");
  await game.tap("GuidePopup/GuideBox");

  await game.reads("Name1", "刘备");
  await game.tap("DialoguePopup/Bg");
  await game.reads("DialogueContent", "黄巾四起，百姓流离，备愿与诸位共扶汉室！");
  await game.tap("DialogueFrame");
  await game.reads("Name2", "关羽");
  await game.tap("Skip");
  await game.reads("DialogueContent", rowOf(10192).desc);
  await game.tap("DialogueFrame");
  await game.sees("CloseRed");
  expect(step()).toBe(10301);
  await game.tap("CloseRed");
  expect([step(), hooks.tutorial.isShown()]).toEqual([0, false]);
});

test("a step without a row, a handler or a target ends the tutorial and frees the lists", async () => {
  const { TopList } = await home();
  // Set to true first, so that the last check shows whether the lock from step 10401 was taken off
  // again.
  TopList.scrollEnable = true;
  stepHandlers[99999] = (guide) => guide.playHand({ at: () => TopList });
  stepHandlers[10401] = (guide) => {
    guide.lockList(TopList);
    guide.playHand({ at: () => null });
  };
  // Each id lacks one thing: 99999 has a handler but no row, 10204 a row but no handler, and 10401
  // a handler whose target stays null.
  for (const id of [99999, 10204, 10401]) {
    await start(id);
    await game.until(() => step() === 0 && !hooks.tutorial.isShown());
  }
  expect(TopList.scrollEnable).toBe(true);
});

test("a saved step of the first guides is resumed, a later one forgotten", async () => {
  // Without this handler the resumed step would end at once and read 0, just like a forgotten one.
  stepHandlers[10202] = (guide) => guide.pause();
  for (const [saved, resumed] of [
    [10201, 10202],
    [10500, 0],
  ] as const) {
    DataManager.userValue.step_point = saved;
    resumeTutorial();
    await game.pass(500);
    expect(step()).toBe(resumed);
    // An overlay left open would make the next resumeTutorial return before it looks at the saved
    // step.
    hooks.tutorial.hide();
  }
});

test("a story replays a battle, which can be skipped, and goes on after it", async () => {
  const { battleKey } = await record(game, BattleType.Arena, 0, 1);
  // Without a picture the story can be closed by a tap beside its frame.
  Object.assign(rowOf(10191), { background: "" });
  // Both nextstep and skip name 10191, so the same story follows whether the battle is watched to
  // its end or skipped.
  Object.assign(rowOf(10204), { gtype: 3, desc: battleKey, nextstep: 10191, skip: 10191 });
  await game.open("DialoguePopup", 10204);
  await game.until(() => battleView().playback?.isStarted, "for the battle to begin");
  await game.tap("DialoguePopup/Skip");
  await game.dismiss("BattleResult");
  await game.reads("Name1", "刘备");
  expect([step(), DataManager.dialogue]).toEqual([10191, false]);
  await game.tap("DialoguePopup/Close");

  // The server no longer has the record.
  game.allowRefusal(battle.CheckBattleRecord);
  // Only the key changes. The row still leads to 10191, so the story has somewhere to go when the
  // battle can't be fetched.
  Object.assign(rowOf(10204), { desc: "8_lost" });
  await game.open("DialoguePopup", 10204);
  await game.reads("Name1", "刘备");
  await game.tap("DialoguePopup/Close");
});

test("a story that is closed leaves no step pending and no fight waiting; one that is skipped leads on", async () => {
  await game.open("DialoguePopup", 10191);
  await game.tap("DialoguePopup/Close");
  expect(step()).toBe(0);
  const { model, challenge } = await home();
  // Puts a story in front of the fight on the player's present floor, so BtnNewEvent has to play
  // it first.
  Object.assign(DataManager.getJsonItem("JsonHangupDrop", model.floor!)!, { desc_front: rowOf(10191).desc });
  const fight = vi.spyOn(model, "doHangupFloorFight").mockReturnValue();
  await game.tap("BtnNewEvent");
  await game.tap("DialoguePopup/Close");
  expect(challenge.awaited).toBeNull();
  // The story still counts as unseen, which is why the second tap on BtnNewEvent brings it up
  // again.
  expect(DataManager.initialDialogue).toBe(true);
  expect(fight).not.toHaveBeenCalled();
  await game.tap("BtnNewEvent");
  await game.tap("Skip");
  expect(fight).toHaveBeenCalledOnce();
});

// Columns: two rows of rank and state, the player's own rank, then the expected row index and
// button. From rank 20, rank 11 can be reached but rank 7 can't, so row 0 is picked; from rank 12
// both can, and the later row wins.
test.each([
  ["the one above", [5, 1], [6, 0], 6, [0, "ChallengeButton"]],
  ["the one below the first", [1, 0], [2, 2], 1, [1, "AllChallengeButton"]],
  ["none who is out of reach", [11, 1], [7, 1], 20, [0, "ChallengeButton"]],
  ["the last within reach", [11, 1], [7, 1], 12, [1, "ChallengeButton"]],
])("in the arena the hand picks %s", (_, first, second, ownRank, picked) => {
  const rows = [first, second].map(([rank = 0, state = 0]) => ({ rank, state }));
  expect(arenaOpponent(rows, ownRank)).toEqual(picked);
});
