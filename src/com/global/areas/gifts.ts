import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { PlatformManager } from "@com/platform/PlatformManager.ts";
import { isStoreChannel } from "@com/platform/storeChannels.ts";
import { core } from "@com/server/operations/core.ts";
import { ticker } from "@engine";
import type { GetCreateGiftResponse } from "@generated/proto/com/data/vo/hero.ts";
import {
  AccChargeGiftInfoRequest,
  type AccChargeGiftInfoResponse,
  AccOnlineRewardGetRequest,
  type AccOnlineRewardGetResponse,
  AccOnlineRewardInfoRequest,
  type AccOnlineRewardInfoResponse,
  AccSuperFirstPayGetRequest,
  type AccSuperFirstPayGetResponse,
  AccSuperFirstPayInfoRequest,
  type AccSuperFirstPayInfoResponse,
  type ActivityInfoResponse,
  ActUpgradeGiftRequest,
  type GetUpgradeGiftInfoResponse,
  GetUpgradeGiftRewRequest,
  type GetUpgradeGiftRewResponse,
  type IncreaseGiftResponse,
} from "@generated/proto/com/data/vo/pulist.ts";
import { RechargeRequest, type RechargeResponse } from "@generated/proto/com/data/vo/recharge.ts";
import { sign } from "../sign.ts";
import { area } from "./area.ts";

/** Kinds of activities that have requests of their own here. */
const ActivityKind = { PaidGrowthPlan: 1004, MonthCard: 1016, OnlineRewards: 1065, SuperFirstRecharge: 1070 } as const;
const paidKinds: readonly number[] = [ActivityKind.PaidGrowthPlan, ActivityKind.MonthCard];

/** Milliseconds after an order in which the player may leave the game: from the store, he may go to his bank. */
const LONGEST_PAYMENT = 300_000;

/** The payment for a level gift carries this plus the id of the gift. */
export const LEVEL_GIFT_PARAMS = 330300;

interface Activity {
  pid: number;
  activityId: number;
  isTotal: number;
}

/** An activity's id for requests about it; null while it is not running. */
function activityOf(kind: number): Activity | null {
  const entry = DataManager.PuList?.findLast((it) => it.activityId === kind);
  return entry ? { pid: entry.pid, activityId: entry.activityId, isTotal: entry.isTotal } : null;
}

const priceOf = (chargeId: string | null) => DataManager.getJsonItem("JsonCharge", chargeId ?? "")?.price;

const plainChargeOf = (money: number): string =>
  DataManager.getRows("JsonCharge").find((it) => it.price === money && it.is_month === 0)?.id ?? "";

