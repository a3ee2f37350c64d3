import { GlobalModel } from "@com/global/GlobalModel.ts";
import { battle } from "@com/server/operations/adventures.ts";
import { SocketManager } from "@com/server/SocketManager.ts";
import { ticker, timer } from "@engine";
import { practice } from "@practice/controls.ts";
import { holdDate, TEST_START } from "@practice/testTime.ts";
import { Ticker } from "pixi.js";
import { traffic } from "./traffic.ts";

/** Milliseconds of game time in one frame. */
export const FRAME = 50;

/** A slow line: milliseconds of game time that an answer takes, and by which what follows it comes later, in turn. */
const LATENCY = 1100;
const gaps = [0, 900, 0, 300, 0, 600, 100];

export const sleep = (ms: number): Promise<void> => new Promise((done) => setTimeout(done, ms));

/**
 * The game's time in a test. It passes only while the driver waits, and then much faster than real time; it stands
 * still while a reply or a file is on its way, so that a busy machine causes no timeouts. The practice server's clock
 * and the page's `Date` are moved along with it.
 */
class Clock {
  /** Whether there is a practice server to keep in step. */
  hasServer = false;
  /** Whether the game goes on while a reply is on its way, as it does for players. */
  isWaitingVisible = false;
  /** Whether what the server sends during a battle takes a while. */
  slowsBattles = false;
  /** The page's `Date`, in milliseconds. The server's clock is level with it. */
  #date = TEST_START;
  /** When both were last moved, on the engine's clock. */
  #movedAt = 0;
  #frames = 0;

  install(): void {
    ticker.manual = true;
    // Sixty idle frames a second would cost as much as a test.
    Ticker.system.autoStart = false;
    Ticker.system.stop();
    this.restart();
    holdDate(() => this.#date);
    this.#slowBattles();
  }

  /** Sets the page's `Date` to when tests begin. */
  restart(): void {
    this.#date = TEST_START;
    this.#movedAt = ticker.now;
  }

  /** Lets one frame pass; tells how many milliseconds of game time it took. */
  async frame(ms = FRAME): Promise<number> {
    // Frames cost more than everything else in a test, and nobody looks at them.
    ticker.draw = null;
    if (traffic.isBusy) return this.wait(8);
    ticker.step(ms);
    // Pushes and code arrive between frames.
    await (this.#frames++ % 2 === 0 ? sleep(4) : Promise.resolve());
    if (ticker.now - this.#movedAt >= 2000) await this.synchronize();
    return ms;
  }

  /** Waits in real time for what is on its way; tells how many milliseconds of game time passed. */
  async wait(ms: number): Promise<number> {
    const start = performance.now();
    await sleep(ms);
    // What takes longer is the machine's fault, and must not cause a timeout.
    if (!this.isWaitingVisible || traffic.busyFor >= 1000) return 0;
    const passed = Math.min(performance.now() - start, FRAME);
    ticker.step(passed);
    return passed;
  }

  /** Brings the server's clock level with the game's, and `more` milliseconds ahead. */
  async synchronize(more = 0): Promise<void> {
    const ms = Math.round(ticker.now - this.#movedAt + more);
    this.#movedAt += ms;
    // First, or what the server sends meanwhile would seem to come from the future.
    this.#date += ms;
    if (ms > 0 && this.hasServer) await practice.wait(ms / 1000);
  }

  /** Whatever comes for a battle takes game time, in order, so that no battle ends because the server is waited for. */
  #slowBattles(): void {
    const deliver = SocketManager.callback;
    let frames = 0;
    let lastDue = 0;
    SocketManager.callback = (frame) => {
      const { now } = ticker;
      const isOfBattle = frame.dest === battle.pushEnterBattle.dest;
      if (isOfBattle && this.slowsBattles && GlobalModel.instance.isBattle) {
        lastDue = Math.max(now + LATENCY, lastDue + gaps[frames++ % gaps.length]!);
      }
      if (isOfBattle && lastDue > now) timer.once(lastDue - now, frame, () => deliver(frame));
      else deliver(frame);
    };
  }

  /** Jumps ahead, as a device does that has slept. */
  async jump(ms: number): Promise<void> {
    await this.synchronize(ms);
    // What the server has pushed at its new time may have asked for code, which would seem to hang.
    while (traffic.isBusy) await sleep(8);
    ticker.step(ms);
  }
}

export const clock = new Clock();
