// Plans that are bought once and pay back at levels of the player.
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { buy } from "@com/modules/controls/offers/purchases.ts";
import type { Tier } from "@com/modules/controls/rewards/TierList.ts";
import { sumOf } from "@com/utils/lists.ts";
import { setMoneyPrice } from "@engine";
import * as vo from "@generated/proto/com/modules/puList/data/vo.ts";
import { GrowthPlanPanelUI } from "@generated/ui/puList/GrowthPlanPanelUI.ts";
import type { Activity } from "../ActivityId.ts";
import type { Rewards } from "../PuListEvents.ts";
import { goldPrice, hasGold } from "./ActivityScreen.ts";
import { TierScreen } from "./ListScreen.ts";
import { ReturnName } from "./ReturnName.ts";

type Plan = vo.AccGrownPlanInfoResponse | vo.AccGrownPlanPayInfoResponse;
type Step = Plan["values"][number];

/** The `isBuy` of a plan that is on sale. */
const ON_SALE = 1;
/** What the payment for the plan is known by. */
const CHARID = 200001;
/** How many times its price the paid plan is advertised to return. */
const RETURN_FACTOR = 10;

const isPellum = (GameConfig.DATASET as string) === "cn_bt_pellum";

/** What the plan returns of its main reward. */
const totalOf = ({ values }: Plan): number =>
  sumOf(values.map((it) => ResourceHelper.itemStrToValueAtOnce(it.rewards)?.num ?? 0));

abstract class GrowthPlanScreen<State extends Plan> extends TierScreen<State> {
  override readonly place: string = "camp";
  protected readonly panel = this.above(new GrowthPlanPanelUI());

  protected abstract onbuy(plan: State): void;
  protected abstract wording(step: Step, plan: State): Pick<Tier, "title" | "notYet" | "onClaim">;

  protected override head(plan: State): void {
    this.panel.buy.visible = plan.isBuy === ON_SALE;
    this.panel.Bought.visible = plan.isBuy !== ON_SALE;
    this.onTap(this.panel.buy, () => this.onbuy(plan));
  }

  protected rows(plan: State): Tier[] {
    return plan.values.map((step) => ({
      ...this.wording(step, plan),
      state: DataManager.userValue.level >= step.level ? step.state : ClaimState.NotYet,
      rewards: step.rewards ?? "",
    }));
  }
}

/** The plan for gold, which takes a VIP level. */
export class OneMillionView extends GrowthPlanScreen<vo.AccGrownPlanInfoResponse> {
  commitData(): void {
    this.model.doAccGrownPlan();
  }
  protected get record() {
    return this.model.grownPlan;
  }
  protected override get rewardTitle(): string {
    return text("puList_czjh");
  }

  override rewReturn(values: Rewards, request: Activity): void {
    super.rewReturn(values, request);
    if (!(request instanceof vo.AccGrownPlanGetRequest && request.isBuy)) return;
    LabelAlert.Show(text("puList_gmcg"));
    this.commitData();
  }

  protected override head(plan: vo.AccGrownPlanInfoResponse): void {
    super.head(plan);
    this.describe(plan.desc);
    this.panel.jsao.text = text("puList_buytoptext", totalOf(plan), ReturnName.xz(plan.values[0]?.rewards));
    this.panel.vipl.text = text("puList_wj", plan.vip);
    this.panel.buyNum.show(goldPrice(plan.goldNum));
    this.panel.buy.unlit = DataManager.userValue.vip < plan.vip;
  }

  protected wording({ level, rewards }: Step, plan: vo.AccGrownPlanInfoResponse) {
    return {
      title: `${text("puList_jiczjh", level)} ${text("puList_dd", level, ReturnName.xz(rewards, true), "")}`,
      notYet: text("puList_lq"),
      onClaim: () => this.#hasVip(plan) && this.model.doAccGrownPlanGet(level, 0),
    };
  }

  protected onbuy(plan: vo.AccGrownPlanInfoResponse): void {
    if (this.#hasVip(plan) && hasGold(plan.goldNum)) this.model.doAccGrownPlanGet(0, plan.isBuy);
  }

  #hasVip(plan: vo.AccGrownPlanInfoResponse): boolean {
    const { vip } = DataManager.userValue;
    if (vip >= plan.vip) return true;
    LabelAlert.Show(text("puList_novipnum", DataManager.getJsonItem("JsonVipLevelup", vip)?.display_name ?? vip));
    return false;
  }
}

/** The plan for money. */
export class OneMillionRmbView extends GrowthPlanScreen<vo.AccGrownPlanPayInfoResponse> {
  override readonly place = "arena";

  commitData(): void {
    this.model.doAccGrownPlanRmb();
  }
  protected get record() {
    return this.model.grownPlanRmb;
  }
  protected override get rewardTitle(): string {
    return text("puList_gmcg");
  }

  protected override head(plan: vo.AccGrownPlanPayInfoResponse): void {
    super.head(plan);
    const { jsao, vipl, buy, buyNum, Money } = this.panel;
    jsao.text = isPellum
      ? text("puList_pellumczk1") + text("puList_pellumczk2") + text("puList_pellumczk3")
      : text("puList_gmczjj") + totalOf(plan) + text("puList_gmczjj2");
    vipl.text = isPellum ? plan.desc : RETURN_FACTOR + text("puList_gmczjj3");
    buyNum.show(null);
    setMoneyPrice(buy, Money);
    Money.text = text("puList_sdy", DataManager.getJsonItem("JsonCharge", plan.chargeid ?? "")?.price ?? plan.money);
  }

  protected wording({ level, rewards }: Step, { name }: vo.AccGrownPlanPayInfoResponse) {
    const title = text("puList_jiczjhczjj", level, name ?? "");
    return {
      title: `${title} ${text("puList_dd", level, ReturnName.xz(rewards, !isPellum), "")}`,
      notYet: text("puList_bklq"),
      onClaim: () => this.model.doAccGrownPlanGetRmb(level, 0),
    };
  }

  protected onbuy(plan: vo.AccGrownPlanPayInfoResponse): void {
    const charge = DataManager.getJsonItem("JsonCharge", plan.chargeid ?? "");
    if (!charge) return;
    buy(this, { chargeId: charge.id, money: charge.price, params: CHARID }, () => {
      plan.isBuy = 0;
      this.initInData();
    });
  }
}
