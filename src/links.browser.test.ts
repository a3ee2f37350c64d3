import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { NavigationEntry } from "@com/modules/controls/home/navigationEntry.ts";
import { HubView } from "@com/modules/controls/hub/HubView.ts";
import { barEntries } from "@com/modules/controls/hud/barEntries.ts";
import { gotoModule } from "@com/modules/controls/jumps.ts";
import { jumpToGoal } from "@com/modules/controls/progress/goalJumps.ts";
import { jumpToSource } from "@com/modules/controls/sources/jump.ts";
import * as older from "@com/modules/hangup/navigationEntries.ts";
import type { HangupThreeView } from "@com/modules/hangupThree/HangupThreeView.ts";
import * as newer from "@com/modules/hangupThree/navigationEntries.ts";
import { Button, CheckBox, List, type Node, Tab, ticker } from "@engine";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { game } from "@test/game.ts";
import { controls } from "@test/monkey/controls.ts";
import { lineage, pathOf, screens, within } from "@test/nodes.ts";
import { wayNamed } from "@test/ways.ts";
import { beforeAll, expect, test } from "vitest";

let home: HangupThreeView;

function tabOf(screen: Node, name: string): string | number | undefined {
  if (screen instanceof HubView) return screen.currentIndex;
  if (name === "Formation") {
    const { curSelect } = ModuleManager.getViewByName(name)!;
    return curSelect >= 0 ? curSelect : undefined;
  }
  if (name === "Shop") {
    const tabs = ModuleManager.getViewByName(name)!.TabList.array as readonly { name: string; selected: boolean }[];
    return tabs.find((it) => it.selected)?.name;
  }
  if (name === "PuList") return ModuleManager.getModelByName(name)!.deafultId;
  return undefined;
}

/** A button that is offered, though neither it nor anything around it hears a tap. */
const isDead = (node: Node): boolean =>
  node instanceof Button &&
  !(node instanceof CheckBox) &&
  !lineage(node).some((it) => it.locked || it.hasEventListener("click") || it instanceof List || it instanceof Tab);

/** Where the player is: the screens over the home screen from back to front, each with its tab. */
function place(): string {
  const modules = game.openModules();
  const dialogs: Node[] = CustomPopUpManager.dialogs.filter((it) => !/^(LabelAlert|MarqueePopup)/.test(it.name));
  const open = screens().filter((it) => modules.has(it) || dialogs.includes(it));
  const names = open.map((screen) => {
    const name = modules.get(screen) ?? screen.name;
    return [name, tabOf(screen, name) ?? []].flat().join(" ");
  });
  const front = open.at(-1);
  if (front && !controls().some(({ node }) => front.contains(node))) names.push("(covered)");
  const dead = open.flatMap((it) => within(it).filter(isDead));
  return [...names, ...dead.map((it) => `(${pathOf(it)} does nothing)`)].join(" > ") || "home";
}

type Link = [label: string, follow: () => unknown];

const once = (links: Link[]): Link[] => [...new Map(links)];
const icons = (entries: NavigationEntry[]): Link[] =>
  entries.map((it) => [it.label || it.name, () => home.navigation.onClickNavigatons(it)]);
const sources = (): Link[] =>
  Object.entries(DataManager.getJson("JsonAccessIcon")!).map(([id, row]) => [
    row.module_name,
    () => jumpToSource(Number(id), "limitLevel_djbz", "index"),
  ]);

interface Links {
  of: string;
  /** Opens the screen from which they are followed. */
  from?(): Promise<unknown>;
  links(): Link[];
  lead: Record<string, string>;
}

const sourcePlaces = {
  挂机闯关: "Battle",
  招募寻宝: "Gashapon",
  道具商店: "Shop 道具",
  军备商店: "Shop 军备",
  特惠商店: "Shop 特惠",
  声望商店: "Shop 声望",
  战魂商店: "Shop 战魂",
  符石商店: "Shop 符石",
  命格商店: "Shop 命格",
  威望商店: "Shop 威望",
  碎片商店: "Shop 碎片",
  试炼塔: "Play 0 > TrialTower",
  每日宝藏: "Play 2 > DailyTreasure",
  探索: "Play 1 > Explore",
  远征: "Play 8 > Expedition",
  竞技场: "Battlefield 3 > Arena",
  矿战: "Battlefield 1 > Mine",
  集市: "MapPopup",
  天下大势: "MapPopup",
  购买银币: "SilverTreasurePopup",
  猎命: "Halo",
  军团: "Union",
  每日任务: "Mission",
  祭坛: "Synthesis",
  排位赛: "Battlefield 4 > RankMatch",
  月卡福利: "PuList 1016",
  跨服竞技场: "Battlefield 5 > CrossServiceArena",
  好友互赠: "Contact > Friend",
};

/** Popups open over a hub, which keeps its page. */
const overExplore = {
  招募寻宝: "Play 1 > Explore > Gashapon",
  好友互赠: "Play 1 > Explore > Contact > Friend",
  购买银币: "Play 1 > Explore > SilverTreasurePopup",
  猎命: "Play 1 > Explore > Halo",
  祭坛: "Play 1 > Explore > Synthesis",
};

