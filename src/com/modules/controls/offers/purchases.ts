import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import type { GlobalEvents } from "@com/global/areas/events.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { receipts } from "@com/global/receipts.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { doubts } from "@com/server/doubts.ts";
import { puList } from "@com/server/operations/activities.ts";
import { core } from "@com/server/operations/core.ts";
import { attention, type Node, Owner } from "@engine";
import type { RechargeRequest } from "@generated/proto/com/data/vo/recharge.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { knowsPrice, warnPayer } from "../quotes.ts";

/** Something for real money: an entry of the charge table, and what it is bought for. */
export interface Offer {
  chargeId: string;
  money: number;
  /** Comes back with the payment. */
  params: number;
  pid?: number;
  goodName?: string;
  /** The words of the reward popup where they aren't the usual ones. */
  receipt?: { title: string; text: string };
}

/** What has been paid, as the server reports it. */
export interface Payment {
  money: number;
  gold: number;
  params: number;
  /** Reward string; may be empty. */
  rewards: string;
}

interface Purchase {
  view: Node;
  receipt: Offer["receipt"];
  paid: ((payment: Payment) => void) | undefined;
}

/** Milliseconds that a payment may take to arrive once the store has closed, or the connection is back. */
const ARRIVAL_TIME = 5000;
/** The same while the connection is down, unless it comes back earlier. */
const LONGEST_OUTAGE = 60_000;
const NOTICE_TIME = 3000;

/** The features whose screens sell for money. */
const offerDests = [puList.accMonthCard.dest, core.doGetIncreaseGift.dest];

const owner = new Owner();
const purchases = new WeakMap<RechargeRequest, Purchase>();
/**
 * The last order until its payment has arrived or failed, or the player has been told that it may still come. While
 * it `isDue`, buying again could pay twice for what is sold once. After `wasOffline` it may have arrived unseen.
 */
let latest: { order: RechargeRequest; isDue: boolean; wasOffline: boolean } | null = null;

/**
 * Starts a purchase, and returns whether it has begun. Whatever becomes of it, the player is told, also when the view is
 * gone by then. `paid` runs once, for this offer's payment only, and only if the view is on the stage. A payment that
 * went through while the connection was down calls nothing: the view learns of it by asking again on "outdated".
 */
export function buy(view: Node, offer: Offer, paid?: (payment: Payment) => void): boolean {
  const global = GlobalModel.instance;
  const isPaid = receipts.isPaid(offer.chargeId, offer.params, offer.pid);
  if (GameConfig.isPay && (isPaid || mustWait(offer))) {
    LabelAlert.Show(text(isPaid ? "charge_notdelivered" : "recharge_lodeing"));
    return false;
  }
  if (GameConfig.isPay && !knowsPrice(placeOf(offer))) return false;
  settle();
  const order = global.doRecharge(offer.chargeId, offer.money, offer.params, offer.pid, offer.goodName);
  if (!order) return false;
  purchases.set(order, { view, receipt: offer.receipt, paid });
  latest = { order, isDue: false, wasOffline: false };
  return true;
}

/**
 * Whether another payment has to arrive first. Stores don't report a cancellation: when the player comes back and taps on
 * an offer, what he has ordered there gets its usual time, and everything else is for sale.
 */
function mustWait(offer: Offer): boolean {
  const global = GlobalModel.instance;
  const order = global.leaveStore();
  if (order) {
    // It may be from before a restart.
    latest ??= { order, isDue: false, wasOffline: false };
    awaitArrival(ARRIVAL_TIME);
  }
  if (global.isPaying()) return true;
  return Boolean(latest?.isDue && (latest.wasOffline || placeOf(latest.order) === placeOf(offer)));
}

/** The parameter of a package may be the player's level, which changes. */
const placeOf = ({ chargeId, params, pid = 0 }: Pick<Offer, "params" | "pid"> & { chargeId: string | null }): string =>
  (pid ? [chargeId, pid, "package"] : [chargeId, params]).join();

