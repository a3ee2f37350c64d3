import { DataManager } from "@com/data/DataManager.ts";
import { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import { HeroInfo, HeroTeamInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { expect, test } from "vitest";
import {
  canAddPartner,
  canFieldHero,
  filteredHeroes,
  type HeroFilters,
  type HeroMaterial,
  materialHeroes,
} from "./heroFilters.ts";
import { feedingHalos, filteredEquips, freeStones, halosToFeed, wearableHalos } from "./thingFilters.ts";

const kind = (race_new: number, union_realid: number) => ({ race_new, union_realid });
const haloKind = (quality: number, minor_type: number, upgrade_able = 1, value_exp = 10) => ({
  quality,
  minor_type,
  equip_type: minor_type,
  upgrade_able,
  value_exp,
});
const tables = {
  // Kind 31 is a later stage of kind 30.
  JsonHero: { 10: kind(1, 10), 20: kind(1, 20), 30: kind(2, 30), 31: kind(2, 30), 40: kind(3, 40) },
  JsonItemArm: {
    51: { quality: 5, minor_type: 1, qualifications: 51 },
    52: { quality: 5, minor_type: 2, qualifications: 52 },
    53: { quality: 5, minor_type: 1, qualifications: 53 },
    61: { quality: 6, minor_type: 1 },
  },
  JsonFuShi: {
    51: { quality: 5, minor_type: 1 },
    62: { quality: 6, minor_type: 2 },
    71: { quality: 7, minor_type: 1 },
  },
  JsonZhenQi: { 51: haloKind(5, 1), 53: haloKind(5, 3), 62: haloKind(6, 2, 1, 0), 99: haloKind(2, 99, 0) },
};
for (const [name, table] of Object.entries(tables)) DataManager.addJson(name, table);

const hero = (pid: number, id: number, state: number, value: object = {}) =>
  new HeroInfo({ state, heroValue: new HeroValue({ pid, id, level: 1, quality: 5, qualifications: 4, ...value }) });

// 1 and 3 fight, 5 is their partner, 8 stands in another team.
DataManager.Heros = [
  hero(1, 10, 2, { level: 30 }),
  hero(2, 10, 8),
  hero(3, 20, 2, { level: 20 }),
  hero(4, 20, 8),
  hero(5, 30, 3),
  hero(6, 30, 8),
  hero(7, 31, 8, { level: 2 }),
  hero(8, 40, 2),
  hero(9, 40, 8, { quality: 8, qualifications: 12 }),
];
DataManager.heroTeamData = { curTeam: 1, maxTeam: 2 };
DataManager.HeroTeams = [
  { selected: true, teamInfo: new HeroTeamInfo({ team: 1, upHerosPid: "1,0,3", partnerHeros: "30,0" }) },
  { selected: false, teamInfo: new HeroTeamInfo({ team: 2, upHerosPid: "8" }) },
];

const pids = (things: readonly { pid: number }[]) => things.map((it) => it.pid);
const heroPids = (heroes: readonly HeroInfo[]) => pids(heroes.map((it) => it.heroValue!));

test.each<[string, HeroFilters, number[], number?]>([
  ["all, by stars and then level", {}, [9, 1, 3, 7, 2, 4, 5, 6, 8]],
  ["one race", {}, [7, 5, 6], 2],
  ["the lineup: no copy of a fighter, no stage of a partner", { filters: [6, 4, 9, 12] }, [9, 8]],
  ["an empty partner's place", { filters: [6, 8, 13, 7] }, [9, 7, 8]],
  ["a taken partner's place offers copies of its hero", { filters: [6, 8, 13, 7], keptId: 30 }, [9, 7, 6, 8]],
  ["a replacement offers copies of the replaced", { filters: [12, 13], replaced: { id: 10, pid: 1 } }, [9, 2, 8]],
  ["recasting: trained and not in use", { filters: [1, 4, 3, 7] }, [7]],
])("heroes for %s", (_, filters, expected, race = 0) => {
  expect(heroPids(filteredHeroes(race, filters))).toEqual(expected);
});

test("an empty place invites nobody while there are only copies of those who are in use", () => {
  const all = DataManager.Heros!;
  const place = { heroInfo: null, upPos: 1, openLevel: 20, selected: false };
  Object.assign(DataManager, { upHeros: [place], Assist: [1], Heros: all.slice(0, 6) });
  DataManager.userValue.level = 20;
  expect([canFieldHero(), canAddPartner()]).toEqual([false, false]);
  DataManager.Heros = all;
  expect([canFieldHero(), canAddPartner()]).toEqual([true, true]);
  // One isn't open yet, and the other is locked.
  Object.assign(DataManager, { upHeros: [{ ...place, openLevel: 30 }], Assist: [-1] });
  expect([canFieldHero(), canAddPartner()]).toEqual([false, false]);
});

test.each<[string, HeroMaterial, number[]]>([
  ["a quality: only untouched ones", { eq: 5, developedPid: 2 }, [4, 6]],
  ["quality 7 includes those above", { eq: 7 }, [9]],
  ["copies", { eq: 4, race: -2, heroId: 10 }, [2]],
  ["a race, also trained ones", { eq: 4, race: 2 }, [7, 6]],
  ["any race, without those of the other boxes", { eq: 4, race: -1, clearPids: [4, 7] }, [2, 6]],
])("material is never in use: %s", (_, demand, expected) => {
  expect(heroPids(materialHeroes(demand))).toEqual(expected);
});

test("equipment, stones and halos: who wears what, and the order", () => {
  const equip = (pid: number, equipId: number, more = {}) => new EquipValue({ pid, equipId, level: 10, ...more });
  DataManager.Equips = [
    equip(1, 51),
    equip(2, 51, { refineLevel: 2 }),
    equip(3, 61, { level: 1 }),
    equip(4, 52, { heroPid: 1 }),
    equip(5, 404),
    equip(6, 53, { level: 1 }),
  ];
  expect([filteredEquips(0, []), filteredEquips(1, [2]), filteredEquips(0, [3, 1])].map(pids)).toEqual([
    [3, 6, 4, 2, 1],
    [3, 6],
    [2, 1],
  ]);

  const stones = [51, 51, 62, 71, 71, 51].map((stoneId, i) => ({ pid: i + 1, stoneId, level: i + 1 }));
  DataManager.Stone = stones.map((it) => new StoneValue({ ...it, heroPid: it.pid === 6 ? 1 : 0 }));
  expect([freeStones(-1), freeStones(2)].map(pids)).toEqual([[5, 4, 3, 2, 1], [3]]);

  DataManager.HaloTeams = [53, 51, 62, 99, 51].map((genuineId, i) => new GenuineValue({ pid: i + 1, genuineId }));
  Object.assign(DataManager.HaloTeams[4]!, { heroPid: 1, pos: 2 });
  // The hero wears one of the second's sort in position 2.
  expect([wearableHalos(1, 2), wearableHalos(1, 1), feedingHalos()].map(pids)).toEqual([
    [3, 2, 1],
    [3, 1],
    [2, 1, 4],
  ]);
  // A trained halo is fed only by the player's own hand.
  DataManager.HaloTeams[0]!.level = 9;
  expect(pids(halosToFeed(feedingHalos()))).toEqual([4, 2]);
  // Of one kind, the strongest is offered first.
  DataManager.HaloTeams.push(new GenuineValue({ pid: 6, genuineId: 53, level: 10 }));
  expect(pids(wearableHalos(1, 1))).toEqual([3, 6, 1]);
});
