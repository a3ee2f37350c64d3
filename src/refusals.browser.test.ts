/*
 * Puts faults on chosen operations of the server and checks that the client asks again without
 * flooding it, tells the player no more than needed, and has whole screens afterwards. A test sets
 * its faults with game.disturb, either for one operation by its "dest-cmd" key or for everything
 * by "replies", and game.calm lifts them. Requests are mostly judged by difference: a count from
 * game.sent or traffic.sentInAll is taken before the act and subtracted after it. The tests share
 * one veteran who enters once, so changes to him or to DataManager last into the following tests.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { openActivity } from "@com/modules/controls/jumps.ts";
import { ActivityId } from "@com/modules/puList/ActivityId.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import {
  arena,
  boss,
  checkIn,
  core,
  hangup,
  mail,
  mine,
  mission,
  mysteriousShop,
  puList,
} from "@com/server/operations/index.ts";
import { stage } from "@engine";
import type * as post from "@practice/areas/mail.ts";
import type { Fault } from "@practice/faults.ts";
import { game } from "@test/game.ts";
import type { Address, Opening } from "@test/payments.ts";
import type { Target } from "@test/targets.ts";
import { traffic } from "@test/traffic.ts";
import { afterEach, beforeAll, expect, test, vi } from "vitest";

// The server refuses one operation each time, or never answers it, and takes all others.

beforeAll(async () => {
  await game.enter({ veteran: true, goods: "9,99902,9999" });
  // The letter gives the "all letters" case below something to claim.
  await game.player.area<typeof post>("mail").deliver("甲", "9,99902,50");
});
afterEach(async () => {
  // The faults go first, so that closing the screens meets a server that answers again, and no
  // fault reaches the next test.
  await game.calm();
  await game.closeAll();
});

/**
 * Operations are matched by a key of two numbers: dest 22 and cmd 30 would give "22-30". The huge
 * count keeps the fault from running out within a test.
 */
const always = (kind: Fault["kind"], { dest, cmd }: Address): Fault => ({ kind, on: `${dest}-${cmd}`, times: 1e9 });

test.each<[string, Opening, Target[], Address, Address]>([
  ["tickets", () => game.open("Arena"), ["AddNumTimes", "BuyAttemptsPopup/Buy"], arena.arenaBuyNum, arena.arena],
  ["all letters", () => game.open("Mail"), ["AllReward"], mail.mailallreward, mail.mail],
  ["a mop-up", () => game.tap("BtnFast"), ["BtnMopup"], hangup.getHangupFloorMopup, hangup.getHangupFloorInfo],
])("%s: a refused tap has the open screen ask for its state once", async (_, open, taps, request, state) => {
  await open();
  await game.disturb(always("refuse", request));
  await game.pass(1000);
  // Three rounds show that the second and third refusal are handled like the first. Both counts
  // are taken anew in each round.
  for (let i = 0; i < 3; i++) {
    const [requests, states] = [traffic.sentInAll, game.sent(state)];
    for (const target of taps) await game.tap(target);
    await game.settle(1500);
    expect(game.sent(state) - states).toBe(1);
    // The refused request and the one for the state make 2, which leaves room for 3 others. A
    // sixth would hint at a screen that asks in a circle.
    expect(traffic.sentInAll - requests).toBeLessThan(6);
  }
});

test("a screen that is refused its state asks once more and tells so once, however long the player taps on", async () => {
  const { dest, cmd } = mine.getMine;
  const told = vi.spyOn(hooks, "notice");
  // Replies come 600 ms late while the loop below touches the stage every 300 ms, so touches fall
  // between a request and its refusal. They must not count as a reason to ask anew during the 9
  // seconds.
  await game.disturb(always("refuse", mine.getMine), { kind: "delay", on: `${dest}-${cmd}`, ms: 600, times: 1e9 });
  stage.acted();
  await game.open("Mine");
  for (let i = 0; i < 30; i++) {
    stage.acted();
    await game.pass(300);
  }
  expect([game.sent(mine.getMine), told.mock.calls.length]).toEqual([2, 1]);
});

