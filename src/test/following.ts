import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialPending, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { openedPopup } from "@com/modules/controls/popups.ts";
import { stage } from "@engine";
import type { Driver } from "./Driver.ts";
import * as finger from "./finger.ts";
import { describeScreen, type Point, textsIn } from "./nodes.ts";
import { findAll, reach } from "./targets.ts";

// Plays the tutorial as an obedient player does: taps only where the hand points or a text waits.

type Player = Driver & { fight(button: null): Promise<unknown> };

/** Milliseconds of game time for which a step may show nothing. */
const PATIENCE = 6000;
/** Screens that wait for a tap, with the place that takes it. */
const waiting = ["GuidePopup/GuideBox", "DialoguePopup/DialogueFrame", "UpgradeMainPopup/Close", "PlotPopup/BoxPanel"];
/** It also goes on by itself. */
const NOTICE = "UpgradePopup/Close";

const overlay = () => openedPopup("GuidePopup");
const step = (): number => DataManager.userValue.step_point;
const isLesson = (): boolean => step() >= TutorialStep.MapBattleWait && step() < TutorialStep.MapBattleEnd;

function placeOf(target: string): Point | null {
  try {
    return reach(target).point;
  } catch {
    return null;
  }
}

function placeThatIsTold(target: string): Point | null {
  const point = placeOf(target);
  const [screen = ""] = target.split("/");
  if (point && !findAll(screen).some((it) => textsIn(it).some((words) => words.includes("点击"))))
    throw new Error(`${screen} waits for a tap, but doesn't say so.\n${describeScreen()}`);
  return point;
}

async function followHand(game: Player, last?: number): Promise<void> {
  for (const { x, y } of overlay()!.pointer.way)
    if (!stage.hitTest(x, y)) throw new Error(`The tutorial step ${step()} points beyond the screen, at ${x},${y}.`);
  await game.pass(300);
  const [from, to] = overlay()?.pointer.way ?? [];
  if (!from || step() === last) return;
  if (to) {
    finger.rest();
    finger.press(from);
    await game.pass(100);
    finger.move(to);
    finger.release(to);
  } else await game.tapAt(from);
  await game.pass(200);
}

/**
 * Does the next thing that the screen asks for. False when it asks for nothing more, or when the step `last` has begun;
 * a step without a target fails.
 */
export async function followOnce(game: Player, last?: number): Promise<boolean> {
  for (let waited = 0; waited < PATIENCE; waited += 100) {
    await game.answered();
    // A step may begin without a tap, as when its screen has loaded.
    if (step() === last) return false;
    const text = waiting.map(placeThatIsTold).find(Boolean) ?? placeOf(NOTICE);
    if (overlay()?.pointer.way.length) await followHand(game, last);
    else if (text) await game.tapAt(text).then(() => game.pass(300));
    else if (game.shows("BattleResult")) await game.tap("BattleResult/Confirm");
    else if (GlobalModel.instance.isBattle && !isLesson()) await game.fight(null);
    else if (waited >= 500 && game.shows("RewardPopup")) await game.dismiss("RewardPopup");
    else {
      if (waited >= 1500 && !isTutorialPending() && !hooks.tutorial.isShown()) return false;
      if (GlobalModel.instance.isBattle) waited = 0;
      await game.pass(100);
      continue;
    }
    return true;
  }
  throw new Error(`The tutorial step ${step()} points at nothing.\n${describeScreen()}`);
}

/** Follows until nothing more is asked for or the step `last` has begun, and gives the steps that were passed. */
export async function followTutorial(game: Player, last?: number): Promise<number[]> {
  const user = DataManager.userValue;
  const steps = [step()];
  const watch = (value: number): void => {
    if (value !== steps.at(-1)) steps.push(value);
  };
  Object.defineProperty(user, "step_point", { get: () => steps.at(-1), set: watch, configurable: true });
  try {
    for (let taps = 0, passed = 0; await followOnce(game, last); passed = steps.length) {
      taps = passed === steps.length ? taps + 1 : 0;
      if (taps > 15) throw new Error(`The tutorial step ${step()} doesn't end.\n${describeScreen()}`);
    }
  } finally {
    Object.defineProperty(user, "step_point", { value: steps.at(-1), writable: true });
  }
  return steps.filter(Boolean);
}
