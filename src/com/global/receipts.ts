import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { PlatformManager } from "@com/platform/PlatformManager.ts";
import { askShell, readAnswer } from "@com/platform/shell.ts";
import { givesPaymentsAgain } from "@com/platform/storeChannels.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { HttpService } from "@com/server/HttpService.ts";
import { DAY_SECONDS, MINUTE_SECONDS } from "@com/utils/durations.ts";
import { serverTime } from "@com/utils/time.ts";
import { Owner, storage, timer } from "@engine";

interface Receipt {
  /** The order's id, which says when, for whom and for what was paid; the store's answer where that doesn't tell it. */
  order: string;
  /** The player is in the store ("away"), has come back and may have paid ("back"), or has paid. */
  state: "away" | "back" | "paid";
  /** All that he knows to have paid. Once that has grown, the goods have come. */
  haspay: number;
  /** The second by the server's clock up to which the payment may still come, or the goods once it is known. */
  until: number;
  /** What the store has answered, until the charge server has it. */
  payment: Record<string, string> | null;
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
/** Seconds in which a payment may come once the player is back. */
const LONGEST_DOUBT = 30;
/** Milliseconds in which most goods come. After them the player is told what he waits for. */
const USUAL_TIME = 5000;
/** Milliseconds that a shell may take to answer. It may stay silent when there is nothing to tell. */
const SHELL_TIME = 2000;
/** Milliseconds between two attempts to reach the charge server. They begin with two seconds, and double up to this. */
const LONGEST_PAUSE = 60_000;

const pause = (ms: number): Promise<void> => new Promise((done) => timer.once(ms, {}, done));

/** Tells how a payment has ended, or why it takes time. */
export const tellPayer = (key: TextKey): void => hooks.notice(text(key), 3000);

/** Who pays: the character, and its server. */
const payer = () => `${DataManager.userValue.id}_${ModuleManager.getModelByName("Login")?.channelData.serverId}`;

export function makeOrderId(time: number, chargeId: string, params: string, pid: string): string {
  return [payer(), time, chargeId, params, pid].join("_");
}

/** The order's id among what the store tells of a payment. */
const orderIn = (payment: object): string | undefined =>
  Object.values(payment).find((it) => /^\d+_[^_]*_\d+_[^_]+_\d+_\d+$/.test(it));

/** A day after it was ordered, nothing is expected any more, nor remembered; NaN where the order's id doesn't tell. */
const lastTimeOf = (order: string): number => Number(order.split("_")[2]) / 1000 + DAY_SECONDS;

const isOpen = ({ until }: Receipt): boolean => until > serverTime();

const isOwn = ({ order }: Receipt): boolean => order.startsWith(`${payer()}_`);

/** Whether both are the same offer. The parameter of a package may be the player's level, which changes. */
const isSameOffer = (a: Purchase, b: Purchase): boolean =>
  a.chargeId === b.chargeId && (a.pid && b.pid ? a.pid === b.pid : a.params === b.params);

function purchaseOf(order: string): Purchase {
  const [, , , chargeId = "", params, pid] = order.split("_");
  return { chargeId, params: Number(params), pid: Number(pid) };
}

function readStored(): Receipt[] {
  const stored = readAnswer<Receipt[]>(storage.get(storageKey) ?? "");
  return Array.isArray(stored) ? stored.filter((it) => typeof it?.order === "string") : [];
}

/** What was ordered and paid in a store. It outlasts the page. */
class Receipts extends Owner {
  #kept = readStored();
  /** The orders that this page has confirmed to the store. It may give them again all the same. */
  readonly #confirmed = new Set<string>();

