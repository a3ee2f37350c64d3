/*
 * Plays one player through the welfare hub, from its tabs and jumps to tasks, check-in, pass,
 * carnival and competition, while the game's clock is moved forward. Gold, claims, level and day
 * carry over between tests, so a test can't be moved or run alone without upsetting the figures
 * that later ones expect. A typical step opens a tab, taps, dismisses the reward popup and then
 * compares texts, gold or a slot of ext_icon. In those slots 0 means that nothing is left to mark,
 * and -1 that the feature is gone.
 */
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { carnivalSlots, RedSlot } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { checkIn, competition, sevenDay, union } from "@com/server/operations/index.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test, vi } from "vitest";

// The first eight days of a server: one step builds on the other.

const { userValue } = DataManager;
const tab = (index: number) => game.tap(`TabList/Tab${index}`);
const hub = () => game.screen("Courtesy");
/**
 * Gives each tab's fixed index, not its place in the bar: with tab 1 left out, the next one is
 * still 2.
 */
const listed = async () => (await hub()).tabs.listed.map((it) => it.index);
/**
 * Also clears the popup out of the way of the next tap, so it is called even where the text isn't
 * needed.
 */
const rewards = async () => (await game.dismiss("RewardPopup")).join(" ");
/**
 * Finds the row by its task and not by its position. Callers spread the pair and add the name of a
 * part inside the row.
 */
const task = (id: number) => ["MissList", { row: (it: { task?: { id: number } }) => it.task?.id === id }] as const;
const passRow = (id: number) => ["PassList", { row: (it: { id: number }) => it.id === id }] as const;
const jump = (index: number) => GlobalModel.instance.isUboThreeView()!.navigation.ordinaryGotoModel("Courtesy", index);

/** The gold that an action costs, less what it brings. */
async function goldFor(action: () => Promise<unknown>): Promise<number> {
  // Taken before the action, since userValue is updated in place. Going from 500 to 620 gives
  // -120, so a gain comes out negative.
  const before = userValue.gold;
  await action();
  return before - userValue.gold;
}

beforeAll(async () => {
  await game.enter({ veteran: true });
  await game.tap("福利");
});

test("every tab shows its screen, alone and without a title bar of its own", async () => {
  // The position is the tab's index. The last two tabs use the same screen, so the check below
  // removes duplicates before it compares.
  const screens = [
    ...["MissionModule", "OnlineRewardsPopup", "CheckInModule", "SevenDayModule", "CompetitionModule"],
    ...["SuperFirstRechargePopup", "PassModule", "TradeCardPopup", "StraightPackagePopup"],
    ...["PuListModule", "PuListModule"],
  ];
  for (const [index, screen] of screens.entries()) {
    await tab(index);
    await game.sees(screen);
    expect([...new Set(screens)].filter((it) => game.shows(it))).toEqual([screen]);
    // Inside the hub the screen's own bar stays hidden; it shows only when the screen is opened
    // directly, as from the home icons further down.
    expect(game.shows(`${screen}/OwnBar`)).toBe(false);
  }
  await game.reads("TabList/Tab8", DataManager.PuList!.find((it) => it.activityId === 1067)!.name!);
});

test("tabs that are over or for sale are left out, and jumps still find theirs", async () => {
  userValue.ext_icon[RedSlot.OnlineRewards] = -1;
  GameConfig.isPay = false;
  jump(4);
  await game.sees("CompetitionModule");
  // The slot set to -1 removes tab 1, and switching payment off removes 5 to 8 and 10.
  expect(await listed()).toEqual([0, 2, 3, 4, 9]);
  await tab(2);
  await game.sees("CheList/0");
  expect(game.shows("GoldBox")).toBe(false);
  await tab(3);
  await game.reads("Sections", "每日签到 闯关先锋 招兵买马 半价抢购");
  const { Sections } = await game.screen("SevenDayCarnival");
  expect([Sections.x, Sections.width]).toEqual([62, 476]);
  // Tab 6 is among those left out, so the hub falls back to the missions.
  jump(6);
  await game.sees("MissionModule");
  // Put back for the tests that follow, which need the full set of tabs.
  GameConfig.isPay = true;
  userValue.ext_icon[RedSlot.OnlineRewards] = 0;
  await game.tap("HubView/BtnBack");
  await game.gone("MissionModule");
});

