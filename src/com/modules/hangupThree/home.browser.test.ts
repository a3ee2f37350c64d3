import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { BattleBodyRender } from "@com/modules/controls/battle/BattleBodyRender.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import type { HomeNavigationItemRender } from "@com/modules/controls/home/HomeNavigationItemRender.ts";
import type { NavigationEntry } from "@com/modules/controls/home/navigationEntry.ts";
import { gotoModule, openActivity } from "@com/modules/controls/jumps.ts";
import { jumpToSource } from "@com/modules/controls/sources/jump.ts";
import { ActivityId } from "@com/modules/puList/ActivityId.ts";
import { hangup } from "@com/server/operations/index.ts";
import { ticker } from "@engine";
import { modulePackages } from "@generated/modules.ts";
import { PushMessageValue } from "@generated/proto/com/data/vo/chat.ts";
import { GuideInfoResponse, GuideValue } from "@generated/proto/com/data/vo/guide.ts";
import { TaskInfoResponse, TaskValue } from "@generated/proto/com/data/vo/mission.ts";
import { RoleValue } from "@generated/proto/com/data/vo.ts";
import { BattleHeroValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { HangupFloorInfoResponse, HangupValue } from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import { game } from "@test/game.ts";
import { wayNamed } from "@test/ways.ts";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import type { HangupThreeView } from "./HangupThreeView.ts";
import { HangupThreeClearPopup } from "./popups/HangupThreeClearPopup.ts";
import { HangupThreeFloorBoxView } from "./popups/HangupThreeFloorBoxView.ts";

const global = GlobalModel.instance;
let home: HangupThreeView;
const { userValue } = DataManager;

beforeAll(async () => {
  await game.enter();
  home = await game.screen("HangupThree");
});

beforeEach(() => {
  vi.restoreAllMocks();
});

const floor = (number: number, more: Partial<HangupFloorInfoResponse> = {}) =>
  new HangupFloorInfoResponse({ floor: 661000 + number, ispass: 0, ...more });

test("the heading follows the floors, and month card and VIP level raise the yields", () => {
  const { model } = home;
  const [idle, current] = [model.hangupValue, model.curFloorValue];
  const shown = (idleOn: number, next: HangupFloorInfoResponse | null) => {
    model.hangupValue = new HangupValue({ gid: 661000 + idleOn, ctime: 0 });
    model.curFloorValue = next;
    home.invalidNow();
    return [home.FloorLabel.text, home.FlootNumDesc.text];
  };
  expect(shown(5, floor(12))).toEqual(["第1章", "当前关卡：第12关"]);
  expect(shown(6, floor(0))).toEqual(["第2章", ""]);
  // The opening floor belongs to no chapter.
  expect(shown(0, null)).toEqual(["第2章", ""]);
  const bonuses = (vip: number, mcard: number) => {
    Object.assign(userValue, { vip, mcard });
    home.invalidNow();
    return [home.Mcard.text, home.JyNum.text];
  };
  expect(bonuses(0, 0)).toEqual(["", ""]);
  expect(bonuses(0, 20)).toEqual(["+20%", ""]);
  // 0.29 is a little less than it seems.
  expect(bonuses(2, 20)).toEqual(["+30%", "+16%"]);
  shown(9999, floor(1));
  expect(home.Silver.text).toBe("0/小时");
  Object.assign(userValue, { vip: 0, mcard: 0 });
  Object.assign(model, { hangupValue: idle, curFloorValue: current });
  home.invalidNow();
});

const names = (list: { array: readonly unknown[] }) =>
  (list.array as readonly NavigationEntry[]).map((it) => (it.value ? `${it.name}${it.value}` : it.name));

test("activities come with the player's level and go when they are over", () => {
  userValue.level = 8;
  home.navigation.limitImg();
  const open = ["RechargePopup", "OnlineRewardsPopup", "PuList1063", "CheckIn", "PuList1059"];
  expect(names(home.TopList)).toEqual([...open, "SevenDayCarnival", "SevenDayCompetition"]);
  home.model.extIconRad(RedSlot.Competition);
  expect(names(home.TopList)).toEqual([...open, "SevenDayCarnival"]);
  expect(home.BtnRend4.visible).toBe(true);
  home.model.extIconRad(RedSlot.WelfareActivities);
  expect(home.BtnRend4.visible).toBe(false);
  userValue.ext_icon.fill(0);
  home.navigation.limitImg();
  expect(home.BtnRend4.visible).toBe(true);
});

test("without payments nothing leads to a purchase", async () => {
  userValue.level = 40;
  GameConfig.isPay = false;
  home.navigation.limitImg();
  const free = ["PuList1063", "PuList1059", "PuList1019", "PuList1056"];
  expect(names(home.TopList).filter((it) => /^PuList|Recharge|Card/.test(it))).toEqual(free);
  expect([home.BtnRend1, home.BtnRend3, home.BtnRend4, home.Btnzcdlb].map((it) => it.visible)).toEqual([
    true,
    false,
    true,
    false,
  ]);
  // The pass still has its free rewards.
  const slots = [RedSlot.BattlePass, RedSlot.Leaderboard3, RedSlot.GuildRedEnvelopes];
  for (const slot of slots) GlobalModel.instance.redChange(slot, 1);
  expect(slots.map(showsDot)).toEqual([true, false, false]);
  await game.tap("Gold");
  await game.sees("充值已关闭");
  // The growth fund is paid in gold, and stands among the recharge activities.
  await openActivity(ActivityId.GrowthPlan);
  const { model } = await game.screen("PuList");
  expect(model.activityOrRecharges.map((it) => it.activityId)).toEqual([ActivityId.GrowthPlan]);
  await openActivity(ActivityId.Gain);
  await game.reads("GainView/Receive", "领取");
  expect(game.shows("前往充值")).toBe(false);
  await game.closeAll();
  await game.open("Pass");
  await game.sees("PassList/0");
  expect(game.shows("BtnUnlock")).toBe(false);
  await game.closeAll();
  GameConfig.isPay = true;
  home.navigation.limitImg();
  expect(home.BtnRend3.visible).toBe(true);
});

test("cells show locks, red dots and the time that is left, also after they were out of sight", () => {
  userValue.level = 8;
  home.navigation.limitImg();
  const cell = (list: typeof home.TopList, name: string) =>
    list.getCell(names(list).indexOf(name)) as HomeNavigationItemRender;
  expect(cell(home.BottomList, "Fitness").IsLevel.text).toBe("11级开放");
  expect(cell(home.BottomList, "Handbook").IsImg.visible).toBe(false);
  global.redChange(RedSlot.Handbook, 1);
  global.redChange(RedSlot.Fitness, 1);
  expect(cell(home.BottomList, "Handbook").Red.visible).toBe(true);
  // A locked feature shows no red dot.
  expect(cell(home.BottomList, "Fitness").Red.visible).toBe(false);

  const time = () => cell(home.TopList, "OnlineRewardsPopup").Time.text;
  home.navigation.timeCountdown(1, "OnlineRewardsPopup", 0, 100);
  expect(time()).toBe("00:01:40");
  const panel = home.TopImg;
  panel.removeSelf();
  ticker.step(60_000);
  home.addChild(panel);
  expect(time()).toBe("00:00:40");
  ticker.step(40_000);
  expect(time()).toBe("可领取");
  home.navigation.timeCountdown(1, "OnlineRewardsPopup", 0, -1);
  expect(time()).toBe("");
});

test("features unfold for their red dots and fold without, else stay as the player leaves them, and mark what is out of view", () => {
  userValue.level = 8;
  userValue.ext_icon.fill(0);
  global.dispatchEvent("TypeRedDisplay");
  expect(home.navigation.bottomType).toBe(2);
  ticker.step(300);
  expect(home.BottomList.height).toBe(80);
  global.redChange(RedSlot.Handbook, 1);
  expect(home.navigation.bottomType).toBe(1);
  expect(home.BottomList.height).toBe(317);
  home.navigation.onClickChange();
  global.dispatchEvent("belongingsChanged");
  global.redChange(RedSlot.Mail, 1);
  ticker.step(300);
  ticker.step(200);
  expect([home.navigation.bottomType, home.BottomMore.visible]).toEqual([2, true]);
  home.navigation.onClickChange();
  ticker.step(200);
  expect(home.BottomMore.visible).toBe(false);
  // Still locked at this level.
  global.redChange(RedSlot.Handbook, 0);
  global.redChange(RedSlot.Fitness, 1);
  expect(home.navigation.bottomType).toBe(2);
});

test("the bubble names rewards first, then the tutorial, then daily tasks", async () => {
  userValue.level = 12;
  const guides = (...states: [id: number, state: number][]) => {
    const values = states.map(([id, state]) => new GuideValue({ id, state, pro: 0 }));
    DataManager.guide = new GuideInfoResponse({ values });
    home.guide.onOpenGui();
    return [home.guide.goal.kind, home.GuideDesc.text];
  };
  DataManager.taskInfo = new TaskInfoResponse({ values: [new TaskValue({ id: 2, state: 0, pro: 3 })] });
  expect(guides([10401, 0], [10502, 0])).toEqual(["guide", "领取新手大礼(0/1)"]);
  expect(guides([10401, 1], [10502, 0], [10611, 1])).toEqual(["guideReward", "穿戴装备(1/1)"]);
  expect(home.ImgAdmin.isPlaying).toBe(true);
  // Told by the game itself, or for later.
  expect(guides([10101, 1], [11902, 1])).toEqual(["task", "挑战关卡5次(3/5)"]);
  expect(home.AdminImg.visible).toBe(false);

  await game.tap("BtnMap");
  // The server has told the real one meanwhile.
  userValue.level = 12;
  guides([11902, 1]);
  expect(home.guide._guiType).toBe(2);
  guides([10401, 1]);
  expect(home.guide._guiType).toBe(1);
  DataManager.taskInfo.values = [];
  expect(guides()[0]).toBe("nothing");
});

test("the chat line keeps short what others wrote, and shows it as written", () => {
  const says = (message: string, type = 1, channel = 1) => {
    const ownPlayer = new RoleValue({ id: 5, nickname: "<b>甲" });
    global.chatMessage = new PushMessageValue({ message, type, channel, ownPlayer, sign: "" });
    global.dispatchEvent("GetChatSuccessEvent");
    return home.ChatInputLabel.text.replaceAll(/<.*?>/g, "");
  };
  expect(says("一二三四五六七八九")).toBe("[世界]&lt;b&gt;甲:&nbsp;一二三四五六七八九");
  const long = says("<&三四五六七八👍十");
  expect(long).toBe("[世界]&lt;b&gt;甲:&nbsp;&lt;&amp;三四五六七八👍...");
  expect(says("别处", 1, 3)).toBe(long);
});

test("the challenge button leads through fight, reward and next floor", async () => {
  const { model } = home;
  const start = model.curFloorValue!.floor;
  const fight = vi.spyOn(model, "doHangupFloorFight");
  // The fight may cover the notice at once.
  const notice = vi.spyOn(LabelAlert, "Show");
  await game.tap("BtnNewEvent", { times: 2 });
  expect(fight).toHaveBeenCalledOnce();
  expect(notice).toHaveBeenCalledWith("操作过于频繁，请稍候", 2000);
  await game.fight();
  await game.until(() => model.curFloorValue!.floor === start + 1);
  expect(home.challenge.curFightHeroStr).toMatch(/^\d+,\d(\|\d+,\d)*$/);

  // The home screen may ask for its state once more after a fight.
  await game.pass(1500);
  await game.answered();

  // A passed floor gives its gift in place of a fight.
  const gift = vi.spyOn(model, "doHangupFloorGift").mockReturnValue();
  const current = model.curFloorValue;
  model.curFloorValue = floor(5, { ispass: 1 });
  await game.tap("BtnNewEvent");
  expect(gift).toHaveBeenCalledWith(5);
  expect(fight).toHaveBeenCalledOnce();

  // After the last one there is nothing more to claim here.
  model.curFloorValue = floor(model.fooltTopNum, { ispass: 1 });
  DataManager.userValue.ext_icon[RedSlot.PassReward] = 0;
  await game.tap("BtnNewEvent");
  await game.sees("您已通关全部关卡");
  expect(gift).toHaveBeenCalledOnce();
  model.curFloorValue = current;
});

test("nothing is fought for that nobody asked for", async () => {
  const { model } = home;
  // Without a story the button leads straight to the fight.
  for (const row of DataManager.getRows("JsonHangupDrop")) Object.assign(row, { desc_front: "" });
  const select = vi.spyOn(HeroFightSelectPopup, "Show").mockReturnValue(true);
  const ask = vi.spyOn(model, "doGetHangupFloorInfo").mockReturnValue();
  model.dispatchEvent("getHangupFloorInfoEvent");
  expect(select).not.toHaveBeenCalled();

  const current = model.curFloorValue;
  model.curFloorValue = null;
  await game.tap("BtnNewEvent");
  expect(ask).toHaveBeenCalledOnce();
  // Refused: the next record has other reasons.
  model.dispatchEvent("getHangupFloorInfoFailEvent");
  model.curFloorValue = current;
  model.dispatchEvent("getHangupFloorInfoEvent");
  expect(select).not.toHaveBeenCalled();

  model.curFloorValue = null;
  await game.tap("BtnNewEvent");
  model.curFloorValue = current;
  model.dispatchEvent("getHangupFloorInfoEvent");
  expect(select).toHaveBeenCalledOnce();
});

test("the idle battle goes on, wave after wave", () => {
  const { model } = home;
  const map = home.mapView!;
  const [idle, current] = [model.hangupValue, model.curFloorValue];
  const side = (id: number) =>
    map.BattleScene.children.filter((it) => (it as BattleBodyRender).heroData?.serverId === id);
  // A floor of which the tables know nothing: there is nothing to show after a wave, and that is all.
  model.hangupValue = new HangupValue({ gid: 670000, ctime: 0 });
  model.rewStr = "";
  map.isShowPan();
  ticker.step(1000);
  const [team, first] = [side(1), side(2)];
  expect(first.length).toBe(current!.heros.length);
  // A long frame lets the first blow fall due while everybody is still on the way in.
  ticker.step(100);
  ticker.step(1200);
  const pass = (ms: number) => {
    for (let i = 0; i < ms; i += 20) ticker.step(20);
  };
  pass(500 * first.length + 200);
  expect(side(2).length).toBe(first.length);
  expect(side(1)).toEqual(team);
  expect(team.map((it) => (it as BattleBodyRender).Root.x)).toEqual(team.map(() => 60));
  const hp = () => (side(2) as BattleBodyRender[]).map((it) => it.curHp);
  expect(Math.min(...hp())).toBeGreaterThan(0);
  pass(1300 + 500);
  expect(Math.min(...hp())).toBe(0);
  model.hangupValue = idle;
});

test("a paused idle battle stays paused, whatever was due or changes meanwhile", async () => {
  const map = home.mapView!;
  map.isShowPan();
  await game.pass(1500);
  home.isShowyHangupBattle(false);
  map.heroArr();
  await game.pass(4000);
  expect(map.BattleScene.numChildren).toBe(0);
  home.isShowyHangupBattle(true);
  await game.until(() => map.BattleScene.numChildren);
});

test("a boss keeps its size through a strike", () => {
  const body = home.addChild(new BattleBodyRender());
  body.setHero(new BattleHeroValue({ heroId: 10001 }), true);
  body.zoom(1);
  for (let i = 0; i < 30; i++) ticker.step(20);
  expect(body.Root.scale * body.Body.scale).toBe(1.5);
  body.destroy();
});

test("the goal card and the pass rewards tell the tutorial, and the card outlasts a double tap", async () => {
  const advance = vi.spyOn(hooks.tutorial, "advance").mockReturnValue();
  for (const step of [TutorialStep.FloorBoxOpen, TutorialStep.HeroUpgradeOpen]) {
    userValue.step_point = step;
    home.cards.openFloorBoxView();
    await game.pass(300);
    await game.tapAt({ x: 4, y: 1100 });
    await game.pass(300);
    expect(HangupThreeFloorBoxView.current()).not.toBeNull();
    await game.dismiss("HangupThreeFloorBoxView");
  }
  expect(advance).toHaveBeenCalledTimes(2);

  userValue.step_point = TutorialStep.PassRewardClose;
  await game.tap("BtnSetStar");
  const { ClearList } = await game.sees(HangupThreeClearPopup);
  ClearList.scrollTo(30);
  global.dispatchEvent("outdated");
  await game.answered();
  // The player goes on reading.
  expect(ClearList.getCell(0) === null).toBe(true);
  await game.dismiss("HangupThreeClearPopup");
  expect(advance).toHaveBeenCalledTimes(3);
  userValue.step_point = 0;
});

test("jumps name their tab, select their activity and close what covers them", async () => {
  const open = vi.spyOn(ModuleManager, "openByClass").mockResolvedValue(true);
  const jump = (module: string, index: number) => {
    gotoModule(module, index);
    return [open.mock.lastCall?.[0], global.getModule()];
  };
  expect([jump("Formation", 0), jump("Bag", 2), jump("Arena", 0)]).toEqual([
    ["Formation", "Formation,0,0|,0,0"],
    ["Bag", "Bag,2,0|,0,0"],
    ["Arena", ""],
  ]);
  gotoModule("HangupThree", 2);
  await game.tap("HangupThreeFastView/Close");

  const deafultIdAndPid = vi.fn();
  vi.spyOn(ModuleManager, "registerModule").mockResolvedValue({ model: { deafultIdAndPid } } as never);
  home.cards.openRewPopup();
  userValue.level = 30;
  // The way through the monthly card.
  expect(jumpToSource(wayNamed("月卡福利"), "limitLevel_djbz", "index")).toBe(true);
  await game.gone("HangupThreeClearPopup");
  expect([deafultIdAndPid.mock.calls, open.mock.lastCall?.[0]]).toEqual([[[1016]], "PuList"]);
  expect(global.isPulistId).toBe(-1);
});

test("a window whose code is slow to come doesn't close the one that the player has gone on to", async () => {
  await game.closeAll();
  let arrive = () => {};
  const { load } = modulePackages.Mail;
  vi.spyOn(modulePackages.Mail, "load").mockReturnValue(new Promise<void>((done) => (arrive = done)).then(load));
  await game.tap("邮箱");
  await game.tap("背包");
  await game.sees("BagModule");
  arrive();
  await game.until(() => ModuleManager.getModuleByName("Mail"));
  await game.pass(100);
  expect([...game.openModules().values()]).toEqual(["Bag"]);
  await game.tap("BagModule/BtnBack");
  await game.tap("邮箱");
  await game.sees("MailModule");
});

test("a mop-up that isn't open yet tells what it needs in place of a price, and follows the player's level", async () => {
  await game.closeAll();
  await game.player.change({ level: 24 });
  await game.tap("BtnFast");
  await game.reads("CostNum", "主公达到25级后可扫荡");
  await game.tap("BtnMopup");
  expect(game.sent(hangup.getHangupFloorMopup)).toBe(0);
  await game.player.change({ level: 25 });
  await game.reads("CostNum", "免费");
  await game.tap("HangupThreeFastView/Close");
});
