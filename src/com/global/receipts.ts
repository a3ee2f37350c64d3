import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { PlatformManager } from "@com/platform/PlatformManager.ts";
import { askShell, readAnswer } from "@com/platform/shell.ts";
import { givesPaymentsAgain } from "@com/platform/storeChannels.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { HttpService } from "@com/server/HttpService.ts";
import { DAY_SECONDS, MINUTE_SECONDS } from "@com/utils/durations.ts";
import { serverTime } from "@com/utils/time.ts";
import { storage, timer } from "@engine";

interface Receipt {
  /** The order's id, which says when, for whom and for what was paid; the store's answer where that doesn't tell it. */
  order: string;
  /** What the store has answered, until the charge server has it. */
  payment: Record<string, string> | null;
  /** Once that has answered: the second by the server's clock up to which the goods may still be on their way. */
  dueUntil?: number;
}

interface Delivery {
  /** 1 = the goods have been delivered. */
  result?: number | string;
  data?: object;
}

/** What is paid for. */
interface Purchase {
  chargeId: string;
  params: number;
  /** The activity that sells it as a package. A payment doesn't tell that. */
  pid?: number;
}

const chargeServer = { type: "corvane_pay", address: () => GameConfig.chargeUrl };
const storageKey = "receipts";
/** Milliseconds that a shell may take to answer. It may stay silent when there is nothing to tell. */
const SHELL_TIME = 2000;
/** Milliseconds between two attempts to reach the charge server. They begin with two seconds, and double up to this. */
const LONGEST_PAUSE = 60_000;

const pause = (ms: number): Promise<void> => new Promise((done) => timer.once(ms, {}, done));

/** Waits for the shell, but not for ever. */
const answered = (question: Promise<unknown>) => Promise.race([question.catch(() => {}), pause(SHELL_TIME)]);

/** Who pays: the character, and its server. */
const payer = () => `${DataManager.userValue.id}_${ModuleManager.getModelByName("Login")?.channelData.serverId}`;

export function makeOrderId(time: number, chargeId: string, params: string, pid: string): string {
  return [payer(), time, chargeId, params, pid].join("_");
}

/** The order's id among what the store tells of a payment. */
const orderIn = (payment: object): string | undefined =>
  Object.values(payment).find((it) => /^\d+_[^_]*_\d+_[^_]+_\d+_\d+$/.test(it));

/** When it was ordered, in seconds by the server's clock; NaN where the order's id doesn't tell. */
const timeOf = ({ order }: Receipt): number => Number(order.split("_")[2]) / 1000;

const isRecent = (receipt: Receipt): boolean => timeOf(receipt) + DAY_SECONDS > serverTime();

const isOwn = ({ order }: Receipt): boolean => order.startsWith(`${payer()}_`);

/** Whether both are the same offer. The parameter of a package may be the player's level, which changes. */
export const isSameOffer = (a: Purchase, b: Purchase): boolean =>
  a.chargeId === b.chargeId && (a.pid && b.pid ? a.pid === b.pid : a.params === b.params);

function purchaseOf({ order }: Receipt): Purchase {
  const [, , , chargeId = "", params, pid] = order.split("_");
  return { chargeId, params: Number(params), pid: Number(pid) };
}

function readStored(): Receipt[] {
  const stored = readAnswer<Receipt[]>(storage.get(storageKey) ?? "");
  return Array.isArray(stored) ? stored.filter((it) => typeof it?.order === "string") : [];
}

/** What was ordered and paid in a store. It outlasts the page. */
class Receipts {
  #kept = readStored();
  /** The orders that this page has confirmed to the store. It may give them again all the same. */
  readonly #confirmed = new Set<string>();

  constructor() {
    for (const receipt of this.#kept) void this.#report(receipt);
  }

  /** Its goods may come before the store's answer. */
  ordered(order: string): void {
    this.#kept.push({ order, payment: null });
  }

  /** Asks the store what was paid and not delivered. If it can't be asked, its answer to an open order is awaited. */
  async ask(hasOpenOrder = false): Promise<void> {
    // The store's sign-in also covers the game, and brings the player back to it.
    if (!["entering", "playing"].includes(connectionState.now)) return;
    if (givesPaymentsAgain()) await answered(PlatformManager.instance.Info("1"));
    else if (hasOpenOrder) await pause(SHELL_TIME);
  }

  /** Takes the store's answer, and delivers what it tells of. */
  take(answer: string, order?: string): void {
    const payment = readAnswer<Record<string, string>>(answer);
    if (!payment) return;
    const id = order ?? orderIn(payment) ?? answer;
    if (!this.#kept.some((it) => it.order === id)) this.ordered(id);
    const receipt = this.#kept.find((it) => it.order === id)!;
    const isReported = receipt.payment !== null;
    if (JSON.stringify(receipt.payment) !== JSON.stringify(payment)) receipt.payment = payment;
    this.#store();
    if (!isReported) void this.#report(receipt);
  }

  /** Whether the player has paid for this, and it may yet come. */
  isDue(purchase: Purchase): boolean {
    return this.#for(purchase).some((it) =>
      it.dueUntil === undefined ? it.payment && isRecent(it) : it.dueUntil > serverTime(),
    );
  }

  /** The goods have come. */
  arrived(purchase: Purchase): void {
    for (const receipt of this.#for(purchase)) receipt.dueUntil = 0;
    this.#store();
  }

  /** Whoever has entered the game has what was delivered before. Returns whether any of it has come unseen. */
  takeUnseen(enteredAt: number): boolean {
    const unseen = this.#kept.filter((it) => isOwn(it) && timeOf(it) <= enteredAt && it.dueUntil! > serverTime());
    for (const receipt of unseen) receipt.dueUntil = 0;
    this.#store();
    return unseen.length > 0;
  }

  #for(purchase: Purchase): Receipt[] {
    return this.#kept.filter((it) => isOwn(it) && isSameOffer(purchaseOf(it), purchase));
  }

  /** Goes on until the charge server has answered. The reward needs somebody to be shown to. */
  async #report(receipt: Receipt): Promise<void> {
    for (let wait = 2000; receipt.payment; ) {
      if (connectionState.now !== "playing") {
        await pause(1000);
        continue;
      }
      const { payment } = receipt;
      const delivery = await HttpService.ask<Delivery>(chargeServer, payment);
      if (delivery === chargeServer.type) {
        await pause(wait);
        wait = Math.min(2 * wait, LONGEST_PAUSE);
      } else if (payment === receipt.payment) {
        void this.#settle(receipt, typeof delivery === "object" && Number(delivery.result) === 1 ? delivery : null);
      }
    }
  }

  /** What the charge server refuses is on sale again. */
  async #settle(receipt: Receipt, delivery: Delivery | null): Promise<void> {
    receipt.payment = null;
    receipt.dueUntil ??= delivery ? serverTime() + MINUTE_SECONDS : 0;
    this.#store();
    if (!delivery) return;
    await answered(askShell("authorize", JSON.stringify(delivery.data ?? {})));
    // The store gives one payment after the other.
    if (!this.#confirmed.has(receipt.order)) void this.ask();
    this.#confirmed.add(receipt.order);
  }

  #store(): void {
    this.#kept = this.#kept.filter((it) => it.payment || isRecent(it));
    storage.set(storageKey, JSON.stringify(this.#kept));
  }
}

export const receipts = new Receipts();