const bar = (): Link[] => barEntries().map(({ label }) => [label, () => game.tap(`listMain/${label}`)]);
const barPlaces = {
  阵容: "Formation",
  背包: "Bag",
  玩法: "Play 0 > TrialTower",
  征战: "Battlefield 1 > Mine",
  商铺: "Shop 道具",
  军团: "Union",
  福利: "Courtesy 0 > Mission",
  通商: "Campaign 0 > TransactionSellPopup",
};

const fromWorldList = {
  招募寻宝: "Battlefield 6 > WorldFalsePopup > Gashapon",
  购买银币: "Battlefield 6 > WorldFalsePopup > SilverTreasurePopup",
  道具商店: "Shop 道具",
  竞技场: "Battlefield 3 > Arena",
  天下大势: "MapPopup",
};

const table: Links[] = [
  {
    of: "the bar",
    links: bar,
    lead: barPlaces,
  },
  {
    of: "the bar, below a screen that leaves it in sight",
    from: () => game.open("WorldFalsePopup"),
    links: bar,
    lead: barPlaces,
  },
  {
    of: "the home screen's icons",
    links: () =>
      [...newer.activityEntries(), ...newer.featureEntries()].map(({ label }) => [
        label,
        () => {
          if (home.navigation.bottomType === 2) home.navigation.onClickChange();
          return game.tap([home, label]);
        },
      ]),
    lead: {
      充值: "RechargePopup",
      在线奖励: "PuListOnlineRewardsPopup",
      一本万利: "PuList 1063",
      签到: "CheckIn",
      等级礼包: "PuList 1059",
      七日狂欢: "SevenDayCarnival",
      七日竞赛: "SevenDayCompetition",
      超级首充: "SuperFirstRechargePopup",
      幸运转盘: "PuList 1019",
      特权礼包: "PuList 1056",
      月卡: "PuList 1016",
      成长计划: "PuList 1004",
      通商令: "TradeCardPopup",
      招募: "Gashapon",
      任务: "Mission",
      图鉴: "Handbook",
      排行榜: "Leaderboard",
      天下大势: "WorldFalsePopup",
      习武: "Fitness",
      祭坛: "Synthesis",
      阵法: "Temperament",
      猎命: "Halo",
      集市: "TransactionPopup",
    },
  },
  {
    of: "the home screen's buttons",
    links: () =>
      "BtnRend1 BtnRend2 BtnRend3 BtnRend4 Btnzcdlb CrossServiceArena BtnChampionGame Mail"
        .split(" ")
        .map((name) => [name, () => game.tap([home, name])]),
    lead: {
      BtnRend1: "Pass",
      BtnRend2: "RecommendNumberPopup",
      BtnRend3: "PuList 1026",
      BtnRend4: "PuList 1059",
      Btnzcdlb: "StraightPackagePopup",
      CrossServiceArena: "Battlefield 5 > CrossServiceArena",
      BtnChampionGame: "Battlefield 7 > ChampionGame",
      Mail: "Contact > Mail",
    },
  },
  {
    of: "the older home screen's icons",
    links: () => icons([...older.activityEntries(), ...older.featureEntries()]),
    lead: {
      充值: "RechargePopup",
      在线奖励: "PuListOnlineRewardsPopup",
      福利活动: "PuList 1059",
      一本万利: "PuList 1063",
      签到: "CheckIn",
      等级礼包: "PuList 1059",
      七日狂欢: "SevenDayCarnival",
      七日竞赛: "SevenDayCompetition",
      首充好礼: "PuList 1002",
      幸运转盘: "PuList 1019",
      充值活动: "PuList 1026",
      月卡: "PuList 1016",
      成长基金: "PuList 1003",
      通商令: "TradeCardPopup",
      图鉴: "Handbook",
      招募: "Gashapon",
      习武: "Fitness",
      祭坛: "Synthesis",
      猎命: "Halo",
      阵法: "Temperament",
      集市: "TransactionPopup",
      排行榜: "Leaderboard",
    },
  },
  { of: "item sources, from a popup", from: () => game.open("Halo"), links: sources, lead: sourcePlaces },
  {
    of: "item sources, from a hub",
    from: () => game.open("Explore").then(() => game.screen("Explore")),
    links: sources,
    lead: { ...sourcePlaces, ...overExplore },
  },
  {
    of: "item sources, from the mailbox",
    from: () => game.open("Mail").then(() => game.screen("Mail")),
    links: sources,
    lead: sourcePlaces,
  },
  {
    of: "item sources, from the world list of a hub",
    from: () => {
      home.navigation.ordinaryGotoModel("Battlefield", 6);
      return game.sees("WorldFalsePopup");
    },
    links: () => sources().filter(([name]) => name in fromWorldList),
    lead: fromWorldList,
  },
  {
    of: "daily tasks",
    // The task of logging in is done before it can be seen.
    links: () =>
      DataManager.getRows("JsonEverydayTask")
        .filter((it) => it.module_name)
        .map((it) => [it.mission_info, () => gotoModule(it.module_name, it.module_type)]),
    lead: {
      挑战关卡5次: "home",
      快速扫荡1次: "HangupThreeFastView",
      招募武将1次: "Gashapon",
      提升武将等级5次: "Formation 1",
      强化装备5次: "Formation",
      武将进阶1次: "Formation 2",
      挑战试炼塔3次: "Play 0 > TrialTower",
      习武1次: "Fitness",
      竞技场挑战3次: "Battlefield 3 > Arena",
      探索3次: "Play 1 > Explore",
      合成1次: "Synthesis",
      挑战每日宝藏2次: "Play 2 > DailyTreasure",
      赠送美食3次: "Formation 3",
      军团捐献1次: "Union",
      派遣远征2次: "Play 8 > Expedition",
      猎命3次: "Halo",
      占领矿洞1次: "Battlefield 1 > Mine",
      购买银币1次: "SilverTreasurePopup",
    },
  },
  {
    of: "the officer's goals",
    from: () => game.open("Formation"),
    links: () =>
      once(DataManager.getRows("JsonTargetTask").map((it) => [it.task_info.replace(/\d+/, "N"), () => jumpToGoal(it)])),
    lead: {
      通关第N关: "home",
      招募武将N次: "Formation > Gashapon",
      主公达到N级: "home",
      提升武将等级N次: "Formation > FormationDevelopPopup",
      强化装备N次: "Formation",
      试炼塔达到第N层: "Play 0 > TrialTower",
      习武达到N阶: "Formation > Fitness",
      竞技场挑战N次: "Battlefield 3 > Arena",
      武将进阶N次: "Formation > FormationDevelopPopup",
      合成N次: "Formation > Synthesis",
      在天下大势收服N位武将: "Formation > MapPopup",
      猎命N次: "Formation > Halo",
      "一位武将进阶达到+N": "Formation > FormationDevelopPopup",
      占领矿洞N次: "Battlefield 1 > Mine",
      拥有N位武将: "Formation",
      拥有一位N星武将: "Formation > FormationDevelopPopup",
    },
  },
  {
    of: "advice",
    from: () => game.open("BStrongerPopup", 2),
    links: () =>
      DataManager.getRows("JsonBecomeStrongthcom").map(({ module_name }) => [
        module_name,
        () => game.tap(`BqList/${module_name}`),
      ]),
    lead: {
      挂机积累经验: "home",
      完成每日任务: "Mission",
      挑战下一关: "Battle",
      提升武将等级: "Formation 1",
      穿戴更好的装备: "Formation",
      武将进阶: "Formation 2",
      招募更强的武将: "Gashapon",
      勤加习武: "Fitness",
      合成高品质武将: "Synthesis",
      佩戴符石: "Formation 4",
      激活命格: "Halo",
      研习阵法: "Temperament",
      收服天下名将: "MapPopup",
    },
  },
];

