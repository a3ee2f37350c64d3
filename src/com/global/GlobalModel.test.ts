import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { redSlotCount } from "@com/data/RedSlot.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { noteServerTime } from "@com/utils/time.ts";
import { allTables } from "@content/tables/index.ts";
import { ticker } from "@engine";
import {
  HeroInfo,
  HeroPartnerUpRequest,
  HeroPartnerUpResponse,
  HeroTeamInfo,
  HeroTeamInfoResponse,
  HeroValue,
} from "@generated/proto/com/data/vo/hero.ts";
import {
  CatchMonsterRequest,
  CatchMonsterResponse,
  EventValue,
  MapFightRequest,
  MapNearInfoNewRequest,
  MapNearInfoNewResponse,
} from "@generated/proto/com/data/vo/map.ts";
import {
  TaskActiveValue,
  TaskInfoResponse,
  TaskNormalGetRequest,
  TaskNormalGetResponse,
  TaskValue,
} from "@generated/proto/com/data/vo/mission.ts";
import { ActivityInfoResponse, ActivityValue } from "@generated/proto/com/data/vo/pulist.ts";
import { PushFamilyApplyResponse, PushResourceResponse, PushResourceValue } from "@generated/proto/com/data/vo/push.ts";
import { RechargeResponse } from "@generated/proto/com/data/vo/recharge.ts";
import { PushDropRedInfo, PushPlayerExtResponse, PushPlayerExtValue } from "@generated/proto/com/data/vo/red.ts";
import {
  BusinessBuyInfoResponse,
  BusinessBuyRequest,
  BusinessInfoResponse,
  BusinessSellDownRequest,
  BusinessSellInfoResponse,
  BusinessSellUpRequest,
  BusinessValue,
} from "@generated/proto/com/data/vo/transaction.ts";
import { ActionResult, ResourceValue } from "@generated/proto/com/data/vo.ts";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { BattleType } from "./areas/battles.ts";
import type { GlobalEvents } from "./areas/events.ts";
import { GlobalModel } from "./GlobalModel.ts";

for (const [name, table] of Object.entries(allTables())) DataManager.addJson(name, table);

const model = GlobalModel.instance;
model.initialize();
const { userValue } = DataManager;
const accepted = new ActionResult({ result: true });

/** The events of these kinds that the model has fired since the last call. */
const heard: [keyof GlobalEvents, ...unknown[]][] = [];
const told = (...types: (keyof GlobalEvents)[]) => heard.splice(0).filter(([type]) => types.includes(type));

beforeEach(() => {
  const dispatch = model.dispatchEvent.bind(model) as (type: string, ...data: unknown[]) => boolean;
  vi.spyOn(model, "dispatchEvent").mockImplementation((type: keyof GlobalEvents, ...data: unknown[]) => {
    heard.push([type, ...data]);
    return dispatch(type, ...data);
  });
  Object.assign(hooks, { alert: vi.fn(), notice: vi.fn(), rewards: vi.fn(), power: vi.fn() });
});
afterEach(() => {
  vi.restoreAllMocks();
  heard.length = 0;
  ticker.manual = false;
});

test("a resource push changes the named numbers, and nothing else of the player", () => {
  Object.assign(userValue, { id: 5, level: 12, silver: 1000, gold: 50, exp: 0, nickname: "甲", privateKey: "key" });
  const push = (...values: [string, string][]) =>
    model.pushResourcesCallBack(
      new PushResourceResponse({
        pushResourceList: values.map(([type, value]) => new PushResourceValue({ type, value })),
      }),
    );
  push(["level", "13"], ["silver", "900"], ["gold", "50"]);
  expect(told("playerLevelUp", "playerSilver", "playerGold", "UpdatePushResources")).toEqual([
    ["playerLevelUp", 12],
    ["UpdatePushResources"],
    ["playerSilver", 1000],
    ["UpdatePushResources"],
    ["UpdatePushResources"],
  ]);
  push(
    ["exp", "340"],
    ["exp", "x"],
    ["id", "6"],
    ["nickname", "7"],
    ["privateKey", "8"],
    ["ext_icon", "9"],
    ["toString", "1"],
  );
  expect(userValue).toMatchObject({ id: 5, exp: 340, nickname: "甲", privateKey: "key", ext_icon: [] });
});

