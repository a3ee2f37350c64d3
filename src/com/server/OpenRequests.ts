import { EventDispatcher, Timer, ticker } from "@engine";
import { connectionState } from "./ConnectionState.ts";
import type { AnyService } from "./SocketService.ts";
import type { Consequence, RequestKind } from "./silence.ts";
import { Message, type MessageClass } from "./wire/message.ts";

interface OpenRequest {
  service: AnyService;
  data: object | null;
  /** The request's content, for comparing with later requests. */
  content: string;
  kind: RequestKind;
  sentAt: number;
  /** See `retry`. */
  isRetry: boolean;
  /** The busy indicator appears when the answer is late, and stays if it is there already. */
  covers: boolean;
  /** It takes something from the player. */
  pays: boolean;
}

/** The timeout in milliseconds. */
const LIMIT = 15_000;
/** The busy indicator appears only for answers that take longer. */
const BUSY_AFTER = 500;

/** A request's fields as text. The signature is left out: it can differ between two taps on the same button. */
function contentOf(data: object | null): string {
  if (!(data instanceof Message)) return JSON.stringify(data);
  const copy = new (data.constructor as MessageClass)().$assign(data);
  for (const field of ["sign", "token"]) if (field in copy) Reflect.set(copy, field, "");
  return copy.toBytes().join();
}

type RequestEvents = {
  /** A payment is being answered: prices may be others from now on. */
  paid: [sentAt: number];
  /** A payment will get no answer, and may have been carried out all the same. */
  answerLost: [];
  /** The server has refused a request, so what the player saw when he made it may be old. */
  refused: [];
  /** For the first time, a request of the player's will get no answer, and no new connection follows. */
  unanswered: [];
  /** A request was refused, or will get no answer. */
  failed: [];
};

/**
 * The requests that wait for an answer, each with its own timeout. While one that asks for the busy indicator is late,
 * the screen is covered. What follows when no answer comes is decided by `afterSilence`.
 */
class OpenRequests extends EventDispatcher<RequestEvents> {
  readonly #open = new Map<string, OpenRequest>();
  /** Those that have timed out. A late answer still counts, unless the connection ends first. */
  readonly #overdue = new Map<string, OpenRequest>();
  readonly #timer = new Timer();
  #marked = false;
  /** The request that was answered last. */
  #answered: OpenRequest | null = null;
  /** When the game server was last heard. */
  #heardAt = 0;
  #isRetrying = false;

  add(key: string, service: AnyService, data: object | null): void {
    const { busy, missed, operation } = service;
    const covers = busy && missed === 0;
    const pays = operation.pays?.(data) ?? false;
    const kind = pays ? "payment" : service.kind;
    const isRetry = this.#isRetrying;
    const request = { service, data, content: contentOf(data), kind, sentAt: ticker.now, isRetry, covers, pays };
    this.#open.set(key, request);
    this.#timer.once(LIMIT, request, () => this.#expire(key, request));
    if (covers && connectionState.isCovered) this.#showMark();
    else if (covers) this.#timer.once(BUSY_AFTER, request, () => this.#showMark());
  }

