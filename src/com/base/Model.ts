import { EventDispatcher, type EventMap } from "@engine";
import type { HttpFields, HttpReply } from "../server/Http.ts";
import { type HttpEndpoint, HttpService } from "../server/HttpService.ts";
import type { Operation } from "../server/operations/index.ts";
import { type AnyService, type ServiceOptions, SocketService } from "../server/SocketService.ts";
import type { Message } from "../server/wire/index.ts";
import { Logger } from "../utils/Logger.ts";

/** A reply to something that was asked, or a push, which nobody asked for. */
export type Callback<Request, Reply> = (reply: Reply, request: Request | null) => void;

/**
 * The state of a feature and its exchange with the server. Subclasses register their services in `initialize`:
 *
 *     this.addService(arena.challenge, this.ChallengeCallback);
 *
 * and ask with the same entry: `this.request(arena.challenge, new ArenaFightRequest({ … }))`.
 */
export class Model<Events extends EventMap = EventMap> extends EventDispatcher<Events> {
  /** The module that the model belongs to. */
  owner: unknown = null;
  readonly #services = new Map<object, AnyService | HttpService<never>>();

  initialize(): void {}

  protected addService<Request extends object | null, Reply extends Message | number>(
    operation: Operation<Request, Reply>,
    callback: Callback<NoInfer<Request>, NoInfer<Reply>>,
    options?: ServiceOptions<NoInfer<Request>>,
  ): void {
    this.#services.set(operation, new SocketService(operation, this, callback, options));
  }

  protected addHttpService<Reply extends object>(
    endpoint: HttpEndpoint,
    callback: (reply: HttpReply<Reply>) => void,
  ): void {
    this.#services.set(endpoint, new HttpService(endpoint, this, callback));
  }

  /** Tells whether the request is on its way. */
  request<Request extends object | null, Reply extends Message | number>(
    operation: Operation<Request, Reply, false>,
    ...data: Request extends null ? [] : [data: Request]
  ): boolean {
    const service = this.#services.get(operation);
    if (service instanceof SocketService) return service.request(data[0] ?? null);
    Logger.log(`不存在的service-->${operation.dest}-${operation.cmd}`);
    return false;
  }

  requestHttp(endpoint: HttpEndpoint, fields?: HttpFields): void {
    const service = this.#services.get(endpoint);
    if (service instanceof HttpService) service.request(fields);
    else Logger.log(`不存在的service-->${endpoint.type}`);
  }

  destroy(): void {
    for (const service of this.#services.values()) service.destroy();
    this.#services.clear();
    this.removeEventListeners();
    this.owner = null;
  }
}
