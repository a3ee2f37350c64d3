// Whoever thinks before each choice fights to the end, also on a slow line.
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import type { Frame } from "@com/server/frame.ts";
import { battle, core } from "@com/server/operations/index.ts";
import { SocketManager } from "@com/server/SocketManager.ts";
import { ticker } from "@engine";
import { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import type * as area from "@practice/areas/battle.ts";
import type { Liberty } from "@practice/liberties.ts";
import { sleep } from "@test/clock.ts";
import { followOnce } from "@test/following.ts";
import { game } from "@test/game.ts";
import { line } from "@test/line.ts";
import { traffic } from "@test/traffic.ts";
import { beforeAll, expect, test, vi } from "vitest";
import { battleView, hpOf } from "./replays.fixture.ts";

const server = game.player.area<typeof area>("battle");

/** Lets so much time pass, in long frames. */
async function think(seconds: number): Promise<void> {
  for (let i = 0; i < 4 * seconds; i++) {
    ticker.step(250);
    await sleep(0);
    while (traffic.isBusy) await sleep(2);
  }
}

/** The battle's end must show what the server knows, and not be asked for early. */
async function fightToEnd(key: string, choose: () => Promise<unknown>): Promise<void> {
  const skips = game.sent(battle.skipBattle);
  const { choice } = battleView();
  while (await game.until(() => choice.suggestion || game.shows("BattleResult"))) {
    if (game.shows("BattleResult")) break;
    await choose();
  }
  const { shown, real } = hpOf(await server.outcomeOf(key));
  expect([shown, game.sent(battle.skipBattle) - skips]).toEqual([real, 0]);
  await game.fight();
}

beforeAll(async () => {
  await game.enter({ tutorial: true });
  line.slowsBattles = true;
});

test("the first fight waits for a new player who reads what the guide says", async () => {
  await game.follow(TutorialStep.MapBattlePickSkill);
  await fightToEnd(battleView().model.BattleKey, async () => {
    await think(16);
    await followOnce(game);
  });
  hooks.tutorial.hide();
  DataManager.userValue.step_point = 0;
  await server.rig({ outcome: "win" });
});

test.each<[string, Liberty[]]>([
  ["after", []],
  ["before", ["turnsFirst"]],
])("a fight by hand goes on to its end when turns are announced %s their courses", async (_, liberties) => {
  await game.take(liberties);
  for (const seconds of [2, 9, 15, 60]) {
    battleView().controls.isAuto = false;
    const key = await server.startFight(BattleType.Hangup, 20);
    await game.until(() => battleView().field);
    await fightToEnd(key, async () => {
      await think(seconds);
      // Courses that come late close the box once more.
      const turn = battleView().choice.suggestion;
      if (turn) await game.tap(turn.target);
    });
  }
});

/** Does something while the line stands still for so many seconds. What the server has sent meanwhile comes then. */
async function standStill(seconds: number, act: () => unknown): Promise<void> {
  const held: Frame[] = [];
  const line = vi.spyOn(SocketManager, "callback").mockImplementation((frame) => void held.push(frame));
  await act();
  await think(seconds);
  line.mockRestore();
  for (const frame of held) SocketManager.callback(frame);
}

test.each<[number, Liberty[]]>([
  [12, []],
  [20, ["turnsFirst"]],
])(
  "a line that stands still for %i seconds after a choice costs nothing, nor does auto play for one turn",
  async (seconds, liberties) => {
    await game.take(liberties);
    battleView().controls.isAuto = false;
    const key = await server.startFight(BattleType.Hangup, 20);
    const { target } = await game.until(() => battleView().choice.suggestion);
    // After fifteen seconds the choice is offered again, and may be made a second time.
    game.allowRefusal(battle.playerOperateBattle);
    await game.pass(2000);
    await standStill(seconds, () => game.tap(target));
    await fightToEnd(key, () => game.tap("BtnAuto").then(() => game.tap("BtnAuto")));
  },
);

test("what the game asks for by itself neither covers a fight nor ends it when the line stands still", async () => {
  await game.take([]);
  battleView().controls.isAuto = false;
  // It asks about its hero every five seconds, also below the fight.
  game.allowRefusal(core.doUpdateMapThings);
  await game.open("HeroInfoPopup", new HeroValue({ id: 10100, pid: 1 }), { parent: LayerManager.top!, top: 300 });
  const key = await server.startFight(BattleType.Hangup, 20);
  await game.until(() => battleView().choice.suggestion);
  const cover = vi.spyOn(hooks, "busy");
  await standStill(25, () => GlobalModel.instance.doGetGeolocation());
  expect(cover).not.toHaveBeenCalled();
  cover.mockRestore();
  await fightToEnd(key, () => game.tap(battleView().choice.suggestion!.target));
});
