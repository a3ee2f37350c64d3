import type { ModuleName } from "@com/manager/ModuleName.ts";
import * as operations from "@com/server/operations/index.ts";
import { stage } from "@engine";
import { game } from "@test/game.ts";
import type { Address } from "@test/payments.ts";
import { beforeAll, expect, test } from "vitest";

// A screen is opened for the first time, and what it asks for is refused once, or its answer is lost twice. It is whole
// when the player opens it again.

const { core } = operations;
const module = (name: ModuleName, request: Address) => [name, request, () => game.open(name)] as const;

const screens: readonly (readonly [name: string, Address, open: () => Promise<void>])[] = [
  module("Fitness", operations.fitness.fitness),
  module("Halo", operations.halo.getHalo),
  module("Temperament", operations.temperament.temperament),
  ["TargetShowView", core.doGetTarget, () => game.open("TargetShowView")],
  module("Arena", operations.arena.arena),
  module("Boss", operations.boss.getBossInfo),
  module("ChampionGame", operations.championGame.FullChampionshipInfoReq),
  module("CheckIn", operations.checkIn.checkIn),
  module("CrossServiceArena", operations.crossServiceArena.getCrossServiceArena),
  module("DailyTreasure", operations.dailyTreasure.dailytreasure),
  module("Explore", operations.explore.explore),
  module("Friend", operations.friend.getFriend),
  module("Gashapon", operations.gashapon.getGashapon),
  module("Handbook", operations.handbook.getHandbook),
  module("Leaderboard", operations.leaderboard.Rankl),
  module("Mail", operations.mail.mail),
  module("Mine", operations.mine.getMine),
  module("Mission", operations.mission.achievementInfo),
  module("MysteriousShop", operations.mysteriousShop.MysteriousShopInfoReq),
  module("Pass", operations.pass.battlePassInfoReq),
  module("PuList", operations.puList.accLevelGift),
  module("RankMatch", operations.rankMatch.rankMatchInfo),
  module("SevenDayCarnival", operations.sevenDay.accSevenCarnival),
  module("SevenDayCompetition", operations.competition.accSevenConTestInfo),
  module("TrialTower", operations.trialTower.trialTower),
  module("Union", operations.union.unionInfoReq),
  ["FormationSelectPopup", core.doGetAssistUpdate, () => game.open("FormationSelectPopup")],
  ["OnlineRewardsPopup", core.doOnlineRewards, () => game.open("OnlineRewardsPopup")],
  ["SilverTreasurePopup", core.doGetShopSilver, () => game.open("SilverTreasurePopup")],
  ["SuperFirstRechargePopup", core.doSuperFirstRecharge, () => game.open("SuperFirstRechargePopup")],
  ["TransactionSellPopup", core.doBusinessSellInfo, () => game.open("TransactionSellPopup")],
  ["WorldFalsePopup", core.doMapNearInfo, () => game.open("WorldFalsePopup")],
];

beforeAll(() => game.enter({ veteran: true }));

test.each(screens.map((it, i) => [...it, i] as const))("%s", async (_, { dest, cmd }, open, i) => {
  const isLost = i % 2 === 0;
  await game.closeAll();
  await game.disturb({ on: `${dest}-${cmd}`, ...(isLost ? { kind: "lose", times: 2 } : { kind: "refuse" }) });
  void open();
  await game.pass(isLost ? 45_000 : 10_000);
  await game.closeAll();
  const sent = game.sent({ dest, cmd });
  stage.acted();
  await open();
  await game.pass(5000);
  expect(game.sent({ dest, cmd })).toBeGreaterThan(sent);
  expect(await game.outdated(open)).toEqual([]);
});
