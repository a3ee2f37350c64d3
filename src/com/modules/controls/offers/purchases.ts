import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import type { GlobalEvents } from "@com/global/areas/events.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { receipts, tellPayer } from "@com/global/receipts.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { warnPayer } from "@com/modules/controls/quotes.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { PlatformManager } from "@com/platform/PlatformManager.ts";
import { isStoreChannel } from "@com/platform/storeChannels.ts";
import { attention, type Node, Owner, setMoneyPrice, stage } from "@engine";
import type { RechargeRequest } from "@generated/proto/com/data/vo/recharge.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";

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

const owner = new Owner();
const purchases = new WeakMap<RechargeRequest, Purchase>();

/**
 * Starts a purchase, and returns whether it has begun. Whatever becomes of it, the player is told, also when the view is
 * gone by then. `paid` runs once, for this offer's payment only, and only if the view is on the stage. A payment that
 * went through while the connection was down calls nothing: the view learns of it by asking again on "outdated".
 */
export async function buy(view: Node, offer: Offer, paid?: (payment: Payment) => void): Promise<boolean> {
  if (GameConfig.isPay && isStoreChannel() && !(await mayOrder(view, offer))) return false;
  const order = GlobalModel.instance.doRecharge(offer.chargeId, offer.money, offer.params, offer.pid, offer.goodName);
  if (order) purchases.set(order, { view, receipt: offer.receipt, paid });
  return order !== null;
}

/**
 * Whether to order this in the store. What is on its way isn't sold again. While the player may yet pay for it, or isn't
 * known to be back from the store, he is asked. All else is ordered at once.
 */
async function mayOrder(view: Node, offer: Offer): Promise<boolean> {
  const standing = receipts.standing(offer);
  const isInDoubt = standing === "back" || standing === "away";
  if (isInDoubt && !(await insists(() => view.onStage && receipts.standing(offer) === standing))) return false;
  // It may have been paid by now, or the offer may have ended.
  if (receipts.standing(offer) !== "paid") return view.onStage;
  LabelAlert.Show(text("charge_notdelivered"));
  return false;
}

/** Asks whether to order all the same. The question closes as soon as its reason has gone. */
const insists = (hasReason: () => boolean): Promise<boolean> =>
  new Promise((answer) => {
    const buttons = { ask: true, yes: text("recharge_again"), no: text("recharge_wait") };
    const options = { ...buttons, quotes: true, closable: false, aside: true, onClose: answer };
    const question = CustomAlert.Show(text("recharge_open"), options)!;
    setMoneyPrice(question.BtnConfirm);
    question.every(500, () => hasReason() || question.close());
    question.subscribe("removed", () => {
      // The finger may have been on its way to it, and a price may lie beneath.
      attention.answered();
      answer(false);
    });
  });

/** The plain offer of the charge table through which a gift is paid. */
export const chargeOf = (gift: { charge_id: number } | null) =>
  DataManager.getRows("JsonCharge").findLast((it) => it.charge_id === gift?.charge_id) ?? null;

/** Reports every payment to the player from now on, including those that a store delivers from an earlier visit. */
export function watchPayments(): void {
  const global = GlobalModel.instance;
  owner.listen(global, "monthlyBuyCard", onPayment);
  owner.listen(global, "paymentFailed", onFailure);
  owner.listen(global, "EnterGameRequestCompleteEvent", () => receipts.entered() && warnPayer("recharge_czcg"));
  owner.listenOnce(global, "EnterGameRequestCompleteEvent", () => receipts.comeBack());
  owner.listen(PlatformManager.instance, "pause", (isAway) => {
    if (isAway) return;
    // The second half of a double tap that has closed the store isn't meant for what lies beneath.
    attention.answered();
    receipts.comeBack();
    receipts.ask();
  });
  owner.listen(stage, "mousedown", () => receipts.touched());
}

function onPayment(...[chargeId, money, gold, params, rewards, order]: GlobalEvents["monthlyBuyCard"]): void {
  attention.answered();
  receipts.settle({ chargeId, params });
  const purchase = order && purchases.get(order);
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

function onFailure(...[{ chargeId, params, pid }]: GlobalEvents["paymentFailed"]): void {
  receipts.settle({ chargeId: chargeId ?? "", params, pid });
  tellPayer("recharge_failed");
}
