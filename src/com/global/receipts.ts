import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { StoreOutcome } from "@com/platform/IPlatform.ts";
import { askShell, readAnswer } from "@com/platform/shell.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { HttpService } from "@com/server/HttpService.ts";
import { serverTime } from "@com/utils/time.ts";
import { storage, timer } from "@engine";

interface Receipt {
  /** The id of the order, which says for whom and for what was paid; empty where the store doesn't tell it. */
  order: string;
  /** What the store has answered. */
  payment: Record<string, string>;
  /** The game server has told of the goods. It may do so first, since stores also tell it by themselves. */
  hasArrived?: boolean;
}

interface Delivery {
  /** 1 = the goods have been delivered. */
  result?: number | string;
  data?: object;
}

const chargeServer = { type: "corvane_pay", address: () => GameConfig.chargeUrl };
const storageKey = "receipts";
/** Milliseconds after which the player is told that his payment has yet to arrive. */
const PATIENCE = 15_000;
/** Milliseconds between two attempts to deliver it. They begin with two seconds, and double up to this. */
const LONGEST_PAUSE = 60_000;
/** Milliseconds after the delivery within which the game server tells of it. */
const NEWS_TIME = 5000;

const pause = (ms: number): Promise<void> => new Promise((done) => timer.once(ms, {}, done));

/** Who pays: the character, and its server. */
export const payer = (): string => `${DataManager.userValue.id}_${serverId()}`;

export function makeOrderId(time: number, chargeId: string, params: string, pid: string): string {
  return [payer(), time, chargeId, params, pid].join("_");
}

/** The order's id among what the store tells of a payment. */
const orderIn = (payment: Receipt["payment"]): string =>
  Object.values(payment).find((it) => /^\d+_[^_]*_\d+_[^_]+_\d+_\d+$/.test(it)) ?? "";

const serverId = () => ModuleManager.getModelByName("Login")?.channelData.serverId;

function readStored(): Receipt[] {
  const stored = readAnswer<Receipt[]>(storage.get(storageKey) ?? "");
  return Array.isArray(stored) ? stored.filter((it) => it?.payment && typeof it.order === "string") : [];
}

/** What a store has confirmed as paid, until the server that delivers the goods has answered. It outlasts the page. */
class Receipts {
  #kept: Receipt[] = readStored();
  /** Delivered, but the game server has yet to tell. */
  #unannounced: Receipt[] = [];
  /** When the game has last learned of a payment, by its offer and parameter. */
  readonly #arrivals = new Map<string, number>();

  /** Takes the store's answer to an order. It is kept while the server can't be reached. */
  async deliver(answer: string, order: string): Promise<StoreOutcome> {
    const payment = readAnswer<Receipt["payment"]>(answer);
    if (!payment) return "storeClosed";
    const id = order || orderIn(payment);
    const [, , time, chargeId, parameter] = id.split("_");
    const hasArrived = (this.#arrivals.get(`${chargeId}_${parameter}`) ?? 0) >= Number(time);
    const receipt = { order: id, payment, hasArrived };
    this.#store([...this.#kept, receipt]);
    return Promise.race([this.#report(receipt), pause(PATIENCE).then((): StoreOutcome => "undelivered")]);
  }

  /** Takes what the store may have given before, and gives again until its delivery is confirmed. */
  async deliverAgain(answer: string, order = ""): Promise<void> {
    const isKnown = this.#kept.some((it) => JSON.stringify(it.payment) === JSON.stringify(readAnswer(answer)));
    if (!isKnown) await this.deliver(answer, order);
  }

  /** Goes on with those of an earlier visit. */
  resume(): void {
    for (const receipt of this.#kept) void this.#report(receipt);
  }

  /** Whether the player has paid for this, and it has yet to be delivered. */
  isPaid(chargeId: string, params: number, pid = 0): boolean {
    // The parameter of a package may be the player's level, which changes.
    return this.#due(chargeId).some(([, parameter, id]) => (pid ? id === String(pid) : parameter === String(params)));
  }

  /** A payment has arrived. */
  arrived(chargeId: string, params: number | string): void {
    this.#arrivals.set(`${chargeId}_${params}`, serverTime() * 1000);
    const [receipt] = this.#due(chargeId).find(([, parameter]) => parameter === String(params)) ?? [];
    if (!receipt) return;
    receipt.hasArrived = true;
    this.#store(this.#kept);
  }

  /** Whoever enters the game has all that was delivered before. */
  entered(): void {
    for (const { order } of this.#unannounced) {
      const [, , , chargeId = "", parameter = ""] = order.split("_");
      this.arrived(chargeId, parameter);
    }
  }

  /** What the player has paid for through this offer and not got, with the order's parameter and package. */
  #due(chargeId: string): [Receipt, parameter: string, packageId: string][] {
    return [...this.#kept, ...this.#unannounced]
      .filter(({ order, hasArrived }) => !hasArrived && order.startsWith(`${payer()}_`))
      .map((it): [Receipt, string[]] => [it, it.order.split("_")])
      .filter(([, parts]) => parts[3] === chargeId)
      .map(([it, parts]) => [it, parts[4]!, parts[5]!]);
  }

  async #report(receipt: Receipt): Promise<StoreOutcome> {
    for (let attempt = 1; ; attempt++) {
      const delivery = await HttpService.ask<Delivery>(chargeServer, receipt.payment);
      if (delivery !== chargeServer.type) {
        this.#store(this.#kept.filter((it) => it !== receipt));
        const isDelivered = typeof delivery === "object" && Number(delivery.result) === 1;
        if (!isDelivered) return "storeClosed";
        void askShell("authorize", JSON.stringify(delivery.data ?? {}));
        void this.#awaitNews(receipt);
        return "delivered";
      }
      await pause(Math.min(1000 * 2 ** attempt, LONGEST_PAUSE));
    }
  }

  /** If nobody tells what a delivery has changed, it is a payment without an answer: the game enters anew. */
  async #awaitNews(receipt: Receipt): Promise<void> {
    if (receipt.hasArrived || !receipt.order.startsWith(`${payer()}_`)) return;
    this.#unannounced.push(receipt);
    await pause(NEWS_TIME);
    await hooks.battle();
    if (!receipt.hasArrived) {
      hooks.answerLost(true);
      connectionState.follow({ kind: "payment", missed: 1, wasCut: false, isHeard: true });
      this.entered();
    }
    this.#unannounced = this.#unannounced.filter((it) => it !== receipt);
  }

  #store(receipts: Receipt[]): void {
    this.#kept = receipts;
    storage.set(storageKey, JSON.stringify(receipts));
  }
}

export const receipts = new Receipts();
