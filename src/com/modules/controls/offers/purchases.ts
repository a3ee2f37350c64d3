import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import type { GlobalEvents } from "@com/global/areas/events.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import type { Node } from "@engine";

/** Something for real money: an entry of the charge table, and what it is bought for. */
export interface Offer {
  chargeId: string;
  money: number;
  /** Comes back with the payment. */
  params: number;
  pid?: number;
  goodName?: string;
}

/** What has been paid, as the server reports it. */
export interface Payment {
  money: number;
  gold: number;
  params: number;
  /** Reward string; may be empty. */
  rewards: string;
}

/** Starts a purchase. When it is paid, its rewards are shown and the view that offers it is notified. */
export function buy(view: Node, offer: Offer, paid?: (payment: Payment) => void): void {
  if (!GlobalModel.instance.doRecharge(offer.chargeId, offer.money, offer.params, offer.pid, offer.goodName)) return;
  awaitPurchase(view, offer.chargeId, (payment) => {
    const rewards = ResourceHelper.itemStrToValue(payment.rewards);
    RewardPopup.Show(rewards, text("puList_gmcg"), text("puList_jl"));
    paid?.(payment);
  });
}

/**
 * Notifies a view once when its purchase of a charge entry is paid; other payments are ignored. A view waits for one
 * purchase at a time, and only while it is on the stage.
 */
export function awaitPurchase(view: Node, chargeId: string, paid: (payment: Payment) => void): void {
  waiting.get(view)?.();
  const onPayment = (...[id, money, gold, params, rewards]: GlobalEvents["monthlyBuyCard"]): void => {
    if (id !== chargeId) return;
    stop();
    paid({ money, gold, params, rewards });
  };
  const stop = (): void => {
    view.off(onPayment);
    view.off(stop);
  };
  waiting.set(view, stop);
  view.listen(GlobalModel.instance, "monthlyBuyCard", onPayment);
  view.listen(view, "undisplay", stop);
}

/** What ends the wait of each view. */
const waiting = new WeakMap<Node, () => void>();
