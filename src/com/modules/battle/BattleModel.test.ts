import { DataManager } from "@com/data/DataManager.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import {
  BattleCourseValue,
  BattleHeroValue,
  BattleInfoResponse,
  BattleUserValue,
} from "@generated/proto/com/modules/battle/data/vo.ts";
import { expect, test } from "vitest";
import { BattleMode } from "./BattleConst.ts";
import { BattleModel } from "./BattleModel.ts";

Object.assign(DataManager.userValue, { id: 7, nickname: "刘玄德" });

const courses = (...indexes: number[]) => indexes.map((index) => new BattleCourseValue({ index }));
const user = (serverId: number, nickname: string) =>
  new BattleUserValue({ serverId, characterId: 7, nickname, isCaptain: true });

function entered(info: Partial<BattleInfoResponse>): BattleModel {
  const model = new BattleModel();
  model.parseBattleData(new BattleInfoResponse({ battleKey: "8_1", ...info }));
  return model;
}

test("the player's side is found by id and name, and a namesake id of another server is no team-mate", () => {
  const [own, other] = [user(1, "刘玄德"), user(2, "曹孟德")];
  const defending = entered({ atkPlayers: [other], defPlayers: [own] });
  expect([defending.isAttacker, defending.ownerUsers, defending.getPlayerCaptain(1)]).toEqual([false, [own], other]);
  expect([defending.isPlayerTeam(1, 7), defending.isPlayerTeam(2, 7)]).toEqual([true, false]);
  expect(entered({ atkPlayers: [own], defPlayers: [other] }).isAttacker).toBe(true);
});

test("the key chooses the display mode, also for a replay, whose result is no win", () => {
  const modes = ["2_1", "10_1", "19_1", "20_1", "x", ""].map((battleKey) => entered({ battleKey }).battleMode);
  expect(modes.map((it) => it === BattleMode.Army)).toEqual([true, true, true, false, false, false]);
  const escort = { atkPartners: [new BattleHeroValue()], defGuards: [new BattleHeroValue()] };
  const { battleVisual, rewardValue } = entered({ battleType: BattleType.Report, win: 1, ...escort });
  expect([battleVisual, rewardValue?.win, rewardValue?.isWin]).toEqual([3, 1, false]);
});

test("courses come out in order and once each, and a gap is named", () => {
  const queue = entered({ battleCourses: courses(2, 1, 6, 3, 2) }).courses;
  const take = () => Array.from({ length: 4 }, () => queue.take()?.index);
  expect([take(), queue.missing]).toEqual([
    [1, 2, 3, undefined],
    [4, 5],
  ]);
  expect([queue.add(courses(3, 6)), queue.add(courses(5, 4))]).toEqual([false, true]);
  expect([take(), queue.missing]).toEqual([[4, 5, 6, undefined], []]);
});
