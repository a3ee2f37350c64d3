import { readAnswer } from "@com/platform/shell.ts";
import { storage, ticker } from "@engine";
import { RechargeRequest } from "@generated/proto/com/data/vo/recharge.ts";

const storageKey = "order_under_way";

interface StoredOrder {
  chargeId: string;
  money: number;
  params: number;
  pid: number;
  /** By the device's clock. */
  time: number;
}

/**
 * The one order that the player is paying for. It outlasts the page: a phone may drop that while the store is in front of
 * it.
 */
class OrderUnderWay {
  request: RechargeRequest | null = null;
  #since = 0;

  /** Takes up the order of an earlier visit. */
  restore(): void {
    const stored = readAnswer<StoredOrder>(storage.get(storageKey) ?? "");
    // The device's clock may have been changed since.
    if (!stored || !(stored.time <= Date.now())) return;
    const { time, ...order } = stored;
    this.request = new RechargeRequest(order);
    this.#since = ticker.now - (Date.now() - time);
  }

  /** Milliseconds since it was placed; endless while there is none. */
  get age(): number {
    return this.request ? ticker.now - this.#since : Number.POSITIVE_INFINITY;
  }

  begin(request: RechargeRequest, isInStore: boolean): void {
    this.end();
    this.request = request;
    this.#since = ticker.now;
    if (!isInStore) return;
    const { chargeId, money, params, pid } = request;
    storage.set(storageKey, JSON.stringify({ chargeId, money, params, pid, time: Date.now() }));
  }

  end(): void {
    this.request = null;
    storage.remove(storageKey);
  }
}

export const orderUnderWay = new OrderUnderWay();
