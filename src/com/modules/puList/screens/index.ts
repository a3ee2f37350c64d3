import { type Activity, ActivityId } from "../ActivityId.ts";
import type { PuListModel } from "../PuListModel.ts";
import type { ActivityScreen } from "./ActivityScreen.ts";
import { CheckIn7dayView } from "./CheckIn7dayView.ts";
import { ContinuousRecharge7dayView } from "./ContinuousRecharge7dayView.ts";
import { CornucopiaView } from "./CornucopiaView.ts";
import { DiscountView } from "./DiscountView.ts";
import { EatingFruitView } from "./EatingFruitView.ts";
import { FirstRechargeView } from "./FirstRechargeView.ts";
import { GainView } from "./GainView.ts";
import * as plans from "./growthPlans.ts";
import { LevelGiftView } from "./LevelGiftView.ts";
import * as ladders from "./ladders.ts";
import { MonthlyCardView } from "./MonthlyCardView.ts";
import { MultipleHeroView } from "./MultipleHeroView.ts";
import * as offers from "./offers.ts";
import { RecommendNumberView } from "./RecommendNumberView.ts";
import { SuperFirstRechargeView } from "./SuperFirstRechargeView.ts";
import { TurntableView } from "./TurntableView.ts";

/** The screen of each kind of activity. The hub downloads this file, and with it all screens, when it is first opened. */
export const activityScreens: Record<ActivityId, new (model: PuListModel, activity: Activity) => ActivityScreen> = {
  [ActivityId.FirstRecharge]: FirstRechargeView,
  [ActivityId.GrowthPlan]: plans.OneMillionView,
  [ActivityId.PaidGrowthPlan]: plans.OneMillionRmbView,
  [ActivityId.ConsumerRebate]: ladders.ConsumerRebateView,
  [ActivityId.ContinuousRecharge]: ContinuousRecharge7dayView,
  [ActivityId.MonthCard]: MonthlyCardView,
  [ActivityId.LuckyWheel]: TurntableView,
  [ActivityId.Discount]: DiscountView,
  [ActivityId.CheckIn]: CheckIn7dayView,
  [ActivityId.AccumulatedRecharge]: ladders.AccumulatedRechargeView,
  [ActivityId.DailyRecharge]: ladders.DailyRechargeView,
  [ActivityId.Cornucopia]: CornucopiaView,
  [ActivityId.SingleRecharge]: ladders.SingleCharge5TimesVIew,
  [ActivityId.PrivilegePackage]: offers.PrivilegePackageView,
  [ActivityId.Prayer]: EatingFruitView,
  [ActivityId.RecommendedTeams]: MultipleHeroView,
  [ActivityId.LevelGift]: LevelGiftView,
  [ActivityId.ValuePackage]: offers.ValuePackageView,
  [ActivityId.Gain]: GainView,
  [ActivityId.DailyConsumption]: ladders.DailyConsumptionView,
  [ActivityId.StraightPackage]: offers.StraightPackageView,
  [ActivityId.GoldGift]: offers.GoldGiftView,
  [ActivityId.SuperFirstRecharge]: SuperFirstRechargeView,
  [ActivityId.RecommendNumber]: RecommendNumberView,
  [ActivityId.PermanentRecharge]: ladders.AccumulatedYjRechargeView,
  [ActivityId.RechargeRebate]: ladders.AccumulatedCzkRechargeView,
  [ActivityId.DayGift]: offers.DayGiftPackageView,
  [ActivityId.WeekGift]: offers.WeekGiftPackageView,
  [ActivityId.MonthGift]: offers.MonthGiftPackageView,
  [ActivityId.DayRechargeGift]: ladders.DayRechargeGiftPackageView,
  [ActivityId.WeekRechargeGift]: ladders.WeekRechargeGiftPackageView,
  [ActivityId.MonthRechargeGift]: ladders.MonthRechargeGiftPackageView,
};
