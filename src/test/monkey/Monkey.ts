import { hooks } from "@com/config/hooks.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { CitySubNavigationsItemRender2 } from "@com/modules/controls/hud/CitySubNavigationsItemRender2.ts";
import { LoadBar } from "@com/modules/controls/loading/LoadBar.ts";
import { LoadBar1 } from "@com/modules/controls/loading/LoadBar1.ts";
import { LoadServiceBar } from "@com/modules/controls/loading/LoadServiceBar.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { sumOf } from "@com/utils/lists.ts";
import { hit, host, stage, TextInput, ticker } from "@engine";
import type { Fault } from "@practice/faults.ts";
import * as finger from "../finger.ts";
import type { GameDriver } from "../GameDriver.ts";
import { network, type Outage } from "../network.ts";
import { describeScreen, lineage, type Point, screens, within } from "../nodes.ts";
import { problems } from "../problems.ts";
import { refusal } from "../traffic.ts";
import { type Control, controls, fingerprint } from "./controls.ts";
import { draw, type Memory } from "./memory.ts";

/** After so many steps the monkey shows that it can get home. */
const STEPS_PER_TRIP = 100;
/** Taps in which it must get there. */
const WAY_HOME = 150;
/** Seconds for which the line may be gone. */
const outages = [3, 20, 60];
const outageKinds: Outage[] = ["offline", "silent", "noFiles"];
/** Milliseconds of game time after an outage in which the game must be playable again. */
const RECOVERY = 60_000;
/** What covers the screen while the player can only wait. */
const overlays = [LoadServiceBar, LoadBar, LoadBar1];
/** Milliseconds of game time that the longest battle takes. */
const LONGEST_BATTLE = 600_000;

const words = ["", "0", "7", "999999999", "-1", "赵云", "常山赵子龙在此", "<b>&amp;", "😀😀", "%s", "长".repeat(200)];

const faults: Fault[] = [
  { kind: "refuse", on: "replies" },
  { kind: "refuse", on: "replies", times: 3 },
  { kind: "delay", on: "replies", ms: 900 },
  { kind: "delay", on: "replies", ms: 900, times: 3 },
  { kind: "lose", on: "replies" },
  { kind: "cut" },
];

/** Plays by random taps and drags, and prefers what it has used least. */
export class Monkey {
  /** The game has asked for a new page; nothing more can be played on this one. */
  needsReload = false;
  readonly #game: GameDriver;
  readonly #memory: Memory;
  readonly #trail: string[] = [];

  constructor(game: GameDriver, memory: Memory) {
    this.#game = game;
    this.#memory = memory;
    game.showsLevelUps = true;
    // It asks for what nobody can have, and for what is gone by then.
    problems.report = (problem) => refusal.test(problem) || this.#note(problem);
    host.reload = () => {
      this.needsReload = true;
    };
  }