beforeAll(async () => {
  await game.enter({ veteran: true });
  home = await game.screen("HangupThree");
});

test("a name of a table that leads nowhere says so", async () => {
  gotoModule("NoSuchModule");
  await game.sees("暂未开放");
});

test.for(table)("the links of $of lead to their screens and tabs", async ({ from, links, lead }) => {
  const reached: Record<string, string> = {};
  for (const [label, follow] of links()) {
    await game.closeAll();
    await from?.();
    await game.settle(400);
    await follow();
    // Code arrives in its own time. A link that ends elsewhere shows in the comparison below.
    const end = ticker.now + game.timeout / 2;
    await game.until(() => place() === lead[label] || ticker.now > end);
    await game.settle(400);
    reached[label] = place();
  }
  expect(reached).toEqual(lead);
});

test("a jump closes whatever lies over its target", async () => {
  const over: Record<string, () => Promise<unknown>> = {
    "the list of guides": () => game.open("GuideListPopup"),
    "a floor's goal": () => game.tap("FloorPlate"),
    "the officer's goals": () => game.open("TargetShowView"),
    "the online rewards": () => game.open("PuListOnlineRewardsPopup"),
    "the first recharge": () => game.open("SuperFirstRechargePopup"),
    "the VIP privileges": () => game.open("VIPPrivilegePopup"),
    "a tip": () => game.open("ActivityTipsPopup"),
    "a limited gift": () => game.open("UpgradeLimitedTimeGiftPopup"),
    "the handbook, below the mailbox": () => game.open("Handbook").then(() => game.open("Mail")),
    "what was received": async () => hooks.rewards([new ResourceValue({ bid: 6, id: 12071, num: 1 })], "", ""),
  };
  const reached: Record<string, string> = {};
  for (const [name, open] of Object.entries(over)) {
    await game.closeAll();
    await open();
    await game.settle(400);
    await game.open("DropForwardAlert", new ResourceValue({ bid: 6, id: 12071 }));
    jumpToSource(wayNamed("道具商店"), "limitLevel_djbz", "index");
    await game.settle(1000);
    reached[name] = place();
  }
  expect(reached).toEqual(Object.fromEntries(Object.keys(over).map((name) => [name, "Shop 道具"])));
});
