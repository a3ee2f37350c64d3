import { DataManager } from "@com/data/DataManager.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { BattleBodyArmyRender } from "@com/modules/controls/battle/army/BattleBodyArmyRender.ts";
import type { HangupThreeView } from "@com/modules/hangupThree/HangupThreeView.ts";
import { battle } from "@com/server/operations/adventures.ts";
import { BattleRewardResponse } from "@generated/proto/com/modules/battle/data/vo.ts";
import type * as area from "@practice/areas/battle.ts";
import { game } from "@test/game.ts";
import { beforeAll, beforeEach, expect, onTestFinished, test } from "vitest";
import { battleView, hpOf } from "./replays.fixture.ts";

const server = game.player.area<typeof area>("battle");
/** A floor on which the veteran's fight lasts a few rounds. */
const HARD = 150;
let home: HangupThreeView;
let finished: (boolean | null)[] = [];

beforeAll(async () => {
  await game.enter({ veteran: true });
  home = await game.screen("HangupThree");
  GlobalModel.instance.subscribe("battleFinish", (isWin) => finished.push(isWin));
});
beforeEach(() => {
  finished = [];
});

/** Watches the battle to its result, which must agree with the server's, and leaves it. */
async function watch(): Promise<void> {
  await game.sees("BattleResult");
  const { shown, real } = hpOf(await server.outcomeOf(battleView().model.BattleKey));
  expect(shown).toEqual(real);
  await game.fight();
}

async function startManual(): Promise<string> {
  battleView().controls.isAuto = false;
  const key = await server.startFight(BattleType.Hangup, HARD);
  await game.sees("SkillBox");
  return key;
}

async function challengeFloor(): Promise<void> {
  await game.tap("BtnNewEvent");
  await game.until(() => game.shows("DialoguePopup") || battleView().field);
  if (game.shows("DialoguePopup")) await game.tap("DialoguePopup/Skip");
}