  /** Plays some steps, goes home, and compares the client's bags with the server's. */
  async trip(): Promise<void> {
    await this.#calm();
    for (let i = 0; i < STEPS_PER_TRIP && !this.needsReload; i++) await this.#step();
    await this.#calm();
    await this.#goHome();
    if (this.needsReload) return;
    // The client may still be getting over a fault.
    for (let tries = 0; (await this.#game.differences()).length > 0 && tries < 4; tries++) await this.#wait(15_000);
    if (!this.needsReload) for (const difference of await this.#game.differences()) this.#note(difference);
  }

  /** Only the requests that are never answered remain so. */
  async #calm(): Promise<void> {
    await this.#game.calm();
    const { unanswered } = this.#memory;
    if (unanswered.length > 0)
      await this.#game.disturb(...unanswered.map((on) => ({ kind: "lose", on, times: 1e9 }) as const));
  }

  async #step(): Promise<void> {
    if (this.#memory.hasFaults && this.#happens(0.06)) await this.#disturb();
    if (this.#memory.hasFaults && this.#happens(0.01)) await this.#loseLine();
    else await this.#play();
  }

  async #play(): Promise<void> {
    this.#memory.steps++;
    const control = this.#choose(controls());
    const draw = this.#random();
    const before = control && fingerprint(control.node);
    if (!control || draw < 0.04) await this.#tap("anywhere", this.#anyPoint());
    else if (draw < 0.12) await this.#drag(control);
    else if (draw < 0.125) await this.#sleep();
    else if (draw < 0.14) await this.#insist(control);
    else await this.#use(control, draw < 0.17 ? 2 : 1);
    // Some players don't wait for a window to open.
    await this.#wait(GlobalModel.instance.isBattle ? 2000 : this.#anyOf([50, 300, 400, 400, 600]));
    if (control && draw >= 0.125) this.#memory.works[control.kind] ||= fingerprint(control.node) !== before;
  }

  /** Stays on a screen while it has something new. Of its kinds of controls, a rarely used one is the likeliest. */
  #choose(all: Control[]): Control | undefined {
    const novelty = ({ id }: Control) => 1 / (1 + (this.#memory.used[id] ?? 0)) ** 2;
    const [ways, others] = [all.filter((it) => it.leaves), all.filter((it) => !it.leaves)];
    const isNew = others.some((it) => novelty(it) === 1);
    if (ways.length > 0 && (others.length === 0 || this.#happens(isNew ? 0.03 : 0.2))) return this.#anyOf(ways);
    const weights = others.map((it) => novelty(it) / Math.sqrt(others.filter(({ kind }) => kind === it.kind).length));
    let rest = this.#random() * sumOf(weights);
    return others.find((_, i) => {
      rest -= weights[i]!;
      return rest <= 0;
    });
  }

  async #use({ node, point, id }: Control, times = 1): Promise<void> {
    this.#memory.used[id] = (this.#memory.used[id] ?? 0) + 1;
    await this.#tap(id, point, times);
    const field = document.querySelector<HTMLInputElement>("body > input, body > textarea");
    if (!field) return;
    field.value = this.#anyOf(words).slice(0, field.maxLength > 0 ? field.maxLength : undefined);
    this.#remember(`type "${field.value.slice(0, 12)}"`);
    field.dispatchEvent(new InputEvent("input"));
    for (const it of [...lineage(node), ...within(stage)]) if (it instanceof TextInput) it.blur();
  }

  async #tap(what: string, point: Point, times = 1): Promise<void> {
    this.#remember(`tap ${what} at ${Math.round(point.x)},${Math.round(point.y)}${times > 1 ? " twice" : ""}`);
    await this.#game.tapAt(point, { times });
  }

  /** Goes on tapping, as players do to whom nothing seems to happen. */
  async #insist({ id, point }: Control): Promise<void> {
    const every = this.#anyOf([400, 600, 800]);
    this.#remember(`keep tapping ${id} at ${Math.round(point.x)},${Math.round(point.y)} every ${every} ms`);
    await this.#game.keepTappingAt(point, every, 5);
  }

  async #drag({ id, point }: Control): Promise<void> {
    const to = this.#anyPoint();
    this.#remember(`drag ${id} to ${Math.round(to.x)},${Math.round(to.y)}`);
    finger.rest();
    finger.press(point);
    await this.#game.pass(this.#anyOf([20, 20, 700]));
    for (const share of [0.1, 0.5, 1]) {
      finger.move({ x: point.x + (to.x - point.x) * share, y: point.y + (to.y - point.y) * share });
      await this.#game.pass(30);
    }
    finger.release(to);
  }

  /** Lets countdowns, seasons and days end under the open screen. */
  async #sleep(): Promise<void> {
    if (GlobalModel.instance.isBattle) return;
    const minutes = this.#anyOf([1, 5, 60, 24 * 60]);
    this.#remember(`${minutes} minutes later`);
    await this.#game.later({ minutes });
  }

