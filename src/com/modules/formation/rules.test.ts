import { DataManager } from "@com/data/DataManager.ts";
import { Stock } from "@com/global/formation/Stock.ts";
import { allTables } from "@content/tables/index.ts";
import { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import { HeroInfo, HeroTeamInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { beforeEach, expect, test } from "vitest";
import { FormationModel } from "./FormationModel.ts";
import { equipSlots, haloSlots } from "./gear.ts";
import { purchaseRefusal } from "./partners.ts";
import { addTeam, setUpHero, unlockPrice } from "./teams.ts";

for (const [name, table] of Object.entries(allTables())) DataManager.addJson(name, table);

const hero = (pid: number, state = 8, quality = 2) =>
  new HeroInfo({ state, heroValue: new HeroValue({ pid, id: 10001, level: 1, quality }) });
const equip = (equipId: number, more: object = {}) => new EquipValue({ equipId, level: 1, isBind: 1, ...more });
const team = (number: number, more: object = {}) => ({
  teamInfo: new HeroTeamInfo({ pid: number, team: number, ...more }),
  selected: number === 1,
});

beforeEach(() => {
  Object.assign(DataManager.userValue, { level: 40, silver: 0 });
  Object.assign(DataManager, { Heros: [], Equips: [], Directs: [], Stone: [], HaloTeams: [] });
  DataManager.heroTeamData = { curTeam: 1, maxTeam: 2 };
});

test.each([
  ["into an empty slot", 2, {}, "12,15,0,0,0,0", "15,0,12,0,0,0", 2],
  ["for a hero who is then free", 1, {}, "15,0,0,0,0,0", "15,0,0,0,0,0", 8],
  ["for a partner of another team", 1, { partnersPid: "0,12" }, "15,0,0,0,0,0", "15,0,0,0,0,0", 3],
  ["for a hero of another team", 1, { upHerosPid: "0,12" }, "15,0,0,0,0,0", "15,0,0,0,0,0", 2],
])("a hero is fielded %s", (_, slot, other, upHerosPid, teamPosHerosPid, state) => {
  const [old, fresh] = [hero(12, 2), hero(15)];
  DataManager.Heros = [old, fresh];
  DataManager.HeroTeams = [team(1, { upHerosPid: "12,0,0,0,0,0", teamPosHerosPid: "0,0,12,0,0,0" }), team(2, other)];
  setUpHero(slot, 15);
  expect(DataManager.HeroTeams[0]!.teamInfo).toMatchObject({ upHerosPid, teamPosHerosPid });
  expect([old.state, fresh.state, fresh.upPos, fresh.teamPos]).toEqual([state, 2, slot, 1]);
});

test("each team costs a unit more, and the eighth is the last", () => {
  const unit = unlockPrice(3)!.num;
  expect([unlockPrice(2), unlockPrice(8)?.num]).toEqual([null, 6 * unit]);
  DataManager.HeroTeams = [team(7, { pid: 0 })];
  for (const number of [7, 8]) addTeam(team(number).teamInfo);
  expect(DataManager.HeroTeams.map((it) => it.teamInfo.pid)).toEqual([7, 8]);
});

test.each([
  ["an equal piece", equip(4011, { level: 9 }), false],
  ["a more refined one", equip(4011, { level: 9, refineLevel: 1 }), true],
  ["a finer one of a lower level", equip(5011), true],
])("%s for a worn one", (_, free, isBetter) => {
  DataManager.Equips = [equip(4011, { level: 9, heroPid: 1 }), free];
  expect(equipSlots(1, new Stock())[0]?.better).toBe(isBetter ? free : null);
  expect(equipSlots(0, new Stock()).some((it) => it.better || it.worn)).toBe(false);
});

test("a partner slot is for sale unless the server holds back the one before it", () => {
  DataManager.userValue.vip = 3;
  DataManager.Assist = [1, 0, 0, -1, 0, 0, 0, 0, 0, 0, 0];
  expect([2, 3, 5, 8, 9].map((slot) => purchaseRefusal(slot) === null)).toEqual([true, true, false, true, false]);
});

test("an open halo position asks for a halo of a kind that the hero lacks, and a worn halo for any that feeds it", () => {
  const rows = DataManager.getRows("JsonZhenQi");
  const worn = rows.find((it) => it.upgrade_able !== 0)!;
  const other = rows.find((it) => it.upgrade_able !== 0 && it.equip_type !== worn.equip_type)!;
  const food = rows.find((it) => it.upgrade_able === 0)!;
  const marks = (free: { id: number }) => {
    DataManager.HaloTeams = [
      new GenuineValue({ genuineId: worn.id, heroPid: 1, pos: 1, level: 1 }),
      new GenuineValue({ genuineId: free.id }),
    ];
    return haloSlots(1, new Stock()).flatMap((it) => (it.canImprove ? it.pos : []));
  };
  expect([marks(food), marks(worn), marks(other)]).toEqual([[1], [1], [1, 2, 3]]);
});

test("intimacy levels are paired with their costs and sorted", () => {
  DataManager.addJson("JsonIntimacy", { 1: { get_attribute: "5,2_30|1,3_7", spend_exp: "5,500|1,10" } });
  const model = new FormationModel();
  expect(model.getHeroIntimacys(1, 4)).toEqual([
    { level: 1, attrId: 3, value: 7, maxExp: 10, curLevel: 4 },
    { level: 5, attrId: 2, value: 30, maxExp: 500, curLevel: 4 },
  ]);
  expect([model.getMaxIntimacyLevel(1), model.getIntimacyExp(1, 6), model.getMaxIntimacyLevel(2)]).toEqual([5, 0, 0]);
});
