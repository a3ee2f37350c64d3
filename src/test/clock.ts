import { ticker } from "@engine";
import { practice } from "@practice/controls.ts";
import { holdDate, TEST_START } from "@practice/testTime.ts";
import { Ticker } from "pixi.js";
import { traffic } from "./traffic.ts";

/** Milliseconds of game time in one frame. */
export const FRAME = 50;

export const sleep = (ms: number): Promise<void> => new Promise((done) => setTimeout(done, ms));

/**
 * The game's time in a test. It passes only while the driver waits, and then much faster than real time; it stands
 * still while the server works or a file is on its way, so that a busy machine causes no timeouts. The practice server's clock
 * and the page's `Date` are moved along with it.
 */
class Clock {
  /** Whether there is a practice server to keep in step. */
  hasServer = false;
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
  }

  /** Sets the page's `Date` to when tests begin. */
  restart(): void {
    this.#date = TEST_START;
    this.#movedAt = ticker.now;
  }

  /** A device that is switched on again goes on with its time. */
  async resume(): Promise<void> {
    this.hasServer = true;
    this.#date = await practice.wait(0);
    this.#movedAt = ticker.now;
  }

  /** Lets one frame pass; tells how many milliseconds of game time it took. */
  async frame(ms = FRAME): Promise<number> {
    // Frames cost more than everything else in a test, and nobody looks at them.
    ticker.draw = null;
    if (traffic.isBusy) {
      await traffic.next();
      return 0;
    }
    ticker.step(ms);
    // Pushes and code arrive between frames.
    await (this.#frames++ % 2 === 0 ? sleep(4) : Promise.resolve());
    if (ticker.now - this.#movedAt >= 2000) await this.synchronize();
    return ms;
  }

  /** Brings the server's clock level with the game's, and `more` milliseconds ahead. */
  async synchronize(more = 0): Promise<void> {
    const ms = Math.round(ticker.now - this.#movedAt + more);
    this.#movedAt += ms;
    // First, or what the server sends meanwhile would seem to come from the future.
    this.#date += ms;
    if (ms > 0 && this.hasServer) await practice.wait(ms / 1000);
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
