import { hooks } from "@com/config/hooks.ts";
import { Logger } from "@com/utils/Logger.ts";
import { CatchItemValue } from "@generated/proto/com/data/vo/catchItem.ts";
import { DirectValue } from "@generated/proto/com/data/vo/direct.ts";
import { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import { HeroEquipValue, HeroInfo, HeroTeamInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { OtherTownInfoResponse, SiegeInfo } from "@generated/proto/com/data/vo/town.ts";
import { beforeEach, expect, test, vi } from "vitest";
import { PlayerData } from "../DataManager.ts";

/** A player's data as at the start of a page; only tables, towns and sieges are shared. */
let data: PlayerData;

beforeEach(() => {
  data = new PlayerData();
  data.MapMarkers = new Map();
  data.addJson("JsonItemDirect", {
    1: { max_stack: 99, isWorldId: 2 },
    2: { max_stack: 99, isWorldId: 0 },
    3: { max_stack: 1, isWorldId: 0 },
  });
  data.addJson("JsonItemArm", { 41: { quality: 4 }, 42: { quality: 4 }, 51: { quality: 5 } });
  data.addJson("JsonHero", { 7: { hero_star: 2 } });
});

const hero = (pid: number, value: object = {}, info: object = {}) =>
  new HeroInfo({ state: 8, ...info, heroValue: new HeroValue({ pid, id: 7, level: 1, ...value }) });

test("pieces are known by their number, stacks by what they are", () => {
  data.Equips = [new EquipValue({ pid: 1, level: 3 })];
  const [known] = data.Equips;
  data.addEquip(new EquipValue({ pid: 1, level: 4 }));
  // Screens keep the piece that they know.
  expect(data.getEquipByPid(1)).toBe(known);
  data.addEquip(new EquipValue({ pid: 2 }));
  expect(data.Equips.map((it) => [it.pid, it.level])).toEqual([
    [1, 4],
    [2, 0],
  ]);
  data.removeEquip({ pid: 1 });
  data.aloneDeleteEquip([2, 9]);
  expect(data.Equips).toEqual([]);

  const item = (pid: number, itemId: number, num: number) => new DirectValue({ pid, itemId, num });
  // Items are kept even before their list has come, the others belong to a list.
  for (const it of [item(1, 1, 5), item(8, 1, 7), item(2, 3, 1), item(3, 3, 1), item(3, 3, 1)]) data.addDirect(it);
  expect(data.Directs?.map((it) => [it.pid, it.itemId, it.num])).toEqual([
    [1, 1, 7],
    [2, 3, 1],
    [3, 3, 1],
  ]);
  data.removeDirects(item(0, 1, 0));
  data.removeDirects(item(3, 3, 0));
  expect(data.Directs?.map((it) => it.pid)).toEqual([2]);
  data.addCatchItem(new CatchItemValue({ itemId: 4, num: 1 }));
  expect(data.CatchItems).toBeNull();
  data.CatchItems = [];
  for (const num of [1, 3]) data.addCatchItem(new CatchItemValue({ itemId: 4, num }));
  expect([data.getCatchItemById(4)?.num, data.CatchItems.length, data.getCatchItemById(5)]).toEqual([3, 1, null]);
});

test("an item counts with the one that it is linked to, however many stacks there are", () => {
  data.Directs = [1, 2, 2, 3, 3, 3].map((itemId, pid) => new DirectValue({ pid, itemId, num: 2 }));
  vi.spyOn(Logger, "log").mockImplementation(() => {});
  expect([1, 2, 3, 4].map((id) => data.getDirectByIdNum(id))).toEqual([6, 4, 6, 0]);
});

test("spare equipment is free, bound and untrained", () => {
  const pieces: [equipId: number, more: object][] = [
    [41, { isBind: 1, level: 1 }],
    [41, { isBind: 0, level: 1 }],
    [41, { isBind: 1, level: 5 }],
    [42, { isBind: 1, level: 1, refineLevel: 1 }],
    [42, { isBind: 1, level: 1, heroPid: 9 }],
    [51, { isBind: 1, level: 1 }],
    [99, { isBind: 1, level: 1 }],
  ];
  vi.spyOn(Logger, "log").mockImplementation(() => {});
  data.Equips = pieces.map(([equipId, more], pid) => new EquipValue({ pid, equipId, ...more }));
  expect([data.getEquipCultivateNum(41), data.getEquipCultivateNum(41, 2)]).toEqual([1, 3]);
  expect(data.getEquipQualiyNum(4).map((it) => it.pid)).toEqual([0, 2, 3]);
  expect([data.getEquipQueityNum(data.Equips[4]), data.getEquipQueityNum(data.Equips[6])]).toEqual([3, 0]);
  expect(data.getEquipByQualityWithNoTrain(4).map((it) => it.pid)).toEqual([0, 1]);
  expect(data.getEquipListWithHeroPid(9).map((it) => it.pid)).toEqual([4]);
  expect(data.getUnequippedEquipArr(data.Equips)).toHaveLength(6);

  data.setEquipInfo(new EquipValue({ pid: 0, level: 9, attack: 7, heroPid: 5 }));
  expect(data.Equips[0]).toMatchObject({ level: 9, attack: 7, heroPid: 0, equipId: 41 });
  data.Stone = [1, 2, 3].map((pid) => new StoneValue({ pid, heroPid: pid === 3 ? 9 : 0 }));
  data.bindingUnloadStone(9, [1, 0]);
  data.bindingUnloadStone(0, [3]);
  expect(data.getStoneHeroPid(9).map((it) => it.pid)).toEqual([1]);
  data.HaloTeams = [new GenuineValue({ pid: 1, heroPid: 9 }), new GenuineValue({ pid: 2 })];
  expect([data.getHaloListWithHeroPid(9).length, data.getUnequippedHaloArr(data.HaloTeams).length]).toEqual([1, 1]);
});

test("heroes: materials must be free and untouched, and a held hero stays the same record", () => {
  data.addHero(hero(1));
  expect(data.Heros).toBeNull();
  data.Heros = [
    hero(1, { quality: 3, qualifications: 2 }),
    hero(2, { quality: 3, qualifications: 3 }),
    hero(3, { quality: 3, qualifications: 2, level: 5 }),
    hero(4, { quality: 3, qualifications: 2 }, { intimacyLevel: 1 }),
    hero(5, { quality: 3, qualifications: 2 }, { state: 2 }),
  ];
  const [first] = data.Heros;
  expect([data.getEquHeroNum(3), data.getHeroCultivateNum(7), data.getHeroCultivateNum(7, 2)]).toEqual([2, 1, 4]);
  expect(data.getHeroStateba()).toHaveLength(4);
  data.addHero(hero(1, { speed: 8 }));
  data.addHero(hero(6));
  expect([data.getHeroByPid(1), first.heroValue?.speed, data.Heros.length]).toEqual([first, 8, 6]);
  data.setHeroInfoWithEquip(new HeroEquipValue({ pid: 1, hp: 50n, pattack: 4n }));
  expect(first.heroValue).toMatchObject({ hp: 50n, pattack: 4n, speed: 8 });
  expect(data.setHeroInfoSuit([hero(1, { hitRate: 900, level: 99 }), hero(77)])).toEqual([first]);
  expect(first.heroValue).toMatchObject({ hitRate: 900, level: 1 });
  const requestHeroSuit = vi.spyOn(hooks, "requestHeroSuit");
  data.setHeroInfoStone(hero(1, { hp: 60n }).heroValue!);
  expect([first.heroValue?.hp, requestHeroSuit.mock.calls]).toEqual([60n, [[1]]]);
  data.removeHero(hero(1));
  data.aloneDeleteHero([2, 3]);
  expect(data.Heros.map((it) => it.heroValue?.pid)).toEqual([4, 5, 6]);

  const held = data.getHeroByPid(4);
  data.renewHeroes([hero(8), hero(4, { level: 9 })]);
  expect([data.Heros.length, data.getHeroByPid(4) === held, held?.heroValue?.level]).toEqual([2, true, 9]);
});

test("what a hero wore goes back into the bag when the hero is gone", () => {
  data.Heros = [hero(1), hero(2), hero(3)];
  data.Equips = [1, 2, 3].map((heroPid) => new EquipValue({ pid: 10 + heroPid, heroPid }));
  data.Stone = [1, 2, 3].map((heroPid) => new StoneValue({ pid: 20 + heroPid, heroPid }));
  data.HaloTeams = [1, 2, 3].map((heroPid) => new GenuineValue({ pid: 30 + heroPid, heroPid, pos: 4 }));
  data.removeHero(hero(1));
  data.aloneDeleteHero([2]);
  const wearers = [data.Equips, data.Stone, data.HaloTeams].map((list) => list.map((it) => it.heroPid));
  expect(wearers).toEqual(Array.from({ length: 3 }, () => [0, 0, 3]));
  expect(data.HaloTeams.map((it) => it.pos)).toEqual([0, 0, 4]);
});

test("the lineup: places of the team in use, opened by the player's level", () => {
  expect([data.getUpHeros(), data.getTeamHeros(), data.getCurHeroTeam()]).toEqual([[], [], null]);
  const team = (pid: number, upHerosPid: string, teamPosHerosPid: string, partnersPid = "0") => {
    return {
      teamInfo: new HeroTeamInfo({ pid, team: pid, upHerosPid, teamPosHerosPid, partnersPid }),
      selected: false,
    };
  };
  data.HeroTeams = [
    team(1, "101,0,0,102,0,0", "0,102,101,0,0,0", "103,0"),
    team(2, "102,0", "102,0"),
    team(0, "102", "102"),
  ];
  data.heroTeamData = { curTeam: 1, maxTeam: 2 };
  data.Heros = [hero(101), hero(102), hero(103)];
  const [one, two] = data.Heros;
  expect(data.getUpHeros()).toEqual([one, null, null, two, null, null]);
  expect([one.upPos, one.teamPos, two.upPos, two.teamPos]).toEqual([1, 3, 4, 2]);
  expect(data.getTeamHeros()).toEqual([null, two, one, null, null, null]);
  data.initUpHeros();
  expect(data.upHeros.map((it) => [it.heroInfo, it.upPos, it.openLevel, it.selected])).toEqual([
    [one, 0, 0, true],
    [null, 1, 0, false],
    [null, 2, 10, false],
    [two, 3, 20, false],
    [null, 4, 30, false],
    [null, 5, 40, false],
  ]);
  expect([data.getTeamsByHeroPid(102), data.getXhbByHeroPid(103), data.getXhbByHeroPid(101)]).toEqual([
    [1, 2],
    true,
    false,
  ]);
  expect([data.getHeroTeamByTeam(2)?.teamInfo.pid, data.getHeroTeamByTeamPid(9)]).toEqual([2, null]);
  // A hero that is gone leaves no place behind.
  data.Heros = [two];
  expect(data.getUpHeros()).toEqual([null, null, two, null, null]);
  expect(two.upPos).toBe(4);
});

test("a thing on the map is gone from every level, and every town tells the same sieges", () => {
  const marker = (id: number) => ({ info: new EventValue({ id }), marker: null });
  data.addMapMarker(marker(5), 2);
  data.addMapMarker(marker(5), 1);
  data.addMapMarker(marker(6), 1);
  expect([data.getMapKeyArr(), data.getMapMarkerByKey(6, 2), data.getMapMarkerByKey(5, 9)]).toEqual([
    [2, 1],
    null,
    null,
  ]);
  data.removeMapMarkerById(5);
  expect([data.getMapMarkerByIdNoLevel(5), data.getMapMarkerByKey(6, 1)?.info.id]).toEqual([null, 6]);
  data.removeMapMarker(6, 1);
  expect(data.getMapMarkerByIdNoLevel(6)).toBeNull();

  const town = () => new OtherTownInfoResponse({ siegeInfo: new SiegeInfo({ remainSiegeNum: 3, fightingNum: 0 }) });
  // Pid and type don't run into each other.
  data.SetOtherTownInfo(1, 17001, town());
  data.SetOtherTownInfo(11, 7001, town());
  data.SetOtherTownInfo(12, 7001, new OtherTownInfoResponse());
  const sieges = () =>
    [data.GetOtherTownInfo(1, 17001), data.GetOtherTownInfo(11, 7001)].map((it) => [
      it?.siegeInfo?.remainSiegeNum,
      it?.siegeInfo?.fightingNum,
    ]);
  data.SetOtherTownAddNum(-1, 1);
  expect(sieges()).toEqual([
    [2, 1],
    [2, 1],
  ]);
  data.SetOtherTownAddNumIndex(5);
  expect(sieges()[0]).toEqual([5, 0]);
  data.setAndClearMapTween("7_1", "look", true);
  expect(data.getMapTween("7_1")).toBe("look");
  data.setAndClearMapTween("7_1", null, false);
  expect(data.getMapTween("7_1")).toBeUndefined();
});

test("tables: rows by number or text, in numerical order; a broken file leaves the others alone", () => {
  const log = vi.spyOn(Logger, "log").mockImplementation(() => {});
  const file = (name: string, rows: unknown) => ({ name, path: "", data: rows as Record<string, unknown> | null });
  const progress = vi.fn();
  const first = JSON.parse('{"10":{"id":10},"9":{"id":9},"x":{"id":"x"},"2":{"id":2}}');
  const failed = data.parseJson(
    [file("JsonTower", first), file("JsonFood", null), file("JsonVip", { 1: {} })],
    progress,
  );
  expect(failed).toEqual(["JsonFood"]);
  // Whoever waits for the last report gets it.
  expect(progress.mock.calls.at(-1)).toEqual([3, 3]);
  expect(data.getRows("JsonTower").map((it) => Reflect.get(it, "id"))).toEqual([2, 9, 10, "x"]);
  expect(data.getJsonItem("JsonTower", 9)).toBe(data.getJsonItem("JsonTower", "9"));
  log.mockClear();
  expect([
    data.getJsonItem("JsonTower", 5),
    data.getJsonItem("JsonTower", "toString"),
    data.getJsonItem("JsonPlay", 1),
  ]).toEqual([null, null, null]);
  expect(log.mock.calls[0]).toEqual(["Warning:JsonTower.json is not found key '5'"]);
  expect([data.getJson("JsonPlay"), data.getRows("JsonPlay")]).toEqual([null, []]);
  data.addJson("JsonLanguage", { known: "文" });
  expect(["known", "gone", "constructor"].map((key) => data.GetLanguage(key))).toEqual(["文", null, null]);
});

test("texts of tables may be stored with escapes", () => {
  const escaped = "\\u5173\\u7FBD\\n(\\u8700),";
  data.addJson("JsonHero", { 1: { id: 1, name: escaped, info: "plain\\ntext" } });
  data.addJson("JsonLanguage", { known: escaped });
  expect(data.getJsonItem("JsonHero", 1)).toEqual({ id: 1, name: "关羽\n(蜀),", info: "plain\\ntext" });
  expect(data.GetLanguage("known" as string)).toBe("关羽\n(蜀),");
});
