import { Logger } from "@com/utils/Logger.ts";
import { Timer } from "@engine";

type Handler = (...args: never[]) => unknown;

interface SecondHandler {
  name: string;
  caller: unknown;
  handler: Handler;
}

/** Calls named handlers once a second, and any handler once after a delay. */
export class UpdateManager {
  static readonly instance = new UpdateManager();

  readonly #seconds = new Timer();
  /** Apart from the engine's shared timer, so that only calls made here are taken back here. */
  readonly #delays = new Timer();
  readonly #handlers: SecondHandler[] = [];

  startUpdate(): void {
    this.#seconds.loop(1000, this, this.#tick);
  }

  stopUpdate(): void {
    this.#seconds.clear(this, this.#tick);
  }

  /** Names are for `removeTimerHandler`; one that is taken is logged, and both handlers run. */
  addTimerHandler(name: string, caller: unknown, handler: Handler): void {
    if (this.#handlers.some((it) => it.name === name)) Logger.log(`秒处理函数：${name}已在队列中！`);
    this.#handlers.push({ name, caller, handler });
  }

  /** Takes back the handler that was registered first under this name. */
  removeTimerHandler(name: string): void {
    const index = this.#handlers.findIndex((it) => it.name === name);
    if (index >= 0) this.#handlers.splice(index, 1);
  }

  /** With `cover`, a call of the same caller and handler that still waits starts its wait again with the new values. */
  delayCall<P>(caller: unknown, handler: (parameter: P) => unknown, delay: number, parameter?: P, cover = true): void {
    this.#delays.once(delay, caller, handler, [parameter], cover);
  }

  removeDelayCall(caller: unknown, handler: Handler): void {
    this.#delays.clear(caller, handler);
  }

  /** The last registered comes first. */
  #tick(): void {
    for (const { caller, handler } of this.#handlers.toReversed()) handler.call(caller);
  }
}
