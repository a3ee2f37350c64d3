// Attributes of heroes. The ids are shared by everything that gives a bonus.
import { table } from "./rows.ts";

const PLAIN = 1;
const RATE = 2; // tenths of a percent

export const attributes = {
  attack: 1,
  hp: 2,
  pattack: 3,
  mattack: 4,
  defence: 5,
  pdef: 6,
  mdef: 7,
  speed: 8,
  attackRate: 11,
  hpRate: 12,
  pattackRate: 13,
  mattackRate: 14,
  defenceRate: 15,
  pdefRate: 16,
  mdefRate: 17,
  speedRate: 18,
  hit: 21,
  dodge: 22,
  crit: 23,
  resistCrit: 24,
  block: 25,
  resistBlock: 26,
  harm: 31,
  resistHarm: 32,
  cure: 33,
  critHarm: 34,
  counter: 35,
  control: 36,
  resistControl: 37,
  /** How often a hero who is almost beaten strikes with threefold force; less often while he is well. */
  fury: 38,
  /** From 60 on, attributes that lower the enemy's. */
  enemyAttack: 60,
  enemyDefence: 61,
  enemyCure: 62,
  enemySpeed: 63,
} as const;

export type Attribute = keyof typeof attributes;

/** A bonus: one of an attribute's id and its amount. */
export const bonus = (attribute: Attribute, amount: number): string => `${attributes[attribute]},${Math.round(amount)}`;

export const JsonNumericCell = table({
  1: { display: "攻击", num_type: PLAIN },
  2: { display: "生命", num_type: PLAIN },
  3: { display: "物攻", num_type: PLAIN },
  4: { display: "法攻", num_type: PLAIN },
  5: { display: "防御", num_type: PLAIN },
  6: { display: "物防", num_type: PLAIN },
  7: { display: "法防", num_type: PLAIN },
  8: { display: "速度", num_type: PLAIN },
  11: { display: "攻击加成", num_type: RATE },
  12: { display: "生命加成", num_type: RATE },
  13: { display: "物攻加成", num_type: RATE },
  14: { display: "法攻加成", num_type: RATE },
  15: { display: "防御加成", num_type: RATE },
  16: { display: "物防加成", num_type: RATE },
  17: { display: "法防加成", num_type: RATE },
  18: { display: "速度加成", num_type: RATE },
  21: { display: "命中率", num_type: RATE },
  22: { display: "闪避率", num_type: RATE },
  23: { display: "暴击率", num_type: RATE },
  24: { display: "抗暴率", num_type: RATE },
  25: { display: "格挡率", num_type: RATE },
  26: { display: "破挡率", num_type: RATE },
  31: { display: "伤害加成", num_type: RATE },
  32: { display: "伤害减免", num_type: RATE },
  33: { display: "治疗加成", num_type: RATE },
  34: { display: "暴击伤害", num_type: RATE },
  35: { display: "反击率", num_type: RATE },
  36: { display: "控制命中", num_type: RATE },
  37: { display: "控制抵抗", num_type: RATE },
  38: { display: "三倍伤害", num_type: RATE },
  60: { display: "敌方攻击", num_type: RATE },
  61: { display: "敌方防御", num_type: RATE },
  62: { display: "敌方治疗", num_type: RATE },
  63: { display: "敌方速度", num_type: RATE },
});

/** A bonus as the player reads it: "生命加成+10%". */
export function sayBonus(attribute: Attribute, amount: number): string {
  const { display, num_type } = JsonNumericCell[attributes[attribute]];
  return `${display}${attributes[attribute] >= 60 ? "-" : "+"}${num_type === RATE ? `${amount / 10}%` : amount}`;
}
