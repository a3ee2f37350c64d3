import { DataManager } from "@com/data/DataManager.ts";
import { BattleHeroAttributeValue, BattleHeroValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { expect, test } from "vitest";
import type { Direction } from "../BattleConst.ts";
import { type Candidate, getTarget, takesNoOrders } from "./targets.ts";

DataManager.addJson("JsonSkillBuff", { taunt: { affect_type: "3,5" }, stun: { affect_type: "3,1" } });

type Changes = Record<string, Partial<Candidate>>;

/** "a1" to "a4" are the player's, "b1" to "b4" the others; a higher position has more hp and less attack. */
function targets(rule: string, changes: Changes, isAuto: boolean): string {
  const all = ["a1", "a2", "a4", "b1", "b2", "b4"].map((name) => {
    const upPos = Number(name[1]);
    const attr = new BattleHeroAttributeValue({ pattack: BigInt(10 - upPos) });
    const state = { isAlive: true, hp: upPos, maxHp: 10, buffs: [] as string[], ...changes[name] };
    return { name, hero: new BattleHeroValue({ upPos }), attr, direction: (name < "b" ? 1 : 2) as Direction, ...state };
  });
  const [direction, position, type, limit, range] = rule.split(",").map(Number);
  const found = getTarget({ direction, position, type, limit, range }, all[0], all, isAuto);
  return found.map((it) => it.name).join(" ");
}

const dead = { isAlive: false };

test.each<[string, string, Changes, boolean, string]>([
  ["the front row", "1,1,1,0,1", {}, true, "b1 b2"],
  ["the back row once the front has fallen", "1,1,1,0,1", { b1: dead, b2: dead }, true, "b4"],
  ["the front row once the back has fallen", "1,2,1,0,2", { b4: dead }, true, "b1 b2"],
  ["one who taunts, in whichever row", "1,1,1,0,1", { b4: { buffs: ["taunt"] } }, true, "b4"],
  ["not one who taunted and fell", "1,1,1,0,1", { b4: { buffs: ["taunt"], ...dead } }, true, "b1 b2"],
  ["the most wounded ally, the later of two", "2,0,2,2,1", { a2: { hp: 1 } }, true, "a2"],
  ["any ally, when the player heals by hand", "2,0,2,2,1", {}, false, "a1 a2 a4"],
  ["the strongest enemy", "1,0,3,1,1", {}, false, "b1"],
  ["the other allies", "2,3,0,0,0", {}, true, "a2 a4"],
  ["everybody alive", "3,9,4,0,0", { b2: dead }, true, "a1 a2 a4 b1 b4"],
  ["the caster", "2,0,8,0,0", {}, true, "a1"],
  ["nobody, for a rule that means nothing", "1,0,3,7,0", {}, true, ""],
])("a skill is aimed at %s", (_, rule, changes, isAuto, expected) => {
  expect(targets(rule, changes, isAuto)).toBe(expected);
});

test("a stunned hero takes no orders", () => {
  expect([["taunt"], ["taunt", "stun"]].map((buffs) => takesNoOrders({ buffs } as Candidate))).toEqual([false, true]);
});
