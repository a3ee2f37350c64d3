/*
 * Ties the requests about activities to the activity that they concern. Getters read the stored
 * record of an activity, and the functions beside them go through one private sender, which adds
 * the activity's identity and reports whether anything was sent. Three red dots are worked out
 * here from events of the global model, because they can change while no tab is open: those of the
 * cornucopia, the super first recharge and the online rewards. The state of the online rewards
 * stays in the global model; here it is only read, and a timer lights the dot when the wait is
 * over.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import type { GlobalEvents } from "@com/global/areas/events.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LoadBar1 } from "@com/modules/controls/loading/LoadBar1.ts";
import { puList } from "@com/server/operations/activities.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import type { Init, Message } from "@com/server/wire/index.ts";
import { type Activity, ActivityId, about } from "./ActivityId.ts";
import { ActivityRecordsModel } from "./ActivityRecordsModel.ts";
import { cornucopiaMark, isReady, litIf, Mark } from "./records.ts";

/**
 * The activities as their screens and other features use them: for each kind its record, the request for it, and its
 * claim or purchase. All are about the selected activity unless they name one. The model exists from the start.
 */
export class PuListModel extends ActivityRecordsModel {
  override initialize(): void {
    super.initialize();
    const global = GlobalModel.instance;
    this.listen(global, "OnlineRewardsUpSuccessEvent", this.onlineRad);
    this.listen(global, "SuperFirstRechargeUpSuccessEvent", this.#markSuperFirstRecharge);
    // Each change of the player's gold can make the next stake affordable or too dear, so the mark
    // is worked out again.
    this.listen(global, "playerGold", this.#markCornucopia);
    // What was left at midnight is gone.
    this.listen(global, "pricesOutdated", this.doOnlineRewards);
  }

  /** The card that is being bought raises the idle bonus, also when its screen has closed before it is paid. */
  awaitBonus(chargeId: string, params: number, bonus: number): void {
    const { userValue } = DataManager;
    // Taken before the payment, to tell later whether the server has changed the bonus meanwhile.
    // With 10 before and a bonus of 5, a value that is still 10 becomes 15, and one that the
    // server has already set to 15 stays 15.
    const before = userValue.mcard;
    const follow = (...[paidId, , , paidFor]: GlobalEvents["monthlyBuyCard"]): void => {
      // Both the product and its parameter must match. Another payment leaves this listener in
      // place, still waiting for its own.
      if (paidFor !== params || paidId !== chargeId) return;
      // One call waits for one payment, so the listener goes as soon as that has come.
      this.off(follow);
      // Unless the server has pushed the new one.
      if (userValue.mcard === before) userValue.mcard = before + bonus;
      GlobalModel.instance.isUboThreeView()?.invalidNow();
    };
    this.listen(GlobalModel.instance, "monthlyBuyCard", follow);
  }

  /**
   * Like the other getters without an activity of their own, this has no record until the selected
   * activity's reply has arrived, so callers must allow for its absence.
   */
  get accumulativeRechargeInfo() {
    return this.recordOf(puList.accumulativeRechargeInfo);
  }
  /**
   * An arrow function keeps its model when it is handed on as a callback. The result is false when
   * no activity is selected.
   */
  readonly doAccumulativeRechargeInfo = () => this.#send(puList.accumulativeRechargeInfo, {});
  readonly doAccumulativeRechargeGet = (needNum: number) => this.#send(puList.accumulativeRechargeGet, { needNum });

  get mulativeRecharge() {
    return this.recordOf(puList.accMultipleReq);
  }
  readonly doMulativeRecharge = () => this.#send(puList.accMultipleReq, {});
  readonly doAccMultipleget = (needNum: number) => this.#send(puList.accMultipleGetReq, { needNum });

  get mulativeRechargeCzk() {
    return this.recordOf(puList.accMultipleCzkReq);
  }
  readonly doMulativeRechargeCzk = () => this.#send(puList.accMultipleCzkReq, {});
  readonly doAccMultiplegetCzk = (needNum: number) => this.#send(puList.accMultipleGetCzkReq, { needNum });

  get accDayCharge() {
    return this.recordOf(puList.accDayCharge);
  }
  readonly doAccDayCharge = () => this.#send(puList.accDayCharge, {});
  /**
   * The claim names the day of the record that the player sees, not the day on the clock. Without
   * a record it sends 0.
   */
  readonly doAccDayChargeGet = (needNum: number) =>
    this.#send(puList.accDayChargeGet, { needNum, day: this.accDayCharge?.day ?? 0 });

  get accDayConsume() {
    return this.recordOf(puList.accDayConsume);
  }
  readonly doAccDayConsume = () => this.#send(puList.accDayConsume, {});
  readonly doAccDayConsumeGet = (needNum: number) =>
    this.#send(puList.accDayConsumeGet, { needNum, day: this.accDayConsume?.day ?? 0 });

  get accConsume() {
    return this.recordOf(puList.accConsume);
  }
  readonly doAccConsume = () => this.#send(puList.accConsume, {});
  readonly doAccConsumeGet = (needNum: number) => this.#send(puList.accConsumeGet, { needNum });

  get accOne() {
    return this.recordOf(puList.accOneCharge);
  }
  readonly doAccOneChargeInfo = () => this.#send(puList.accOneCharge, {});
  readonly doAccOneChargeGet = (charge: number) => this.#send(puList.accOneChargeGet, { charge });

  get accContinuRechargeInfo() {
    return this.recordOf(puList.accContinuRechargeInfo);
  }
  readonly doAccContinuRechargeInfo = () => this.#send(puList.accContinuRechargeInfo, {});
  /**
   * The day comes from the record at the moment of the call, so the record should be loaded before
   * a claim or purchase.
   */
  readonly doAccContinuRechargeGet = (isBuy: number) =>
    this.#send(puList.accContinuRechargeGet, { isBuy, day: this.accContinuRechargeInfo?.curDay ?? 0 });

  get accSignInfo() {
    return this.recordOf(puList.accSignInfo);
  }
  readonly doAccSignInfo = () => this.#send(puList.accSignInfo, {});
  readonly doAccSignGet = (day: number, isPro: number) => this.#send(puList.accSignGet, { day, isPro });

  get grownPlan() {
    return this.recordOf(puList.accGrownPlan);
  }
  readonly doAccGrownPlan = () => this.#send(puList.accGrownPlan, {});
  readonly doAccGrownPlanGet = (level: number, isBuy: number) => this.#send(puList.accGrownPlanGet, { level, isBuy });

  get grownPlanRmb() {
    return this.recordOf(puList.accGrownPlanRmb);
  }
  readonly doAccGrownPlanRmb = () => this.#send(puList.accGrownPlanRmb, {});
  readonly doAccGrownPlanGetRmb = (level: number, isBuy: number) =>
    this.#send(puList.accGrownPlanRmbGet, { level, isBuy });

  get monthCard() {
    return this.recordOf(puList.accMonthCard);
  }
  readonly doAccMonthCard = () => this.#send(puList.accMonthCard, {});
  readonly doAccMonthCardGet = (type: number) => this.#send(puList.accMonthCardGet, { type });

  get mulitipleHero() {
    return this.recordOf(puList.accMultipleHero);
  }
  readonly doAccMultipleHero = () => this.#send(puList.accMultipleHero, {});
  readonly doAccRecomTeamGet = (id: number, heroId: number) => this.#send(puList.accRecomTeamGet, { id, heroId });

  get excessGift() {
    return this.recordOf(puList.accExcessGift);
  }
  readonly doAccExcessGift = () => this.#send(puList.accExcessGift, {});
  readonly doAccExcessGiftBuy = (id: number) => this.#send(puList.accExcessGiftBuy, { id });

  get goldGift() {
    return this.recordOf(puList.accGoldGift);
  }
  readonly doGoldGift = () => this.#send(puList.accGoldGift, {});
  readonly doGoldGiftBuy = (chargeId: number) => this.#send(puList.accGoldGiftBuy, { chargeId });

  get accSaleShop() {
    return this.recordOf(puList.accSaleShop);
  }
  readonly doAccSaleShop = () => this.#send(puList.accSaleShop, {});
  readonly doAccSaleShopGet = (eid: number, num: number) => this.#send(puList.accSaleShopGet, { eid, num });

  get straightPackage() {
    return this.recordOf(puList.StraightpackGet);
  }
  readonly doStraightPackageInfo = () => this.#send(puList.StraightpackGet, {});

  get accLuckyTable() {
    return this.recordOf(puList.accLuckyTab);
  }
  readonly doAccLuckyTab = () => this.#send(puList.accLuckyTab, {});
  readonly doAccLuckyTableGet = (type: number, num: number) => this.#send(puList.accLuckyTabGet, { type, num });

  /** The event in which fruit is eaten. */
  get eationgF() {
    return this.recordOf(puList.accEatingFruit);
  }
  readonly doAccEatingFruit = () => this.#send(puList.accEatingFruit, {});
  readonly doAccEatingFruitBuy = (num: number) => this.#send(puList.accEatingFruitBuy, { num });

  get firstrecharge() {
    return this.recordOf(puList.accFristRecharge);
  }
  readonly doFirstRecharge = () => this.#send(puList.accFristRecharge, {});
  readonly doFirstRechargeReward = () => this.#send(puList.accFristRechargeReward, {});

  get levelGiftvalues() {
    // Null means that no record has arrived, which an empty list doesn't.
    return this.recordOf(puList.accLevelGift)?.values ?? null;
  }
  readonly doLevelGift = () => this.#send(puList.accLevelGift, {});
  readonly doLevelGiftReceive = (level: number) => this.#send(puList.accLevelGiftReceive, { level });

  get accVipArr() {
    return this.recordOf(puList.accVipGift)?.values ?? null;
  }
  readonly doAccVipGift = () => this.#send(puList.accVipGift, {});
  doAccVipGiftBuy(vip: number): void {
    // The loading bar appears only if the request went out; otherwise it would wait for a reply
    // that can't come.
    if (this.#send(puList.accVipGiftBuy, { vip })) LoadBar1.instance.Show();
  }

  // The home screen asks for these three, for the lineup screen, the results of battles and a red dot.

  get recommandInfo() {
    return this.recordOf(puList.accRecommendNumber, this.find(ActivityId.RecommendNumber));
  }
  readonly doRecommendNumber = () => this.#send(puList.accRecommendNumber, {}, this.find(ActivityId.RecommendNumber));
  /**
   * Unlike the request above, the claim goes to the selected activity. It must be called while
   * this activity's own tab is selected, or it would carry the identity of another. The same holds
   * for the claim of the gain and the stake of the cornucopia below.
   */
  readonly doRecommendNumberReward = (id: number) => this.#send(puList.accRecommendNumberReward, { id });

  /** Gold that floors save up: the VIP level that it takes, what is saved, its limit, and what one floor adds. */
  get gain() {
    return this.recordOf(puList.accGain, this.find(ActivityId.Gain));
  }
  readonly doGain = () => this.#send(puList.accGain, {}, this.find(ActivityId.Gain));
  readonly doGainReceive = () => this.#send(puList.accGainReceive, {});

  get cornucopia() {
    return this.recordOf(puList.accCornucopia, this.find(ActivityId.Cornucopia));
  }
  readonly doCornucopia = () => this.#send(puList.accCornucopia, {}, this.find(ActivityId.Cornucopia));
  readonly doCornucopiaBuy = () => this.#send(puList.accCornucopiaBuy, {});

  /** The gold that it takes is earned and spent everywhere. */
  #markCornucopia(): void {
    const activity = this.find(ActivityId.Cornucopia);
    // Before the first record there is no price to compare the gold with, so the dot is left as it
    // is.
    if (activity && this.cornucopia) this.pulistRedState(activity, cornucopiaMark(this.cornucopia));
  }

  // The online rewards have no tab, and their requests are the global model's.

  /** Seconds from the last reply to the next reward. */
  get ctime(): number {
    // Also 0 before the first reply, so a due reward can be recognised only together with
    // `rewards`.
    return GlobalModel.instance.onlineRewardsInfo?.ctime ?? 0;
  }
  /** The next reward: empty when all of today's are claimed, null before the first reply. */
  get rewards(): string | null {
    const info = GlobalModel.instance.onlineRewardsInfo;
    return info && (info.rewards ?? "");
  }
  readonly doOnlineRewards = () => GlobalModel.instance.doOnlineRewards();
  readonly doOnlineRewardsRecrive = () => GlobalModel.instance.doOnlineRewardsRecrive();

  /**
   * Runs on each reply about the online rewards. The dot is set before the event goes out, and
   * listeners read `rewards` and `ctime` themselves, since the event carries nothing.
   */
  private onlineRad(): void {
    // The timer of an earlier reply must go first, or it could light the dot before the new wait
    // is over.
    this.off(this.onSubmitHangUp);
    // The wait is in seconds and the timer takes milliseconds: 90 becomes 90000. A reward that is
    // already due needs no timer, because the next line lights its dot.
    if (this.rewards && this.ctime > 0) this.after(this.ctime * 1000, this.onSubmitHangUp);
    // There are three outcomes: lit when a reward is due, not lit while it is awaited, and
    // finished when none is left today.
    GlobalModel.instance.redChange(RedSlot.OnlineRewards, this.rewards ? litIf(this.ctime <= 0) : Mark.Finished);
    this.dispatchEvent("accOnlineRewardsUpSuccessEvent");
  }

  /**
   * Only the dot changes when the time is up. `ctime` keeps the value of the last reply until
   * another one arrives.
   */
  private onSubmitHangUp(): void {
    GlobalModel.instance.redChange(RedSlot.OnlineRewards, Mark.Lit);
  }

  #markSuperFirstRecharge(): void {
    // If several entries have this id, the search from the end decides which tab gets the dot.
    const activity = this.find(ActivityId.SuperFirstRecharge, "findLast");
    const gifts = GlobalModel.instance.superFirstrecharge?.mores ?? [];
    // A single ready value in any of the gifts is enough. Without information the list is empty,
    // so the dot goes out.
    if (activity) this.pulistRedState(activity, litIf(gifts.some((it) => it.values.some(isReady))));
  }

  /** Nothing is sent about an activity that isn't running. */
  #send<Request extends Activity & Message, Reply extends Message>(
    operation: Operation<Request, Reply, false>,
    fields: Omit<Init<NoInfer<Request>>, keyof Activity>,
    activity: Activity | null = this.current,
  ): boolean {
    // The caller learns from false that no reply will follow.
    if (!activity) return false;
    // The cast only widens the types for building the request. Callers are still checked, by the
    // type of `fields`.
    const general = operation as Operation<Message, Reply, false>;
    // The identity holds more than the kind, as two activities of one kind can run at once. The
    // type of `fields` leaves those keys out, so a caller can't pass them by mistake.
    return this.request(general, Object.assign(new general.request(), about(activity), fields));
  }
}