test.each([
  ["TopList/签到", "CheckInModule"],
  ["TopList/七日狂欢", "SevenDayModule"],
  ["TopList/七日竞赛", "CompetitionModule"],
  ["BottomList/任务", "MissionModule"],
  ["BtnRend1", "PassModule"],
])("opened by the home screen's %s, the screen has a way back", async (icon, screen) => {
  await game.tap(icon);
  await game.tap(`${screen}/OwnBar/BtnBack`);
  await game.gone(screen);
});

test.each([
  [4, "Gashapon"],
  [5, "Formation"],
  [6, "Formation"],
  [7, "Formation"],
  [8, "TrialTower"],
  [9, "Fitness"],
  [10, "Arena"],
  [11, "Explore"],
  [12, "Synthesis"],
  [13, "DailyTreasure"],
  [14, "Formation"],
  [15, "Union"],
  [16, "Expedition"],
  [17, "Halo"],
  [18, "Mine"],
] as const)("the button of task %d leads to %s", async (id, module) => {
  jump(0);
  await game.tap([...task(id), "BtnGo"]);
  const screen = await game.screen(module);
  await game.gone("MissionModule");
  // Closed here so that the next case starts from home again.
  screen.close();
});

test("the task to exchange silver leads to where silver is sold, and the task for floors leads home", async () => {
  jump(0);
  await game.tap([...task(19), "BtnGo"]);
  await game.tap("SilverTreasurePopup/BtnClose");
  jump(0);
  await game.tap([...task(2), "BtnGo"]);
  await game.gone("HubView");
});

test.each([
  ["18-1", 0, "MissList/0"],
  ["19-3", 2, "CheList/0"],
  ["22-24", 3, "LoginPanel"],
  ["22-30", 4, "clist/0"],
  ["22-53", 6, "BtnUnlock"],
])("a screen whose answer %s is cut off asks again", async (on, index, content) => {
  // Set before the jump, because the screen sends its request as soon as it opens.
  await game.disturb({ kind: "cut", on });
  jump(index);
  await game.sees(content);
});

test("day 1: tasks are finished and claimed, their points open a chest, and achievements move on", async () => {
  jump(0);
  await game.tap([...task(3), "BtnGo"]);
  await game.gone("MissionModule");
  await game.tap("BtnMopup");
  await rewards();
  await game.tap("HangupThreeFastView/Close");
  await game.player.report("summonHero", 1);
  await game.player.report("strengthen", 9);
  await game.player.report("fightArena", 2);

  jump(0);
  // Nine were reported, but progress stops at the goal of five. The arena task below stays
  // unfinished at two of three.
  await game.reads([...task(6), "NumberOfProgress"], "5/5");
  await game.reads([...task(10), "NumberOfProgress"], "2/3");
  await game.tap([...task(3), "ReceiveAPrize"], { times: 2 });
  await rewards();
  // Too few points yet, so the chest only shows what it holds. After the remaining tasks are
  // claimed the total is 35, and the same chest can be opened.
  await game.tap("Chest0");
  await game.reads("RewardDisplayPopup/ReceiveText", "未达成");
  await game.dismiss("RewardDisplayPopup");
  await game.tap("OneButtonAward");
  await rewards();
  await game.reads("ProgressText", "当前活跃度：35");
  await game.tap("OneButtonAward");
  await game.sees("暂无可领取的任务奖励");
  await game.tap("Chest0");
  await game.tap("RewardDisplayPopup/Receive");
  expect(await rewards()).toContain("进阶丹");
  await game.gone("DailyRed");

  await game.tap("Achievement");
  await game.reads("MissList1/Rows/0/Title", "平步青云：主公达到5级");
  await game.tap("MissList1/Rows/0/Claim");
  await rewards();
  // The next goal of the series takes the place of the claimed one, so row 0 now asks for level
  // 10.
  await game.reads("MissList1/Rows/0/Title", "平步青云：主公达到10级");
  // Claiming one goal can reveal another that is already reached, so the button is used until the
  // dot goes out.
  while (game.shows("AchievementRed")) {
    await game.tap("OneButtonAward");
    await rewards();
  }
  expect(userValue.ext_icon[RedSlot.DailyTasks]).toBe(0);
});

