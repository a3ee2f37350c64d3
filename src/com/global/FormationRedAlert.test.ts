import { DataManager } from "@com/data/DataManager.ts";
import { allTables } from "@content/tables/index.ts";
import { runeId } from "@content/tables/runes.ts";
import { DirectValue } from "@generated/proto/com/data/vo/direct.ts";
import { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import { HeroInfo, HeroTeamInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { beforeEach, expect, test, vi } from "vitest";
import { FormationRedAlert } from "./FormationRedAlert.ts";
import { learnLevelPrice } from "./formation/prices.ts";
import { reliveItems } from "./formation/relive.ts";
import { Stock } from "./formation/Stock.ts";
import { canTrain, Training } from "./formation/trainingRules.ts";

for (const [name, table] of Object.entries(allTables())) DataManager.addJson(name, table);

const hero = (pid: number, value: Partial<HeroValue> = {}, info: Partial<HeroInfo> = {}) =>
  new HeroInfo({
    state: 8,
    heroValue: new HeroValue({ pid, id: 10001, level: 1, quality: 2, qualifications: 1, ...(value as object) }),
    ...(info as object),
  });
const item = (itemId: number, num: number) => new DirectValue({ pid: itemId, itemId, num });
const equip = (pid: number, equipId: number, more: object = {}) =>
  new EquipValue({ pid, equipId, level: 1, isBind: 1, num: 1, ...more });

/** The hero in question; what follows changes the player around it. */
const fighter = hero(1, { level: 15, basevalue: "100,50,50,40,40,30" }, { state: 2 });

beforeEach(() => {
  Object.assign(DataManager.userValue, { level: 40, silver: 0, hero_soul: 0 });
  Object.assign(DataManager, { Heros: [fighter], Equips: [], Directs: [], Stone: [], HaloTeams: [], FoodItems: [] });
});

const judge = (training: Training, given: object, who = fighter): boolean => {
  Object.assign(DataManager, given);
  return canTrain(training, who, new Stock());
};

test("a relive costs what the hero's base values ask for, and waits for its level", () => {
  expect(reliveItems("100,50,50,40,40,30", 0)).toBe(171);
  const { Relive } = Training;
  expect(judge(Relive, { Directs: [item(12071, 171)] })).toBe(false);
  DataManager.userValue.silver = 34_200;
  expect(judge(Relive, {})).toBe(true);
  expect(judge(Relive, { Directs: [item(12071, 170)] })).toBe(false);
  const grown = hero(1, { level: 15, reliveLevel: 10, basevalue: "1,1,1,1,1,1" });
  expect(judge(Relive, { Directs: [item(12071, 9999)] }, grown)).toBe(false);
  DataManager.userValue.level = 1;
  expect(judge(Relive, {})).toBe(false);
});

test("a star needs every kind of companion that the table names, each hero counting once", () => {
  const { Star } = Training;
  const row = { next_star: 5, res: "6,12077,1", own_num: 1, own_star: 4, cost3: 1, cost4: 2, cost5: 0, cost6: 0 };
  DataManager.addJson("JsonHeroUpStar", { 4: { ...row, cost9: 1, cost10: 1 } });
  DataManager.addJson("JsonHero", { 1: { race_new: 1 }, 2: { race_new: 1 }, 3: { race_new: 2 } });
  const star = (pid: number, id: number, qualifications: number) => hero(pid, { id, qualifications });
  const rising = star(1, 1, 4);
  const copy = star(2, 1, 4);
  const companions = [star(3, 3, 3), star(4, 2, 4), star(5, 1, 4), star(6, 3, 9), star(7, 3, 10)];
  const Directs = [item(12077, 1)];
  expect(judge(Star, { Directs, Heros: [...companions, copy] }, rising)).toBe(true);
  // Without its copy, without the last kind of all, with a stranger for a kinsman.
  expect(judge(Star, { Heros: companions }, rising)).toBe(false);
  expect(judge(Star, { Heros: [...companions.slice(0, -1), copy] }, rising)).toBe(false);
  expect(judge(Star, { Heros: [...companions.with(1, star(4, 3, 4)), copy] }, rising)).toBe(false);
  for (const name of ["JsonHeroUpStar", "JsonHero"]) DataManager.addJson(name, allTables()[name]!);
});

test("equipment and stones: a free slot or something better", () => {
  const { Equip, Stone } = Training;
  // 4011 and 5011 are weapons of two qualities, 4012 is a helmet.
  const worn = equip(1, 4011, { heroPid: 1, level: 9 });
  expect(judge(Equip, { Equips: [worn] })).toBe(false);
  expect(judge(Equip, { Equips: [worn, equip(2, 4012)] })).toBe(true);
  expect(judge(Equip, { Equips: [worn, equip(2, 4011)] })).toBe(false);
  expect(judge(Equip, { Equips: [worn, equip(2, 5011)] })).toBe(true);
  // A piece that is in no table does not affect other red dots.
  expect(judge(Equip, { Equips: [worn, equip(2, 1), equip(3, 5011)] })).toBe(true);

  const stone = (pid: number, stoneId: number, heroPid = 0, level = 60) =>
    new StoneValue({ pid, stoneId, heroPid, level, num: 1 });
  const [plain, fine] = [runeId(4, 11, 1), runeId(5, 11, 1)];
  expect(judge(Stone, { Stone: [stone(1, fine, 1), stone(2, plain)] })).toBe(false);
  expect(judge(Stone, { Stone: [stone(1, plain, 1), stone(2, fine, 0, 1)] })).toBe(true);
  expect(judge(Stone, { Stone: [stone(1, plain, 1, 59)], Directs: [item(12094, 9999)] })).toBe(true);
  expect(judge(Stone, { Stone: [stone(1, plain, 1, 60)] })).toBe(false);
});

test("halos: an open position to fill, a better one, or food for the worn one", () => {
  /** By default at the highest level of its quality, which makes it no food, and lets it take none. */
  const halo = (pid: number, genuineId: number, pos = 0, level = 40) =>
    new GenuineValue({ pid, genuineId, level, num: 1, pos, heroPid: pos && 1 });
  const canImprove = (...HaloTeams: GenuineValue[]) => judge(Training.Halo, { HaloTeams });
  const worn = halo(1, 8012, 1);
  const [equal, finer] = [halo(2, 8012), halo(2, 8013)];
  const [stranger, finerStranger, mist] = [halo(3, 8022), halo(3, 8023), halo(4, 8901, 0, 1)];
  expect([equal, finer, stranger, mist].map((it) => canImprove(worn, it))).toEqual([false, true, true, false]);
  expect(canImprove(halo(1, 8012, 1, 39), mist)).toBe(true);
  // At this level only one position is open.
  DataManager.userValue.level = 26;
  expect([canImprove(stranger), canImprove(worn, stranger), canImprove(worn, finerStranger)]).toEqual([
    true,
    false,
    true,
  ]);
  finerStranger.level = 39;
  expect(canImprove(worn, finerStranger)).toBe(false);
});

test("quality decides against a worn piece, and whether its refining lights the lineup", () => {
  const piece = DataManager.getJsonItem("JsonItemArm", 4011);
  DataManager.addJson("JsonItemArm", {
    3: { ...piece, quality: 3, qualifications: 20 },
    4: { ...piece, quality: 4, qualifications: 10 },
  });
  expect(judge(Training.Equip, { Equips: [equip(1, 3, { heroPid: 1 }), equip(2, 4)] })).toBe(true);
  expect(judge(Training.Equip, { Equips: [equip(1, 4, { heroPid: 1 }), equip(2, 3)] })).toBe(false);

  const red = FormationRedAlert.instance;
  const refinable = (id: number) => {
    Object.assign(DataManager, {
      HeroTeams: [{ teamInfo: new HeroTeamInfo({ pid: 1, team: 1, upHerosPid: "1" }), selected: true }],
      heroTeamData: { curTeam: 1, maxTeam: 1 },
      Equips: [equip(1, id, { heroPid: 1 }), ...[2, 3, 4, 5].map((pid) => equip(pid, id))],
      Directs: [item(12061, 9999)],
    });
    red.upHeroList();
    return red.isHeroJlBool(1);
  };
  expect([refinable(3), refinable(4)]).toEqual([false, true]);
  DataManager.addJson("JsonItemArm", allTables().JsonItemArm!);
});

test("the keeper lights the lineup's heroes, and follows single changes", () => {
  const red = FormationRedAlert.instance;
  red.changed = vi.fn();
  const second = hero(2, { level: 40 }, { state: 2 });
  const teamInfo = new HeroTeamInfo({ pid: 1, team: 1, upHerosPid: "1,0,2,0,0,0", teamPosHerosPid: "2,1,0,0,0,0" });
  Object.assign(DataManager, {
    Heros: [fighter, second],
    HeroTeams: [{ teamInfo, selected: true }],
    heroTeamData: { curTeam: 1, maxTeam: 1 },
    Equips: [equip(1, 4011, { heroPid: 1, level: 79 }), equip(2, 4011, { heroPid: 2, level: 80 })],
  });
  Object.assign(DataManager.userValue, { silver: 10_000_000, hero_soul: 50 });
  red.upHeroList();
  expect(red.formationHeroRed.map((it) => it.heroID)).toEqual([1, 2]);
  // Strengthening goes up to twice the player's level.
  expect([red.isHeroJlBool(1), red.isHeroJlBool(2)]).toEqual([true, false]);
  // A hero never passes the player.
  expect([red.isButtonRed(1, Training.Level), red.isButtonRed(2, Training.Level)]).toEqual([true, false]);
  expect(red.formationHeroRed.map((it) => it.heroBool)).toEqual([true, false]);

  // The server has named the price for heroes of that level.
  learnLevelPrice(15, 60);
  const canLevel = (soul: number): boolean => {
    DataManager.userValue.hero_soul = soul;
    red.upHeroList();
    return red.isButtonRed(1, Training.Level);
  };
  expect([canLevel(59), red.isDevelopRed(1), canLevel(60), red.isDevelopRed(1)]).toEqual([false, false, true, true]);

  Object.assign(DataManager, { Equips: [equip(3, 5012)] });
  Object.assign(DataManager.userValue, { hero_soul: 0 });
  red.upHeroList();
  expect([red.isButtonRed(2, Training.Equip), red.isHeroRed(2), red.isDevelopRed(2), red.isLit]).toEqual([
    ...[true, true, false, true],
  ]);
  DataManager.Equips = [];
  red.upHeroList();
  expect([red.isHeroRed(2), red.isLit]).toEqual([false, false]);
  expect(red.changed).toHaveBeenCalledTimes(5);
});

test("a run walks each list of the player once, however many heroes ask", () => {
  let reads = 0;
  const pieces = Array.from({ length: 500 }, (_, pid) => equip(pid + 10, 4011 + (pid % 6)));
  DataManager.Equips = new Proxy(pieces, {
    get: (list, key) => {
      if (typeof key === "string" && /^\d+$/.test(key)) reads++;
      return Reflect.get(list, key);
    },
  });
  FormationRedAlert.instance.upHeroList();
  expect(reads).toBeGreaterThan(0);
  expect(reads).toBeLessThanOrEqual(2 * pieces.length);
});