test.each<[type: number, before: object, after: object, notices: number]>([
  [0, { family_id: 0 }, { family_id: 0 }, 1],
  [1, { family_id: 0 }, { family_id: 9 }, 1],
  [1, { family_id: 4 }, { family_id: 4 }, 0],
  [2, { family_id: 9 }, { family_id: 0 }, 1],
  [2, { family_id: 0 }, { family_id: 0 }, 0],
  [3, { family_id: 9, family_place: 2 }, { family_place: 1 }, 1],
  [3, { family_id: 9, family_place: 1 }, { family_place: 1 }, 0],
  [4, { family_id: 9, family_place: 3 }, { family_place: 1 }, 1],
  [5, { family_id: 9 }, { family_id: 0 }, 1],
])("guild push %i turns %j into %j", (type, before, after, notices) => {
  Object.assign(userValue, before);
  model.pushFamilyApp(new PushFamilyApplyResponse({ type, familyId: 9, place: 1, familyName: "乙" }));
  expect(userValue).toMatchObject(after);
  expect(hooks.notice).toHaveBeenCalledTimes(notices);
  expect(told("unionPushEvent")).toHaveLength(1);
});

test("red dots are lit in their slots only, and red envelopes come one at a time", () => {
  userValue.ext_icon = [0, 0, 0];
  const values = [0, redSlotCount - 1, redSlotCount, -1].map((order) => new PushPlayerExtValue({ order, state: 1 }));
  model.pushRedCallback(new PushPlayerExtResponse({ values }));
  expect(Object.keys(userValue.ext_icon)).toEqual(["0", "1", "2", `${redSlotCount - 1}`]);
  expect(told("TypeRedDisplay")).toEqual([["TypeRedDisplay"]]);

  ticker.manual = true;
  userValue.step_point = 10301;
  const drop = () => model.getPushRedCallback(new PushDropRedInfo());
  drop();
  userValue.step_point = 0;
  drop();
  ticker.step(2000);
  drop();
  ticker.step(4000);
  drop();
  ticker.step(5000);
  expect(told("pushRedEvent")).toHaveLength(2);
});

test("a payment counts once as the first of its kind, and towards the total", () => {
  Object.assign(userValue, { haspay: 0, pay_money: [] });
  const pay = (chargeId: string, params: number) =>
    model.rechargeCallback(new RechargeResponse({ chargeId, params, money: 6 }), null);
  pay("com.ubo.1", 0);
  pay("com.ubo.1", 0);
  pay("com.ubo.2", 6001);
  pay("", 6001);
  pay("gone", 6001);
  expect(userValue).toMatchObject({ pay_money: ["com.ubo.1"], haspay: 600 + 600 + 3000 + 600 });
  expect(told("monthlyBuyCard").at(-1)).toEqual(["monthlyBuyCard", "gone", 6, 0, 6001, "", null]);

  const kinds = [1016, 1004, 1016, 1065].map((activityId) => new ActivityValue({ activityId }));
  GameConfig.isPay = false;
  model.getPuListCallback(new ActivityInfoResponse({ values: kinds }));
  GameConfig.isPay = true;
  expect(DataManager.PuList?.map((it) => it.activityId)).toEqual([1065]);
});

