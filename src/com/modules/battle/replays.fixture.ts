// Recorded fights for tests and benchmarks.
import { DataManager } from "@com/data/DataManager.ts";
import type { BattleType } from "@com/global/areas/battles.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { stage, ticker } from "@engine";
import type * as area from "@practice/areas/battle.ts";
import type { Foe, Outcome } from "@practice/battles.ts";
import { sleep } from "@test/clock.ts";
import type { GameDriver } from "@test/GameDriver.ts";
import { traffic } from "@test/traffic.ts";
import { BattleMode, Direction } from "./BattleConst.ts";
import type { BattleView } from "./BattleView.ts";

export const battleView = (): BattleView => ModuleManager.getViewByName("Battle")!;

/** Six well trained heroes; the teams 0, 1, 2, … go through all heroes of the game. */
function team(number: number): Foe[] {
  const heroes = DataManager.getRows("JsonHero");
  return [0, 1, 2, 3, 4, 5].map((i) => {
    return { heroId: heroes[((number * 6 + i) * 37) % heroes.length].id, level: 60, relive: 60, star: 3 };
  });
}

/** Has the server record a fight of one of the pairs of teams. */
export const record = (game: GameDriver, type: BattleType, pair: number, seed: number): Promise<Outcome> =>
  game.player.area<typeof area>("battle").recordFight(type, [team(2 * pair), team(2 * pair + 1)], seed);

/** Asks for a replay, and waits until its fighters are on the field. */
export async function replay(game: GameDriver, battleKey: string): Promise<void> {
  const view = battleView();
  view.model.doCheckBattleRecord(battleKey);
  await game.until(() => view.field, "for the battle to begin");
}

/** Plays to the result in frames of this length, much faster than the driver would. Gives the number of frames. */
export async function playOut(frame: number, draw = false): Promise<number> {
  const { Controls } = battleView();
  let frames = 0;
  for (; Controls.visible; frames++) {
    if (frames * frame > 10_000_000) throw new Error("The battle does not end.");
    ticker.step(frame);
    // What the frame has ended goes on in promises.
    for (let i = 0; i < 12; i++) await Promise.resolve();
    while (draw && !stage.drawFrame()) await sleep(1);
    if (frames % 200 === 0) await sleep(0);
    // No reply may come too late by this clock.
    while (traffic.isBusy) await sleep(2);
  }
  return frames;
}

/** The hp on the screen and on the server: each hero's, or in army mode each side's. */
export function hpOf({ attackers, defenders }: Outcome): { shown: number[][]; real: number[][] } {
  const { field, model } = battleView();
  const isArmy = model.battleMode === BattleMode.Army;
  const shown = [Direction.Owner, Direction.Enemy].map((side) => field!.side(side).map((it) => it.body.curHp));
  const real = [attackers, defenders].map((side) => side.map((it) => it.hp));
  if (!isArmy) return { shown, real };
  return { shown: shown.map((side) => side.slice(0, 1)), real: real.map((side) => [side.reduce((a, b) => a + b)]) };
}
