import { BattleType } from "@com/global/areas/battles.ts";
import { BattleAction } from "@com/modules/battle/BattleConst.ts";
import { readNumbers, sumOf } from "@com/utils/lists.ts";
import { floorEnemies } from "@content/tables/growth.ts";
import { people } from "@content/tables/heroes.ts";
import type { BattleInfoResponse } from "@generated/proto/com/modules/battle/data/vo.ts";
import { expect, test } from "vitest";
import { archive, enemySide, type Foe, settleFight } from "../battles.ts";
import { seeded } from "../chance.ts";
import { World } from "../world.ts";
import { type Rules, Winner } from "./Simulation.ts";

function teamOf(seed: number, level = 60, relive = 60): Foe[] {
  const random = seeded(seed);
  return Array.from({ length: 6 }, () => ({
    heroId: people[Math.floor(random() * people.length)].id,
    level,
    relive,
    star: 3,
  }));
}

function run(attackers: Foe[], defenders: Foe[], rules: Partial<Rules>) {
  const world = new World();
  const side = enemySide(attackers);
  side.user.characterId = 1;
  const outcome = settleFight(world, BattleType.Arena, side, defenders, rules);
  return { ...outcome, info: archive(world).battles.get(outcome.battleKey)!.fromStart() };
}

/** Follows the records as a client does, and returns what contradicts them and the health at the end. */
function follow({ atkHeros, defHeros, battleCourses }: BattleInfoResponse) {
  const faults: string[] = [];
  const heroes = [...atkHeros, ...defHeros].map(({ characterId, upPos, maxHp, attr }) => {
    return { characterId, upPos, maxHp: maxHp!, hp: attr!.hp!, rage: attr!.rage, buffs: new Set<number>() };
  });
  const find = (owner: number, place: number) => heroes.find((it) => it.characterId === owner && it.upPos === place)!;
  for (const [i, course] of battleCourses.entries()) {
    const check = (isSound: boolean, what: string) => isSound || faults.push(`course ${i + 1}: ${what}`);
    check(course.index === i + 1, "index");
    if (course.atkHeroNormalSkill) check(find(course.operCharacterId, course.atkHeroPos).hp > 0n, "the dead act");
    for (const record of [...course.killerUpdate, ...course.beKillerUpdate]) {
      const hero = find(record.characterId, record.heroPos);
      if (record.action === BattleAction.Rebirth) Object.assign(hero, { hp: record.curHp, rage: record.curRage });
      if (record.hpChange) check(hero.hp > 0n, "the dead are hit or healed");
      hero.hp -= record.hpChange ?? 0n;
      hero.rage += record.rageChange;
      check(hero.hp === record.curHp && hero.hp >= 0n && hero.hp <= hero.maxHp, "health");
      check(hero.rage === record.curRage, "rage");
      if (record.hpChange) check((record.isDie === "Y") === (hero.hp === 0n), "death");
      if (record.action === BattleAction.AddBuff && record.buff) hero.buffs.add(readNumbers(record.buff)[1]);
      if (record.action === BattleAction.RemoveBuff)
        for (const id of readNumbers(record.buff)) check(hero.buffs.delete(id), "a buff ends that never began");
    }
  }
  if (heroes.some((it) => it.hp === 0n && it.buffs.size > 0)) faults.push("the dead keep buffs");
  return { faults, hp: heroes.map((it) => Number(it.hp)) };
}

test("the records of 200 fights add up to their outcomes, and everything occurs in them", () => {
  const seen = new Set<string>();
  for (let seed = 0; seed < 200; seed++) {
    const { info, attackers, defenders } = run(teamOf(seed), teamOf(seed + 1000), { seed });
    expect(follow(info)).toEqual({ faults: [], hp: [...attackers, ...defenders].map((it) => it.hp) });
    for (const course of info.battleCourses) {
      seen.add(`${course.action}`);
      for (const record of [...course.killerUpdate, ...course.beKillerUpdate]) {
        seen.add(`${record.action}`);
        for (const flag of ["isCrit", "isDodge", "isBlock", "isDie"] as const) if (record[flag]) seen.add(flag);
      }
    }
  }
  // A death travels as a flag.
  // A battle in rounds has no time line.
  const { Death: _, TimeLineStart: __, ...actions } = BattleAction;
  const expected = [...Object.values(actions), "isCrit", "isDodge", "isBlock", "isDie"];
  expect(expected.filter((it) => !seen.has(`${it}`))).toEqual([]);
});

test("a seed fixes the whole fight", () => {
  const bytes = (seed: number) => run(teamOf(1), teamOf(2), { seed }).info.toBytes();
  expect(bytes(7)).toEqual(bytes(7));
  expect(bytes(7)).not.toEqual(bytes(8));
});

test("the better trained team wins, on either side", () => {
  for (let seed = 0; seed < 30; seed++) {
    const [strong, weak] = [teamOf(seed, 60, 0), teamOf(seed, 40, 0)];
    expect([run(strong, weak, { seed }).win, run(weak, strong, { seed }).win]).toEqual([1, 2]);
  }
});

test("what gear and bonds add beyond a hero's values counts", () => {
  const damageWith = (extras?: string) => {
    const physician = people.find(({ name }) => name === "华佗")!.id;
    const side = enemySide(teamOf(5).with(0, { heroId: physician, level: 60, relive: 60, star: 3 }));
    side.user.characterId = 1;
    for (const fighter of side.fighters) Object.assign(fighter, { extras });
    return settleFight(new World(), BattleType.Arena, side, teamOf(6), { seed: 1, rounds: 4 });
  };
  const [plain, fierce, healing] = [undefined, "31,500", "33,2000"].map(damageWith);
  expect(fierce.damage).toBeGreaterThan(plain.damage * 1.2);
  const healed = ({ attackers }: typeof plain) => sumOf(attackers.map((it) => it.healed));
  expect(healed(healing)).toBeGreaterThan(healed(plain));
});

test("a fixed winner wins against any odds", () => {
  const [few, many] = [floorEnemies(0).slice(0, 1), floorEnemies(900)];
  expect(run(few, many, { winner: Winner.Attackers }).isWin).toBe(true);
  expect(run(many, few, { winner: Winner.Defenders }).win).toBe(Winner.Defenders);
});

test("a wounded boss outlasts the rounds: a draw that tells the damage", () => {
  const boss = { ...floorEnemies(1)[0], maxHp: 1e12, hp: 5e11 };
  const { win, isWin, rounds, damage, defenders } = run(teamOf(3), [boss], { rounds: 3 });
  expect([win, isWin, rounds]).toEqual([Winner.Nobody, false, 3]);
  expect(damage).toBeGreaterThan(0);
  expect(defenders[0].hp).toBe(5e11 - damage);
});
