/*
 * Plays fights of several kinds to their end and checks what the result screen says and where its
 * buttons lead. Usually fight() rigs the outcome, starts a battle with given prizes and returns
 * the screen's texts, while floor fights are also started from the home screen. One player is
 * entered for all tests, so floors won, the heroes last sent and the recorded outcomes carry over,
 * and the order of the tests matters.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { FIRST_FLOOR } from "@com/modules/controls/home/HomeModel.ts";
import { startTutorial } from "@com/modules/controls/tutorial/tutorialHook.ts";
import { hangup } from "@com/server/operations/index.ts";
import type * as battle from "@practice/areas/battle.ts";
import type * as campaign from "@practice/areas/campaign.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test, vi } from "vitest";

const server = () => game.player.area<typeof battle>("battle");
const floorOf = () => game.player.area<typeof campaign>("campaign").floorOf();
const finishes: (boolean | null)[] = [];

/** Everything that the result screen says, once its parts have come in. */
async function result(): Promise<string[]> {
  await game.sees("BattleResult");
  await game.pass(1000);
  return game.texts("BattleResult");
}

/**
 * Prizes are separated by | and read as kind, id and count, so 9,99902,20 is twenty of item 99902.
 * Lucky prizes have a fourth number, which is 1 for the one that the chosen card shows.
 */
async function fight(type: BattleType, outcome: "win" | "loss", prize = "", lucky = ""): Promise<string[]> {
  await server().rig({ outcome });
  await server().startFight(type, 0, prize, lucky);
  return result();
}

beforeAll(async () => {
  await game.enter({ record: { level: 30 } });
  GlobalModel.instance.subscribe("battleFinish", (isWin) => finishes.push(isWin));
});

test("a won floor tells of the next gift and leads on; a lost one is fought again", async () => {
  await server().rig({ outcome: "win" });
  const { model } = await game.screen("HangupThree");
  // Swallows one request for the next floor, so home keeps the record of the floor just won and
  // NextFloor can't lead on yet. Sending the same request again below brings the record, and the
  // fight that was waiting starts without another tap.
  const ask = vi.spyOn(model, "doGetHangupFloorInfo").mockReturnValueOnce();
  await game.tap("BtnNewEvent");
  await result();
  // The next floor isn't known yet.
  await game.tap("NextFloor", { times: 2 });
  expect(game.shows("BattleResult")).toBe(true);
  model.doGetHangupFloorInfo(...ask.mock.lastCall!);
  await game.gone("BattleResult");
  // This is the second win, one floor past FIRST_FLOOR: 5 - (1 % 5) leaves 4 floors to the gift.
  // The first win shows no gift line, as its count is 0.
  expect(await result()).toEqual(expect.arrayContaining(["战利品", "4关"]));

  await server().rig({ outcome: "loss" });
  // This floor's story comes before the next fight.
  await game.tap("NextFloor");
  await game.tap("DialoguePopup/Skip");
  await game.tap("再战");
  await game.gone("BattleResult");
  // Two wins make floor 2. Four fights were sent, the last by the button after the defeat, but it
  // is still running, so there are three outcomes.
  expect([await floorOf(), game.sent(hangup.hangupFloorFight), finishes]).toEqual([2, 4, [true, true, false]]);
});

test("advice after a defeat leaves the battle and leads where it says", async () => {
  await server().rig({ outcome: "win" });
  await game.tap("挑战下一关");
  await game.gone("BattleResult");
  await result();
  await game.tap("Confirm");
  expect(await floorOf()).toBe(3);

  await fight(BattleType.Hangup, "loss");
  await game.tap("穿戴更好的装备");
  await game.screen("Formation");
  expect(GlobalModel.instance.isBattle).toBe(false);
});

test("a duel leads on to the idle campaign, whose fight goes on with the same heroes", async () => {
  // The way to the campaign needs heroes from an earlier floor fight, which the tests above have
  // sent.
  await fight(BattleType.Arena, "win");
  await game.tap("IdleFloor");
  await game.gone("BattleResult");
  expect(await result()).toContain("战利品");
  expect(GlobalModel.instance.battleType).toBe(BattleType.Hangup);
  await game.tap("Confirm");
});

