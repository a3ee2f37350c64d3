import { hooks } from "@com/config/hooks.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot, redSlotCount } from "@com/data/RedSlot.ts";
import { core } from "@com/server/operations/core.ts";
import { SocketConnection } from "@com/server/SocketConnection.ts";
import type { Message } from "@com/server/wire/index.ts";
import { allTables } from "@content/tables/index.ts";
import { PushPlayerBattleNumResponse } from "@generated/proto/com/data/vo/battle.ts";
import { DirectValue } from "@generated/proto/com/data/vo/direct.ts";
import { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { PushGuideResponse } from "@generated/proto/com/data/vo/guide.ts";
import { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { PushMarqueeInfo } from "@generated/proto/com/data/vo/player.ts";
import * as pushes from "@generated/proto/com/data/vo/push.ts";
import { PushPlayerExtResponse, PushPlayerExtValue } from "@generated/proto/com/data/vo/red.ts";
import { tick } from "@practice/clock.ts";
import { guilds } from "@practice/guilds.ts";
import { computeHero } from "@practice/heroes.ts";
import { type Practice, startPractice } from "@practice/index.ts";
import { neighbours } from "@practice/neighbours.ts";
import type { Player } from "@practice/player.ts";
import { enterGame } from "@practice/testClient.ts";
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { GlobalModel } from "../GlobalModel.ts";
import { BattleType } from "./battles.ts";
import type { GlobalEvents } from "./events.ts";

// `GlobalModel` against the practice server: the requests that it sends, and the state that it holds afterwards.

for (const [name, table] of Object.entries(allTables())) DataManager.addJson(name, table);

let practice: Practice;
let player: Player;
let model: GlobalModel;
let players = 0;
const { userValue } = DataManager;

/** The arguments of the next event of a kind. */
const next = <Type extends keyof GlobalEvents>(type: Type): Promise<GlobalEvents[Type]> =>
  new Promise((told) => model.subscribe(type, (...data) => told(data as GlobalEvents[Type])));

/** Sends a request and waits until the server has accepted it. */
async function after<Type extends keyof GlobalEvents>(type: Type, ask: () => void): Promise<GlobalEvents[Type]> {
  const told = next(type);
  ask();
  return told;
}

/** Sends a request that the server refuses, and returns the code. */
async function refusalOf(ask: () => void): Promise<string> {
  vi.mocked(hooks.notice).mockClear();
  ask();
  await vi.waitFor(() => expect(hooks.notice).toHaveBeenCalled());
  return vi.mocked(hooks.notice).mock.calls[0]![0];
}

beforeAll(async () => {
  practice = await startPractice();
});
afterAll(() => practice.close());

beforeEach(async () => {
  Object.assign(hooks, { notice: vi.fn(), alert: vi.fn(), rewards: vi.fn(), power: vi.fn(), busy: vi.fn() });
  player = await enterGame(practice, `主公${++players}`);
  model = new GlobalModel();
  model.initialize();
  await after("EnterGameRequestCompleteEvent", () => model.DoInitializeData());
});
afterEach(() => {
  vi.restoreAllMocks();
  model.destroy();
  SocketConnection.instance.disconnect();
});

test("all twelve lists are held, and pushes keep what is owned as the server has it", async () => {
  const held = (): object[] => {
    const { Heros, Equips, Directs, HaloTeams, Stone, FragmentItems, CatchItems, FoodItems } = DataManager;
    return [Heros, Equips, Directs, HaloTeams, Stone, FragmentItems, CatchItems, FoodItems].map((it) => it!);
  };
  const owned = () => Object.values(player.own).map((it) => it.all);
  expect(held()).toEqual(owned());
  expect([DataManager.HeroTeams.length, DataManager.guide?.values.length]).toEqual([2, expect.any(Number)]);
  expect([DataManager.PuList?.length, DataManager.taskInfo?.values.length]).toEqual([38, 19]);

  const goods = "7,10001,2|1,4011,2|6,12071,9|12,8012,2|14,5111,1|13,4101,3|17,202301,4|18,30001,5";
  player.give(goods.replace("14,5111,1|", ""));
  player.update();
  await vi.waitFor(() => expect(held()).toEqual(owned()));
  player.own.heroes.all[0].heroValue!.speed = 7;
  player.own.halos.remove(player.own.halos.all[0]);
  player.pay("1,4011,1|6,12071,4|13,4101,3|18,30001,5");
  player.update();
  await vi.waitFor(() => expect(held()).toEqual(owned()));
  expect(DataManager.FoodItems).toEqual([]);
});

test("pushes that make no sense change nothing", async () => {
  player.give("6,12071,9|1,4011,1");
  player.update();
  // Otherwise dots might light a second later, in the middle of the test.
  tick(practice.world);
  await vi.waitFor(() => expect(DataManager.getDirectByIdNum(12071)).toBe(9));
  const held = () => {
    const { Heros, Equips, Directs, Stone, guide, taskInfo } = DataManager;
    const lists = [Heros, Equips, Directs, Stone, guide!.values, taskInfo!.values] as Message[][];
    return [{ ...userValue, ext_icon: [...userValue.ext_icon] }, lists.map((list) => list.map((it) => it.toBytes()))];
  };
  const before = held();
  const numbers = { id: "7", accountId: "8", privateKey: "9", ext_icon: "1", toString: "2", gold: "much", level: "" };
  const pushResourceList = Object.entries(numbers).map(
    ([type, value]) => new pushes.PushResourceValue({ type, value }),
  );
  player.push(core.pushResources, new pushes.PushResourceResponse({ pushResourceList }));
  player.push(core.pushResources, new pushes.PushResourceResponse());
  player.push(core.pushHero, new pushes.PushHeroResponse({ heroList: [new HeroInfo({ num: 1 }), new HeroInfo()] }));
  player.push(core.pushEquip, new pushes.PushEquipResponse({ equipList: [new EquipValue({ pid: 99, num: 0 })] }));
  player.push(
    core.pushDirect,
    new pushes.PushDirectResponse({ directList: [new DirectValue({ itemId: 5, num: -3 })] }),
  );
  player.push(core.pushCombat, new PushPlayerBattleNumResponse({ battleNum: "strong" }));
  const redDots = [-1, redSlotCount, 1e9].map(
    (order) => new PushPlayerExtValue({ order, state: 1, value: 777, extra: 2 }),
  );
  player.push(core.pushRed, new PushPlayerExtResponse({ values: redDots }));
  player.push(core.pushGuide, new PushGuideResponse({ step: 5, state: 2 }));
  for (const type of [2, 3, 4, 5, 9]) {
    player.push(core.pushFamilyApp, new pushes.PushFamilyApplyResponse({ type, familyId: 3, place: 1 }));
  }
  vi.spyOn(console, "error").mockImplementation(() => {});
  practice.faults.plan({ kind: "garble", on: "58-4" }, { kind: "short", on: "58-5" });
  player.push(core.pushEquip, new pushes.PushEquipResponse({ equipList: player.own.equips.all }));
  player.push(core.pushHero, new pushes.PushHeroResponse({ heroList: player.own.heroes.all }));
  await after("pushBoardRess", () => player.push(core.pushMarquee, new PushMarqueeInfo({ content: "完" })));
  expect(held()).toEqual(before);
});

test("a purchase is delivered and counted, and without silver nothing is sold", async () => {
  await after("getShopInfoSuccessEvent", () => model.doGetShop());
  const left = userValue.silver - 20_000;
  const item = () => model.shopInfo!.find((it) => it.type === 4)!.items.find((it) => it.id === 3152);
  const [rewards] = await after("getBuyShopSuccess", () => model.doGetBuyShop(3152, 1, 4));
  expect([rewards[0].num, item()?.bnum, userValue.silver]).toEqual([200, 1, left]);
  expect(DataManager.getDirectByIdNum(12071)).toBe(200);
  expect(await refusalOf(() => model.doGetBuyShop(3152, 1, 4))).toBe("9_99901");
  expect([item()?.bnum, DataManager.getDirectByIdNum(12071)]).toEqual([1, 200]);

  await after("getShopSliverSuccess", () => model.doGetShopSilver());
  const [bought, times] = await after("buyglod", () => model.doGetBuyShopSilver(2));
  expect([userValue.silver, userValue.gold, times]).toEqual([left + bought[0].num, 1980, 4]);
});

test("tasks, guides and an officer's goals are rewarded once, and a promotion needs them all", async () => {
  player.record.level = 5;
  const task = () => DataManager.taskInfo!.values.find((it) => it.id === 19)!;
  await after("getBuyShopSliverSuccess", () => model.doGetBuyShopSilver(1));
  // The red dot's push tells it.
  expect([task().state, userValue.ext_icon[RedSlot.DailyTasks]]).toEqual([ClaimState.Ready, 1]);
  await after("GachievementGetUpSuccessEvent", () => model.doAchievementGet(19));
  expect([task().state, DataManager.taskInfo!.active]).toEqual([ClaimState.Claimed, 5]);
  expect(await refusalOf(() => model.doAchievementGet(2))).toBe("mission_mrrwlq");
  // Its answer was lost.
  task().state = ClaimState.Ready;
  await after("GmissionUpSuccessEvent", () => model.doAchievementGet(19));
  expect(task().state).toBe(ClaimState.Claimed);

  const guide = () => DataManager.guide!.values.find((it) => it.id === 13801)?.state;
  // The server may list a guide only once it has begun.
  DataManager.guide!.values = DataManager.guide!.values.filter((it) => it.id !== 13801);
  await after("GetGuideInfoTuisong", () => model.doGuiComplete(13801));
  expect(guide()).toBe(ClaimState.Ready);
  await after("GetGuideRewardSuccess", () => model.doGuideReward(13801));
  await after("GetGuideInfoTuisong", () => model.doGuiComplete(13801));
  expect(guide()).toBe(ClaimState.Claimed);

  for (const deed of ["reachFloor", "summonHero", "levelHero"] as const) player.deeds.report(deed, 3);
  await after("TownTaskSuccessEvent", () => model.doGetTarget(1));
  await after("TownTaskRewardSuccessEvent", () => model.doGetTargetReward(model.targetArr[0].id));
  expect(model.targetArr.map((it) => it.state)).toEqual([2, 1, 1, 1]);
  await after("getUpgradeBuildSuccessEvent", () => model.doGetUpgradeBuild(1, 0));
  expect(await refusalOf(() => model.doGetUpgradeBuild(1, 0))).toBe("target_incomplete");
});

test("one payment runs at a time, and brings its gifts once", async () => {
  const [id, , gold] = await after("monthlyBuyCard", () => {
    model.doRecharge("com.ubo.1", 6, 0);
    // One payment at a time, even for another offer.
    model.doRecharge("com.ubo.2", 30, 0);
  });
  expect([id, gold, userValue.gold, userValue.pay_money]).toEqual(["com.ubo.1", 1200, 3200, ["com.ubo.1"]]);
  await vi.waitFor(() => expect(userValue).toMatchObject({ haspay: 600, vip: 1 }));

  await after("SuperFirstRechargeUpSuccessEvent", () => model.doSuperFirstRecharge());
  expect(model.superFirstrecharge?.mores[0].values.map((it) => it.state)).toEqual([1, 0, 0]);
  const [rewards] = await after("SuperFirstRechargeRewardUpSuccessEvent", () => model.doSuperFirstRechargeReward(1, 1));
  expect(rewards.length).toBeGreaterThan(0);
  expect(await refusalOf(() => model.doSuperFirstRechargeReward(1, 1))).toBe("shop_notreceive");

  await after("OnlineRewardsUpSuccessEvent", () => model.doOnlineRewards());
  expect(model.onlineRewardsInfo).toMatchObject({ ctime: 60, rewards: expect.stringContaining("|") });
  player.record.level = 31;
  await after("UpgradeGiftSuccessEvent", () => model.doActUpgradeGift(userValue.id, 1));
  expect(model.upgradeGiftInfoResponse?.values.map((it) => it.giftId)).toEqual([1]);
  await after("IncreaseGiftSuccessEvent", () => model.doGetIncreaseGift());
  const [, , , params, goods] = await after("monthlyBuyCard", () =>
    model.doRecharge("com.ubo.7", 1, DataManager.increaseGift),
  );
  expect([params, goods]).toEqual([7301, expect.stringMatching(/^9,99902,150\|/)]);
  await after("getCreatGiftSuccessEvent", () => model.doCreatGift());
});

test("a name that is taken stays with its owner; other players are seen, befriended and joined in a guild", async () => {
  await after("PersonalPlayerEvent", () => model.doPlayerName("新名字", 0, 0));
  expect([userValue.nickname, player.record.nickname, userValue.gold]).toEqual(["新名字", "新名字", 2000]);
  // Only a recommender's number promises anything.
  expect(DataManager.ifRecommendNumber).toBe(0);
  expect(await refusalOf(() => model.doPlayerName(neighbours(practice.world)[3].record.nickname!, 0, 0))).toBe("1_1_2");
  expect(userValue.nickname).toBe("新名字");

  const { id } = neighbours(practice.world)[5];
  await after("GetCheckPlayerSimpleSuccessEvent", () => model.doCheckPlayerSimple(id));
  expect(model.playerSimple?.role?.id).toBe(id);
  await after("LeaderboardGet", () => model.doCheckInfo(id));
  expect(DataManager.Leaderboard?.[0].equipValue).toHaveLength(6);
  const answer = next("getFriendApplyUpSuccessEvent");
  await after("addfriend", () => model.doGetFriendAdd(id));
  practice.world.ahead += 3000;
  tick(practice.world);
  expect((await answer)[0]).toMatchObject({ type: 1 });
  await after("getChatRecordSuccess", () => model.doGetChatRecord(1));
  expect(model.chatRecord!.length).toBeGreaterThan(0);

  const [open, picky] = guilds(practice.world).map((it) => it.id);
  expect(await after("GunionApplyEvent", () => model.doApply(picky, 1))).toEqual([picky, 2]);
  model.doApply(open, 1);
  await vi.waitFor(() => expect(userValue.family_id).toBe(open));
});

test("world map: a wild hero is beaten and won over, a town besieged", async () => {
  const [{ heroValue }] = player.own.heroes.all;
  computeHero(Object.assign(heroValue!, { level: 5000 }));
  player.give("17,202304,9|9,99901,10000");
  player.update();
  const cpid = `${heroValue!.pid},1`;
  await after("UpdateMapNearInfo", () => model.doMapNearInfo(1));
  const things = [...DataManager.MapMarkers.get(1)!.values()].map((it) => it.info);
  const [wild] = things;

  /** As the battle module does when the battle has come and was watched. */
  const watch = (type: number) => {
    model.dispatchEvent("battleStart", "key", type);
    model.dispatchEvent("battleFinish", true, "key");
  };
  model.doCatchFightMonster(cpid, wild.id, wild.pid);
  await vi.waitFor(() => expect(model.awaitedFight).not.toBeNull());
  watch(BattleType.Catch);
  expect(wild.desc).toBe("catch");
  const heroes = DataManager.Heros!.length;
  for (let flag: number | null = 0; flag !== 1; )
    [flag] = await after("CatchMonsterInfo", () => model.doCatchMonster(wild.pid, 202304, wild.id));
  expect([DataManager.Heros!.length, DataManager.getMapMarkerByIdNoLevel(wild.id)]).toEqual([heroes + 1, null]);
  expect(await refusalOf(() => model.doNpcFight(cpid, wild.id, wild.pid))).toBe("55_2_1");

  const { id, pid, type } = things.find((it) => it.type === 7001)!;
  await after("GetTownInfoEvent", () => model.doTownInfo(pid, type));
  model.doTwonSiege(pid, type, cpid, id);
  await vi.waitFor(() => expect(hooks.alert).toHaveBeenCalled());
  expect([DataManager.getMapBattleNum("remainSiegeNum"), DataManager.getMapBattleNum("fightingNum")]).toEqual([2, 1]);
});

test("market: goods go to the own shop and back, and are bought from neighbours", async () => {
  player.give("6,12080,5|9,99901,3000000|9,99902,100000");
  player.update();
  model.doBusinessInfo();
  await vi.waitFor(() => expect(DataManager.businessInfo).toMatchObject({ isOpen: 0, cnum: 10 }));
  await after("GtransactionInfoSu", () => model.doSellOpen());
  await after("GtransactionInfoSu", () => model.doBusinessSellInfo());
  const { upNum } = DataManager.businessSell!;
  await after("GtransactionOpenGzSu", () => model.doOpenGz());
  expect(DataManager.businessSell!.upNum).toBe(upNum + 1);
  const { tid } = DataManager.businessSell!.upValues.find((it) => it.res?.id === 12080)!.res!;
  const [price] = await after("TransferData", () => model.doBusGlod(12080));
  await after("GtransactionSellUpSu", () => model.doBusSellUp(6, 12080, tid, 5, price, 0));
  const [listing] = DataManager.businessSell!.sellValues;
  expect([listing.res?.num, DataManager.getDirectByIdNum(12080)]).toEqual([5, 0]);
  expect(await refusalOf(() => model.doBusSellUp(6, 12080, tid, 5, price, 0))).toBe("28_5_1");
  await after("GtransactionSellDOWNSu", () => model.doBusSellDown(listing.upPid));
  expect(DataManager.getDirectByIdNum(12080)).toBe(5);

  const { id } = neighbours(practice.world)[0];
  await after("GtransactionInfoSu", () => model.doTransaction(id, 0, ""));
  const offers = DataManager.transaction!.values;
  const offer = offers.find((it) => it.res!.num === 1)!;
  const mail = next("GetMailPushSuccessEvent");
  await after("GtransactionBuySi", () => model.doBusinessBuy(offer.upPid, 1, offer.buyGold));
  await mail;
  expect(DataManager.transaction!.values).toHaveLength(offers.length - 1);
  await after("GtransactionBuyNo", () => model.doBusinessBuy(offer.upPid, 1, offer.buyGold));
});
