import * as operations from "@com/server/operations/index.ts";
import { DAY_MS } from "@com/utils/durations.ts";
import { people } from "@content/tables/heroes.ts";
import { EquipLevelupRequest } from "@generated/proto/com/data/vo/equip.ts";
import { DayTreasureFightRequest } from "@generated/proto/com/modules/dailyTreasure/data/vo.ts";
import { ExpeditionAccRequest } from "@generated/proto/com/modules/expedition/data/vo.ts";
import { ExploreStartRequest } from "@generated/proto/com/modules/explore/data/vo.ts";
import { GenuineStartRequest } from "@generated/proto/com/modules/halo/data/vo.ts";
import { OreHoleFightRequest, OreHoleInfoRequest } from "@generated/proto/com/modules/mine/data/vo.ts";
import { AccSevenCarnivalInfoRequest } from "@generated/proto/com/modules/sevenDayCarnival/data/vo.ts";
import { AccSevenContestInfoRequest } from "@generated/proto/com/modules/sevenDayCompetition/data/vo.ts";
import { SynthesisBatchRequest } from "@generated/proto/com/modules/synthesis/data/vo.ts";
import { TowerFightRequest } from "@generated/proto/com/modules/trialTower/data/vo.ts";
import { expect, test } from "vitest";
import { tick } from "../clock.ts";
import { mailbox } from "../mails.ts";
import { table } from "../tables.ts";
import { testPlayer } from "../testPlayer.ts";
import { makeVeteran } from "../veteran.ts";
import { offer } from "./expedition.ts";
import { formation } from "./formation.ts";

const { arena, competition, core, crossServiceArena, dailyTreasure, expedition, explore } = operations;
const { halo, mine, rankMatch, sevenDay, synthesis, trialTower } = operations;

function veteran() {
  const it = testPlayer();
  makeVeteran(it.player);
  const pids = formation(it.player)
    .lineup()
    .map((hero) => hero.heroValue!.pid);
  const keyOf = (kind: number) => {
    const { pid, activityId, isTotal } = it.ask(core.doGetPuList).values.find((entry) => entry.activityId === kind)!;
    return { pid, activityId, isTotal };
  };
  return { ...it, keyOf, cpid: pids.map((pid, i) => `${pid},${i + 1}`).join("|") };
}

test("daily tasks and carnival goals count what is done elsewhere, a series by its length", () => {
  const { player, ask, keyOf, cpid } = veteran();
  ask(trialTower.challenge, new TowerFightRequest({ floor: 13, cpid }));
  ask(dailyTreasure.challenge, new DayTreasureFightRequest({ type: 1, diff: 1, cpid }));
  for (let i = 0; i < 5; i++) ask(explore.explorebutton, new ExploreStartRequest({ isOne: 0 }));
  player.record.staminaNum = 5000;
  offer(player, [1]);
  const [{ heroValue }] = player.own.heroes.add(people.find((it) => it.name === "关羽")!.id);
  const { taskPid } = ask(expedition.getHeroExpedition).expeditionTaskInfo[0];
  ask(expedition.getHeroExpeditionAccept, new ExpeditionAccRequest({ taskPid, sentHero: `${heroValue!.pid}` }));
  const page = { regionId: 1, pageId: 1 };
  const { pagePos } = ask(mine.getMine, new OreHoleInfoRequest(page)).pageInfo.find((it) => !it.roleValue)!;
  ask(mine.getOccupyMine, new OreHoleFightRequest({ ...page, pagePos, cpid, teamPid: formation(player).teams[0].pid }));
  const piece = Object.values(table("JsonItemArm")).find((it) => it.quality === 2)!;
  const [{ pid }] = player.own.equips.add(piece.id);
  player.give(`1,${piece.id},10`);
  ask(core.doEquipStrength, new EquipLevelupRequest({ pid, num: 5 }));
  ask(synthesis.synthesisbatch, new SynthesisBatchRequest({ type: 2, quality: 2, num: 2 }));
  ask(halo.getHaloStart, new GenuineStartRequest({ num: 30 }));

  const counts = Object.fromEntries(ask(core.doMission).values.map((it) => [it.id, it.pro]));
  expect(counts).toMatchObject({ 6: 5, 8: 1, 11: 5, 12: 2, 13: 1, 16: 1, 17: 30, 18: 1 });

  // The fifth day's goals are syntheses and explorations.
  const key = keyOf(1062);
  player.world.ahead += 4 * DAY_MS;
  const day = ask(sevenDay.accSevenCarnival, new AccSevenCarnivalInfoRequest({ ...key, day: 5 }));
  expect([...day.achi1Values, ...day.achi2Values].map((it) => it.state)).toEqual([1, 0, 0, 1, 0, 0]);
});

test("the arena's points fall with the ranks, and the player's record holds rank and tier", () => {
  const { player, ask } = veteran();
  const { rank, points, list } = ask(arena.arena);
  expect(list.map((it) => it.points)).toEqual(list.map((it) => it.points).toSorted((a, b) => b - a));
  expect(list.find((it) => it.rank === rank)?.points).toBe(points);
  expect([player.record.fsiege, player.record.godjade]).toEqual([rank, ask(rankMatch.rankMatchInfo).rankLevel]);
});

test("a day's contest and a cross-server season each pay once, by mail", () => {
  const { player, ask, keyOf } = veteran();
  const firstDay = () =>
    ask(competition.accSevenConTestInfo, new AccSevenContestInfoRequest({ ...keyOf(1064), day: 1 }));
  const { rank } = ask(crossServiceArena.getCrossServiceArena).mineInfo!;
  const mails = (title: string) => mailbox(player).filter((it) => it.title === title);
  const pass = (...times: number[]) => {
    for (const passed of times) {
      player.world.ahead += passed;
      tick(player.world);
    }
  };
  pass(0, DAY_MS, 1000);
  const contest = firstDay();
  const prize = contest.values[Math.min(contest.rank, contest.values.length) - 1].rewards;
  expect(mails("七日竞赛奖励")).toMatchObject([{ text: `您在等级竞赛中名列第${contest.rank}。`, info: prize }]);
  // The season ends on Saturday evening.
  pass(2.6 * DAY_MS, 1000);
  expect(mails("跨服竞技场奖励")).toMatchObject([{ text: `您的跨服竞技场排名为第${rank}名。`, state: 1 }]);
});