/** Purchases for real money, and the gifts that are offered outside the activity hub. */
export const giftArea = area({
  /** What may still be paid for in the store, the latest last. Stores don't report a cancellation. */
  orders: [] as RechargeRequest[],
  orderedAt: Number.NEGATIVE_INFINITY,
  onlineRewardsInfo: null as AccOnlineRewardInfoResponse | null,
  superFirstrecharge: null as AccSuperFirstPayInfoResponse | null,
  /** Gifts that a new level has brought, for a limited time. */
  upgradeGiftInfoResponse: null as GetUpgradeGiftInfoResponse | null,

  serveGifts(): void {
    // This reply has no result, and is also pushed after a store payment.
    this.addService(core.doRecharge, this.rechargeCallback);
    this.addRequest(core.doOnlineRewards, this.onlineRewardsCallback);
    this.addRequest(core.doOnlineRewardsRecrive, this.onlineRewardsReceiveCallback);
    this.addRequest(core.doSuperFirstRecharge, this.superFirstRechargeCallback);
    this.addRequest(core.doSuperFirstRechargeReward, this.superFirstRechargeRewardCallback);
    this.addRequest(core.doGetUpgradeGift, this.upgradeGiftCallback, { quiet: true });
    this.addRequest(core.doGetUpgradeGiftRew, this.getUpgradeGiftBuyCallback);
    const list = (): void => this.doGetUpgradeGift();
    this.addRequest(core.doActUpgradeGift, list, { refused: list });
    this.addRequest(core.doGetIncreaseGift, this.increaseGiftCallback, { quiet: true });
    this.addRequest(core.doStraightPackageInfo, this.straightPackageCallback);
    this.addRequest(core.doCreatGift, this.creatGiftCallback, { refused: () => this.creatGiftFailed() });
  },

  /** Buys a charge entry. `params` says what it is for, and comes back with the result. Gives the order, if it went out. */
  doRecharge(chargeId: string, money: number, params: number, pid = 0, goodName = ""): RechargeRequest | null {
    if (!GameConfig.isPay) {
      hooks.notice(text("充值已关闭"));
      return null;
    }
    const order = new RechargeRequest({ chargeId, money, params, pid });
    if (!isStoreChannel()) {
      if (this.request(core.doRecharge, sign(order))) return order;
      this.dispatchEvent("paymentFailed", order);
      return null;
    }
    this.orders.push(order);
    this.orderedAt = ticker.now;
    const payment = PlatformManager.instance.Pay(chargeId, String(params), String(pid), goodName);
    payment.catch(() => this.dispatchEvent("paymentFailed", order));
    return order;
  },

  /** Whether the player may have left the game to pay. */
  isAtStore(): boolean {
    return ticker.now - this.orderedAt < LONGEST_PAYMENT;
  },

  /** The latest order that a payment may be for. A store's payment may name only the price, also of a card. */
  orderOf({ chargeId, money, params }: RechargeResponse): RechargeRequest | null {
    const isPaid = (id: string | null) => (chargeId ? id === chargeId : priceOf(id) === money);
    return this.orders.findLast((it) => it.params === params && isPaid(it.chargeId)) ?? null;
  },

  /** A payment has arrived. */
  rechargeCallback(payment: RechargeResponse, request: RechargeRequest | null): void {
    const { chargeId, money, gold, params, rewards } = payment;
    // The reply has no result: one that names nothing is a refusal.
    if (!chargeId && !money) {
      if (request) this.dispatchEvent("paymentFailed", request);
      return;
    }
    const order = request ?? this.orderOf(payment);
    this.orders = this.orders.filter((it) => it !== order);
    const id = chargeId || order?.chargeId || plainChargeOf(money);
    if (params === 0) this.isPayMoney(id);
    const coins = chargeId ? (DataManager.getJsonItem("JsonCharge", chargeId)?.coins_num ?? 0) : money * 100;
    DataManager.userValue.haspay += coins;
    this.withdrawPaidGift(params);
    this.dispatchEvent("monthlyBuyCard", id, money, gold, params, rewards ?? "", order);
  },

  /** A gift that is sold once leaves the offers when it is paid, whether or not its popup is still open. */
  withdrawPaidGift(params: number): void {
    const offers = this.upgradeGiftInfoResponse;
    const paid = offers?.values.find((it) => it.giftId === params - LEVEL_GIFT_PARAMS);
    if (offers && paid) {
      offers.values = offers.values.filter((it) => it !== paid);
      this.doGetUpgradeGift();
    } else if (params !== 0 && params === DataManager.increaseGift) {
      this.doGetIncreaseGift();
    }
  },

  /** Records a first purchase, whose bonus is then used up. */
  isPayMoney(chargeId: string): void {
    const { pay_money } = DataManager.userValue;
    if (chargeId && !pay_money.includes(chargeId)) pay_money.push(chargeId);
  },

  doGetPuList(): void {
    this.request(core.doGetPuList);
  },
  getPuListCallback({ values }: ActivityInfoResponse): void {
    DataManager.PuList = GameConfig.isPay ? values : values.filter((it) => !paidKinds.includes(it.activityId));
    this.dispatchEvent("pulistTemporary");
  },

  doOnlineRewards(): void {
    const activity = activityOf(ActivityKind.OnlineRewards);
    if (activity) this.request(core.doOnlineRewards, new AccOnlineRewardInfoRequest(activity));
  },
  onlineRewardsCallback(reply: AccOnlineRewardInfoResponse): void {
    this.onlineRewardsInfo = reply;
    this.dispatchEvent("OnlineRewardsUpSuccessEvent");
  },

  doOnlineRewardsRecrive(): void {
    const activity = activityOf(ActivityKind.OnlineRewards);
    if (activity) this.request(core.doOnlineRewardsRecrive, new AccOnlineRewardGetRequest(activity));
  },
  onlineRewardsReceiveCallback({ values }: AccOnlineRewardGetResponse): void {
    this.dispatchEvent("OnlineRewardsReceiveUpSuccessEvent", values);
  },

  doSuperFirstRecharge(): void {
    const activity = activityOf(ActivityKind.SuperFirstRecharge);
    if (activity) this.request(core.doSuperFirstRecharge, new AccSuperFirstPayInfoRequest(activity));
  },
  superFirstRechargeCallback(reply: AccSuperFirstPayInfoResponse): void {
    this.superFirstrecharge = reply;
    const states = reply.mores.flatMap((it) => it.values.map(({ state }) => state));
    const isOver = states.every((it) => it === ClaimState.Claimed);
    this.redChange(RedSlot.SuperFirstRecharge, isOver ? -1 : Number(states.includes(ClaimState.Ready)));
    this.dispatchEvent("SuperFirstRechargeUpSuccessEvent");
  },

  /** Claims a day (1 to 3) of a tier; tiers count from 1. */
  doSuperFirstRechargeReward(id: number, day: number): void {
    const activity = activityOf(ActivityKind.SuperFirstRecharge);
    if (!activity) return;
    this.request(core.doSuperFirstRechargeReward, new AccSuperFirstPayGetRequest({ ...activity, id, day }));
  },
  superFirstRechargeRewardCallback({ values }: AccSuperFirstPayGetResponse): void {
    this.dispatchEvent("SuperFirstRechargeRewardUpSuccessEvent", values);
  },

  /** Tells the server that the player has seen a new level: its gifts are offered from now on, and listed then. */
  doActUpgradeGift(characterId: number, type: number): void {
    this.request(core.doActUpgradeGift, sign(new ActUpgradeGiftRequest({ characterId, type })));
  },
  doGetUpgradeGift(): void {
    this.request(core.doGetUpgradeGift);
  },
  upgradeGiftCallback(reply: GetUpgradeGiftInfoResponse): void {
    this.upgradeGiftInfoResponse = reply;
    this.dispatchEvent("UpgradeGiftSuccessEvent");
  },

  doGetUpgradeGiftRew(giftId: number): void {
    this.request(core.doGetUpgradeGiftRew, new GetUpgradeGiftRewRequest({ giftId }));
  },
  getUpgradeGiftBuyCallback({ values }: GetUpgradeGiftRewResponse, { giftId }: GetUpgradeGiftRewRequest): void {
    const offers = this.upgradeGiftInfoResponse;
    if (offers) offers.values = offers.values.filter((it) => it.giftId !== giftId);
    this.dispatchEvent("UpgradeGiftBuySuccessEvent", values);
  },

  doGetIncreaseGift(): void {
    this.request(core.doGetIncreaseGift);
  },
  increaseGiftCallback({ stageId }: IncreaseGiftResponse): void {
    DataManager.increaseGift = stageId;
    this.dispatchEvent("IncreaseGiftSuccessEvent");
  },

  doStraightPackageInfo(pid: number, activityId: number, isTotal: number): void {
    this.request(core.doStraightPackageInfo, new AccChargeGiftInfoRequest({ pid, activityId, isTotal }));
  },
  straightPackageCallback(reply: AccChargeGiftInfoResponse): void {
    DataManager.straightPackageInfo = reply;
    this.dispatchEvent("GAccpulistSuccess");
  },

  doCreatGift(): void {
    // Otherwise every further level would offer it again, in place of its guide, also after a lost answer. Until it is
    // claimed, the new player's guide leads to it.
    DataManager.userValue.ext_First[FirstFlag.CreationGift] = 0;
    this.request(core.doCreatGift);
  },
  creatGiftCallback({ values }: GetCreateGiftResponse): void {
    this.dispatchEvent("getCreatGiftSuccessEvent", values);
  },
  creatGiftFailed(): void {
    // A guide that points at the claim button would let no other tap through.
    hooks.tutorial.hide();
    this.dispatchEvent("getCreatGiftFailEvent");
  },
});