test("day 1: a task that is claimed at home leaves the red dot to an achievement that was reached meanwhile", async () => {
  await game.tap("HubView/BtnBack");
  await game.player.report("catchHero", 1);
  await game.player.report("fightTower", 3);
  GlobalModel.instance.doAchievementGet(8);
  await rewards();
  // Daily tasks and achievements share this slot, so claiming one kind must not clear the mark of
  // the other.
  expect(showsDot(RedSlot.DailyTasks)).toBe(true);
  jump(0);
  await game.sees("AchievementRed");
});

test("day 1: a refused screen offers to ask again, the tutorial hears of it, and today is signed once", async () => {
  // Replaced by an empty function: the test counts the calls without a real guide reacting to
  // them.
  const advance = vi.spyOn(hooks.tutorial, "advance").mockImplementation(() => {});
  await game.disturb({ kind: "refuse", on: "19-1", times: 2 });
  await tab(2);
  userValue.step_point = TutorialStep.CheckInOpen;
  await game.tap("Waiting/BtnRetry");
  await game.until(() => advance.mock.calls.length === 1);
  // A step left pending without an overlay would keep the screens locked for the following tests.
  userValue.step_point = 0;
  advance.mockRestore();

  await game.tap("CheList/1");
  await game.sees("还没到这一天，请改日再来");
  await game.tap("CheList/0", { times: 2 });
  await rewards();
  await game.reads("CheList/0/Bqian", "已领取");
  // Two taps on the day, but a single request went out.
  expect([game.sent(checkIn.signNorma), userValue.ext_icon[RedSlot.CheckIn]]).toEqual([1, 0]);
});

test("day 1: the pass gives free rewards, and super ones only after its own payment", async () => {
  // Not every server lists what a claim has brought.
  await game.take(["bareReceipts"]);
  await tab(6);
  await game.tap([...passRow(50), "BtnBuy"]);
  await rewards();
  // The free half is taken, so the same button now leads to the purchase.
  await game.reads([...passRow(50), "BtnBuy"], "继续领取");
  await game.tap([...passRow(50), "BtnBuy"]);
  await game.sees("PassPopup");
  game.allow(/^A tap .* took 68 元/); // Nobody taps here.
  GlobalModel.instance.doRecharge("com.ubo.3", 68, 0);
  await rewards();
  // A payment for another product arrives while the popup is open. It must neither close it nor
  // unlock the track.
  expect([game.shows("PassPopup"), game.shows("BtnUnlock")]).toEqual([true, true]);

  await game.tap("PassPopup/Buy");
  expect(await rewards()).toMatch(/通行证.*元宝/);
  await game.gone("PassPopup");
  await game.sees([...passRow(50), "BtnYlq"]);
  expect(game.shows("BtnUnlock")).toBe(false);

  await game.player.change({ level: 71 });
  // Level 71 reaches row 70, and one tap there also claims the open rows below it, as row 5 shows
  // afterwards.
  await game.reads([...passRow(70), "BtnBuy"], "一键领取");
  // Level 70 has the gold of the super track.
  expect(await goldFor(() => game.tap([...passRow(70), "BtnBuy"]))).toBe(-120);
  await rewards();
  await game.sees([...passRow(5), "BtnYlq"]);
  expect(userValue.ext_icon[RedSlot.BattlePass]).toBe(0);
});

test("day 1: paying has opened the deluxe track, and the competition ranks the player", async () => {
  game.allowRefusal(competition.accSevenConTestInfo);
  await tab(2);
  // Counts the payments made in the pass test, which is why the deluxe track is open here.
  await game.reads("GoldBox/login", "连续充值1天");
  await game.tap("RechargeButton");
  await rewards();
  await game.sees("RechargeButton/Stamp");

  await tab(4);
  await game.reads("HeiBox/pm", /我的排名：\d+/);
  expect(game.texts("CompetitionModule")).toContain("我的等级：71");
  await game.reads("clist/10/levnum", "参与奖");
  // A refusal doesn't end the event.
  await game.tap("headList/1");
  await game.settle();
  // BtnConfirm would belong to the notice that the event is over. The refused day brings none, and
  // the day shown before stays.
  expect([game.shows("BtnConfirm"), game.texts("CompetitionModule").includes("我的等级：71")]).toEqual([false, true]);
});

