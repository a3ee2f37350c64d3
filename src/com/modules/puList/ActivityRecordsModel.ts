import { ClaimState } from "@com/data/ClaimState.ts";
import { LoadBar1 } from "@com/modules/controls/loading/LoadBar1.ts";
import { puList } from "@com/server/operations/activities.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import type { Message } from "@com/server/wire/index.ts";
import { AccOneChargeInfoRequest } from "@generated/proto/com/modules/puList/data/vo.ts";
import { type Activity, about } from "./ActivityId.ts";
import { ActivityTabsModel, keyOf } from "./ActivityTabsModel.ts";
import type { RewardEvent, Rewards } from "./PuListEvents.ts";
import * as records from "./records.ts";
import { arrange, isReady, litIf, Mark, markOf, pulState, sortBy } from "./records.ts";

/** An operation that asks for the state of an activity. */
type Info<Request, State extends Message> = Operation<Request & Activity & Message, State, false>;

/** What the claims and purchases of one kind of record are registered with. */
type Claims<State> = <Request extends Activity & Message, Reply extends Message & { values: Rewards }>(
  operation: Operation<Request, Reply, false>,
  event: RewardEvent | ((request: NoInfer<Request>) => RewardEvent),
  apply?: (record: State, request: NoInfer<Request>, reply: NoInfer<Reply>) => unknown,
  /** Replaces the busy indicator: it is called at the end, whatever the outcome. */
  done?: () => void,
) => void;

/**
 * The state of every activity that has been asked for. Each running activity has its own record, so screens that use one
 * operation don't see each other's, and a late reply finds the record that it belongs to.
 */
export class ActivityRecordsModel extends ActivityTabsModel {
  readonly #records = new Map<string, { operation: object; record: Message }>();

  override initialize(): void {
    super.initialize();
    this.#serveLadders();
    this.#servePackages();
    this.#serveGifts();
    this.#serveLuck();
  }

  /** The last state that the server has told of an activity, with the claims since applied to it. */
  protected recordOf<Request, State extends Message>(
    info: Info<Request, State>,
    activity = this.current,
  ): State | null {
    const kept = activity && this.#records.get(keyOf(activity));
    return kept?.operation === info ? (kept.record as State) : null;
  }

