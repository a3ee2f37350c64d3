import { sumOf } from "@com/utils/lists.ts";
import type { RechargeResponse } from "@generated/proto/com/data/vo/recharge.ts";
import type { Tables } from "@generated/tables.ts";
import type { Player } from "./player.ts";
import { row } from "./tables.ts";
import { perPlayer, perWorld } from "./world.ts";

/** A simulated real-money payment. */
export interface Payment {
  charge: Tables["JsonCharge"];
  /** What the payment is for, as given by the screen that sells it. */
  params: number;
  /** The activity that sells it; 0 = none. */
  pid: number;
  /** Set by a seller whose goods are fetched later by a number; the reply carries it in place of the gold. */
  receipt?: number;
}

/** What is paid for and not fetched yet, by its number. */
export const receipts = perPlayer(() => new Map<number, RechargeResponse>());

type Seller = (player: Player, payment: Payment) => string | null;
const sellers: Seller[] = [];

/**
 * Registers how an area delivers what it sells: the function returns the goods, or null if the payment is not for that
 * area. A payment that no area delivers is looked up in the gift table. It refuses what has ended or is sold out.
 */
export const sells = (seller: Seller): void => void sellers.push(seller);

/** The goods of a payment; null when it only buys gold. */
export function goodsFor(player: Player, payment: Payment): string | null {
  for (const seller of sellers) {
    const goods = seller(player, payment);
    if (goods !== null) return goods;
  }
  return giftFor(payment)?.rewards ?? null;
}

/** The gift of the table that a payment is for, if it pays the gift's price. */
export function giftFor({ charge, params }: Payment): Tables["JsonChargeGift"] | null {
  const gift = row("JsonChargeGift", params);
  return gift?.charge_id === charge.charge_id ? gift : null;
}

/** Whether the clients' channel sells the highest VIP level with one payment. */
export const channel = perWorld(() => ({ givesFullVip: false }));

const ledger = perPlayer((): { time: number; yuan: number }[] => []);
export const notePayment = (player: Player, yuan: number): void =>
  void ledger(player).push({ time: player.world.now, yuan });

/** A player's payments up to the end of the present day, which may be a former one: when, and how many yuan. */
export function payments(player: Player): { time: number; yuan: number }[] {
  const end = player.world.dayOf(player.world.now, 1);
  return ledger(player).filter((it) => it.time < end);
}

/** Yuan paid since a given time. */
export const paidSince = (player: Player, time = 0): number =>
  sumOf(payments(player).map((it) => (it.time >= time ? it.yuan : 0)));
