import { Logger } from "@com/utils/Logger.ts";
import { guarded, stage, ticker } from "@engine";
import { openRequests } from "./OpenRequests.ts";
import type { Operation } from "./operations/index.ts";
import { SocketManager } from "./SocketManager.ts";
import { PAUSE_AFTER_REFUSAL, pauseAfter, type RequestKind } from "./silence.ts";
import type { Message } from "./wire/index.ts";

export interface ServiceOptions<Request> {
  /** Covers the screen while waiting for the answer, and reconnects when that is overdue. */
  busy?: boolean;
  /** "entry" and "list" are what the game asks for at its start, and goes on asking for until it is answered. */
  kind?: "entry" | "list";
  /** Called when a request will get no answer: not sent, overdue, or unreadable. `missed` counts such requests in a row. */
  failed?: (request: Request | null, missed: number) => void;
}

// biome-ignore lint/suspicious/noExplicitAny: services of all operations meet in the routing
export type AnyService = SocketService<any, any>;

/** One server operation, bound to the model that sends it and handles its replies. */
export class SocketService<Request extends object | null = object | null, Reply extends Message | number = Message> {
  readonly operation: Operation<Request, Reply>;
  readonly busy: boolean;
  /** How often in a row a request has stayed without an answer, or without one in time. */
  missed = 0;
  #missedAt = 0;
  #refusedAt = Number.NEGATIVE_INFINITY;
  readonly #kind: ServiceOptions<Request>["kind"];
  readonly #caller: unknown;
  readonly #failed: ServiceOptions<Request>["failed"];
  #callback: ((reply: Reply, request: Request | null) => void) | null;

  constructor(
    operation: Operation<Request, Reply>,
    caller: unknown,
    callback: (reply: Reply, request: Request | null) => void,
    { busy = operation.socket === "game", kind, failed }: ServiceOptions<Request> = {},
  ) {
    this.operation = operation;
    this.busy = busy;
    this.#kind = operation.signsIn ? "entry" : kind;
    this.#caller = caller;
    this.#callback = callback;
    this.#failed = failed;
    SocketManager.registerCallback(this);
  }

  /** What a request is that is sent now. */
  get kind(): RequestKind {
    return this.#kind ?? (this.busy && !this.isRepeated ? "tap" : "background");
  }

  /** After a request in vain the game asks by itself, unless the player has acted since. */
  get isRepeated(): boolean {
    return this.missed > 0 && stage.actedAt <= this.#missedAt;
  }

  /** Milliseconds for which the game waits before it asks once more by itself. */
  get pause(): number {
    const afterSilence = this.kind !== "entry" && this.isRepeated ? pauseAfter(this.missed) : 0;
    const afterRefusal = openRequests.isRetrying ? this.#refusedAt + PAUSE_AFTER_REFUSAL - ticker.now : 0;
    return Math.max(afterSilence, afterRefusal);
  }

  /** The server has refused a request. */
  refused(): void {
    this.#refusedAt = ticker.now;
  }

  miss(): void {
    this.missed++;
    this.#missedAt = ticker.now;
  }

  /** Asks again by itself. */
  repeat(data: Request | null): void {
    if (this.#callback) this.request(data);
  }

  /** Returns whether the request was sent. */
  request(data: Request | null): boolean {
    return SocketManager.sendMessage(this, data);
  }

  /** Delivers a reply with its request, or a push without one. */
  response(reply: Reply, request: Request | null): void {
    const { dest, cmd } = this.operation;
    if (this.#callback) this.#callback.call(this.#caller, reply, request);
    else Logger.log(`Service:${dest}-${cmd} 没有注册回调函数.`);
  }

  fail(request: Request | null): void {
    openRequests.dispatchEvent("failed");
    if (this.#callback) guarded(() => this.#failed?.call(this.#caller, request, this.missed));
  }

  destroy(): void {
    this.#callback = null;
    SocketManager.removeCallback(this);
  }
}
