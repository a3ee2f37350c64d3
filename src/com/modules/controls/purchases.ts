import type { Node } from "@engine";
import { GlobalModel } from "../../data/GlobalModel.ts";

/** What has been paid, as the server reports it. */
export interface Payment {
  money: number;
  gold: number;
  /** What the purchase was for, as it was asked for. */
  params: number;
  /** Reward string; may be empty. */
  rewards: string;
}

/**
 * Tells a view once when its purchase of a charge entry is paid. Payments for anything else pass by. The view waits for
 * one purchase at a time, and no longer than it stands on the stage.
 */
export function awaitPurchase(view: Node, chargeId: string, paid: (payment: Payment) => void): void {
  GlobalModel.instance.addEventListener("monthlyBuyCard", view, onPayment, [view, chargeId, paid]);
  view.once("undisplay", null, stopWaiting, [view]);
}

function stopWaiting(view: Node): void {
  GlobalModel.instance.removeEventListener("monthlyBuyCard", view, onPayment);
}

function onPayment(
  view: Node,
  wanted: string,
  paid: (payment: Payment) => void,
  chargeId: string,
  money: number,
  gold: number,
  params: number,
  rewards: string,
): void {
  if (chargeId !== wanted) return;
  stopWaiting(view);
  paid({ money, gold, params, rewards });
}
