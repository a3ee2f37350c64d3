import { FirstFlag } from "@com/data/UserValue.ts";
import { core, mission, puList } from "@com/server/operations/index.ts";
import { DAY_MS, DAY_SECONDS, HOUR_MS, HOUR_SECONDS } from "@com/utils/durations.ts";
import { vipGoods } from "@content/tables/vip.ts";
import { GuideCompleteRequest, GuideRewardRequest } from "@generated/proto/com/data/vo/guide.ts";
import { TaskNormalGetRequest } from "@generated/proto/com/data/vo/mission.ts";
import {
  GetOfficerTaskRewRequest,
  TownTaskInfoRequest,
  UpgradeBuildRequest,
} from "@generated/proto/com/data/vo/player.ts";
import * as activity from "@generated/proto/com/data/vo/pulist.ts";
import { RechargeRequest } from "@generated/proto/com/data/vo/recharge.ts";
import { ShopBuyRequest, ShopSilverGetRequest } from "@generated/proto/com/data/vo/shop.ts";
import { TaskActiveGetRequest } from "@generated/proto/com/modules/mission/data/vo.ts";
import { AccChargeGiftInInfoRequest } from "@generated/proto/com/modules/puList/data/vo.ts";
import { expect, test } from "vitest";
import { row } from "../tables.ts";
import { type TestPlayer, testPlayer } from "../testPlayer.ts";

const GOLD = 99902;

const pay = ({ ask }: TestPlayer, chargeId: string, params = 0, pid = 0) =>
  ask(core.doRecharge, new RechargeRequest({ chargeId, money: row("JsonCharge", chargeId)!.price, params, pid }));

test("shops take the price, keep their limits and sell to VIPs what is theirs", () => {
  const game = testPlayer();
  const { player, ask } = game;
  player.give(`9,${GOLD},10000|9,99901,100000`);
  const buy = (id: number, type: number, num = 1) => {
    const { actionResult, bnum } = ask(core.doGetBuyShop, new ShopBuyRequest({ id, type, num }));
    return actionResult.msg || bnum;
  };
  expect([buy(3001, 1, 3), player.countOf(6, 12082), player.countOf(9, GOLD)]).toEqual([3, 3, 9700]);
  expect([buy(3001, 2), buy(3001, 1, 0), buy(1, 1)]).toEqual(["56_2_1", "56_2_1", "56_2_1"]);
  expect([buy(3152, 4, 6), buy(3152, 4, 4), buy(3152, 4, 2), buy(3152, 4)]).toEqual(["56_2_3", 4, "56_2_3", 5]);
  expect(buy(vipGoods(1), 11)).toBe("56_2_2_1");
  pay(game, "com.ubo.1");
  expect([buy(vipGoods(1), 11), buy(vipGoods(1), 11)]).toEqual([1, "56_2_3"]);
  player.world.ahead += DAY_MS;
  const shops = ask(core.doGetShop).values;
  const bought = shops.flatMap((it) => it.items).filter((it) => it.bnum > 0);
  expect(bought.map((it) => it.id)).toEqual([3001, vipGoods(1)]);
});

test("silver: free after a while, for gold within the VIP's limit", () => {
  const { player, ask } = testPlayer();
  const buy = (id: number) => ask(core.doGetBuyShopSilver, new ShopSilverGetRequest({ id })).actionResult.msg;
  expect([buy(1), buy(1), buy(2), buy(3)]).toEqual(["", "shop_notreceive", "9_99902", "56_2_2_3"]);
  expect(ask(core.doGetShopSilver).values).toMatchObject([
    { state: 0, ctime: 4 * HOUR_SECONDS },
    { state: 1, buyNum: 0 },
    {},
  ]);
  player.world.ahead += 4 * HOUR_MS;
  expect(buy(1)).toBe("");
  player.give(`9,${GOLD},1000`);
  expect(Array.from({ length: 6 }, () => buy(2))).toEqual(["", "", "", "", "", "shop_nonetimes"]);
});

test("daily tasks are done by deeds, open chests, and begin anew the next day", () => {
  const { player, ask, pushed } = testPlayer();
  player.record.level = 25;
  const claim = (id: number) => ask(core.doAchievementGet, new TaskNormalGetRequest({ id }));
  const stateOf = (id: number) => ask(core.doMission).values.find((it) => it.id === id);
  ask(core.doGetBuyShopSilver, new ShopSilverGetRequest({ id: 1 }));
  expect(pushed(core.pushRed).flatMap((it) => it.values)).toMatchObject([{ order: 12, state: 1, value: 19, extra: 1 }]);
  expect([claim(1).actionResult.msg, claim(19).active, claim(19).actionResult.msg]).toEqual([
    "mission_mrrwlq",
    5,
    "mission_mrrwlq",
  ]);
  player.deeds.report("login");
  player.deeds.report("winFloor", 7);
  player.deeds.report("strengthen", 3);
  player.deeds.report("mopUp");
  expect(stateOf(6)).toMatchObject({ state: 0, pro: 3 });
  expect(claim(0).active).toBe(35);
  const chest = (id: number) => ask(mission.taskNormalGet, new TaskActiveGetRequest({ id })).actionResult.msg;
  expect([chest(35), chest(35), chest(60), chest(7)]).toEqual([
    "",
    "mission_mrrwlq",
    "mission_mrrwlq",
    "mission_mrrwlq",
  ]);
  player.world.ahead += DAY_MS;
  expect(ask(core.doMission)).toMatchObject({ active: 0 });
  expect(stateOf(2)).toMatchObject({ state: 0, pro: 0 });
  // Achievements count all days together.
  player.deeds.report("summonHero", 12);
  const summons = ask(mission.achievementInfo).values.find((it) => it.id === 5);
  expect(summons).toMatchObject({ num: 1, state: 1 });
});