test("from the things that were won a way leads out of the battle, once there is nothing left to choose", async () => {
  const follow = async (way: string): Promise<void> => {
    await game.tap("RewardList/0");
    await game.tap(`WayIntroductionPopup/${way}`);
  };
  await fight(BattleType.MapBoss, "win", "6,12071,1");
  await follow("竞技场");
  await game.screen("Arena");
  await game.gone("WayIntroductionPopup");
  expect(GlobalModel.instance.isBattle).toBe(false);

  await fight(BattleType.CrossServiceArena, "win", "6,12071,1", "6,12077,10,0|9,99902,88,1|9,99901,500,0");
  await follow("挂机闯关");
  // While no card is turned, the way out is refused and its popup stays open; after Reward1 the
  // same way leaves the battle.
  await game.sees(text("result_pickone"));
  await game.dismiss("WayIntroductionPopup");
  await game.tap("Reward1");
  await follow("挂机闯关");
  await game.gone("BattleResult");
  await game.fight();
});

test("rewards are added up, and the screen closes by itself", async () => {
  const texts = await fight(BattleType.Arena, "win", "9,99902,20|6,12077,0|9,99902,30");
  // 20 and 30 of the same item become 50, and the item with a count of 0 is dropped, so its name
  // must not turn up among the matches.
  expect(texts.filter((it) => /元宝|数量|升星石/.test(it)).sort()).toEqual(["元宝", "数量：50"]);
  finishes.length = 0;
  // Together with the second spent in result() this passes the default 3 seconds. The list was
  // emptied while the screen was up, so the outcome is reported on leaving.
  await game.pass(2500);
  expect([game.shows("BattleResult"), finishes]).toEqual([false, [true]]);
});

test("a replay ends on the report, with the winner on the left", async () => {
  await fight(BattleType.Arena, "loss");
  await game.tap("Replay");
  await game.reads("EndLabel", "防守方胜利");
  await game.reads("DefName", DataManager.userValue.nickname!);
  await game.gone("BattleResult");
});

test("the winner of the cross-server arena turns one card before leaving", async () => {
  await fight(BattleType.CrossServiceArena, "win", "", "6,12077,10,0|9,99902,88,1|9,99901,500,0");
  await game.tapAt({ x: 320, y: 40 });
  // Neither the tap on the background nor the wait may close the screen before a card is chosen.
  await game.pass(6000);
  await game.tap("Reward3");
  await game.tap("Reward1");
  await game.pass(1000);
  const captions = await Promise.all([1, 2, 3].map((card) => game.read(`Reward${card}/RewardName`)));
  // Reward3 was tapped first and gets the prize marked 1; the others fill the remaining cards in
  // order, and the later tap on Reward1 changes nothing.
  expect(captions).toEqual(["升星石x10", "银币x500", "元宝x88"]);
  await game.tap("Confirm");
  await game.gone("BattleResult");
});

test("fights on the map show experience and silver apart, and wait for the player", async () => {
  const prize = "9,99901,300|9,99911,50|6,12077,2";
  const boss = await fight(BattleType.MapBoss, "win", prize, "6,12077,1|9,99901,20");
  // Silver adds up across both lists, 300 + 20, and so does the item, 2 + 1.
  expect(boss).toEqual(expect.arrayContaining(["+50", "320", "数量：3"]));
  await game.pass(6000);
  await game.tap("Confirm");

  expect(await fight(BattleType.Catch, "win", prize)).toContain("招 降");
  await game.tap("Catch");
  await game.gone("BattleResult");
  expect(await fight(BattleType.Catch, "loss")).not.toContain("招 降");
  await game.tap("Confirm");
});

test("a guide that begins during a floor's story comes in place of the next fight", async () => {
  await server().rig({ outcome: "win" });
  const row = DataManager.getJsonItem("JsonHangupDrop", FIRST_FLOOR + (await floorOf()))!;
  Object.assign(row, { desc_front: "1#10010#杀！", desc_after: "1#10010#好！" });
  await game.tap("BtnNewEvent");
  await game.tap("DialoguePopup/Skip");
  await game.tap("NextFloor");
  await game.sees("DialoguePopup");
  const sent = game.sent(hangup.hangupFloorFight);
  void startTutorial(TutorialStep.HaloOpenTab);
  await game.tap("DialoguePopup/Skip");
  await game.sees("GuidePopup/GuideInfoBox");
  // The guide was pending when the story closed, so the fight that waited for it was dropped.
  expect(game.sent(hangup.hangupFloorFight)).toBe(sent);
  hooks.tutorial.hide();
});
