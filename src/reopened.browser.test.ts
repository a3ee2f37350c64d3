/*
 * Leaves screens open while the player, the day or the connection changes, and checks that they
 * show what is current without moving or losing a choice. The tables of screens, changes and
 * choices map a name to an async step, and the tests run over their entries, so a new row is
 * tested without further code. Texts are compared by game.outdated, which is handed the step that
 * opens the screen; positions and looks by scrollLists, takePicture and compare. One player serves
 * all tests, so what he gains in one stays with him in the next.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import { openActivity } from "@com/modules/controls/jumps.ts";
import { hidePopup } from "@com/modules/controls/popups.ts";
import { ActivityId } from "@com/modules/puList/ActivityId.ts";
import { stage, Tab } from "@engine";
import type * as forge from "@practice/areas/synthesis.ts";
import { game } from "@test/game.ts";
import { within } from "@test/nodes.ts";
import { compare, type Picture, scrollLists, takePicture } from "@test/reopening.ts";
import { beforeAll, expect, test } from "vitest";

// A screen that was left open tells what it would tell if it were opened anew.

const module = (name: ModuleName) => () => game.open(name).then(() => game.screen(name));
/**
 * The step ends when the placeholder text has gone, so that nothing is compared with a page that
 * is still empty.
 */
const activity = (id: ActivityId) => () => openActivity(id).then(() => game.gone("PuListModule/NothingText"));

/** Left out are the events of the first week and the VIP levels: they stay at the day or level that the player looks at. */
const screens: Record<string, () => Promise<unknown>> = {
  竞技场: module("Arena"),
  背包: module("Bag"),
  巅峰冠军赛: module("ChampionGame"),
  签到: module("CheckIn"),
  跨服竞技场: module("CrossServiceArena"),
  每日宝藏: module("DailyTreasure"),
  远征: module("Expedition"),
  探索: module("Explore"),
  习武: module("Fitness"),
  阵容: module("Formation"),
  招募: module("Gashapon"),
  命格: module("Halo"),
  图鉴: module("Handbook"),
  排行榜: module("Leaderboard"),
  矿战: module("Mine"),
  任务: module("Mission"),
  神秘商人: module("MysteriousShop"),
  通行证: module("Pass"),
  排位赛: module("RankMatch"),
  商铺: module("Shop"),
  祭坛: module("Synthesis"),
  阵法: module("Temperament"),
  试炼塔: module("TrialTower"),
  充值: () => game.open("RechargePopup"),
  直冲大礼包: () => game.tap("Btnzcdlb"),
  超级首充: () => game.open("SuperFirstRechargePopup"),
  购买银币: () => game.open("SilverTreasurePopup"),
  集市: () => game.open("TransactionPopup"),
  货铺: () => game.open("TransactionSellPopup"),
  天下大势: () => game.open("WorldFalsePopup"),
  等级礼包: activity(ActivityId.LevelGift),
  特权礼包: activity(ActivityId.PrivilegePackage),
  累充: activity(ActivityId.AccumulatedRecharge),
  消费返利: activity(ActivityId.ConsumerRebate),
  每日消费: activity(ActivityId.DailyConsumption),
};

/** What may differ all the same. */
const exceptions: Record<string, RegExp> = {
  // The stamina grows by the minute.
  远征: /ProgressBarNum/,
};

/**
 * Screens start from level 50, so that "a level" is a real rise to 75. Without the reset, the
 * second screen would already begin at 75.
 */
const LOW = { level: 50, vipLv: 2 };

async function passDay(): Promise<void> {
  await game.later({ days: 1 });
  // The championship's result would lie in front.
  await game.settle();
  // Hidden after the settling, since the popup has to have come before it can be hidden.
  hidePopup("ChampionGameRewPopup");
}

/** What may change while a screen is open. */
const changes: Record<string, () => Promise<unknown>> = {
  "a level": () => game.player.change({ level: LOW.level + 25 }),
  async "a payment"() {
    game.allow(/^A tap .* took \d+ 元/); // Nobody taps here.
    // The price is read from the row with the same id, so the payment keeps matching the table if
    // the table changes.
    GlobalModel.instance.doRecharge("com.ubo.1", DataManager.getJsonItem("JsonCharge", "com.ubo.1")!.price, 0);
    await game.dismiss("RewardPopup");
  },
  "new goods": () => game.player.give("9,99901,9000000|9,99902,500|9,99911,5000|6,12061,12|6,19001,3|6,12082,3"),
  /** The purse is in reach above most screens. */
  async "silver bought for gold"() {
    await game.open("SilverTreasurePopup");
    await game.tap("DiamondsBuy");
    // Hides this one popup; game.closeAll would also close the screen under test beneath it.
    hidePopup("SilverTreasurePopup");
    await game.gone("LabelAlert");
  },
  "a new day": passDay,
};

beforeAll(() => game.enter({ veteran: true }));

test.for(Object.entries(screens))("%s is as when it is opened anew", async ([name, open]) => {
  await game.closeAll();
  await game.player.change(LOW);
  await open();
  const outdated: Record<string, string[]> = {};
  // The changes add up in the order of the table: by the new day, the player has also risen, paid,
  // received goods and bought silver.
  for (const [change, happens] of Object.entries(changes)) {
    await happens();
    // A screen without an exception gives undefined here, so its lines are kept. For 远征, lines
    // that match ProgressBarNum are dropped.
    const lines = (await game.outdated(open)).filter((it) => !exceptions[name]?.test(it));
    if (lines.length > 0) outdated[change] = lines;
  }
  expect(outdated).toEqual({});
});

