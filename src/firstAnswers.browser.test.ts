/*
 * Runs the same two rounds for each screen in a table, which pairs the screen with the request to
 * spoil and the way to open it. In the first round one answer is lost, and the screen left open
 * must come right unaided. In the second two answers fail, everything is closed, and a new opening
 * must send the request again. Both rounds end by expecting no differences from game.outdated. The
 * game is entered once for the whole table, so each round begins by closing what is open.
 */
import type { ModuleName } from "@com/manager/ModuleName.ts";
import * as operations from "@com/server/operations/index.ts";
import { stage } from "@engine";
import type { Fault } from "@practice/faults.ts";
import { game } from "@test/game.ts";
import type { Address } from "@test/payments.ts";
import { beforeAll, expect, test } from "vitest";

// A screen is opened, and the answer to what it asks for is lost: it asks again by itself. If it gets no good answer then,
// either, it is whole when the player opens it again.

const { core } = operations;
/**
 * The name is both the title of the test and what is opened. The tuple must stay in this order,
 * since the test takes it apart by position.
 */
const module = (name: ModuleName, request: Address) => [name, request, () => game.open(name)] as const;

/**
 * The place in the table counts: its index picks the fault of the second round, so a row put in
 * between swaps that fault for the rows after it.
 */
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
  module("Expedition", operations.expedition.getHeroExpedition),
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

/** Opens a screen whose answers suffer the fault, and waits until the game has done what it does about that. */
async function openInVain({ dest, cmd }: Address, open: () => Promise<void>, fault: Omit<Fault, "on">): Promise<void> {
  // A screen still open from the round before would not be opened anew, with the request that the
  // fault is meant for.
  await game.closeAll();
  // Set before the opening, or the first answer could get through unharmed.
  await game.disturb({ on: `${dest}-${cmd}`, ...fault });
  stage.acted();
  // Not awaited, because the opening may hang on the very answer that is lost; the time passed
  // below takes its place.
  void open();
  // Each lost answer gets 20 seconds, so two get 40,000 ms; a refusal comes back by itself and
  // gets 2,000. A fault that loses answers must state its times, or the product is NaN.
  await game.pass(fault.kind === "lose" ? 20_000 * fault.times! : 2000);
}

/** The stamina for expeditions grows by the minute, and others strike the world's boss. */
const differences = async (open: () => Promise<void>) =>
  (await game.outdated(open)).filter((it) => !/ProgressBarNum|BossHp|Blow/.test(it));

// The index goes last, so that the title still takes the name.
test.each(screens.map((it, i) => [...it, i] as const))("%s", async (_, request, open, i) => {
  await openInVain(request, open, { kind: "lose", times: 1 });
  expect(await differences(open)).toEqual([]);

  // Even rows lose both answers, odd ones have them refused: Fitness, at 0, loses them, and Halo,
  // at 1, is refused.
  await openInVain(request, open, { kind: i % 2 ? "refuse" : "lose", times: 2 });
  await game.calm();
  await game.closeAll();
  // Counted after the failed attempts and before the new opening, so that only requests sent from
  // here on can raise it.
  const sent = game.sent(request);
  stage.acted();
  await open();
  await game.pass(2000);
  // A screen that took its failed request for settled would send nothing, and the number would
  // stay the same.
  expect(game.sent(request)).toBeGreaterThan(sent);
  expect(await differences(open)).toEqual([]);
});
