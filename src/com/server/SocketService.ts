import { Logger } from "@com/utils/Logger.ts";
import type { Operation } from "./operations/index.ts";
import { SocketManager } from "./SocketManager.ts";
import type { Message } from "./wire/index.ts";

export interface ServiceOptions<Request> {
  /** Covers the screen while waiting for the answer, and reconnects when that is overdue. */
  busy?: boolean;
  /**
   * Called when a request will get no answer: not sent, overdue, or unreadable. `again` tells that the one before it got
   * none either.
   */
  failed?: (request: Request | null, again: boolean) => void;
}

// biome-ignore lint/suspicious/noExplicitAny: services of all operations meet in the routing
export type AnyService = SocketService<any, any>;

/** One server operation, bound to the model that sends it and handles its replies. */
export class SocketService<Request extends object | null = object | null, Reply extends Message | number = Message> {
  readonly operation: Operation<Request, Reply>;
  readonly busy: boolean;
  /**
   * The server has not answered the last request, or not in time. Until it does, the operation fails alone: it covers
   * nothing and ends no connection.
   */
  isSilent = false;
  /** How many connections in a row have ended instead of an answer to this operation, and when the last one did. */
  endings = { count: 0, last: 0 };
  readonly #caller: unknown;
  readonly #failed: ServiceOptions<Request>["failed"];
  #callback: ((reply: Reply, request: Request | null) => void) | null;

  constructor(
    operation: Operation<Request, Reply>,
    caller: unknown,
    callback: (reply: Reply, request: Request | null) => void,
    { busy = operation.socket === "game", failed }: ServiceOptions<Request> = {},
  ) {
    this.operation = operation;
    this.busy = busy;
    this.#caller = caller;
    this.#callback = callback;
    this.#failed = failed;
    SocketManager.registerCallback(this);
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
    if (this.#callback) this.#failed?.call(this.#caller, request, this.isSilent);
  }

  destroy(): void {
    this.#callback = null;
    SocketManager.removeCallback(this);
  }
}