  /** `settle` orders a record and returns its mark, after its arrival and after every claim. */
  #keep<Request, State extends Message>(
    info: Info<Request, State>,
    settle: (record: State) => Mark,
    arrived: "accPuListSuccess" | "accGainUpSuccessEvent" = "accPuListSuccess",
  ): Claims<State> {
    const onRecord = (record: State, activity: Activity): void => {
      this.#records.set(keyOf(activity), { operation: info, record });
      this.pulistRedState(activity, settle(record));
      this.dispatchEvent(arrived, activity);
    };
    // Nothing announces the end of an activity, so after a refusal the list has to say whether it still runs.
    // Only its screen tells the reason: the home screen asks for some activities, too, unseen by the player.
    this.addRequest(info, onRecord, {
      quiet: true,
      refused: (activity, result) => {
        if (!result) return;
        this.dispatchEvent("infoRefused", activity, result);
        this.consciousRed();
      },
    });

    return (operation, event, apply, done) =>
      this.addRequest(
        operation,
        (reply, request) => {
          done?.();
          const record = this.#records.get(keyOf(request))?.record as State | undefined;
          if (record) {
            apply?.(record, request, reply);
            this.pulistRedState(request, settle(record));
          }
          this.dispatchEvent(typeof event === "string" ? event : event(request), reply.values, request);
        },
        {
          busy: !done,
          refused: (_, result) => {
            done?.();
            if (result) this.consciousRed();
          },
        },
      );
  }

  #serveLadders(): void {
    type Ladder = { values: { needNum: number; state: number }[] };
    const settle = ({ values }: Ladder) => arrange(values, "needNum");
    const claim = ({ values }: Ladder, { needNum }: { needNum: number }) => pulState(values, "needNum", needNum);
    const accumulated = this.#keep(puList.accumulativeRechargeInfo, settle);
    accumulated(puList.accumulativeRechargeGet, "accumulativeRechargeGetUpSuccessEvent", claim);
    this.#keep(puList.accMultipleReq, settle)(puList.accMultipleGetReq, "accMultipleGetEvent", claim);
    this.#keep(puList.accMultipleCzkReq, settle)(puList.accMultipleGetCzkReq, "accMultipleGetCzkEvent", claim);
    this.#keep(puList.accDayCharge, settle)(puList.accDayChargeGet, "accDayChargeUpSuccessEvent", claim);
    this.#keep(puList.accDayConsume, settle)(puList.accDayConsumeGet, "accDayConsumeUpSuccessEvent", claim);
    this.#keep(puList.accConsume, settle)(puList.accConsumeGet, "accConsumeUpSuccessEvent", claim);

    const single = this.#keep(puList.accOneCharge, ({ values }) => arrange(values, "charge"));
    single(puList.accOneChargeGet, "accOneChargeGetUpSuccessEvent", (record, request) => {
      records.accOneNum(record, request);
      // Only the server knows whether the same sum was paid once more.
      this.request(puList.accOneCharge, new AccOneChargeInfoRequest(about(request)));
    });

    const continuous = this.#keep(puList.accContinuRechargeInfo, records.continuousMark);
    continuous(
      puList.accContinuRechargeGet,
      ({ isBuy }) => (isBuy ? "accContinuRechargeGetBuyUpSuccessEvent" : "accContinuRechargeGetUpSuccessEvent"),
      (record, { day, isBuy }) => pulState(isBuy ? record.buyValues : record.values, "day", day),
    );

    type Plan = { isBuy: number; values: { level: number; state: number }[] };
    const settlePlan = ({ values }: Plan) => arrange(values, "level");
    const claimPlan = (plan: Plan, { level, isBuy }: { level: number; isBuy: number }): void => {
      if (isBuy) plan.isBuy = 0;
      else pulState(plan.values, "level", level);
    };
    this.#keep(puList.accGrownPlan, settlePlan)(puList.accGrownPlanGet, "accGrownPlanGetUpSuccessEvent", claimPlan);
    const paidPlan = this.#keep(puList.accGrownPlanRmb, settlePlan);
    paidPlan(puList.accGrownPlanRmbGet, "accGrownPlanRmbGetUpSuccessEvent", claimPlan);
  }

  #servePackages(): void {
    const privileges = this.#keep(puList.accVipGift, ({ values }) => {
      const mark = arrange(values, "vip");
      return mark === Mark.Lit ? Mark.ForSale : mark;
    });
    privileges(
      puList.accVipGiftBuy,
      "accVipGiftBuyUpSuccessEvent",
      ({ values }, { vip }) => pulState(values, "vip", vip),
      () => LoadBar1.instance.Hide(),
    );

    const packages = this.#keep(puList.accExcessGift, () => Mark.ForSale);
    packages(puList.accExcessGiftBuy, "accExcessGiftBuyUpSuccessEvent", records.numLess);

    const goldGifts = this.#keep(puList.accGoldGift, () => Mark.ForSale);
    goldGifts(puList.accGoldGiftBuy, "accGoldGiftBuyUpSuccessEvent", ({ values }, { chargeId }) => {
      for (const gift of values) if (gift.chargeId === chargeId && gift.buyNum > 0) gift.buyNum--;
    });

    const discounts = this.#keep(puList.accSaleShop, () => Mark.ForSale);
    discounts(puList.accSaleShopGet, "accSaleShopUpSuccessEvent", ({ values }, { eid, num }) => {
      for (const offer of values) if (offer.eid === eid) offer.cnum = Math.max(0, offer.cnum - num);
    });

    this.#keep(puList.StraightpackGet, ({ values }) => {
      arrange(values, "needNum");
      return Mark.ForSale;
    });
  }

  #serveGifts(): void {
    const gain = this.#keep(puList.accGain, records.gainMark, "accGainUpSuccessEvent");
    gain(puList.accGainReceive, "accGainReceiveUpSuccessEvent", (record) => (record.gold = 0));

    const levels = this.#keep(puList.accLevelGift, records.arrangeLevelGifts);
    levels(puList.accLevelGiftReceive, "accLevelGiftReceiveUpSuccessEvent", ({ values }, { level }) =>
      pulState(values, "level", level),
    );

    const first = this.#keep(puList.accFristRecharge, (record) => markOf([record]));
    first(puList.accFristRechargeReward, "accFristRechargeRewardUpSuccessEvent", (it) => {
      it.state = ClaimState.Claimed;
    });

    const checkIn = this.#keep(puList.accSignInfo, ({ values, proValues }) => {
      sortBy(proValues, "day");
      return litIf(arrange(values, "day") === Mark.Lit || proValues.some(isReady));
    });
    checkIn(puList.accSignGet, "accSignGetUpSuccessEvent", records.applySign);

    const cards = this.#keep(puList.accMonthCard, records.monthState);
    cards(puList.accMonthCardGet, "accMonthCardGetUpSuccessEvent", (record, { type }) => {
      record[records.cardStates[type]!] = ClaimState.Claimed;
    });

    const teams = this.#keep(puList.accMultipleHero, ({ values }) => {
      sortBy(values, "id");
      return litIf(values.some((team) => isReady(team) || team.heros.some(isReady)));
    });
    teams(puList.accRecomTeamGet, "accRecomTeamGetUpSuccessEvent", records.applyTeam);

    const invitations = this.#keep(puList.accRecommendNumber, ({ values }) => {
      values.sort((a, b) => b.state - a.state || a.id - b.id);
      return litIf(values.some(isReady));
    });
    invitations(puList.accRecommendNumberReward, "accRecommendNumberReceiveUpSuccessEvent", records.applyInvitation);
  }

  #serveLuck(): void {
    const wheel = this.#keep(puList.accLuckyTab, ({ turnValues, proValues }) => {
      sortBy(turnValues, "index");
      sortBy(proValues, "pro");
      return litIf(proValues.some(isReady));
    });
    wheel(puList.accLuckyTabGet, "accLuckyTabUpSuccessEvent", records.accLucky);

    const cornucopia = this.#keep(puList.accCornucopia, records.cornucopiaMark);
    cornucopia(puList.accCornucopiaBuy, "accaccCornucopiaBuyUpSuccessEvent");

    const prayers = this.#keep(puList.accEatingFruit, () => Mark.ForSale);
    prayers(puList.accEatingFruitBuy, "accEatingFruitBuyUpSuccessEvent", (record, { num }) => {
      record.buyNum = Math.max(0, record.buyNum - num);
    });
  }
}
