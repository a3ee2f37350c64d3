import { GlobalModel } from "@com/global/GlobalModel.ts";
import { SocketManager } from "@com/server/SocketManager.ts";
import { ticker, timer } from "@engine";
import { practice } from "@practice/controls.ts";
import { shiftDate, TEST_START } from "@practice/testTime.ts";
import { traffic } from "./traffic.ts";

const realNow = Date.now;

/** Milliseconds of game time in one frame. */
export const FRAME = 50;

/** Milliseconds of game time that what the server sends may take during a battle, one after another. */
const delays = [100, 900, 300, 1500, 200, 600, 1200];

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
  /** Milliseconds by which the server and `Date` are ahead of real time. */
  #ahead = 0;
  /** Milliseconds that the game has gained on them since. */
  #gained = 0;
  #frames = 0;

  install(): void {
    ticker.manual = true;
    this.restart();
    shiftDate(() => this.#ahead);
    this.#slowBattles();
  }

  /** Sets the page's `Date` to when tests begin. */
  restart(): void {
    this.#ahead = TEST_START - realNow();
    this.#gained = 0;
  }

  /** Lets one frame pass; tells how many milliseconds of game time it took. */
  async frame(ms = FRAME): Promise<number> {
    // Frames cost more than everything else in a test, and nobody looks at them.
    ticker.draw = null;
    if (traffic.isBusy) return this.wait(8);
    const start = performance.now();
    ticker.step(ms);
    // Pushes and code arrive between frames.
    await (this.#frames++ % 2 === 0 ? sleep(4) : Promise.resolve());
    this.#gained += Math.max(0, ms - (performance.now() - start));
    if (this.#gained >= 2000) await this.synchronize();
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

  /** Brings the server's clock level with the game's. */
  async synchronize(): Promise<void> {
    const ms = Math.round(this.#gained);
    this.#gained = 0;
    // First, or what the server sends meanwhile would seem to come from the future.
    this.#ahead += ms;
    if (ms > 0 && this.hasServer) await practice.wait(ms / 1000);
  }

  /** No battle may end because the server's word comes late. Nothing overtakes what is on its way. */
  #slowBattles(): void {
    const deliver = SocketManager.callback;
    let frames = 0;
    let lastDue = 0;
    SocketManager.callback = (frame) => {
      const { now } = ticker;
      const delay = this.slowsBattles && GlobalModel.instance.isBattle ? delays[frames++ % delays.length]! : 0;
      lastDue = Math.max(lastDue, now + delay);
      if (lastDue <= now) deliver(frame);
      else timer.once(lastDue - now, frame, () => deliver(frame));
    };
  }

  /** Jumps ahead, as a device does that has slept. */
  async jump(ms: number): Promise<void> {
    this.#gained += ms;
    await this.synchronize();
    // What the server has pushed at its new time may have asked for code, which would seem to hang.
    while (traffic.isBusy) await sleep(8);
    ticker.step(ms);
  }
}

export const clock = new Clock();
