import { championGame, core } from "@com/server/operations/index.ts";
import { MINUTE_MS } from "@com/utils/durations.ts";
import {
  getPromotionInfoRequest,
  pinnacleBettingRequest,
  pinnacleScheduleInfoRequest,
} from "@generated/proto/com/modules/championGame/data/vo.ts";
import { expect, test } from "vitest";
import { archive } from "../../battles.ts";
import { tick } from "../../clock.ts";
import { mailbox } from "../../mails.ts";
import { testPlayer } from "../../testPlayer.ts";
import { TEST_START } from "../../testTime.ts";
import { World } from "../../world.ts";
import { formation } from "../formation.ts";
import { skipPhases } from "./calendar.ts";
import { winningSide } from "./guesses.ts";
import { phases } from "./Season.ts";

function contestant(world = new World()) {
  const it = testPlayer(world);
  it.player.record.level = 60;
  formation(it.player).setLineup(1, it.player.own.heroes.add(10001));
  return {
    ...it,
    schedule: () =>
      it.ask(championGame.FullChampionshipDetailReq, new pinnacleScheduleInfoRequest({ type: 1 })).scheduleInfo,
  };
}

test("a stake must be covered and in time, and a lost one is gone", () => {
  const { player, ask } = contestant();
  skipPhases(player, 5);
  const guess = () => ask(championGame.FullChampionshipMeetHeroUpReq);
  const { atkInfo, defInfo } = guess().guessInfo!;
  const playerId = (winningSide(player) === 1 ? defInfo : atkInfo)!.characterId;
  const bet = (betNum: number) =>
    ask(championGame.PinnacleBettingReq, new pinnacleBettingRequest({ playerId, betNum })).msg;
  expect([bet(1001), bet(0), bet(-5), bet(400), bet(1)]).toEqual(["41_7_1", "41_7_1", "41_7_1", "", "champion_hasbet"]);
  skipPhases(player);
  expect([bet(1), guess().guessCurrency]).toEqual(["champion_betclosed", 600]);
});

test("a season is played without a battle until one is looked at, and its results agree", () => {
  const { player, ask, pushed, schedule } = contestant();
  skipPhases(player, phases.length - 1);
  const latecomer = contestant(player.world);
  expect(latecomer.schedule()).toEqual([]);
  const group = new getPromotionInfoRequest({ curStage: 3, ranking: 8, divisionId: 1, groupId: 1 });
  const final = ask(championGame.getPromotionInfoReq, group).sessionInfo.find((it) => it.sessionNo === 7)!;
  expect(ask(championGame.PinnacleRrenkReq).rankInfo[0].characterId).toBe(final.winId);
  expect(archive(player.world).count).toBe(0);

  const { winId, pinnacleBattleInfo, atkInfo } = ask(championGame.FullChampionshipMeetHeroUpReq).guessInfo!;
  expect([winId, pinnacleBattleInfo.at(-1)!.isWin]).toEqual([final.winId, final.winId]);
  for (const { battlekey, isWin } of pinnacleBattleInfo) {
    expect(archive(player.world).battles.get(battlekey!)!.outcome.isWin).toBe(isWin === atkInfo!.characterId);
  }

  skipPhases(player);
  const { rank } = ask(championGame.PinnacleRrenkReq).mineInfo!;
  expect(pushed(core.pushPinnacleSett)).toMatchObject([{ rank, matchNum: schedule().length }]);
  expect(latecomer.pushed(core.pushPinnacleSett)).toEqual([]);
  skipPhases(player, 2);
  expect(latecomer.schedule()).toHaveLength(1);
});

test("each visit brings one season and its prize, also to who comes too late for the running one", () => {
  const early = contestant(new World(() => TEST_START));
  const { world } = early.player;
  const pass = (count: number) => {
    for (let i = 0; i < count; i++) {
      world.ahead += MINUTE_MS;
      tick(world);
    }
  };
  early.schedule();
  pass(10);
  const late = contestant(world);
  late.schedule();
  pass(4 * phases.length);
  const seasons = [early, late].map((it) => mailbox(it.player).map(({ text }) => text!.slice(0, 5)));
  expect(seasons).toEqual([["您在第1赛"], ["您在第2赛"]]);
});
