import { resultOf } from "@com/base/Model.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import { SocketManager } from "@com/server/SocketManager.ts";
import { SocketService } from "@com/server/SocketService.ts";
import { sumOf } from "@com/utils/lists.ts";
import { modulePackages } from "@generated/modules.ts";
import { popupPackages } from "@generated/popups.ts";
import { priceWatch } from "./priceWatch.ts";

/** Milliseconds of real time after which nobody waits for a reply or a file any more. */
const LONGEST_WAIT = 10_000;
/** The same for code, which is compiled first. */
const LONGEST_COMPILATION = 110_000;
/** The same for a reply that a test has planned to lose. */
const LOST_AFTER = 400;
/** Milliseconds of real time by which the changes that a request has caused may follow its reply. */
const PUSH_DELAY = 5;

/** How the driver reports a refusal by the server. */
export const refusal = /was refused: (?!\w+: )/;

/** Watches what the page waits for: replies, code, downloads and pictures that are being decoded. */
class Traffic {
  /** A test has planned faults by which replies never arrive. */
  losesReplies = false;
  /** When each began, in real time, and how long somebody may wait for it. */
  readonly #open = new Map<unknown, { since: number; longest: number }>();
  readonly #sent = new Map<string, number>();
  /** When something last began or ended. */
  #lastChange = 0;

  get isBusy(): boolean {
    for (const [key, { since, longest }] of this.#open) {
      // Requests are known by their serial numbers.
      const limit = this.losesReplies && typeof key === "number" ? LOST_AFTER : longest;
      if (performance.now() - since > limit) this.#open.delete(key);
    }
    return this.#open.size > 0;
  }

  /** Milliseconds of real time for which nothing has been in progress. */
  get quietFor(): number {
    return this.isBusy ? 0 : performance.now() - this.#lastChange;
  }

  /** Milliseconds of real time for which something has been in progress. */
  get busyFor(): number {
    return performance.now() - Math.min(performance.now(), ...[...this.#open.values()].map(({ since }) => since));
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
      const asked = new Set<number>();
      const send = connection.send.bind(connection);
      connection.send = (frame) => {
        if (!send(frame)) return false;
        this.#sent.set(`${frame.dest}-${frame.cmd}`, this.sent(frame) + 1);
        asked.add(frame.sn);
        priceWatch.sent(frame);
        this.#begin(frame.sn);
        return true;
      };
      connection.subscribe("frame", ({ sn }) => setTimeout(() => this.#end(sn), PUSH_DELAY));
      connection.subscribe("end", () => {
        for (const sn of asked) this.#end(sn);
        asked.clear();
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
  }
}

export const traffic = new Traffic();
