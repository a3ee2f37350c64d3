import { BattleType } from "@com/global/areas/battles.ts";
import { BattleAction } from "@com/modules/battle/BattleConst.ts";
import { battle } from "@com/server/operations/index.ts";
import { floorEnemies } from "@content/tables/growth.ts";
import * as vo from "@generated/proto/com/modules/battle/data/vo.ts";
import { expect, test } from "vitest";
import { testPlayer } from "../testPlayer.ts";
import { rig, startFight } from "./battle.ts";
import { formation } from "./formation.ts";

const PRIZE = "9,99902,50";

/** A manual fight of one swordsman against two, at his first turn. */
function begin(outcome: "win" | "loss" = "win", type: BattleType = BattleType.Hangup) {
  const game = testPlayer();
  const { player, ask, pushed } = game;
  formation(player).setLineup(1, player.own.heroes.add(10229));
  rig(player, { outcome, manual: null, seed: 1 });
  const battleKey = startFight(player, type, floorEnemies(1), PRIZE);
  player.followUp();
  const [info] = pushed(battle.pushEnterBattle);
  const tid = (it: vo.BattleHeroValue) => [it.serverId, it.characterId, it.heroId, it.upPos].join("-");
  const [hero] = info.atkHeros;
  const choice = {
    operCharacterId: player.id,
    battleKey,
    operTid: tid(hero),
    skillId: Number(hero.attr!.normalskillId),
  };
  const strike = (enemy: number, changes = {}) =>
    ask(
      battle.playerOperateBattle,
      new vo.PlayerOperateRequest({ ...choice, targetTid: tid(info.defHeros[enemy]), ...changes }),
    ).msg;
  const end = (operation: typeof battle.skipBattle) => ask(operation, new vo.BattleRewardRequest({ battleKey })).msg;
  return { ...game, battleKey, info, strike, end };
}

test("a fight by hand follows the choices, and pays once when it is won", () => {
  const { player, pushed, info, strike, end } = begin();
  expect(pushed(battle.pushPlayerOperate)).toMatchObject([{ operCharacterId: player.id, pos: 1, operateType: 1 }]);
  const rageSkill = Number(info.atkHeros[0].attr!.rageskillId);
  const refusals = [{ operTid: "0-0-1-1" }, { skillId: rageSkill }, { targetTid: "" }, { battleKey: "3_0" }];
  expect(refusals.map((it) => strike(1, it))).toEqual(["1000_3_1", "1000_3_2", "1000_3_3", "1000_1_1"]);
  expect(end(battle.initReceive)).toBe("1000_7_1");

  strike(1);
  const [{ battleCourses }] = pushed(battle.pushBattleCourse);
  expect(battleCourses[0]).toMatchObject({ index: info.battleCourses.length + 1, targetHeroPos: 2 });
  expect(player.record.gold).toBe(0);
  while (pushed(battle.pushPlayerOperate).length > 0) strike(0);
  expect(pushed(battle.pushBattleCourse).at(-1)!.battleCourses.at(-1)!.action).toBe(BattleAction.Exit);
  expect([end(battle.initReceive), end(battle.initReceive), end(battle.skipBattle)]).toEqual([
    "",
    "1000_1_1",
    "1000_1_1",
  ]);
  expect(pushed(battle.pushBattleResult)).toMatchObject([{ isWin: true, win: 1, rewards: [{ num: 50 }] }]);
  expect(player.record).toMatchObject({ gold: 50, battleKey: null });
});

test("a skipped fight is played out, and anybody can replay it and fetch its courses", () => {
  const { player, pushed, battleKey, info, end } = begin("loss");
  end(battle.skipBattle);
  expect(pushed(battle.pushBattleResult)).toMatchObject([{ isWin: false, win: 2, rewards: [] }]);

  const other = testPlayer(player.world);
  const replay = (key: string) =>
    other.ask(battle.CheckBattleRecord, new vo.BattleRecordRequest({ battleKey: key })).msg;
  expect([replay("3_0"), replay(battleKey)]).toEqual(["1000_6_1", ""]);
  const [record] = other.pushed(battle.pushEnterBattle);
  expect(record).toMatchObject({ battleKey, battleType: BattleType.Report, win: 2, atkHeros: info.atkHeros });
  const missing = new vo.ReplenishBattleRequest({ battleKey, repIndexs: "4,5" });
  expect(other.ask(battle.ReplenishBattleCourse, missing).battleCourses).toEqual(record.battleCourses.slice(3, 5));
});

test("an interrupted fight resumes as it stood, and is lost when another begins", () => {
  const { player, ask, pushed, battleKey, strike, end } = begin();
  strike(1);
  pushed(battle.pushPlayerOperate);
  expect(player.record.battleKey).toBe(battleKey);
  ask(battle.recoverBattle, new vo.RecoverBattleRequest({ battleKey }));
  const [resumed] = pushed(battle.pushEnterBattle);
  expect(resumed.defHeros.map((it) => it.attr!.status)).toEqual([1, 0]);
  expect(resumed.battleCourses.at(-1)!.action).toBe(BattleAction.Nothing);
  expect(pushed(battle.pushPlayerOperate)).toHaveLength(1);

  startFight(player, BattleType.Hangup);
  player.followUp();
  expect([end(battle.skipBattle), player.record.gold]).toEqual(["1000_1_1", 0]);
});

test("a siege is fought without choices, by armies with partners and guards", () => {
  const { player, pushed, info } = begin("win", BattleType.City);
  expect(pushed(battle.pushPlayerOperate)).toEqual([]);
  expect([info.battleKey!.split("_")[0], info.defPartners.length, info.defGuards.length]).toEqual(["19", 1, 8]);
  expect(player.record.gold).toBe(50);
});