test("the next team to unlock is shown, and a replaced partner finds its place in the other teams", () => {
  const team = (number: number, more: object = {}) => new HeroTeamInfo({ pid: number + 10, team: number, ...more });
  const teams = [team(1, { partnersPid: "3,0" }), team(2, { upHerosPid: "3,4", partnersPid: "5" })];
  const list = (maxTeam: number) => new HeroTeamInfoResponse({ curTeam: 1, maxTeam, teams });
  model.getTeamCallback(list(8));
  expect(DataManager.HeroTeams).toHaveLength(8);
  DataManager.HeroTeams = [];
  model.getTeamCallback(list(3));
  expect(DataManager.HeroTeams.map((it) => [it.teamInfo.team, it.teamInfo.pid, it.selected])).toEqual([
    [1, 11, true],
    [2, 12, false],
    [3, 0, false],
    [4, 0, false],
  ]);
  // What was done elsewhere, or before the connection broke, shows as well.
  const [first] = DataManager.HeroTeams;
  model.getTeamCallback(new HeroTeamInfoResponse({ curTeam: 3, maxTeam: 4, teams: [team(3), team(4)] }));
  expect(DataManager.HeroTeams.map((it) => [it.teamInfo.pid, it.selected])).toEqual([
    [11, false],
    [12, false],
    [13, true],
    [14, false],
    [0, false],
  ]);
  expect(DataManager.HeroTeams[0]).toBe(first);
  model.getTeamCallback(list(4));
  DataManager.Heros = [3, 4, 5, 6].map((pid) => new HeroInfo({ state: 3, heroValue: new HeroValue({ pid }) }));
  const place = (pid: number, before: number) => {
    DataManager.HeroTeams[0]!.teamInfo.partnersPid = `${before},0`;
    model.heroPartnerUpCallback(
      new HeroPartnerUpResponse({ pid, state: 3 }),
      new HeroPartnerUpRequest({ pid, pos: 1 }),
    );
    return DataManager.getHeroByPid(before)?.state;
  };
  expect([place(6, 3), place(6, 5), place(3, 6), place(3, 0)]).toEqual([2, 3, 8, undefined]);
});

test("tasks: what can be claimed stands first, what was claimed last", () => {
  const task = ([id, state]: number[]) => new TaskValue({ id, state });
  const values = [
    [5, 2],
    [3, 1],
    [9, 2],
    [1, 0],
    [7, 1],
  ].map(task);
  const actives = [60, 20, 100].map((id) => new TaskActiveValue({ id, state: 0 }));
  model.missionCallback(new TaskInfoResponse({ values, actives }));
  const order = () => DataManager.taskInfo!.values.map((it) => it.id);
  expect(order()).toEqual([3, 7, 1, 9, 5]);
  model.achievementGetCallback(new TaskNormalGetResponse({ active: 60 }), new TaskNormalGetRequest({ id: 3 }));
  expect(order()).toEqual([7, 1, 9, 5, 3]);
  expect(DataManager.taskInfo!.actives.map((it) => it.state)).toEqual([1, 1, 0]);
  model.achievementGetCallback(new TaskNormalGetResponse({ active: 60 }), new TaskNormalGetRequest({ id: 0 }));
  expect(DataManager.taskInfo!.values.filter((it) => it.state === 1)).toEqual([]);
});

test("a level of the map holds what the server says, and a fight settles its own thing alone", () => {
  const thing = (id: number) => new EventValue({ id, pid: id + 100, type: 1001 });
  const show = (level: number, ...ids: number[]) =>
    model.mapNearInfoSingleCallback(
      new MapNearInfoNewResponse({ events: ids.map(thing) }),
      new MapNearInfoNewRequest({ reqtype: level }),
    );
  show(1, 5, 6, 7);
  show(1, 5, 7);
  expect(told("RemoveMapNearInfo", "UpdateMapNearInfo")).toEqual([
    ["UpdateMapNearInfo"],
    ["RemoveMapNearInfo", [6]],
    ["UpdateMapNearInfo"],
  ]);

  const fight = (mapPid: number) => new MapFightRequest({ mapPid });
  const outcomes = () => told("RemoveMapNearInfo", "UpdateMapWildInfo", "BattleFailure");
  model.catchNpcFightCallback(accepted, fight(5));
  // A recorded battle comes in between.
  model.dispatchEvent("battleStart", "old", BattleType.Report);
  expect([model.isBattle, model.battleParameter]).toEqual([true, null]);
  model.dispatchEvent("battleFinish", true, "old");
  expect(outcomes()).toEqual([]);
  model.dispatchEvent("battleStart", "new", BattleType.MapNpc);
  expect(model.battleParameter).toMatchObject({ mapPid: 5 });
  model.dispatchEvent("battleFinish", true, "new");
  expect(outcomes()).toEqual([["RemoveMapNearInfo", [5]]]);

  model.catchFightMonsterCallback(accepted, fight(7));
  model.dispatchEvent("battleStart", "broken", BattleType.MapCatch);
  model.dispatchEvent("battleError", "broken");
  model.dispatchEvent("battleFinish", true, "broken");
  expect(outcomes()).toEqual([["BattleFailure", 107, 1001, 7]]);
  // The battle may come before the reply.
  model.dispatchEvent("battleStart", "won", BattleType.Catch);
  model.catchFightMonsterCallback(accepted, fight(7));
  model.dispatchEvent("battleFinish", true, "won");
  expect(DataManager.getMapMarkerByIdNoLevel(7)?.info.desc).toBe("catch");
  // It may even be over by then: the screens have to ask what it has changed.
  model.hasLostAnswer = false;
  model.dispatchEvent("battleStart", "quick", BattleType.Catch);
  model.dispatchEvent("battleFinish", false, "quick");
  expect(model.hasLostAnswer).toBe(false);
  model.catchFightMonsterCallback(accepted, fight(7));
  expect(model.hasLostAnswer).toBe(true);

  const toss = (flag: number) =>
    model.catchMonsterCallback(new CatchMonsterResponse({ flag }), new CatchMonsterRequest({ mapPid: 7 }));
  outcomes();
  toss(0);
  expect(DataManager.getMapMarkerByIdNoLevel(7)?.info.desc).toBe("catch");
  toss(1);
  // It is gone: nothing is left to fail.
  toss(0);
  expect(outcomes()).toEqual([
    ["BattleFailure", 107, 1001, 7],
    ["RemoveMapNearInfo", [7]],
  ]);
});

