import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isSlotWithheld } from "@com/data/payments.ts";
import { carnivalSlots, RedSlot } from "@com/data/RedSlot.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { type HubContent, hostActivities, hostModule, hostPopup } from "@com/modules/controls/hub/HubContent.ts";
import type { HubTab } from "@com/modules/controls/hub/HubTabs.ts";
import { HubView } from "@com/modules/controls/hub/HubView.ts";
import { listedActivity, STRAIGHT_PACKAGES } from "@com/modules/controls/offers/listedActivity.ts";

const PACKAGES_TAB = 8;

const packages: HubContent = {
  ...hostPopup("StraightPackagePopup", ""),
  open: async () => GlobalModel.instance.isUboThreeView()?.cards.onBtnzcdlb(true),
};

/** Jumps name a tab by its position in this table. */
const table = (): [label: TextKey, condition: number, slots: readonly number[], content: HubContent][] => [
  ["city_missionlabel2", 48, [RedSlot.DailyTasks], hostModule("Mission")],
  ["common_onlinerewardlabel", 3, [RedSlot.OnlineRewards], hostPopup("OnlineRewardsPopup", true)],
  ["common_signlabel", 11, [RedSlot.CheckIn], hostModule("CheckIn")],
  ["common_sevencanivallabel", 25, carnivalSlots, hostModule("SevenDayCarnival")],
  ["common_sevencompetlabel", 26, [RedSlot.Competition], hostModule("SevenDayCompetition")],
  ["common_cjsc", 72, [RedSlot.SuperFirstRecharge], hostPopup("SuperFirstRechargePopup", true)],
  ["common_pass", 74, [RedSlot.BattlePass], hostModule("Pass")],
  ["common_hangupmyk", 71, [RedSlot.TradeCard], hostPopup("TradeCardPopup", true)],
  ["recharge_packages", 77, [RedSlot.StraightPackage], packages],
  ["common_welfareactivitylabel", 22, [RedSlot.WelfareActivities], hostActivities(1)],
  ["common_jchd", 21, [RedSlot.RechargeActivities], hostActivities(0)],
];

const tabs = (): HubTab[] =>
  table().map(([label, condition, slots, content], index) => ({
    index,
    condition,
    slots,
    content,
    get label() {
      return (index === PACKAGES_TAB && listedActivity(STRAIGHT_PACKAGES, "find").name) || text(label);
    },
    isListed: () => slots.some((slot) => !isSlotWithheld(slot) && (DataManager.userValue.ext_icon[slot] ?? -1) >= 0),
  }));

/** The hub's bar. A tab is listed while one of its red-dot slots says that its activity exists. */
export class CourtesyView extends HubView {
  constructor() {
    super({ title: text("common_hl"), place: "treasury", tutorialStep: TutorialStep.CheckInOpenWelfare, tabs: tabs() });
    this.listen(this, "display", () => GlobalModel.instance.doOnlineRewards());
  }
}