test.each(["Fitness", "Halo", "Explore", "CheckIn"] as const)(
  "%s is whole soon after the server has refused everything for half a second",
  async (name) => {
    // Spying again on a method that is still spied on returns the same spy with its old calls,
    // hence the clearing.
    const told = vi.spyOn(hooks, "notice").mockClear();
    await game.disturb({ kind: "refuse", on: "replies", times: 1e9 });
    // Not awaited, because the half second of refusals has to run while the screen is still
    // opening.
    void game.open(name);
    await game.pass(500);
    await game.calm();
    await game.pass(1500);
    expect(told).toHaveBeenCalledTimes(1);
    expect(await game.outdated(() => game.open(name))).toEqual([]);
  },
);

test.each<[ModuleName, Target]>([
  ["Fitness", "But"],
  ["Explore", "Explore"],
  ["TrialTower", "OneKey"],
  ["RankMatch", "BtnRankFight"],
  ["Expedition", "Refresh"],
])("%s: where the state hasn't come, the main button asks for it again", async (name, button) => {
  await game.disturb({ kind: "refuse", on: "replies", times: 1e9 });
  await game.open(name);
  await game.pass(2000);
  await game.calm();
  const before = traffic.sentInAll;
  await game.tap(button);
  await game.sees("LabelAlert");
  // One request means that the tap asked for the state alone. Had it also sent the button's own
  // action, there would be 2.
  expect(traffic.sentInAll - before).toBe(1);
  expect(await game.outdated(() => game.open(name))).toEqual([]);
});

test("a refusal is told, also if the screens have asked again since the last touch", async () => {
  await game.open("Arena");
  const model = ModuleManager.getModelByName("Arena")!;
  const told = vi.spyOn(hooks, "notice").mockClear();
  for (const operation of [arena.arenaRecord, arena.arenaBuyNum]) await game.disturb(always("refuse", operation));
  model.doGetArenaBuyNum(1);
  // No stage.acted() comes between the two requests, so a limit of one notice per touch would give
  // 1 here instead of 2.
  await game.pass(2000);
  model.doGetArenaRecord();
  await game.pass(1000);
  expect(told).toHaveBeenCalledTimes(2);
});

test.each<[string, Fault]>([
  ["the guild's chat is refused", always("refuse", core.doGetChatRecordFamily)],
  ["a gift is refused", always("refuse", core.doGetIncreaseGift)],
  ["the player's position is refused", always("refuse", core.doGetGeolocation)],
  ["a gift is never told", always("lose", core.doGetUpgradeGift)],
  ["an activity is never told", always("lose", puList.accRecommendNumber)],
])("%s: the player isn't disturbed", async (_, fault) => {
  await game.disturb(fault);
  // The cut makes the client enter again, and so ask for its lists while the fault is in place.
  await game.cut();
  // A refusal arrives at once, but a lost answer shows only by waiting for it, which takes far
  // longer.
  await game.pass(fault.kind === "lose" ? 40_000 : 5000);
  await game.until(() => connectionState.now === "playing");
  await game.open("Shop");
  await game.tap("TabList/2");
  await game.tap("ShopList/1");
  await game.sees("ShopBuyGoodsView/Buy");
  const sent = traffic.sentInAll;
  // The purchase stays open for 9 times 10 seconds with a touch before each stretch. A
  // reconnection or reload in these 90 seconds would show as a closed popup or too many requests.
  for (let i = 0; i < 9; i++) {
    stage.acted();
    await game.pass(10_000);
  }
  expect(game.shows("ShopBuyGoodsView/Buy")).toBe(true);
  // Heartbeats and positions.
  expect(traffic.sentInAll - sent).toBeLessThan(12);
});