test("market: goods move between the bag, the shelves and the buyers", () => {
  const goods = (upPid: number, tid: number, num: number) =>
    new BusinessValue({ upPid, res: new ResourceValue({ bid: 6, id: 12080, tid, num }) });
  DataManager.businessInfo = new BusinessInfoResponse({ cnum: 4 });
  DataManager.transaction = new BusinessBuyInfoResponse({ values: [goods(1, 0, 3), goods(2, 0, 3)] });
  model.businessBuyCallback(accepted, new BusinessBuyRequest({ pid: 1, num: 3 }));
  model.businessBuyCallback(accepted, new BusinessBuyRequest({ pid: 2, num: 1 }));
  expect(DataManager.transaction.values.map((it) => [it.upPid, it.res?.num])).toEqual([[2, 2]]);
  expect(DataManager.businessInfo.cnum).toBe(2);

  const shop = new BusinessSellInfoResponse({ upValues: [goods(0, 31, 5)] });
  DataManager.businessSell = shop;
  const numbers = () => [shop.upValues, shop.sellValues].map((list) => list.map((it) => [it.res?.tid, it.res?.num]));
  const listed = (orders: bigint) => new ActionResult({ result: true, orders, coldTime: 9n });
  const sell = (num: number) => new BusinessSellUpRequest({ bid: 6, id: 12080, tid: 31, num, buyGold: 20 });
  model.businessSellUpCallback(listed(71n), sell(2));
  expect(numbers()).toEqual([[[31, 3]], [[31, 2]]]);
  model.businessSellUpCallback(listed(72n), sell(3));
  expect(numbers()).toEqual([
    [],
    [
      [31, 2],
      [31, 3],
    ],
  ]);
  model.businessSellDownCallback(listed(44n), new BusinessSellDownRequest({ pid: 72 }));
  expect(numbers()).toEqual([[[44, 3]], [[31, 2]]]);

  model.setPrices(50, 100, 25, 2);
  model.setPrices(0, 0, 0, 0);
  expect(model).toMatchObject({ glod: 0, goldTop: 0, goldButt: 0, goldDese: 0 });
});

test("screens are outdated by the server's new hour, and after a battle by the level that it has brought", () => {
  vi.spyOn(connectionState, "now", "get").mockReturnValue("playing");
  const after = (seconds: number) => {
    noteServerTime(seconds);
    model.checkFreshness();
    return told("pricesOutdated", "outdated").map(([event]) => event);
  };
  after(36_000 - 3);
  expect(after(36_000 - 2)).toEqual([]);
  expect(after(36_000)).toEqual(["pricesOutdated", "outdated"]);
  const battle = vi.spyOn(model, "isBattle", "get").mockReturnValue(true);
  DataManager.userValue.level++;
  expect(after(36_001)).toEqual([]);
  battle.mockReturnValue(false);
  expect([after(36_002), after(36_003)]).toEqual([["pricesOutdated", "outdated"], []]);
});
