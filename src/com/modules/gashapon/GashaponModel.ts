import { Model } from "@com/base/Model.ts";
import { freeSpace } from "@com/data/bagSpace.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LoadBar1 } from "@com/modules/controls/loading/LoadBar1.ts";
import { gashapon } from "@com/server/operations/shops.ts";
import { inSeconds, secondsUntil } from "@com/utils/time.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
  type ShopSummonInfoResponse,
  ShopSummonRequest,
  type ShopSummonResponse,
} from "@generated/proto/com/modules/gashapon/data/vo.ts";
import { type Payment, paymentFor } from "./payment.ts";
import { type Pool, pools, SummonType, ticketsFor } from "./pools.ts";

/** Whether the first ten special heroes for tickets are still to come. */
export const isFirstTen = (): boolean => DataManager.userValue.ext_First[FirstFlag.Summon] === 1;

type GashaponEvents = {
  getGashaponSuccessEvent: [];
  getGashaponRewardSuccessEvent: [bonus: ResourceValue | null, results: readonly ResourceValue[], isGold: number];
};

/** The counters of a special pool. */
export class SpecialCounters {
  /** Draws left until one is certain to be of high quality. */
  fixNum = 0;
  #freeAt: number | null = null;

  /** Seconds until the free draw: 0 when it is ready, -1 when none is coming. */
  get freeTime(): number {
    return this.#freeAt === null ? -1 : secondsUntil(this.#freeAt);
  }

  /** Where the server names no time (null), a draw is free only if the count says so. */
  set(freeNum: number, freeTime: number | null, fixNum: number): void {
    const seconds = freeTime ?? (freeNum > 0 ? 0 : -1);
    this.fixNum = fixNum;
    this.#freeAt = seconds < 0 ? null : inSeconds(seconds);
  }
}

/** Asks for draws, and counts those from the two special pools. What is drawn and paid arrives by pushes. */
export class GashaponModel extends Model<GashaponEvents> {
  readonly hero = new SpecialCounters();
  readonly equip = new SpecialCounters();
  /** The server has told of the free draws. */
  isInformed = false;

  override initialize(): void {
    this.addRequest(gashapon.getGashapon, this.getGashaponCallback);
    this.addRequest(gashapon.getGashaponReward, this.getGashaponRewardCallback, {
      busy: false,
      refused: () => LoadBar1.instance.Hide(),
    });
    // Tickets come and go, and a free draw is ready by itself.
    this.every(1000, this.#followDot);
  }

  countersOf(type: number): SpecialCounters {
    return type === SummonType.Hero ? this.hero : this.equip;
  }

  /** How a press on a pool's button is paid now. */
  paymentOf(pool: Pool, times: 1 | 10): Payment {
    const row = DataManager.getJsonItem("JsonShopSummon", pool.row);
    return paymentFor(pool, times, {
      tickets: ticketsFor(pool),
      isFreeReady: this.countersOf(pool.type).freeTime === 0,
      isFirstTen: isFirstTen(),
      listPrice: (times === 1 ? row?.gold_cost : row?.gold_cost_ten) ?? 0,
    });
  }

  /** Whether the bag has room for what a press draws. */
  hasRoom(pool: Pool, times: 1 | 10): boolean {
    const bid = pool.type === SummonType.Equipment ? ResourceType.EquipBid : ResourceType.HeroBid;
    return freeSpace(bid) >= Math.max(1, this.paymentOf(pool, times).num);
  }

  /** Whether a press is free, or paid with tickets that the player has. Friendship is never marked. */
  isMarked(pool: Pool, times: 1 | 10 = 1): boolean {
    const { currency, amount } = this.paymentOf(pool, times);
    if (pool.type === SummonType.Friendship || !this.hasRoom(pool, times)) return false;
    // A general ten-draw also takes fewer tickets, but isn't marked before there are enough.
    return currency === "" || (currency === pool.ticket && ticketsFor(pool) >= (pool.isSpecial ? amount : times));
  }

  #followDot(): void {
    if (!this.isInformed) return;
    const isLit = Object.values(pools).some((pool) => this.isMarked(pool));
    GlobalModel.instance.redChange(RedSlot.Summon, Number(isLit));
  }

  doGetGashapon(): void {
    this.request(gashapon.getGashapon);
  }

  getGashaponCallback(reply: ShopSummonInfoResponse): void {
    this.isInformed = true;
    const heroTime = reply.hasHeroFreeTime() ? reply.heroFreeTime : null;
    const equipTime = reply.hasEquipFreeTime() ? reply.equipFreeTime : null;
    this.hero.set(reply.heroFreeNum, heroTime, reply.heroFixNum);
    this.equip.set(reply.equipFreeNum, equipTime, reply.equipFixNum);
    this.dispatchEvent("getGashaponSuccessEvent");
  }

  /** `isGold` 1 is the special pool, `num` 0 its free draw, and `isGoldItem` 1 pays it with tickets. */
  doGetGashaponReward(type: number, isGold: number, num: number, isGoldItem = 0): void {
    const request = new ShopSummonRequest({ type, isGold, num, isGoldItem });
    if (this.request(gashapon.getGashaponReward, request)) LoadBar1.instance.Show();
  }

  getGashaponRewardCallback(reply: ShopSummonResponse, { type, isGold, num, isGoldItem }: ShopSummonRequest): void {
    LoadBar1.instance.Hide();
    if (isGold === 1) {
      this.countersOf(type).set(reply.freeNum, reply.hasFreeTime() ? reply.freeTime : null, reply.fixNum);
    }
    // The first ten special draws for tickets are reduced.
    if (type === SummonType.Hero && isGold === 1 && isGoldItem === 1 && num === 10)
      DataManager.userValue.useFirst(FirstFlag.Summon);
    this.dispatchEvent("getGashaponRewardSuccessEvent", reply.res ?? null, reply.values, isGold);
  }
}