  constructor() {
    super();
    for (const receipt of this.#kept) void this.#report(receipt);
  }

  /** An order goes out. It ends an earlier one of the same. */
  ordered(order: string): void {
    this.comeBack();
    for (const it of this.#open(purchaseOf(order))) it.until = 0;
    this.#add(order);
    this.#store();
  }

  /** The player is back from the store. What he has paid there may still come. */
  comeBack(): void {
    if (this.#away) this.#become(this.#away, "back", serverTime() + LONGEST_DOUBT);
  }

  /** How the order of this stands. The player may also be "away" for anything else. */
  standing(purchase: Purchase): Receipt["state"] | null {
    return (this.#open(purchase)[0] ?? this.#away)?.state ?? null;
  }

  /** Asks the store what was paid and not delivered, if it can be asked. */
  ask(): void {
    // The store's sign-in also covers the game, and brings the player back to it.
    const isIn = ["entering", "playing"].includes(connectionState.now);
    if (isIn && givesPaymentsAgain()) PlatformManager.instance.Info("1").catch(() => {});
  }

  /** Takes the store's answer, and delivers what it tells of. */
  take(answer: string, order?: string): void {
    const payment = readAnswer<Record<string, string>>(answer);
    if (!payment) {
      // That of an earlier order may come when he is in the store again.
      if (this.#away?.order === order) this.comeBack();
      return;
    }
    const id = order ?? orderIn(payment) ?? answer;
    const receipt = this.#kept.find((it) => it.order === id) ?? this.#add(id);
    const isReported = receipt.payment !== null;
    if (JSON.stringify(receipt.payment) !== JSON.stringify(payment)) receipt.payment = payment;
    if (receipt.state !== "paid") this.#become(receipt, "paid", lastTimeOf(id));
    this.#store();
    if (!isReported) void this.#report(receipt);
  }

  /** The player touches the game. Not every shell tells that he is back, and a store may learn late what was paid. */
  touched(): void {
    if (this.#open().some((it) => it.state !== "paid")) this.ask();
  }

  /** The goods of one order have come, or never will. */
  settle(purchase: Purchase): void {
    const [receipt] = this.#open(purchase);
    // He sees them, and the other orders still wait for theirs.
    for (const it of this.#open()) it.haspay = DataManager.userValue.haspay;
    if (receipt) this.#become(receipt, "paid", 0);
  }

  /** The player enters the game. Tells whether goods have come that he hasn't seen. */
  entered(): boolean {
    this.ask();
    const unseen = this.#open().filter((it) => it.haspay < DataManager.userValue.haspay);
    for (const receipt of unseen) this.#become(receipt, "paid", 0);
    return unseen.length > 0;
  }

  #add(order: string): Receipt {
    const { haspay } = DataManager.userValue;
    const receipt: Receipt = { order, state: "away", haspay, until: lastTimeOf(order), payment: null };
    this.#kept.push(receipt);
    return receipt;
  }

  get #away(): Receipt | undefined {
    return this.#open().find((it) => it.state === "away");
  }

  /** The player's orders, or those of one offer, of which more is expected. The goods of a paid one come first. */
  #open(purchase?: Purchase): Receipt[] {
    const isMeant = (it: Receipt) => !purchase || isSameOffer(purchaseOf(it.order), purchase);
    const open = this.#kept.filter((it) => isOwn(it) && isOpen(it) && isMeant(it));
    return open.toSorted((a, b) => Number(b.state === "paid") - Number(a.state === "paid"));
  }

  #become(receipt: Receipt, state: Receipt["state"], until: number): void {
    if (receipt.state === "away") this.after(USUAL_TIME, this.#tell);
    Object.assign(receipt, { state, until });
    this.#store();
  }

  /** Tells whoever is back from the store what he waits for. */
  #tell(): void {
    const last = this.#kept.findLast(isOwn);
    if (!last || !isOpen(last) || last.state === "away") return;
    tellPayer(last.state === "paid" ? "charge_notdelivered" : "recharge_pending");
    this.touched();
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
        void this.#answered(receipt, typeof delivery === "object" && Number(delivery.result) === 1 ? delivery : null);
      }
    }
  }

  /** What the charge server refuses is on sale again. */
  async #answered(receipt: Receipt, delivery: Delivery | null): Promise<void> {
    if (!delivery && this.#open().includes(receipt)) tellPayer("recharge_failed");
    receipt.payment = null;
    this.#become(receipt, "paid", Math.min(receipt.until, delivery ? serverTime() + MINUTE_SECONDS : 0));
    if (!delivery) return;
    // It may stay silent.
    const confirmed = askShell("authorize", JSON.stringify(delivery.data ?? {})).catch(() => {});
    await Promise.race([confirmed, pause(SHELL_TIME)]);
    // The store gives one payment after the other.
    if (!this.#confirmed.has(receipt.order)) this.ask();
    this.#confirmed.add(receipt.order);
  }

  #store(): void {
    this.#kept = this.#kept.filter((it) => it.payment || lastTimeOf(it.order) > serverTime());
    storage.set(storageKey, JSON.stringify(this.#kept));
  }
}

export const receipts = new Receipts();
