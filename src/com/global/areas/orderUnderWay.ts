import { readAnswer } from "@com/platform/shell.ts";
import { serverTime } from "@com/utils/time.ts";
import { storage, ticker } from "@engine";
import { RechargeRequest } from "@generated/proto/com/data/vo/recharge.ts";
import { payer } from "../receipts.ts";

const storageKey = "order_under_way";

interface StoredOrder {
  chargeId: string;
  money: number;
  params: number;
  pid: number;
  payer: string;
  /** In seconds by the server's clock, since the device's may be changed meanwhile. */
  time: number;
}

/**
 * The one order that the player is paying for. It outlasts the page: a phone may drop that while the store is in front of
 * it.
 */
class OrderUnderWay {
  request: RechargeRequest | null = null;
  /** The player has left the store, as far as one can tell. What he has paid there may still arrive. */
  isLeft = false;
  #since = 0;

  /** Takes up the order that this player has left open at an earlier visit, and returns it. */
  restore(): RechargeRequest | null {
    const stored = readAnswer<StoredOrder>(storage.get(storageKey) ?? "");
    if (this.request || stored?.payer !== payer()) return null;
    const { chargeId, money, params, pid, time } = stored;
    this.request = new RechargeRequest({ chargeId, money, params, pid });
    this.#since = ticker.now - (serverTime() - time) * 1000;
    return this.request;
  }

  /** Milliseconds since it was placed; endless while there is none. */
  get age(): number {
    return this.request ? ticker.now - this.#since : Number.POSITIVE_INFINITY;
  }

  begin(request: RechargeRequest, isInStore: boolean): void {
    this.end();
    this.request = request;
    this.isLeft = false;
    this.#since = ticker.now;
    if (!isInStore) return;
    const { chargeId, money, params, pid } = request;
    storage.set(storageKey, JSON.stringify({ chargeId, money, params, pid, payer: payer(), time: serverTime() }));
  }

  end(): void {
    this.request = null;
    storage.remove(storageKey);
  }
}

export const orderUnderWay = new OrderUnderWay();
