import { Logger } from "@com/utils/Logger.ts";
import type { Operation } from "./operations/index.ts";
import { SocketManager } from "./SocketManager.ts";
import type { Message } from "./wire/index.ts";

export interface ServiceOptions<Request> {
  /** Covers the screen while an answer is awaited, and takes the connection for lost when none comes. */
  busy?: boolean;
  /** Called when a request will get no answer: not sent, overdue, or unreadable. */
  failed?: (request: Request | null) => void;
}

// biome-ignore lint/suspicious/noExplicitAny: services of all operations meet in the routing
export type AnyService = SocketService<any, any>;

/** One operation of a server, bound to the model that asks and is answered. */
export class SocketService<Request extends object | null = object | null, Reply extends Message | number = Message> {
  readonly operation: Operation<Request, Reply>;
  readonly busy: boolean;
  readonly #caller: unknown;
  readonly #failed: ((request: Request | null) => void) | undefined;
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

  /** Tells whether the request is on its way. */
  request(data: Request | null): boolean {
    return SocketManager.sendMessage(this, data);
  }

  /** Hands over a reply with the request that it answers, or a push without one. */
  response(reply: Reply, request: Request | null): void {
    const { dest, cmd } = this.operation;
    if (this.#callback) this.#callback.call(this.#caller, reply, request);
    else Logger.log(`Service:${dest}-${cmd} 没有注册回调函数.`);
  }

  fail(request: Request | null): void {
    if (this.#callback) this.#failed?.call(this.#caller, request);
  }

  destroy(): void {
    this.#callback = null;
    SocketManager.removeCallback(this);
  }
}