test("day 6: missed days are made up, the first for free", async () => {
  await game.later({ days: 5 });
  await tab(2);
  await game.tap("CheList/5");
  await rewards();
  await game.tap("CheList/1");
  // Days 2 to 5 were missed. The first costs nothing and the others 50 each, so all four come to
  // 150.
  await game.reads("BoxAlert/TxtLabel", /全部漏签需花费150元宝.*需花费0元宝/s);
  // This button doesn't call the purchase off: it makes up just the tapped day, here for free.
  expect(await goldFor(() => game.tap("BtnCancel"))).toBe(0);
  await rewards();
  await game.tap("CheList/2");
  await game.reads("BoxAlert/TxtLabel", /全部漏签需花费150元宝.*需花费50元宝/s);
  // Three missed days are left and the free one is used up, so 3 × 50 = 150.
  expect(await goldFor(() => game.tap("一键补签"))).toBe(150);
  await rewards();
  await game.reads("CheList/4/Bqian", "已领取");
  await game.reads("GoldBox/login", "连续充值0天");
});

test("day 6: both events open on the present day; each kind of carnival entry is used, and the red dot goes out", async () => {
  await tab(4);
  await game.reads("HeiBox/tests", /消费元宝/);
  await game.tap("headList/0");
  await game.reads("HeiBox/tests", /主公等级/);
  await tab(3);
  await game.reads("butt2", "兑换奖励");
  // Index 6 is day 7, one day ahead of the present.
  await game.tap("dayList/6");
  await game.sees("这一天的活动尚未开放");
  await game.tap("dayList/0");
  // The third section is visited three times, because each claim brings another entry to its top
  // row.
  for (const [section, button] of [
    [0, "LoginPanel/buy"],
    [1, "TopUpWelfare/buy"],
    [2, "acList/Rows/0/Claim"],
    [2, "acList/Rows/0/Claim"],
    [2, "acList/Rows/0/Claim"],
  ] as const) {
    await game.tap(`butt${section}`);
    await game.tap(button, { times: 2 });
    await rewards();
  }
  // The day's offer marks only its own tab, until it was looked at.
  expect(userValue.ext_icon[RedSlot.Carnival1]).toBe(0);
  await game.sees("Red4");
  await game.tap("butt4");
  // Looking at the offer is enough to clear the mark; the purchase comes after.
  await game.gone("Red4");
  expect(await goldFor(() => game.tap("HalfPriceRender/buy"))).toBe(100);
  await rewards();
  await game.reads("HalfPriceRender/num", /499/);
  await game.reads("HalfPriceRender/buy", "已购买");

  // A refused day leaves the one on show, and claims go to that one.
  await game.player.report("summonHero", 4);
  await game.tap("dayList/0");
  await game.disturb({ kind: "refuse", on: "22-24" });
  await game.tap("dayList/5");
  await game.tap("butt3");
  await game.tap("acList/Rows/0/Claim");
  await rewards();

  // This day has its exchanges in the first group.
  await game.tap("dayList/5");
  await game.sees("LoginPanel");
  await game.tap("兑换奖励");
  // Takes the player's whole stock of this item, so the exchange that needs it must fail.
  await game.player.take(`6,12130,${await game.player.countOf(6, 12130)}`);
  await game.player.give("6,12082,5");
  const claims = game.sent(sevenDay.accSevenCarnivalGet);
  await game.tap("Exchanges/2/buy");
  await game.sees("兑换所需的道具不足");
  await game.tap("Exchanges/1/buy");
  await rewards();
  await game.sees("Exchanges/2/Done");
  // Only the exchange that went through was sent. The one short of items was stopped before any
  // request.
  expect(game.sent(sevenDay.accSevenCarnivalGet)).toBe(claims + 1);
  await game.player.give("6,12061,50");
  expect(await goldFor(() => game.tap("Exchanges/0/buy"))).toBe(100);
  await rewards();

  // The first exchange takes silver. In its place comes one for gold, which isn't taken from a finger that taps on.
  await game.tap("dayList/1");
  await game.tap("兑换奖励");
  await game.tap("Exchanges/0/buy");
  await rewards();
  expect(await goldFor(() => game.tapAtOnce("Exchanges/0/buy", 500))).toBe(0);
  // Once the finger has paused, the same button does buy.
  expect(await goldFor(() => game.tap("Exchanges/0/buy"))).toBe(50);
  await rewards();
  expect(await game.differences()).toEqual([]);
});

