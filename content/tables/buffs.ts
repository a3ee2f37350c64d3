// Lasting effects of skills.
import { type EffectName, effects } from "./effects.ts";
import { byId } from "./rows.ts";

/** 1 changes attributes, 2 changes health every round, 3 prevents actions. */
type Affect = `${1 | 2 | 3},${number}`;

const GREY = 1;
const GREEN = 2;

function buff(
  id: number,
  name: string,
  look: EffectName | typeof GREY | typeof GREEN,
  affect: Affect,
  value: number,
  rounds: number,
) {
  const icon = typeof look === "number" ? `${look}` : `${effects[look].id},0,0,1`;
  // Name, value (percent) and rounds are read by the battle rules and by the texts of skills.
  return { id, name, buf_icon_id: icon, affect_type: affect, value, rounds };
}

export const buffs = {
  poisoned: buff(101, "中毒", GREEN, "2,1", -8, 2),
  burning: buff(102, "灼烧", "burning", "2,1", -12, 2),
  healing: buff(103, "持续恢复", "healing", "2,2", 10, 2),
  stunned: buff(111, "眩晕", "stunned", "3,1", 0, 1),
  frozen: buff(112, "冰冻", GREY, "3,1", 0, 1),
  confused: buff(113, "混乱", "confused", "3,3", 0, 1),
  taunting: buff(115, "嘲讽", "taunting", "3,5", 0, 2),
  stronger: buff(121, "攻击提升", "stronger", "1,1", 25, 2),
  weaker: buff(122, "攻击降低", "weaker", "1,1", -25, 2),
  shielded: buff(123, "减伤", "shielded", "1,2", 30, 2),
  bare: buff(124, "破甲", "weaker", "1,2", -30, 2),
};

export type BuffName = keyof typeof buffs;

export const JsonSkillBuff = byId(Object.values(buffs));
