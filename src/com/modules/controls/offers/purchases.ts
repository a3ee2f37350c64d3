import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import type { GlobalEvents } from "@com/global/areas/events.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { isSameOffer, receipts } from "@com/global/receipts.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { PlatformManager } from "@com/platform/PlatformManager.ts";
import { isStoreChannel } from "@com/platform/storeChannels.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { serverTime } from "@com/utils/time.ts";
import { attention, type Node, Owner, stage, ticker } from "@engine";
import type { RechargeRequest } from "@generated/proto/com/data/vo/recharge.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { LoadServiceBar } from "../loading/LoadServiceBar.ts";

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

interface Visit {
  offer: Offer;
  since: number;
  order?: RechargeRequest | null;
  isBack: boolean;
  /** The store has told what was paid, if anything was. */
  isAnswered: boolean;
}

/** Milliseconds in which a store opens, and in which a payment may arrive once the player is back. */
const STORE_TIME = 5000;
const NOTICE_TIME = 3000;

const owner = new Owner();
const purchases = new WeakMap<RechargeRequest, Purchase>();
/** The latest visit to the store, until its payment has arrived or the player was told that none has. */
let visit: Visit | null = null;
/** The store is being asked what was paid, before it sells again. */
let isAsking = false;

/**
 * Starts a purchase, and returns whether it has begun. Whatever becomes of it, the player is told, also when the view is
 * gone by then. `paid` runs once, for this offer's payment only, and only if the view is on the stage. A payment that
 * went through while the connection was down calls nothing: the view learns of it by asking again on "outdated".
 */
export async function buy(view: Node, offer: Offer, paid?: (payment: Payment) => void): Promise<boolean> {
  if (GameConfig.isPay && isStoreChannel() && !(await enterStore(offer))) return false;
  const order = GlobalModel.instance.doRecharge(offer.chargeId, offer.money, offer.params, offer.pid, offer.goodName);
  if (order) purchases.set(order, { view, receipt: offer.receipt, paid });
  if (visit) visit.order = order;
  return order !== null;
}

/** Whether the player may pay for this in the store. First the store tells what was paid, in case he was faster than it. */
async function enterStore(offer: Offer): Promise<boolean> {
  const last = visit;
  const isBusy = isAsking || (last !== null && !last.isBack);
  if (isBusy || receipts.isDue(offer)) {
    LabelAlert.Show(text(isAsking || last ? "recharge_lodeing" : "charge_notdelivered"));
    return false;
  }
  isAsking = true;
  owner.off(giveUp);
  LoadServiceBar.instance.Show();
  await receipts.ask(last !== null && !last.isAnswered && isSameOffer(last.offer, offer));
  if (!connectionState.isCovered) LoadServiceBar.instance.Hide();
  isAsking = false;
  // What he has paid there has come.
  if (visit !== last) return false;
  settle();
  if (receipts.isDue(offer)) {
    LabelAlert.Show(text("recharge_lodeing"));
    return false;
  }
  visit = { offer, since: ticker.now, isBack: false, isAnswered: false };
  return true;
}

/** The plain offer of the charge table through which a gift is paid. */
export const chargeOf = (gift: { charge_id: number } | null) =>
  DataManager.getRows("JsonCharge").findLast((it) => it.charge_id === gift?.charge_id) ?? null;

/** Reports every payment to the player from now on, including those that a store delivers from an earlier visit. */
export function watchPayments(): void {
  const global = GlobalModel.instance;
  owner.listen(global, "monthlyBuyCard", onPayment);
  owner.listen(global, "paymentEnded", onPaymentEnded);
  owner.listen(global, "EnterGameRequestCompleteEvent", onEntered);
  owner.listen(PlatformManager.instance, "pause", (isAway) => {
    if (isAway) return;
    // The second half of a double tap that has closed the store isn't meant for what lies beneath.
    attention.answered();
    comeBack();
  });
  // Not every shell tells when he is back. Once the store has had time to open, a touch in the game shows it.
  owner.listen(stage, "mousedown", () => {
    if (visit && !visit.isBack && ticker.now - visit.since >= STORE_TIME) comeBack();
  });
}

function onPayment(...[chargeId, money, gold, params, rewards, order]: GlobalEvents["monthlyBuyCard"]): void {
  attention.answered();
  receipts.arrived({ chargeId, params });
  const purchase = order && purchases.get(order);
  if (order && order === visit?.order) settle();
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

function onPaymentEnded(...[order, outcome]: GlobalEvents["paymentEnded"]): void {
  // The player has long been busy with another.
  if (visit && visit.order !== order) return;
  if (outcome === "closed") {
    if (visit) visit.isAnswered = true;
    comeBack();
    return;
  }
  settle();
  if (outcome === "failed") tell("recharge_failed");
}

/** What the store gives now may have been delivered before. The player is told so, unless its goods come in a moment. */
function onEntered(): void {
  const [enteredAt, earlier] = [serverTime(), visit];
  void receipts.ask();
  owner.after(STORE_TIME, () => {
    if (!receipts.takeUnseen(enteredAt)) return;
    if (visit === earlier) settle();
    tell("recharge_czcg");
  });
  // He isn't told first that nothing has come.
  if (visit?.isBack) owner.after(STORE_TIME, giveUp);
}

/** Stores don't always report a cancellation: what the player may have paid gets some time to arrive. */
function comeBack(): void {
  void receipts.ask();
  if (!visit || visit.isBack) return;
  visit.isBack = true;
  owner.after(STORE_TIME, giveUp);
}

function giveUp(): void {
  tell(receipts.isDue(visit!.offer) ? "charge_notdelivered" : "recharge_pending");
  settle();
}

function settle(): void {
  visit = null;
  owner.off(giveUp);
}

function tell(key: TextKey): void {
  attention.answered();
  LabelAlert.Show(text(key), NOTICE_TIME);
}