  async #disturb(): Promise<void> {
    const fault = this.#anyOf(faults);
    this.#remember(`plan "${fault.kind}"`);
    await this.#game.disturb(fault);
  }

  /** Plays on without the line. When it is back, the game must be too, whatever was tapped meanwhile. */
  async #loseLine(): Promise<void> {
    const kind = this.#anyOf(outageKinds);
    const seconds = this.#anyOf(outages);
    this.#remember(`${seconds} seconds ${kind}`);
    // Missing files, and code that hangs, are told on the console.
    problems.allow(/offline|[Ff]iles .*are missing|doesn't come/);
    // Faults gather while nothing is asked, and would all strike the way back. One at most may do so.
    await this.#calm();
    if (this.#happens(0.5)) await this.#disturb();
    await network.begin(kind);
    const end = ticker.now + seconds * 1000;
    while (ticker.now < end && !this.needsReload) await (this.#happens(0.5) ? this.#play() : this.#wait(1000));
    await network.end();
    this.#remember("line back");
    const isBack = () =>
      ["playing", "ended"].includes(connectionState.now) && !overlays.some(({ instance }) => instance.onStage);
    for (let left = RECOVERY; !isBack() && left > 0 && !this.needsReload; left -= 1000) await this.#wait(1000);
    if (!isBack() && !this.needsReload) {
      this.#note(`The game doesn't come back after an outage: ${connectionState.now}\n${describeScreen()}`);
      this.needsReload = true;
    }
    problems.allowNothing();
  }

  async #goHome(): Promise<void> {
    let fought = 0;
    for (let taps = 0; !this.#isHome && !this.needsReload; ) {
      const isFighting = GlobalModel.instance.isBattle && fought < LONGEST_BATTLE;
      if (isFighting) fought += 2000;
      else if (taps++ >= WAY_HOME) {
        this.#note(`There is no way home.\n${describeScreen()}`);
        this.needsReload = true;
      }
      const all = controls();
      const ways = all.filter((it) => it.leaves);
      const control = this.#anyOf(ways.length > 0 && this.#happens(0.8) ? ways : all);
      if (control) await this.#use(control);
      else await this.#tap("anywhere", this.#anyPoint());
      await this.#wait(isFighting ? 2000 : 500);
    }
  }

  /** Nothing lies over the home screen that would take a touch in its middle, but for the button that can be put there. */
  get #isHome(): boolean {
    const home = ModuleManager.getViewByName(GlobalModel.instance.isUboThreeName());
    const isFree = (y: number) => {
      const top = hit(stage, stage.width / 2, y);
      return !top || home?.contains(top) || lineage(top).some((it) => it instanceof CitySubNavigationsItemRender2);
    };
    const isBusy = GlobalModel.instance.isBattle || hooks.tutorial.isShown();
    return !isBusy && !!home && screens().includes(home) && [300, 500, 700, 900].every(isFree);
  }

  async #wait(ms: number): Promise<void> {
    problems.readScreen();
    await this.#game.pass(ms);
    problems.readScreen();
  }

  #remember(action: string): void {
    this.#trail.push(action);
    if (this.#trail.length > 8) this.#trail.shift();
  }

  #note(problem: string): void {
    const { findings, firstSeed, steps, liberties, unanswered } = this.#memory;
    if (findings.some((it) => it.startsWith(problem))) return;
    const server = liberties.length > 0 ? `, with ${liberties.join(", ")}; unanswered: ${unanswered.join(", ")}` : "";
    findings.push(`${problem}\n  At step ${steps} of seed ${firstSeed}, after: ${this.#trail.join("; ")}${server}`);
  }

  #random(): number {
    return draw(this.#memory);
  }

  #happens(chance: number): boolean {
    return this.#random() < chance;
  }

  #anyOf<T>(list: readonly T[]): T {
    return list[Math.floor(this.#random() * list.length)]!;
  }

  #anyPoint(): Point {
    return { x: this.#random() * stage.width, y: this.#random() * stage.height };
  }
}