test.for(["签到", "图鉴", "排行榜", "任务", "试炼塔"])("%s stays where the player has scrolled it", async (name) => {
  await game.closeAll();
  await game.player.change(LOW);
  await screens[name]!();
  // Rows that arrive late could move a list by themselves, so the scrolling waits until the screen
  // is at rest.
  await game.settle();
  const jumped = scrollLists();
  await changes["a level"]!();
  await game.settle();
  expect(jumped()).toEqual([]);
});

/** The home screen goes on moving behind them. */
function pictureOfScreens(): Picture {
  // Callers pass this trimmed picture first and a full one second to compare, so they rely on it
  // going by the names in the first.
  const picture = takePicture();
  for (const name of ["HangupThreeModule", "RedEnvelopeRender"]) picture.delete(name);
  return picture;
}

/** What moves when the open screens ask again, whether their lists are at their starts or ends. */
async function movements(): Promise<string[]> {
  const moved: string[] = [];
  for (const row of [0, undefined]) {
    await game.settle(2500);
    const jumped = scrollLists(row);
    // The signs for more tabs follow the lists.
    await game.pass(300);
    // Taken after the lists were scrolled, so that the test's own scrolling doesn't count as
    // movement.
    const before = pictureOfScreens();
    GlobalModel.instance.dispatchEvent("outdated");
    await game.answered();
    moved.push(...jumped(), ...compare(before, takePicture()));
  }
  return moved;
}

test.for(Object.entries(screens))("%s stands still while it asks again", async ([name, open]) => {
  await game.closeAll();
  await open();
  const moved = await movements();
  const tabs = within(stage).filter((it) => it instanceof Tab) as Tab[];
  // Goes to the last tab that can be seen: with visible flags true, true, false it picks index 1.
  // The movements are then measured a second time, as the first pass saw just the tab that was
  // open.
  for (const tab of tabs) tab.selectedIndex = tab.options.findLastIndex((it) => it.visible);
  if (tabs.length > 0) moved.push(...(await movements()));
  expect(moved.filter((it) => !exceptions[name]?.test(it))).toEqual([]);
});

/**
 * The list must be loaded and hold a thing with a heroPid above 0: null would throw, and no match
 * would give undefined in spite of the type.
 */
const first = <T extends { heroPid: number }>(things: readonly T[] | null): T => things!.find((it) => it.heroPid > 0)!;

/** What a player chooses before he goes on with it. */
const choices: Record<string, () => Promise<unknown>> = {
  async "a hero to recast"() {
    // Hands over a hero first, so that the selection has one to offer.
    await game.player.area<typeof forge>("synthesis").giveRetired(10100, { level: 10, reliveLevel: 2 });
    await game.open("Synthesis");
    for (const target of ["recast", "SynthesisRecastView/Bordar0", "BtnSelect"]) await game.tap(target);
  },
  async "pieces for refining"() {
    // A poor piece can't be refined.
    const fine = DataManager.Equips!.filter((it) => DataManager.getJsonItem("JsonItemArm", it.equipId)?.quality === 5);
    await game.open("EquipTrainView", first(fine), 1);
    await game.tap("AddEquip");
  },
  async "halos to feed"() {
    await game.open("HaloDevelopPopup", first(DataManager.HaloTeams));
    await game.tap("HaloList/0");
  },
  async "a halo's advance"() {
    await game.open("HaloDevelopPopup", first(DataManager.HaloTeams));
    await game.tap("HaloDevelopPopup/TabList/1");
  },
  async "a suit of halos"() {
    await game.open("FormationHaloMasterView", first(DataManager.HaloTeams).heroPid);
    await game.tap("FormationHaloMasterView/TabList/1");
  },
  async "heroes for a star"() {
    const hero = DataManager.getUpHeros()[0]!;
    // Built from the id of the hero in the first place, so the material suits whoever stands
    // there.
    await game.player.give(`7,${hero.heroValue!.id},1`);
    await game.open("FormationDevelopPopup", hero);
    for (const target of ["TabList/2", "BtnOwn1"]) await game.tap(`FormationDevelopPopup/${target}`);
    await game.tap("BtnSelect");
  },
};

test.for(Object.entries(choices))("%s: the choice outlasts a reconnection", async ([, choose]) => {
  await game.closeAll();
  await choose();
  await game.settle(2500);
  const before = pictureOfScreens();
  let isBack = false;
  // Listens before the cut, or a quick reconnection could pass unheard and the wait would not end.
  GlobalModel.instance.listenOnce(GlobalModel.instance, "reconnected", () => (isBack = true));
  await game.cut();
  await game.until(() => isBack);
  await game.settle();
  expect(compare(before, takePicture())).toEqual([]);
});

test("home knows the new day's tasks", async () => {
  await game.closeAll();
  await game.player.report("summonHero", 1);
  // The old reward has to be on show before the day passes; otherwise the test wouldn't prove that
  // home replaces it.
  await game.reads("GuideReward", "点击领取任务奖励");
  await passDay();
  // Yesterday's reward would be refused.
  await game.tap("BtnGuideText");
  await game.closeAll();
});
