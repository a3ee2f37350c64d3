/** "fast" draws at the screen's rate; "mouse" saves power and does so only while the player is touching. */
export type FrameRate = "fast" | "mouse";

/** Hidden pages get no frames; a slow interval keeps timers such as the heartbeat running. */
const HIDDEN_PERIOD = 1000;
const SAVING_PERIOD = 30;
const AWAKE_AFTER_TOUCH = 2000;
/** A frame that takes longer is a game that hangs. */
const LONGEST_FRAME = 100;

/** Runs a handler so that its error is reported as uncaught without stopping other handlers. */
export function guarded(run: () => void): void {
  try {
    run();
  } catch (error) {
    queueMicrotask(() => {
      throw error;
    });
  }
}

/** The engine's clock: calls every handler once a frame, then lets the stage draw. */
class Ticker {
  frameRate: FrameRate = "fast";
  /** Milliseconds between the last frame and the one before. */
  delta = 0;
  /** Draws the frame after all handlers; not called while the page is hidden. */
  draw: (() => void) | null = null;
  /** Milliseconds for which the player could watch the game, up to the last frame. It can't be watched while it hangs. */
  watchTime = 0;

  #handlers: (() => void)[] = [];
  #frameTime = 0;
  #inFrame = false;
  #manual = false;
  #lastTouch = 0;
  /** Stops whatever drives the clock now: animation frames, the slow interval, or nothing. */
  #stopDrive: (() => void) | null = null;

  constructor() {
    if (typeof document === "undefined") return;
    document.addEventListener("visibilitychange", () => {
      if (this.#stopDrive) this.#drive();
    });
    for (const type of ["pointerdown", "pointermove"]) {
      document.addEventListener(type, () => (this.#lastTouch = performance.now()), { capture: true, passive: true });
    }
  }

  /** Milliseconds on the engine's clock; stands still within a frame. */
  get now(): number {
    return this.#inFrame || this.#manual ? this.#frameTime : performance.now();
  }

  /** With `manual` set time stands still, except in `step`: for tests and pictures of a given moment. */
  get manual(): boolean {
    return this.#manual;
  }
  set manual(value: boolean) {
    if (this.#manual === value) return;
    // A whole number, so that steps add up exactly. Steps may have led it ahead.
    this.#frameTime = Math.ceil(performance.now());
    this.#manual = value;
    this.#drive();
  }

  /** Lets one frame pass, `ms` after the last. */
  step(ms: number): void {
    this.#frame(this.#frameTime + ms);
  }

  add(handler: () => void): void {
    if (this.#handlers.includes(handler)) return;
    this.#handlers = [...this.#handlers, handler];
    if (!this.#stopDrive) this.#drive();
  }

  remove(handler: () => void): void {
    this.#handlers = this.#handlers.filter((it) => it !== handler);
  }

  #frame(time: number): void {
    this.delta = time - this.#frameTime;
    this.#frameTime = time;
    this.watchTime += Math.min(this.delta, LONGEST_FRAME);
    this.#inFrame = true;
    for (const handler of this.#handlers) guarded(handler);
    this.#inFrame = false;
    if (this.draw && !isHidden()) guarded(this.draw);
  }

  #drive(): void {
    this.#stopDrive?.();
    this.#stopDrive = null;
    if (this.#manual) return;
    // The time before the first frame is no part of it.
    if (this.#frameTime === 0) this.#frameTime = performance.now();
    if (typeof requestAnimationFrame === "undefined") this.#stopDrive = this.#beat(16);
    else if (isHidden()) this.#stopDrive = this.#beat(HIDDEN_PERIOD);
    else this.#stopDrive = this.#followScreen();
  }

  #followScreen(): () => void {
    let request = requestAnimationFrame(function next() {
      request = requestAnimationFrame(next);
      const time = performance.now();
      const saving = ticker.frameRate === "mouse" && time - ticker.#lastTouch > AWAKE_AFTER_TOUCH;
      if (!saving || time - ticker.#frameTime >= SAVING_PERIOD) ticker.#frame(time);
    });
    return () => cancelAnimationFrame(request);
  }

  #beat(period: number): () => void {
    const beat = setInterval(() => this.#frame(performance.now()), period);
    // In Node, a clock alone must not keep the process alive.
    if (typeof beat === "object") (beat as { unref?(): void }).unref?.();
    return () => clearInterval(beat);
  }
}

const isHidden = () => typeof document !== "undefined" && document.hidden;

export const ticker = new Ticker();
