import { hooks } from "@com/config/hooks.ts";
import { EventDispatcher, guarded, Timer, ticker } from "@engine";
import { connectionState } from "./ConnectionState.ts";
import type { AnyService } from "./SocketService.ts";
import { Message, type MessageClass } from "./wire/message.ts";

interface OpenRequest {
  service: AnyService;
  data: object | null;
  /** The request's content, for comparing with later requests. */
  content: string;
  sentAt: number;
  /** The busy indicator appears when the answer is late. */
  covers: boolean;
  /** It takes something from the player. */
  pays: boolean;
  /** The request has timed out. A late answer still counts, unless the connection ends first. */
  givenUp: boolean;
}

/** The timeout in milliseconds. */
const LIMIT = 15_000;
/** The busy indicator appears only for answers that take longer. */
const BUSY_AFTER = 500;

/** Milliseconds for which an operation is held back that has ended two connections. Each further one doubles them. */
const HELD = 60_000;

/** A request's fields as text. The signature is left out: it can differ between two taps on the same button. */
function contentOf(data: object | null): string {
  if (!(data instanceof Message)) return JSON.stringify(data);
  const copy = new (data.constructor as MessageClass)().$assign(data);
  for (const field of ["sign", "token"]) if (field in copy) Reflect.set(copy, field, "");
  return copy.toBytes().join();
}

/**
 * The requests that wait for an answer, each with its own timeout. While one that asks for the busy indicator is late,
 * the screen is covered. If it times out, the game reconnects, but only once for each operation: when the new connection
 * brings no answer either, it is not the connection's fault. Whether that lives is then up to the heartbeat.
 *
 * "paid" tells that a payment is being answered, and when it was sent: prices may be others from now on.
 */
class OpenRequests extends EventDispatcher<{ paid: [sentAt: number] }> {
  /** A payment may have gone through unseen, and the player hasn't been told yet. */
  hasLostPayment = false;
  readonly #requests = new Map<string, OpenRequest>();
  /** The last request of each service, while it is open. */
  readonly #latest = new Map<AnyService, OpenRequest>();
  readonly #timer = new Timer();
  #marked = false;
  /** When the server was last heard. */
  #heardAt = 0;

  add(key: string, service: AnyService, data: object | null): void {
    const covers = service.busy && !service.isSilent;
    const pays = service.operation.pays?.(data) ?? false;
    const request = { service, data, content: contentOf(data), sentAt: ticker.now, covers, pays, givenUp: false };
    this.#requests.set(key, request);
    this.#latest.set(service, request);
    this.#timer.once(LIMIT, request, () => this.#expire(request));
    if (covers) this.#timer.once(BUSY_AFTER, request, () => this.#showMark());
  }

  /** Whether the service's latest request is an equal one and still waits for its answer, or another payment does. */
  holdsBack(service: AnyService, data: object | null): boolean {
    const latest = this.#latest.get(service);
    if (latest && !latest.givenUp && latest.content === contentOf(data)) return true;
    if (!service.operation.pays?.(data)) return false;
    return [...this.#requests.values()].some((it) => it.service === service && !it.givenUp && it.pays);
  }

  /**
   * Whether the server has rather ended the connections than answered. Asking again would end the next one, so the request
   * stays here and is overdue like any other.
   */
  isHeld({ endings: { count, last } }: AnyService): boolean {
    return count > 1 && ticker.now - last < HELD * 2 ** (count - 2);
  }

  /** Removes and returns the pending request with this key. */
  take(key: string): OpenRequest | undefined {
    this.#heardAt = ticker.now;
    const request = this.#requests.get(key);
    if (!request) return undefined;
    this.#close(key, request);
    request.service.endings.count = 0;
    if (request.pays) this.dispatchEvent("paid", request.sentAt);
    return request;
  }

  /** Fails all requests that were pending on a connection. */
  connectionEnded(socket: "game" | "chat", unexpected: boolean): void {
    const lost = [...this.#requests].filter(([, { service }]) => service.operation.socket === socket);
    for (const [key, request] of lost) this.#close(key, request);
    if (unexpected) this.#blame(lost.find(([, it]) => !it.givenUp && !this.isHeld(it.service))?.[1].service);
    for (const [, { service, data, pays, givenUp }] of lost) {
      if (givenUp) continue;
      this.hasLostPayment ||= pays;
      this.#fail(service, data, unexpected);
    }
  }

  /** A request that could not even be sent. */
  notSent(service: AnyService, data: object | null): void {
    this.#fail(service, data, true);
  }

  /** Nobody can read the answer, or the push. */
  unreadable(service: AnyService, request?: OpenRequest): void {
    if (request) this.hasLostPayment ||= request.pays;
    // Screens that have asked in vain twice don't go on asking.
    if (request && !service.isSilent) hooks.answerLost();
    this.unanswered(service, request?.data ?? null);
  }

  /** The server has stayed silent, or what it would be sent or has sent can't be put into a message. */
  unanswered(service: AnyService, data: object | null): void {
    guarded(() => service.fail(data));
    service.isSilent = true;
  }

  /** Servers answer in order, so a connection ends at the request that has waited longest. */
  #blame(service: AnyService | undefined): void {
    // Without these there is no game.
    if (!service?.operation.reply || service.operation.signsIn) return;
    service.endings = { count: service.endings.count + 1, last: ticker.now };
    if (this.isHeld(service)) service.isSilent = true;
  }

  #expire(request: OpenRequest): void {
    request.givenUp = true;
    this.#updateMark();
    const { service, data, pays, sentAt } = request;
    const again = service.isSilent;
    this.hasLostPayment ||= pays;
    this.unanswered(service, data);
    if (!service.busy || again) return;
    if (hooks.mustReload() && this.#heardAt > sentAt) {
      // The connection lives, and a new one would cost the player the battle.
      hooks.answerLost();
      return;
    }
    // Whatever else is open has waited in vain, too.
    for (const open of this.#requests.values()) open.service.isSilent = true;
    connectionState.lost();
  }

  #close(key: string, request: OpenRequest): void {
    this.#requests.delete(key);
    if (this.#latest.get(request.service) === request) this.#latest.delete(request.service);
    this.#timer.clearAll(request);
    this.#updateMark();
  }

  #fail(service: AnyService, data: object | null, unexpected: boolean): void {
    guarded(() => service.fail(data));
    if (service.busy && unexpected) connectionState.lost();
  }

  #showMark(): void {
    if (this.#marked) return;
    this.#marked = true;
    connectionState.wait(true);
  }

  /** Hides the busy indicator after the last request that asked for it. */
  #updateMark(): void {
    if (!this.#marked || [...this.#requests.values()].some((it) => it.covers && !it.givenUp)) return;
    this.#marked = false;
    connectionState.wait(false);
  }
}

export const openRequests = new OpenRequests();
