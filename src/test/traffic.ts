import { resultOf } from "@com/base/Model.ts";
import type { Frame } from "@com/server/frame.ts";
import { core } from "@com/server/operations/index.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import { SocketManager } from "@com/server/SocketManager.ts";
import { SocketService } from "@com/server/SocketService.ts";
import { sumOf } from "@com/utils/lists.ts";
import { modulePackages } from "@generated/modules.ts";
import { popupPackages } from "@generated/popups.ts";
import { line } from "./line.ts";
import { priceWatch } from "./priceWatch.ts";

/** Milliseconds of real time after which nobody waits for a file any more. */
const LONGEST_WAIT = 10_000;
/** The same for code, which is compiled first. */
const LONGEST_COMPILATION = 110_000;
/** The serial number of a heartbeat that follows each request: it is answered after all that the request has caused. */
const MARK = -1;

/** How the driver reports a refusal by the server. */
export const refusal = /was refused: (?!\w+: )/;

/** Watches what the page waits for: replies, code, downloads and pictures that are being decoded. */
class Traffic {
  /** When each began, in real time, and how long somebody may wait for it. */
  readonly #open = new Map<unknown, { since: number; longest: number }>();
  readonly #sent = new Map<string, number>();
  /** When something last began or ended. */
  #lastChange = 0;
  /** Those who wait for something to end. */
  #waiting: (() => void)[] = [];

  /** Whether the game's time stands still for something. */
  get isBusy(): boolean {
    for (const [key, { since, longest }] of this.#open) if (performance.now() - since > longest) this.#open.delete(key);
    return this.#open.size > 0;
  }

  /** Whether an answer or a file has yet to come. */
  get isAwaited(): boolean {
    return this.isBusy || line.isAwaited;
  }

  /** Milliseconds of real time for which nothing has been in progress. */
  get quietFor(): number {
    return this.isAwaited ? 0 : performance.now() - this.#lastChange;
  }

  /** Resolves when something has come, or after a moment. */
  next(): Promise<void> {
    return new Promise((done) => {
      this.#waiting.push(done);
      setTimeout(done, 20);
    });
  }

  /** How often the client has sent an operation. */
  sent({ dest, cmd }: Pick<Operation, "dest" | "cmd">): number {
    return this.#sent.get(`${dest}-${cmd}`) ?? 0;
  }

  get sentInAll(): number {
    return sumOf([...this.#sent.values()]);
  }

  watch(): void {
    window.fetch = this.#watched(window.fetch);
    window.createImageBitmap = this.#watched(window.createImageBitmap) as typeof createImageBitmap;
    for (const code of [...Object.values(modulePackages), ...Object.values(popupPackages)]) {
      if (code) code.load = this.#watched(code.load, LONGEST_COMPILATION);
    }
    // The game shows a refusal as a notice, which a test may overlook.
    const deliver = SocketService.prototype.response;
    SocketService.prototype.response = function (reply, request) {
      const { dest, cmd, push } = this.operation;
      const result = typeof reply === "object" && !push && resultOf(reply);
      if (result && !result.result) console.warn(`${dest}-${cmd} was refused: ${result.msg}`);
      deliver.call(this, reply, request);
    };
    for (const connection of [SocketManager.game, SocketManager.chat]) {
      /** What the server is asked, in its order. */
      const asked: number[] = [];
      const send = connection.send.bind(connection);
      connection.send = (frame) => {
        if (!connection.isConnected) return false;
        this.#sent.set(`${frame.dest}-${frame.cmd}`, this.sent(frame) + 1);
        priceWatch.sent(frame);
        line.send(connection, frame, () => {
          asked.push(frame.sn);
          this.#begin(frame.sn);
          send(frame);
          send({ ...core.doHearBeat, sn: MARK, time: frame.time, body: new Uint8Array() });
        });
        return true;
      };
      const dispatch = connection.dispatchEvent.bind(connection) as (type: string, ...data: unknown[]) => boolean;
      connection.dispatchEvent = (type: string, ...data: unknown[]) => {
        if (type !== "frame") return dispatch(type, ...data);
        const frame = data[0] as Frame;
        if (frame.sn === MARK) this.#end(asked.shift());
        else line.receive(connection, frame, () => dispatch(type, frame));
        return true;
      };
      connection.subscribe("end", () => {
        line.end(connection);
        for (const sn of asked.splice(0)) this.#end(sn);
      });
      connection.connect = this.#watched(connection.connect.bind(connection));
    }
  }

  #watched<Args extends unknown[], T>(
    start: (...args: Args) => Promise<T>,
    longest?: number,
  ): (...args: Args) => Promise<T> {
    return (...args) => {
      const key = {};
      this.#begin(key, longest);
      return start(...args).finally(() => this.#end(key));
    };
  }

  #begin(key: unknown, longest = LONGEST_WAIT): void {
    this.#lastChange = performance.now();
    this.#open.set(key, { since: this.#lastChange, longest });
  }

  #end(key: unknown): void {
    if (this.#open.delete(key)) this.#lastChange = performance.now();
    for (const goOn of this.#waiting.splice(0)) goOn();
  }
}

export const traffic = new Traffic();