test.each([
  ["where the player stands", hangup.getHangupInfo],
  ["about the floor", hangup.getHangupFloorInfo],
])("a home that was refused twice what it asks %s has it after a visit elsewhere", async (_, { dest, cmd }) => {
  const home = ModuleManager.getModelByName("HangupThree")!;
  // Without this the values from the first entry would still be there, and the wait at the end
  // would succeed at once.
  Object.assign(home, { hangupValue: null, curFloorValue: null });
  await game.disturb({ kind: "refuse", on: `${dest}-${cmd}`, times: 2 });
  await game.cut();
  await game.pass(5000);
  // Both rows look at the floor, also the one that refuses getHangupInfo. Null here proves that
  // the visit to the bag brings it, not a late retry.
  expect(home.curFloorValue).toBe(null);
  await game.open("Bag");
  await game.closeAll();
  await game.until(() => home.curFloorValue);
});

test("the heroes come, also if they are refused at the entry", async () => {
  DataManager.Heros = null;
  const { dest, cmd } = core.doGetHero;
  await game.disturb({ kind: "refuse", on: `${dest}-${cmd}` });
  await game.cut();
  await game.until(() => DataManager.getUpHeros().some(Boolean));
});

test("what the server has refused for longer at the entry comes with the next screen", async () => {
  Object.assign(DataManager, { Heros: null, Equips: null });
  await game.disturb(always("refuse", core.doGetHero), always("refuse", core.doGetEquip));
  await game.cut();
  await game.pass(5000);
  await game.calm();
  // Still null after the faults are lifted, so it must be the opening of the bag that asks again.
  expect(DataManager.Heros).toBe(null);
  await game.open("Bag");
  await game.until(() => DataManager.Equips && DataManager.getUpHeros().some(Boolean));
});

test("the days of the check-in can be signed while the deluxe track is refused", async () => {
  await game.disturb(always("refuse", checkIn.signCharge));
  await game.open("CheckIn");
  await game.tap("可签到");
  await game.dismiss("RewardPopup");
});

test("the daily tasks are there while the achievements are refused, and those can be asked for again", async () => {
  await game.disturb(always("refuse", mission.achievementInfo));
  await game.open("Mission");
  await game.sees("MissList/0");
  await game.tap("BatTab/1");
  await game.sees("BtnRetry");
  // Lifted before the tap, or the retry would be refused as well.
  await game.calm();
  await game.tap("BtnRetry");
  await game.sees("MissList1/0");
});

test.each<[string, Opening, Address]>([
  ["the daily tasks", () => game.open("Mission"), core.doMission],
  ["an activity", () => openActivity(ActivityId.MonthCard), puList.accMonthCard],
  ["a ranking", () => game.open("BossRankPopup"), boss.bossRank],
  ["the merchant", () => game.open("MysteriousShop"), mysteriousShop.MysteriousShopInfoReq],
])("%s: whoever was refused what he waits for can ask again", async (_, open, request) => {
  await game.disturb(always("refuse", request));
  await open();
  await game.sees("BtnRetry");
  await game.calm();
  await game.tap("BtnRetry");
  await game.gone(text("list_waiting"));
  expect(game.shows("BtnRetry")).toBe(false);
});

test("a mine that is never told asks on without a word", async () => {
  const told = vi.spyOn(LabelAlert, "Show");
  await game.open("Mine");
  // Set after the opening, so that the mine has its state and loses just the later answers.
  await game.disturb(always("lose", mine.getMine));
  told.mockClear();
  await game.pass(90_000);
  expect(told).not.toHaveBeenCalled();
  await game.calm();
  const sent = game.sent(mine.getMine);
  await game.pass(60_000);
  // At least 3 requests in 60 seconds, about one in 20, show that the asking has outlived the 90
  // silent seconds.
  expect(game.sent(mine.getMine) - sent).toBeGreaterThan(2);
});
