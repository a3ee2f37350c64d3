// Battles of a server that sends otherwise than usual, loses something or answers late.
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { arena } from "@com/server/operations/index.ts";
import { ticker } from "@engine";
import type { ArenaValue } from "@generated/proto/com/modules/arena/data/vo.ts";
import type * as ladder from "@practice/areas/arena.ts";
import type * as area from "@practice/areas/battle.ts";
import type { Fault } from "@practice/faults.ts";
import type { Liberty } from "@practice/liberties.ts";
import { game } from "@test/game.ts";
import { line } from "@test/line.ts";
import { areaOf, middleOf } from "@test/nodes.ts";
import { afterEach, beforeAll, expect, test, vi } from "vitest";
import { BattleView } from "./BattleView.ts";
import { battleView } from "./replays.fixture.ts";
import { ResultScreen } from "./results/ResultScreen.ts";

const server = game.player.area<typeof area>("battle");
let finished: (boolean | null)[] = [];

beforeAll(async () => {
  await game.enter({ veteran: true });
  await server.rig({ outcome: "win", seed: 3 });
  GlobalModel.instance.subscribe("battleFinish", (isWin) => finished.push(isWin));
  await game.take([]);
  // Seconds are counted here.
  line.slowsBattles = false;
});
afterEach(async () => {
  await game.calm();
  await game.take([]);
  finished = [];
});

/** The seconds until the battle that has been started leads to something. */
async function secondsUntil(seen: string): Promise<number> {
  await game.until(() => battleView().field);
  const begun = ticker.now;
  await game.sees(seen);
  return (ticker.now - begun) / 1000;
}

/** Chooses the first hero whom the offered skill may be aimed at. */
async function choose(): Promise<void> {
  const { unit } = await game.until(
    () => battleView().field?.fighters.find((it) => it.unit.SelectBg.skin.includes("target")),
    "for a turn",
  );
  await game.tap(unit);
  await game.gone("SkillBox");
}

test.each<[string, Liberty[]]>([
  ["announces turns before the courses that lead to them", ["turnsFirst"]],
  ["sends the courses late and in pieces", ["coursesLater"]],
  ["sends everything but the courses first", ["turnsFirst", "coursesLater", "resultsUnclaimed"]],
  ["opens a battle twice and marks no end", ["battlesTwice", "endsUnmarked"]],
])("a fight goes its way on a server that %s", async (_, liberties) => {
  await game.take(liberties);
  battleView().controls.isAuto = false;
  await server.startFight(BattleType.Hangup, 20);
  await choose();
  await choose();
  await game.sees("SkillBox");
  await game.tap("BtnAuto");
  await game.fight();
  for (const type of [BattleType.Hangup, BattleType.Arena]) {
    await server.startFight(type, 20);
    expect(await secondsUntil("BattleResult")).toBeLessThan(8);
    await game.fight();
  }
  expect(finished).toEqual([true, true, true]);
});

test.each<[string, BattleType, Fault]>([
  ["a claim is refused", BattleType.Arena, { kind: "refuse", on: "1000-7" }],
  ["all claims are refused", BattleType.Arena, { kind: "refuse", on: "1000-7", times: 9 }],
  ["the result comes late", BattleType.Arena, { kind: "delay", on: "1000-995", ms: 100 }],
  ["courses come late", BattleType.Hangup, { kind: "delay", on: "1000-996", ms: 100, times: 9 }],
  ["courses are lost", BattleType.Hangup, { kind: "lose", on: "1000-996", times: 2 }],
  ["a turn is lost", BattleType.Hangup, { kind: "lose", on: "1000-997" }],
  ["choices aren't answered", BattleType.Hangup, { kind: "lose", on: "1000-3", times: 9 }],
])("a battle stands for seconds only when %s", async (_, type, fault) => {
  await game.disturb(fault);
  await server.startFight(type, 20);
  expect(await secondsUntil("BattleResult")).toBeLessThan(20);
  await game.fight();
  expect(finished).toEqual([true]);
});

test.each<[string, Liberty[], Fault[]]>([
  ["is lost", [], [{ kind: "lose", on: "1000-999" }]],
  ["comes late", ["battlesLate"], []],
])("who goes on tapping starts one fight, and gets it, when its battle %s", async (_, liberties, faults) => {
  await game.player.area<typeof ladder>("arena").moveTo(14);
  await game.open("Arena");
  const button = await game.sees(["ArenaList", { row: (it: ArenaValue) => it.rank === 13 }, "ChallengeButton"]);
  await game.settle();
  const point = middleOf(areaOf(button));
  await game.take(liberties);
  await game.disturb(...faults);
  const sent = game.sent(arena.challenge);
  await game.until(async () => {
    await game.tapAt(point);
    await game.pass(200);
    return GlobalModel.instance.isBattle || game.shows("恢复战斗");
  });
  if (game.shows("恢复战斗")) {
    // The finger goes on, and mustn't decline the battle.
    await game.tapAt({ x: 4, y: 4 });
    // A reload would have forgotten the request. The next fight must be waited for all the same.
    GlobalModel.instance.awaitedFight = null;
    await game.tap("BtnConfirm");
  }
  await game.fight();
  expect(game.sent(arena.challenge) - sent).toBe(1);
  await game.closeAll();
});

test("a battle without courses leads to its result", async () => {
  await game.take(["coursesLater"]);
  await game.disturb({ kind: "lose", on: "1000-996", times: 9 });
  await server.startFight(BattleType.Arena, 20);
  expect(await secondsUntil("BattleResult")).toBeLessThan(10);
  await game.fight();
});

test("a fault in what follows a battle doesn't keep the player in it", async () => {
  const stop = GlobalModel.instance.subscribe("battleFinish", () => {
    throw new Error("What follows is broken.");
  });
  game.allow(/What follows is broken/);
  await server.startFight(BattleType.Arena, 20);
  await game.fight();
  await game.gone("BattleResult");
  expect(GlobalModel.instance.isBattle).toBe(false);
  stop();
});

test.each([
  ["the field", () => vi.spyOn(BattleView.prototype, "startBattle")],
  ["the result", () => vi.spyOn(ResultScreen.prototype, "show")],
])("a battle is left when %s can't be shown", async (_, watched) => {
  watched().mockImplementationOnce(() => {
    throw new Error("A figure is broken.");
  });
  game.allow(/can't be shown/);
  await server.startFight(BattleType.Arena, 20);
  await game.sees("战斗中断，未能取得结果。");
  await game.tap("BtnConfirm");
  expect([finished.length, game.shows("BattleResult"), GlobalModel.instance.isBattle]).toEqual([1, false, false]);
  await server.startFight(BattleType.Arena, 20);
  await game.fight();
});

test("another player may take a minute to choose, but not for ever", async () => {
  await server.rig({ outcome: "loss" });
  // Nothing that the opponent does arrives.
  await game.disturb({ kind: "lose", on: "1000-996", times: 99 });
  await server.startDuel();
  await game.reads("ActionTips", "等待对方出手……");
  await game.pass(60_000);
  expect(game.shows("BattleResult")).toBe(false);
  expect(await secondsUntil("BattleResult")).toBeLessThan(180);
  await game.fight();
});