test("a floor is fought from the home screen to its result, and then the next one", async () => {
  const floor = home.model.floor!;
  await server.rig({ outcome: "win" });
  await challengeFloor();
  await game.reads("RoundLabel", /^回合 1\//);
  expect(game.shows(home)).toBe(false);
  await game.tap("BtnSpeed");
  await game.reads("BtnSpeed", "X3");
  await game.tap("BtnViewBattle");
  await game.reads("JfBattNum", /总伤害 [1-9]/);
  // The level-up screen makes way for the next fight.
  game.showsLevelUps = true;
  await game.player.change({ level: DataManager.userValue.level + 1, exp: 0 });
  await game.tap("BattleResult/NextFloor");
  await game.reads("BtnSpeed", "X3");
  await watch();
  await game.levelUp();
  game.showsLevelUps = false;
  await game.until(() => home.model.floor === floor + 2);
  expect([finished, game.shows(home)]).toEqual([[true, true], true]);
  await server.rig({ outcome: null as never, seed: 3 });
});

test("by hand a skill is aimed by a tap or a drag, and auto play takes over at once", async () => {
  const before = game.sent(battle.playerOperateBattle);
  const sent = (): number => game.sent(battle.playerOperateBattle) - before;
  const target = () => battleView().field!.fighters.findLast(({ unit }) => unit.SelectBg.skin.includes("target"))!;
  await startManual();
  await game.tap("SkillIcon1");
  await game.sees("怒气不足");
  await game.tap("Hero1_1");
  await game.sees("不能选择这个目标");
  // The player may think for as long as they like.
  await game.later({ minutes: 2 });
  expect(sent()).toBe(0);

  const aimed = target();
  const { hp } = aimed;
  await game.tap(aimed.unit, { times: 2 });
  expect(sent()).toBe(1);
  await game.until(() => aimed.hp < hp);
  await game.until(target);
  await game.drag("SkillIcon0", target().unit);
  expect(sent()).toBe(2);
  await game.gone("SkillBox");
  await game.sees("SkillBox");
  await game.tap("BtnAuto");
  expect(sent()).toBe(3);
  await watch();
});

test("a turn that the server plays is over, and the result is claimed once, at the end", async () => {
  const requests = [battle.initReceive, battle.skipBattle];
  const before = requests.map((it) => game.sent(it));
  await startManual();
  await game.pass(6000);
  await server.takeOver();
  await game.sees("BattleResult");
  const [claims, skips] = requests.map((it, i) => game.sent(it) - before[i]!);
  // The result may have come by itself.
  expect([claims! <= 1, skips]).toEqual([true, 0]);
  expect(game.shows("SkillBox")).toBe(false);
  await game.fight();
  battleView().controls.isAuto = true;
});

test("a turn without a skill to choose leads to the result", async () => {
  const skills = DataManager.getJson("JsonSkill")!;
  onTestFinished(() => {
    DataManager.addJson("JsonSkill", skills);
    battleView().controls.isAuto = true;
  });
  DataManager.addJson("JsonSkill", {});
  await startManual();
  await game.later({ minutes: 1 });
  await game.tap("BattleResult/Confirm");
});

test("a battle may be skipped from level 25", async () => {
  await game.player.change({ level: 24, vipLv: 11 });
  const key = await server.startFight(BattleType.Hangup, HARD);
  await game.tap("BtnSkip");
  await game.until(() => game.texts().some((it) => /达到25级或.*12后/.test(it)));
  await game.player.change({ level: 25 });
  const before = game.sent(battle.skipBattle);
  await game.tap("BtnSkip", { times: 2 });
  await game.tap("BattleResult/Confirm");
  expect([game.sent(battle.skipBattle) - before, finished]).toEqual([1, [(await server.outcomeOf(key)).isWin]]);
  await game.player.change({ level: 60 });
});

test("a map fight is fought by armies, and its replay is no second win", async () => {
  const key = await server.startFight(BattleType.MapNpc, 100);
  await game.sees(BattleBodyArmyRender);
  await watch();
  battleView().model.doCheckBattleRecord(key);
  await watch();
  expect(finished).toEqual([true, false]);
});

test("a battle that is only watched takes no choice, even if the server asks for one", async () => {
  const before = game.sent(battle.playerOperateBattle);
  await server.rig({ manual: true });
  onTestFinished(() => server.rig({ manual: null }));
  await server.startFight(BattleType.MapNpc, 100);
  await game.until(() => battleView().model.turn);
  await game.pass(3000);
  expect(game.sent(battle.playerOperateBattle)).toBe(before);
  await server.takeOver();
  await watch();
});

test("an interrupted battle counts for nothing, and goes on where it stood when it is recovered", async () => {
  const key = await startManual();
  await game.tap("BtnAuto");
  await game.reads("RoundLabel", /^回合 2\//);
  const { Background, RoundLabel, ActionHeads } = battleView();
  const ground = Background.skin;
  battleView().model.dispatchEvent("ExitBattleEvent");
  expect(finished).toEqual([null]);

  GlobalModel.instance.dispatchEvent("RecoverBattleReadyTips", "older");
  GlobalModel.instance.dispatchEvent("RecoverBattleReadyTips", key);
  await game.sees("恢复战斗");
  await game.tap("BtnConfirm");
  await game.until(() => battleView().field);
  expect(battleView().field!.fighters.some((it) => it.hp < it.maxHp)).toBe(true);
  expect([Background.skin, RoundLabel.text.slice(0, 3)]).toEqual([ground, "回合 "]);
  expect(ActionHeads.numChildren).toBeGreaterThan(0);
  await watch();
  expect(finished).toHaveLength(2);
});

test("a result that arrives early waits for the playback, and an offer to recover an older battle is void", async () => {
  GlobalModel.instance.dispatchEvent("RecoverBattleReadyTips", "older");
  const battleKey = await server.startFight(BattleType.Arena, 100);
  const { model } = battleView();
  await game.sees("BtnSkip");
  model.rewardValue = new BattleRewardResponse({ battleKey, isWin: true });
  model.dispatchEvent("BattleNewsEvent");
  await game.pass(3500);
  expect([model.isBattle, game.shows("恢复战斗")]).toEqual([true, false]);
  await watch();
});

test("a battle whose result never comes is left without an outcome, but the floor may be won", async () => {
  await game.closeAll();
  const floor = home.model.floor!;
  await server.rig({ outcome: "win" });
  await game.disturb({ kind: "lose", on: "1000-995" });
  await challengeFloor();
  await game.sees("战斗中断，未能取得结果。");
  await game.tap("BtnConfirm");
  expect([finished, game.shows(home), GlobalModel.instance.isBattle]).toEqual([[null], true, false]);
  await game.until(() => home.model.floor === floor + 1);
});

test("windows and dialogs that would cover the battle make way, and come back", async () => {
  await game.open("Play");
  const hub = await game.screen("Play");
  CustomAlert.Show("买吗？");
  await server.startFight(BattleType.Arena, 1);
  await game.sees("BtnSkip");
  CustomAlert.Show("断了");
  await game.tap("BtnConfirm");
  await game.gone("断了");
  // A new level fits the home screen's buttons to it.
  await game.player.change({ level: DataManager.userValue.level + 1 });
  await game.tap("BtnSkip");
  const { btnContact } = home.userInfoView!;
  expect([hub, "买吗？", btnContact].map((it) => game.shows(it))).toEqual([false, false, false]);
  await game.tap("BattleResult/Confirm");
  expect([hub, btnContact].map((it) => game.shows(it))).toEqual([true, true]);
  await game.tap("BtnConfirm");
  await game.gone("买吗？");
});

test("a window that was being loaded opens after the battle", async () => {
  const opening = ModuleManager.openByClass("Mail");
  await server.startFight(BattleType.Arena, 1);
  await game.fight();
  await opening;
  await game.screen("Mail");
});

test("a connection that is cut during a battle brings no win", async () => {
  await server.startFight(BattleType.Hangup, 1);
  await game.sees("BtnSkip");
  await game.cut();
  await game.sees("网络连接已断开，请重新进入游戏。");
  await game.until(() => finished.length > 0);
  expect(finished).toEqual([null]);
});
