import { GameConfig } from "@com/config/GameConfig.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { type Pool, SummonType } from "./pools.ts";

/** What decides how a draw is paid. */
export interface Means {
  /** How much the player has of the pool's ticket. */
  tickets: number;
  isFreeReady: boolean;
  /** The first ten special heroes for tickets cost half. */
  isFirstTen: boolean;
  /** The table's price of this draw, in gold or friendship points. */
  listPrice: number;
}

export interface Payment {
  /** `kind,id`; empty for the free draw. */
  currency: string;
  amount: number;
  /** The request's fields: the number of draws, 0 for the free one, and whether tickets pay a special draw. */
  num: number;
  isGoldItem: 0 | 1;
}

/** How a press on a pool's button for one or ten draws is paid. The player may still be short of it. */
export function paymentFor(pool: Pool, times: 1 | 10, means: Means, dataSet: string = GameConfig.DATASET): Payment {
  const { tickets, isFreeReady, isFirstTen, listPrice } = means;
  // This data set sells general draws for gold, and special ones for tickets alone.
  const isSwapped = dataSet === "cn_bt_pellum";
  const listed = (currency: string): Payment => ({ currency, amount: listPrice, num: times, isGoldItem: 0 });

  if (pool.type === SummonType.Friendship) return listed(pool.ticket);
  if (!pool.isSpecial) {
    if (isSwapped) return listed(UseItemAlert.GOLD);
    const num = Math.max(1, Math.min(times, tickets));
    return { currency: pool.ticket, amount: num, num, isGoldItem: 0 };
  }
  if (times === 1 && isFreeReady) return { currency: "", amount: 0, num: 0, isGoldItem: 0 };
  const amount = times === 10 && isFirstTen && pool.type === SummonType.Hero ? 5 : times;
  if (tickets >= amount || isSwapped) return { currency: pool.ticket, amount, num: times, isGoldItem: 1 };
  return listed(UseItemAlert.GOLD);
}
