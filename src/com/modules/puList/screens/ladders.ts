// Ladders of tiers that the player climbs by paying or by spending gold.
import { text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import type { Tier } from "@com/modules/controls/rewards/TierList.ts";
import type { AccOneChargeInfoResponse } from "@generated/proto/com/modules/puList/data/vo.ts";
import type { Activity } from "../ActivityId.ts";
import type { PuListModel } from "../PuListModel.ts";
import { openRecharge } from "./ActivityScreen.ts";
import { TierScreen } from "./ListScreen.ts";

interface Ladder {
  chargeNum: number;
  endTime: number;
  name: string | null;
  desc: string | null;
  values: { state: number; needNum: number; rewards: string | null }[];
}
type DatedLadder = Ladder & { startTime: number };

abstract class LadderScreen<State extends Ladder> extends TierScreen<State> {
  constructor(model: PuListModel, activity: Activity) {
    super(model, activity);
    // The player can pay and spend without leaving the ladder, in the popups above it.
    this.listen(GlobalModel.instance, "playerGold", this.commitData);
  }

  protected abstract claim(needNum: number): void;

  /** How a tier is worded, and what it offers while it is not reached. */
  protected wording(needNum: number): Pick<Tier, "title" | "notYet" | "onGo" | "onIdle"> {
    return { title: text("puList_czm", needNum), notYet: text("puList_cz"), onGo: openRecharge };
  }

  protected override head(record: State): void {
    this.describe(record.desc);
  }

  protected rows({ chargeNum, values }: State): Tier[] {
    return values.map(({ state, needNum, rewards }) => ({
      ...this.wording(needNum),
      state,
      rewards: rewards ?? "",
      progress: [chargeNum, needNum],
      onClaim: () => this.claim(needNum),
    }));
  }
}

/** Everything ever paid. */
export class AccumulatedYjRechargeView extends LadderScreen<DatedLadder> {
  override readonly place: string = "council";

  commitData(): void {
    this.model.doMulativeRecharge();
  }
  protected get record(): DatedLadder | null {
    return this.model.mulativeRecharge;
  }
  protected claim(needNum: number): void {
    this.model.doAccMultipleget(needNum);
  }
  protected override get rewardTitle(): string {
    return this.record?.name ?? "";
  }

  /** The server may leave it to the claim to find out that a tier is reached. */
  protected override rows(record: DatedLadder): Tier[] {
    return super.rows(record).map((tier, i) => {
      const isReached = tier.state === ClaimState.NotYet && record.chargeNum >= record.values[i]!.needNum;
      return isReached ? { ...tier, state: ClaimState.Ready } : tier;
    });
  }
}

/** What is paid between two dates. */
export class AccumulatedRechargeView extends AccumulatedYjRechargeView {
  override readonly place = "treasury";

  override commitData(): void {
    this.model.doAccumulativeRechargeInfo();
  }
  protected override get record(): DatedLadder | null {
    return this.model.accumulativeRechargeInfo;
  }
  protected override claim(needNum: number): void {
    this.model.doAccumulativeRechargeGet(needNum);
  }
  protected override head(record: DatedLadder): void {
    super.head(record);
    this.showPeriod(record);
  }
}

/** The same, as a rebate. */
export class AccumulatedCzkRechargeView extends AccumulatedRechargeView {
  override commitData(): void {
    this.model.doMulativeRechargeCzk();
  }
  protected override get record(): DatedLadder | null {
    return this.model.mulativeRechargeCzk;
  }
  protected override claim(needNum: number): void {
    this.model.doAccMultiplegetCzk(needNum);
  }
}

/** What is paid today. */
export class DailyRechargeView extends LadderScreen<Ladder> {
  override readonly place: string = "tavern";

  commitData(): void {
    this.model.doAccDayCharge();
  }
  protected get record(): Ladder | null {
    return this.model.accDayCharge;
  }
  protected claim(needNum: number): void {
    this.model.doAccDayChargeGet(needNum);
  }
  protected override head(record: Ladder): void {
    super.head(record);
    this.countDown(record, record.endTime);
  }
}

// The recharge gifts of a day, a week and a month are the same ladder; the server tells them apart by their ids.

export class DayRechargeGiftPackageView extends DailyRechargeView {
  override readonly place = "camp";
}

export class WeekRechargeGiftPackageView extends DailyRechargeView {
  override readonly place = "terrace";
}

export class MonthRechargeGiftPackageView extends DailyRechargeView {
  override readonly place = "palace";
}

/** The gold that is spent today. */
export class DailyConsumptionView extends DailyRechargeView {
  override readonly place = "market";

  override commitData(): void {
    this.model.doAccDayConsume();
  }
  protected override get record(): Ladder | null {
    return this.model.accDayConsume;
  }
  protected override claim(needNum: number): void {
    this.model.doAccDayConsumeGet(needNum);
  }
  protected override wording(needNum: number) {
    const onGo = () => GlobalModel.instance.isUboThreeView()?.navigation.ordinaryGotoModel("Shop", 0);
    return { title: text("puList_czxf", needNum), onGo };
  }
}

/** The gold that is spent between two dates. */
export class ConsumerRebateView extends LadderScreen<DatedLadder> {
  override readonly place = "market";

  commitData(): void {
    this.model.doAccConsume();
  }
  protected get record(): DatedLadder | null {
    return this.model.accConsume;
  }
  protected claim(needNum: number): void {
    this.model.doAccConsumeGet(needNum);
  }
  protected override head(record: DatedLadder): void {
    super.head(record);
    this.showPeriod(record);
  }
  protected override wording(needNum: number) {
    return {
      title: text("puList_czxf", needNum),
      onIdle: (state: number) => LabelAlert.Show(text(state === ClaimState.Claimed ? "puList_gjlylq" : "puList_tjbz")),
    };
  }
}

/** Rewards for single payments of given sums, each a few times. */
export class SingleCharge5TimesVIew extends TierScreen<AccOneChargeInfoResponse> {
  override readonly place = "arena";

  commitData(): void {
    this.model.doAccOneChargeInfo();
  }
  protected get record() {
    return this.model.accOne;
  }
  protected override get rewardTitle(): string {
    return this.record?.name ?? "";
  }
  protected override head(record: AccOneChargeInfoResponse): void {
    this.describe(record.desc);
    this.showPeriod(record);
  }
  protected rows({ values }: AccOneChargeInfoResponse): Tier[] {
    return values.map(({ charge, num, state, rewards }) => ({
      title: `${text("puList_dbcz", charge)}（${num > 0 ? text("puList_cs", num) : text("puList_gw")}）`,
      state,
      rewards: rewards ?? "",
      notYet: text("puList_cz"),
      onGo: openRecharge,
      onClaim: () => this.model.doAccOneChargeGet(charge),
    }));
  }
}