/** What has been paid, or may have been, isn't sold again before its screen knows whether it's still on sale. */
const doubt = (order: RechargeRequest): void => doubts.begin(placeOf(order), offerDests);

/** The plain offer of the charge table through which a gift is paid. */
export const chargeOf = (gift: { charge_id: number } | null) =>
  DataManager.getRows("JsonCharge").findLast((it) => it.charge_id === gift?.charge_id) ?? null;

/** Reports every payment to the player from now on, including those that a store delivers from an earlier visit. */
export function watchPayments(): void {
  const global = GlobalModel.instance;
  owner.listen(global, "monthlyBuyCard", onPayment);
  owner.listen(global, "paymentEnded", onPaymentEnded);
  owner.listen(global, "reconnected", onReconnected);
  owner.listenOnce(global, "EnterGameRequestCompleteEvent", () => receipts.resume());
}

function onPayment(...[chargeId, money, gold, params, rewards, order]: GlobalEvents["monthlyBuyCard"]): void {
  attention.answered();
  receipts.arrived(chargeId, params);
  const purchase = order && purchases.get(order);
  if (order) doubt(order);
  if (latest && latest.order === order) settle();
  const payment = { money, gold, params, rewards };
  // The `gold` of a guild's red envelope is its number, and its reward comes when it has been sent.
  if (DataManager.getRows("JsonFamilyRed").some((it) => it.red_index === params)) void sendEnvelope(payment);
  else showReceipt(payment, purchase?.receipt);
  if (purchase?.view.onStage) purchase.paid?.(payment);
}

/** The hall may never have been opened: a store also delivers payments of earlier visits. */
async function sendEnvelope(payment: Payment): Promise<void> {
  (await ModuleManager.registerModule("UnionJoin"))?.model.envelopes.onPaid(payment);
}

function showReceipt({ gold, rewards }: Payment, receipt: Offer["receipt"]): void {
  const goods = rewards
    ? ResourceHelper.itemStrToValue(rewards)
    : [new ResourceValue({ bid: ResourceType.ResourceBid, id: ResourceType.GoldID, num: gold })];
  const title = receipt?.title ?? text(rewards ? "puList_gmcg" : "recharge_czcg");
  const words = receipt?.text ?? (rewards ? text("puList_jl") : "");
  if (rewards || gold > 0) RewardPopup.Show(goods, title, words);
  else LabelAlert.Show(text("puList_gmcg"));
}

function onPaymentEnded(...[outcome]: GlobalEvents["paymentEnded"]): void {
  if (!latest) {
    // It could not even be sent.
    if (outcome === "unanswered") tell("recharge_failed");
  } else if (outcome === "failed") {
    settle();
    tell("recharge_failed");
  } else if (outcome === "undelivered") {
    settle();
    tell("charge_notdelivered");
  } else if (outcome === "unanswered" || outcome === "delivered") {
    // If the news of a delivery is lost, the game enters anew, too.
    latest.wasOffline = true;
    if (outcome === "unanswered") tell("recharge_unconfirmed");
    awaitArrival(LONGEST_OUTAGE);
  } else {
    awaitArrival(ARRIVAL_TIME);
  }
}

/** A store that is still open reports later. */
function onReconnected(): void {
  receipts.entered();
  GlobalModel.instance.orders.forEach(doubt);
  if (!latest) return;
  latest.wasOffline = true;
  if (latest.isDue) awaitArrival(ARRIVAL_TIME);
}

function awaitArrival(time: number): void {
  latest!.isDue = true;
  owner.after(time, giveUp);
}

/** The totals of client and server don't tell for what was paid, so the player is asked to look. */
function giveUp(): void {
  const wasOffline = latest?.wasOffline;
  settle();
  if (wasOffline) void warnPayer("recharge_check");
  else tell("recharge_pending");
}

function settle(): void {
  latest = null;
  owner.off(giveUp);
}

function tell(key: TextKey): void {
  attention.answered();
  LabelAlert.Show(text(key), NOTICE_TIME);
}