test("day 6: after a tap on a day that hasn't begun, the one that is tapped next stays", async () => {
  game.allowRefusal(competition.accSevenConTestInfo);
  await tab(4);
  await game.tap("headList/0");
  await game.tap("headList/6");
  await game.tap("headList/1");
  // Leaves time for a late answer about day 7, which must not replace the day chosen after it.
  await game.settle(2000);
  expect((await game.screen("SevenDayCompetition")).model.accCon?.type).toBe(2);
});

test.each(["delay", "cut"] as const)("day 6: a chosen day comes although the screen asks again: %s", async (kind) => {
  // The two runs choose different days, so the second can't pass on what the first left on show.
  const day = kind === "cut" ? 2 : 3;
  await tab(4);
  await game.tap("headList/0");
  // Applies twice, to cover the request of the tap as well as the one that askAgain sends while it
  // is still under way.
  await game.disturb({ kind, on: "22-30", ms: 600, times: 2 });
  await game.tapMeanwhile(`headList/${day - 1}`);
  GlobalModel.instance.askAgain();
  const { model: contests } = await game.screen("SevenDayCompetition");
  await game.settle();
  await game.until(() => contests.accCon?.type === day);

  await tab(3);
  await game.tap("dayList/0");
  await game.disturb({ kind, on: "22-24", ms: 600, times: 2 });
  await game.tapMeanwhile(`dayList/${day - 1}`);
  GlobalModel.instance.askAgain();
  const { model } = await game.screen("SevenDayCarnival");
  await game.settle();
  await game.until(() => model.sDay === day);
});

test("day 8: the carnival ends while it is open, the competition when it is opened, and both are gone", async () => {
  // From day 6 to day 8, with the carnival still on show.
  await game.later({ days: 2 });
  await game.reads("SevenDayModule/time", "活动已结束");
  await game.tap("BtnConfirm");
  await game.sees("MissionModule");
  expect(carnivalSlots.map((it) => userValue.ext_icon[it])).toEqual(new Array(7).fill(-1));

  await tab(4);
  await game.reads("BoxAlert/TxtLabel", "活动已结束，界面即将关闭");
  await game.tap("BtnCancel");
  await game.sees("MissionModule");
  await game.reads("ProgressText", "当前活跃度：0");
  // Only 3 and 4 are missing; the other tabs keep their indices.
  expect(await listed()).toEqual([0, 1, 2, 5, 6, 7, 8, 9, 10]);
  await game.tap("HubView/BtnBack");
  expect(await game.read("TopList")).not.toContain("七日");
});

test("the pass starts again while it is open, and is finished once its top row is claimed", async () => {
  jump(6);
  await game.sees([...passRow(70), "BtnYlq"]);
  // Day 31, when a new round has begun: the deluxe track is locked again and row 5 can be claimed
  // anew.
  await game.later({ days: 23 });
  await game.sees("BtnUnlock");
  await game.reads([...passRow(5), "BtnBuy"], "领取");
  await game.reads("PassModule/Time", /29天/);

  // Reaches the top row, so claiming it takes everything below along and leaves the pass nothing
  // more to give.
  await game.player.change({ level: 200 });
  await game.tap("BtnUnlock");
  await game.sees("PassPopup/Item1");
  expect(game.shows("PassPopup/Img2")).toBe(false);
  await game.tap("PassPopup/Buy");
  await rewards();
  await game.tap([...passRow(200), "BtnBuy"]);
  await rewards();
  await game.settle();
  // On day 1 a fully claimed pass left 0, since higher rows were still to come; now the slot
  // itself is closed.
  expect(userValue.ext_icon[RedSlot.BattlePass]).toBe(-1);
});

test("the task to donate leads a guild member to the hall", async () => {
  const leader = await game.join({ nickname: "子龙", veteran: true });
  // A second player founds the guild, so that the first can join it from the list like any member.
  await leader.ask(union.unionCreateReq, { name: "兄弟会", desc: "同生共死", icon: 0, applyType: 0, applyNum: 1 });
  await game.tap("军团");
  await game.tap("UnionList/Rows/0/BtnUnion");
  await game.sees("Crest/UnionName");
  jump(0);
  await game.gone("Crest/UnionName");
  // Without a guild this task led to the same module; for a member it must open on the hall with
  // the guild's name.
  await game.tap([...task(15), "BtnGo"]);
  await game.reads("Crest/UnionName", "兄弟会");
});