test("guides and officer ranks reward what was done, once", () => {
  const { player, ask, pushed } = testPlayer();
  const claim = (step: number) => ask(core.doGuideReward, new GuideRewardRequest({ step })).actionResult.msg;
  const report = (step: number) => ask(core.doGuiComplete, new GuideCompleteRequest({ step })).result;
  expect([report(10101), claim(13801), report(13801), claim(13801), claim(13801)]).toEqual([
    false,
    "53_8_1",
    true,
    "",
    "53_8_1",
  ]);
  expect(pushed(core.pushGuide)).toMatchObject([{ step: 13801, state: 1 }]);

  const promote = () => ask(core.doGetUpgradeBuild, new UpgradeBuildRequest({ buildType: 1 })).actionResult.result;
  const goals = () =>
    ask(core.doGetTarget, new TownTaskInfoRequest({ level: player.record.officerLevel })).taskValue.map(
      (it) => it.state,
    );
  player.record.level = 5;
  for (const deed of ["reachFloor", "summonHero", "levelHero"] as const) player.deeds.report(deed, 3);
  expect(goals()).toEqual([1, 1, 1, 1]);
  const reward = () => ask(core.doGetTargetReward, new GetOfficerTaskRewRequest({ fieldId: 11 })).values.length;
  expect([reward(), reward(), goals()]).toEqual([2, 0, [2, 1, 1, 1]]);
  expect([promote(), promote(), player.record.officerLevel]).toEqual([true, false, 2]);
});

test("a payment brings gold, a VIP level, or the gift that it was for", () => {
  const game = testPlayer();
  const { player, ask } = game;
  player.record.level = 12;
  player.record.extFirst = new Array(10).fill(1);
  const first = pay(game, "com.ubo.2");
  const again = pay(game, "com.ubo.2");
  expect([first.gold, again.gold, player.countOf(9, GOLD)]).toEqual([6000, 3300, 9300]);
  expect(player.record).toMatchObject({ haspay: 6000, vipLv: 2, payMoney: ["com.ubo.2"] });

  const list = ask(core.doGetPuList).values;
  const triple = (kind: number) => {
    const { pid, activityId, isTotal } = list.find((it) => it.activityId === kind)!;
    return { pid, activityId, isTotal };
  };
  const tiers = () =>
    ask(core.doSuperFirstRecharge, new activity.AccSuperFirstPayInfoRequest(triple(1070))).mores.map((it) =>
      it.values.map(({ state }) => state),
    );
  const claim = (id: number, day: number) =>
    ask(core.doSuperFirstRechargeReward, new activity.AccSuperFirstPayGetRequest({ ...triple(1070), id, day }))
      .actionResult.msg;
  expect([claim(1, 1), claim(1, 1), claim(1, 2), claim(3, 1), claim(9, 1)]).toEqual([
    "",
    ...new Array(4).fill("shop_notreceive"),
  ]);
  player.world.ahead += DAY_MS;
  expect(tiers()).toEqual([
    [2, 1, 0],
    [1, 1, 0],
    [0, 0, 0],
  ]);

  const packages = () => ask(puList.StraightpackGet, new AccChargeGiftInInfoRequest(triple(1067))).values;
  const [{ chargeId, rewards, needNum }] = packages();
  expect(pay(game, chargeId!, needNum, triple(1067).pid)).toMatchObject({ gold: 0, rewards });
  expect(packages().map((it) => it.state)).toEqual([2, 0, 0]);
  expect(player.countOf(6, 20001)).toBeGreaterThanOrEqual(needNum);

  const stage = () => ask(core.doGetIncreaseGift).stageId;
  expect([stage(), pay(game, "com.ubo.7", 7301).rewards !== "", stage()]).toEqual([7301, true, 7302]);

  const offers = () => ask(core.doGetUpgradeGift).values.map(({ giftId, actTime }) => [giftId, actTime]);
  expect(offers()).toEqual([]);
  player.record.level = 31;
  ask(core.doActUpgradeGift, new activity.ActUpgradeGiftRequest({ characterId: player.id, type: 1 }));
  expect(offers()).toEqual([[1, DAY_SECONDS]]);
  pay(game, "com.ubo.1", 330301);
  expect(offers()).toEqual([]);

  const created = () => ask(core.doCreatGift).actionResult.msg;
  expect([created(), created(), player.record.extFirst[FirstFlag.CreationGift]]).toEqual(["", "57_10_1", 0]);
});

test("gifts for staying come one after the other", () => {
  const { player, ask } = testPlayer();
  const { pid, activityId, isTotal } = ask(core.doGetPuList).values.find((it) => it.activityId === 1065)!;
  const key = { pid, activityId, isTotal };
  const claim = () => ask(core.doOnlineRewardsRecrive, new activity.AccOnlineRewardGetRequest(key)).actionResult.msg;
  const waits = () => ask(core.doOnlineRewards, new activity.AccOnlineRewardInfoRequest(key)).ctime;
  expect([waits(), claim()]).toEqual([60, "shop_notreceive"]);
  player.world.ahead += 60_000;
  expect([waits(), claim(), waits()]).toEqual([0, "", 300]);
});
