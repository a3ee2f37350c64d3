import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { conditionLevel } from "@com/data/openings.ts";
import { isSlotWithheld } from "@com/data/payments.ts";
import { carnivalSlots, RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import { listedActivity, STRAIGHT_PACKAGES } from "@com/modules/controls/offers/listedActivity.ts";
import { ticketsHeld } from "@com/modules/controls/ranks/tickets.ts";
import { type HubContent, hostActivities, hostModule, hostPopup, hostWindow } from "./HubContent.ts";
import { type HubTab, isListed, isTabLit } from "./HubTab.ts";

/** A module that is shown only by this tab: whoever opens it by name opens the hub there. */
const home = (module: ModuleName, layer?: "modal") => ({ module, content: hostModule(module, layer) });

/** The list of nearby battles, and the map that it may have opened above itself. */
function world(): HubContent {
  const list = hostPopup("WorldFalsePopup", true);
  return {
    ...list,
    close() {
      if (hooks.worldMap.isShown()) hooks.worldMap.hide();
      list.close();
    },
  };
}

const play = (): HubTab[] => [
  { index: 0, label: text("play_trialtower"), condition: 36, slots: [RedSlot.Tower], ...home("TrialTower") },
  { index: 1, label: text("play_explore"), condition: 37, slots: [RedSlot.Explore], ...home("Explore") },
  {
    index: 2,
    label: text("play_dailytreasure"),
    condition: 42,
    slots: [RedSlot.DailyTreasure],
    ...home("DailyTreasure"),
  },
  { index: 8, label: text("play_expedition"), condition: 80, ...home("Expedition") },
  { index: 9, label: text("flyBird_title"), ...home("FlyBirdGame") },
  { index: 10, label: text("boss_title"), condition: 42, slots: [RedSlot.WorldBoss], content: hostWindow("Boss") },
];

const battlefield = (): HubTab[] => [
  { index: 1, label: text("play_mine"), condition: 52, slots: [RedSlot.Mine], ...home("Mine") },
  {
    index: 3,
    label: text("play_arena"),
    condition: 47,
    slots: [RedSlot.Arena],
    hasRedDot: () => ticketsHeld() > 0,
    ...home("Arena"),
  },
  { index: 4, label: text("play_rankmatch"), condition: 17, slots: [RedSlot.RankMatch], ...home("RankMatch") },
  { index: 5, label: text("play_crossservicearena"), condition: 79, ...home("CrossServiceArena") },
  { index: 6, label: text("play_world"), condition: 28, content: world() },
  { index: 7, label: text("play_champion"), condition: 83, ...home("ChampionGame") },
];

const campaign = (): HubTab[] => [
  { index: 1, label: text("神秘商人"), condition: 84, ...home("MysteriousShop") },
  { index: 0, label: text("货铺"), condition: 69, content: hostPopup("TransactionSellPopup", true) },
];

const PACKAGES_TAB = 8;

const packages: HubContent = {
  ...hostPopup("StraightPackagePopup", ""),
  open: async () => GlobalModel.instance.isUboThreeView()?.cards.onBtnzcdlb(true),
};

/** The home screen opens most of them by themselves. Jumps name a tab by its position in this table. */
const welfare = (): [label: TextKey, condition: number, slots: readonly number[], content: HubContent][] => [
  ["city_missionlabel2", 48, [RedSlot.DailyTasks], hostModule("Mission")],
  ["common_onlinerewardlabel", 3, [RedSlot.OnlineRewards], hostPopup("OnlineRewardsPopup", true)],
  ["common_signlabel", 11, [RedSlot.CheckIn], hostModule("CheckIn")],
  ["common_sevencanivallabel", 25, carnivalSlots, hostModule("SevenDayCarnival")],
  ["common_sevencompetlabel", 26, [RedSlot.Competition], hostModule("SevenDayCompetition")],
  ["common_cjsc", 72, [RedSlot.SuperFirstRecharge], hostPopup("SuperFirstRechargePopup", true)],
  ["common_pass", 74, [RedSlot.BattlePass], hostModule("Pass")],
  ["common_hangupmyk", 71, [RedSlot.TradeCard], hostPopup("TradeCardPopup", true)],
  ["hangup_straightpackage", 77, [RedSlot.StraightPackage], packages],
  ["common_welfareactivitylabel", 22, [RedSlot.WelfareActivities], hostActivities(1)],
  ["common_jchd", 21, [RedSlot.RechargeActivities], hostActivities(0)],
];

const courtesy = (): HubTab[] =>
  welfare().map(([label, condition, slots, content], index) => ({
    index,
    content,
    // A tab whose row the table lacks is open to everyone, and has no red dot.
    ...(conditionLevel(condition) !== undefined && { condition, slots }),
    get label() {
      return (index === PACKAGES_TAB && listedActivity(STRAIGHT_PACKAGES, "find").name) || text(label);
    },
    // While one of its slots says that its activity exists. Without payments only home leads to the pass.
    isListed: () =>
      (GameConfig.isPay || !slots.includes(RedSlot.BattlePass)) &&
      slots.some((slot) => !isSlotWithheld(slot) && (DataManager.userValue.ext_icon[slot] ?? -1) >= 0),
  }));

/** A tab's module follows from its place, its red dot from its label. */
function contact(): HubTab[] {
  const redDots: Record<string, Partial<HubTab>> = {
    [text("contact_chat")]: { hasRedDot: () => GlobalConst.ChatRed === 1 },
    [text("contact_mail")]: { slots: [RedSlot.Mail] },
    [text("contact_friend")]: { slots: [RedSlot.FriendApplications, RedSlot.Contact] },
  };
  const labels = text("contact_tab").split(",");
  return (["Chat", "Mail", "Friend"] as const).flatMap((name, index) => {
    const label = labels[index];
    return label ? { index, label, ...home(name, "modal"), ...redDots[label] } : [];
  });
}

const tables = { Play: play, Battlefield: battlefield, Campaign: campaign, Courtesy: courtesy, Contact: contact };

type HubName = keyof typeof tables;

const made: Partial<Record<HubName, readonly HubTab[]>> = {};

/** All tabs of a hub, also those that are not listed yet. */
export const tabsOf = (hub: HubName): readonly HubTab[] => (made[hub] ??= tables[hub]());

/** Whether the button that leads to a hub has a red dot: while one of the listed tabs has. */
export const isHubLit = (hub: HubName): boolean => tabsOf(hub).some((it) => isListed(it) && isTabLit(it));

/** The tab that a module has for its only place. */
export function hubOf(module: string): { hub: HubName; tab: number } | null {
  for (const hub of Object.keys(tables) as HubName[]) {
    const tab = tabsOf(hub).find((it) => it.module === module);
    if (tab) return { hub, tab: tab.index };
  }
  return null;
}