  /**
   * What the player waits for follows the answer that is being handled, unless the latest one `came` before it. Until it
   * is taken by this key, the request counts as open, and the screen is covered. Whatever it costs was paid with the answer.
   */
  extend(key: string, data: object, came: number): void {
    if (this.#answered?.data !== data || this.#answered.sentAt < came) return;
    this.#overdue.delete(key);
    // It takes the place of whatever has been waited for by this key.
    this.#timer.clearAll(this.#open.get(key));
    this.add(key, this.#answered.service, data);
    Object.assign(this.#open.get(key)!, { covers: true, pays: false, kind: "tap" });
    this.#showMark();
  }

  /** Whether the service's latest request is an equal one and still waits for its answer, or another payment does. */
  holdsBack(service: AnyService, data: object | null): boolean {
    const open = [...this.#open.values()].filter((it) => it.service === service);
    const latest = open.at(-1);
    if (!latest) return false;
    const isPaying = service.operation.pays?.(data) && open.some((it) => it.pays);
    // Whoever pays again sees that he has to wait, also where the answer usually comes without the busy indicator.
    if (isPaying && service.missed === 0 && ticker.now - latest.sentAt >= BUSY_AFTER) {
      latest.covers = true;
      this.#showMark();
    }
    return isPaying || latest.content === contentOf(data);
  }

  /**
   * After a request in vain the game asks once more by itself. If what is sent here is refused, too, or what its answers
   * lead to, nothing follows, and the player need not hear of it.
   */
  retry(ask: () => void): void {
    const before = this.#isRetrying;
    this.#isRetrying = true;
    try {
      ask();
    } finally {
      this.#isRetrying = before;
    }
  }

  /** Whether a retry is being sent or answered. */
  get isRetrying(): boolean {
    return this.#isRetrying;
  }

  heard(): void {
    this.#heardAt = ticker.now;
  }

  /** Removes and returns the request with this key, which is being answered. */
  take(key: string): (OpenRequest & { isLate: boolean }) | undefined {
    const isLate = this.#overdue.has(key);
    const request = this.#overdue.get(key) ?? this.#open.get(key);
    if (!request) return undefined;
    this.#overdue.delete(key);
    this.#close(key, request);
    this.#answered = request;
    if (request.pays) this.dispatchEvent("paid", request.sentAt);
    return { ...request, isLate };
  }

  /** Fails all requests that were pending on a connection. */
  connectionEnded(socket: "game" | "chat", unexpected: boolean): void {
    const isLost = ([, { service }]: [string, OpenRequest]): boolean => service.operation.socket === socket;
    for (const [key] of [...this.#overdue].filter(isLost)) this.#overdue.delete(key);
    const lost = [...this.#open].filter(isLost);
    for (const [key, request] of lost) this.#close(key, request);
    // Servers answer in order, so a connection breaks at the request that has waited longest. One that is given up has
    // let all of them wait in vain.
    for (const [, { service }] of unexpected ? lost.slice(0, 1) : lost) service.miss();
    if (unexpected && socket === "game") connectionState.lost();
    for (const [, request] of lost) this.#fail(request, "reconnect");
  }

  /** The answer can't be read. The server is there, so only what the game needs is asked for again. */
  unreadable(request: OpenRequest): void {
    request.service.miss();
    const isNeeded = request.kind !== "tap" && request.kind !== "background";
    this.#fail(request, isNeeded ? this.#decide(request) : "fail");
  }

  #expire(key: string, request: OpenRequest): void {
    this.#close(key, request);
    this.#overdue.set(key, request);
    // A heartbeat, which alone has no message for an answer, asks for no more than a sign of life.
    if (!request.service.operation.reply && this.#heardAt > request.sentAt) return;
    request.service.miss();
    this.#fail(request, this.#decide(request));
  }

  #decide({ service, kind, sentAt }: OpenRequest): Consequence {
    const { missed, operation } = service;
    // The chat's connection is looked after by the login.
    if (operation.socket === "chat") return "fail";
    return connectionState.follow({ kind, missed, wasCut: false, isHeard: this.#heardAt > sentAt });
  }

  #fail({ service, data, pays }: OpenRequest, consequence: Consequence): void {
    if (pays) this.dispatchEvent("answerLost");
    service.fail(data);
    if (consequence === "later") service.repeat(data);
  }

  #close(key: string, request: OpenRequest): void {
    this.#open.delete(key);
    this.#timer.clearAll(request);
    if (this.#marked && ![...this.#open.values()].some((it) => it.covers)) this.#mark(false);
  }

  #showMark(): void {
    if (!this.#marked) this.#mark(true);
  }

  #mark(isMarked: boolean): void {
    this.#marked = isMarked;
    connectionState.wait(isMarked);
  }
}

export const openRequests = new OpenRequests();
