import { hooks } from "@com/config/hooks.ts";
import { ActionResultCheck } from "@com/server/ActionResultCheck.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import type { HttpFields, HttpReply } from "@com/server/Http.ts";
import { type HttpEndpoint, HttpService } from "@com/server/HttpService.ts";
import { openRequests } from "@com/server/OpenRequests.ts";
import type { Operation } from "@com/server/operations/index.ts";
import { type AnyService, type ServiceOptions, SocketService } from "@com/server/SocketService.ts";
import type { Message } from "@com/server/wire/index.ts";
import { EventDispatcher, type EventMap, type NoEvents } from "@engine";
import { ActionResult } from "@generated/proto/com/data/vo.ts";

/** Handles a reply or a push. */
export type Callback<Request, Reply> = (reply: Reply, request: Request | null) => void;

export interface RequestOptions<Request> extends Pick<ServiceOptions<Request>, "busy" | "kind"> {
  /** Called with a refusal, or with null when no answer will come. `missed` counts how often in a row it has not. */
  refused?: (request: Request, result: ActionResult | null, missed: number) => void;
  /** Suppresses the notice for a refusal. */
  quiet?: boolean;
}

/** A reply's `ActionResult`, which may be the reply itself. */
export const resultOf = (reply: Message): ActionResult | null =>
  reply instanceof ActionResult ? reply : ((reply as { actionResult?: ActionResult }).actionResult ?? null);

/**
 * The state of a feature and its exchange with the server. Subclasses register their services in `initialize`:
 *
 *     this.addRequest(arena.challenge, this.ChallengeCallback);
 *     this.addService(arena.push, this.PushCallback);
 *
 * and send with the same entry: `this.request(arena.challenge, new ArenaFightRequest({ … }))`.
 */
export class Model<Events extends EventMap = NoEvents> extends EventDispatcher<Events> {
  /** The module that the model belongs to. */
  owner: unknown = null;
  readonly #services = new Map<object, AnyService | HttpService<never>>();

  initialize(): void {}

  /** Registers a handler for every reply of an operation, or for every push. */
  addService<Request extends object | null, Reply extends Message | number>(
    operation: Operation<Request, Reply>,
    callback: Callback<NoInfer<Request>, NoInfer<Reply>>,
    options?: ServiceOptions<NoInfer<Request>>,
  ): AnyService {
    const service = new SocketService(operation, this, callback, options);
    this.#services.set(operation, service);
    return service;
  }

  /**
   * Registers a handler for accepted requests. A refusal only shows the player its reason. What the game needs (`kind`) is
   * asked for once more.
   */
  addRequest<Request extends object | null, Reply extends Message>(
    operation: Operation<Request, Reply, false>,
    accepted: (reply: NoInfer<Reply>, request: NoInfer<Request>) => void,
    { refused, quiet = false, busy, kind }: RequestOptions<NoInfer<Request>> = {},
  ): void {
    // A reply without a matching request is ignored.
    const wasAsked = (request: Request | null): request is Request => request !== null || operation.request === null;
    const service = this.addService(
      operation,
      (reply, request) => {
        if (!wasAsked(request)) return;
        const result = resultOf(reply);
        const pays = operation.pays?.(request) ?? false;
        const isTold = !quiet && !openRequests.isRetrying;
        if (ActionResultCheck.Check(result, false, isTold)) {
          accepted.call(this, reply, request);
          return;
        }
        service.refused();
        refused?.call(this, request, result, 0);
        if (pays || isTold) openRequests.dispatchEvent("refused");
        if (kind && isTold) openRequests.retry(() => service.repeat(request));
      },
      {
        busy,
        kind,
        failed: (request, missed) => {
          if (!wasAsked(request)) return;
          refused?.call(this, request, null, missed);
          // The game repeats lists by itself, and of a payment the player is told more.
          if (quiet || kind || operation.pays?.(request) || !connectionState.takesRequests) return;
          if (missed === 1) openRequests.dispatchEvent("unanswered");
          if (missed > 1) hooks.notice(hooks.language("common_loadfailed") ?? "");
        },
      },
    );
  }

  protected addHttpService<Reply extends object>(
    endpoint: HttpEndpoint,
    callback: (reply: HttpReply<Reply>) => void,
  ): void {
    this.#services.set(endpoint, new HttpService(endpoint, this, callback));
  }

  /** Returns whether the request was sent. */
  request<Request extends object | null, Reply extends Message | number>(
    operation: Operation<Request, Reply, false>,
    ...data: Request extends null ? [] : [data: Request]
  ): boolean {
    const service = this.#services.get(operation);
    if (service instanceof SocketService) return service.request(data[0] ?? null);
    console.error(`不存在的service-->${operation.dest}-${operation.cmd}`);
    return false;
  }

  requestHttp(endpoint: HttpEndpoint, fields?: HttpFields): void {
    const service = this.#services.get(endpoint);
    if (service instanceof HttpService) service.request(fields);
    else console.error(`不存在的service-->${endpoint.type}`);
  }

  destroy(): void {
    for (const service of this.#services.values()) service.destroy();
    this.#services.clear();
    this.releaseOwned();
    this.owner = null;
  }
}
