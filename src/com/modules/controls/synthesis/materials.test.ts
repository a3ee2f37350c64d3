import { DataManager } from "@com/data/DataManager.ts";
import { HeroState } from "@com/data/stores/heroes.ts";
import { allTables } from "@content/tables/index.ts";
import { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { HeroInfo, HeroTeamInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { expect, test } from "vitest";
import { findSet, type Material, spareEquips, spareHeroes, stoneMaterial } from "./materials.ts";
import { canMerge, synthesisKinds } from "./synthesisKinds.ts";

/** One thing for each digit, which is its quality; pids count from 1. */
const things = (qualities: string): Material[] =>
  [...qualities].map((it, i) => ({ pid: i + 1, bid: 1, id: 1, quality: Number(it), extra: 0, marks: [] }));

test.each([
  ["the lowest quality that has five", "33333222224", 0, [6, 7, 8, 9, 10]],
  ["four more like the first slot's", "22222333333", 11, [11, 6, 7, 8, 9]],
  ["also of a quality that is not tried", "2222255555", 6, [6, 7, 8, 9, 10]],
  ["the lowest five where the first slot's has too few", "333322222", 1, [5, 6, 7, 8, 9]],
  ["nothing among qualities that are not tried", "111115555522", 0, undefined],
])("the one-key add takes %s", (_, qualities, first, pids) => {
  const spare = things(qualities);
  expect(findSet(spare, [2, 3, 4], spare[first - 1])?.map((it) => it.pid)).toEqual(pids);
});

test("the one-key add leaves special things to the player, and keeps one that he has put in first", () => {
  const spare = things("222222").map((it, i) => (i < 2 ? { ...it, extra: 40 } : it));
  expect(findSet(spare, [2])).toBeUndefined();
  expect(findSet(spare, [2], spare[1])?.map((it) => it.pid)).toEqual([2, 3, 4, 5, 6]);
});

test("a stone's bonuses are the work of washing only from the level for that", () => {
  DataManager.addJson("JsonFuShi", allTables().JsonFuShi!);
  const extraAt = (level: number) => stoneMaterial(new StoneValue({ stoneId: 1111, level, washAttr: "1,5" })).extra;
  expect([extraAt(1), extraAt(10)]).toEqual([0, 5]);
});

test("a hero who is trained, fielded or a partner in any team is not spare, whatever his state says", () => {
  const hero = (pid: number, state: number, level = 1) =>
    new HeroInfo({ state, heroValue: new HeroValue({ pid, level }) });
  const { Free, Lineup, Partner } = HeroState;
  DataManager.Heros = [
    hero(1, Lineup),
    hero(2, Partner),
    hero(3, Free, 2),
    hero(4, Free),
    hero(5, Free),
    hero(6, Free),
  ];
  DataManager.HeroTeams = [{ selected: false, teamInfo: new HeroTeamInfo({ upHerosPid: "4,0", partnersPid: "0,5" }) }];
  expect(spareHeroes().map((it) => it.heroValue!.pid)).toEqual([6]);
});

test("what can be sold is used up after its bound twins, and a special grade last", () => {
  const piece = (pid: number, fields: object) =>
    new EquipValue({ pid, heroPid: 0, level: 1, refineLevel: 0, isBind: 1, ...fields });
  DataManager.Equips = [piece(1, { strength: 5, strengthAttr: "40" }), piece(2, { isBind: 0 }), piece(3, {})];
  expect(spareEquips().map((it) => it.pid)).toEqual([3, 2, 1]);
});

test.each([
  ["nothing for four", 1, "3333", 1e9, false],
  ["nothing for white pieces, which nobody merges", 1, "11111", 1e9, false],
  ["green pieces", 1, "22222", 2000, true],
  ["nothing that is too dear", 1, "22222", 1999, false],
  ["blue heroes", 0, "33333", 10_000, true],
  ["no precious heroes", 0, "44444", 1e9, false],
])("the red dots invite to merge %s", (_, tab, qualities, silver, invites) => {
  DataManager.addJson("JsonSynthesis", allTables().JsonSynthesis!);
  DataManager.userValue.silver = silver;
  expect(canMerge({ ...synthesisKinds[tab]!, spare: () => things(qualities) })).toBe(invites);
});
