// Talents: every role has five, which open as a hero advances.

import { type Attribute, bonus, sayBonus } from "./attributes.ts";
import type { Person, Role } from "./heroes.ts";
import * as ref from "./references.ts";
import { byId } from "./rows.ts";
import { type TalentCell, talentCellId } from "./skills.ts";

/** Moments of a battle at which a talent can play a skill step. */
const moments = [
  "passive_skill_id",
  "dodge_skill_id",
  "beatback_skill_id",
  "beatbehind_skill_id",
  "dead_kill_id",
  "kill_id",
  "be_round_id",
  "af_round_id",
  "be_fight_id",
  "before_rage_id",
  "after_ragge_id",
  "before_normal_id",
  "after_normal_id",
  "before_ed_normal_id",
  "after_ed_normal_id",
  "before_ed_rage_id",
  "after_ed_rage_id",
  "before_cure_id",
  "after_cure_id",
  "before_ed_cure_id",
  "after_ed_cure_id",
] as const;

type Moment = (typeof moments)[number];
/**
 * Blank columns for the moments, so gifts and deeds have the same shape. In `deed` the filled
 * moment must come after this spread, or the blank would overwrite it.
 */
const none = Object.fromEntries(moments.map((moment) => [moment, ""])) as Record<Moment, string>;

const gift = (id: number, name: string, attribute: Attribute, amount: number) => ({
  id,
  name,
  info: `${sayBonus(attribute, amount)}。`,
  classify_awake: 1,
  attr: bonus(attribute, amount),
  ...none,
});

/** `chance` in percent stands first in the moment's list. */
const deed = (id: number, name: string, info: string, moment: Moment, chance: number, step: TalentCell) => ({
  id,
  name,
  info,
  classify_awake: 2,
  attr: "",
  ...none,
  [moment]: `${chance},${talentCellId(step)}`,
});

/**
 * Ids are the role times 100 plus a place from 1 to 5. `talentsOf` computes them instead of
 * looking them up, so each role needs its five places filled, with the strongest kept for the
 * fifth.
 */
export const JsonSkillAwake = byId([
  gift(101, "强健", "hpRate", 100),
  deed(102, "反击", "受到普通攻击后，30%几率反击。", "beatback_skill_id", 30, "counter"),
  gift(103, "铁壁", "defenceRate", 150),
  deed(104, "坚守", "战斗开始时获得减伤，持续2回合。", "be_fight_id", 100, "guard"),
  gift(105, "不屈", "resistHarm", 120),
  gift(201, "勇武", "pattackRate", 100),
  gift(202, "锐眼", "crit", 100),
  deed(203, "嗜战", "击败敌人后攻击提升2回合。", "kill_id", 100, "fervour"),
  gift(204, "破阵", "enemyDefence", 100),
  gift(205, "万夫莫敌", "harm", 150),
  gift(301, "睿智", "mattackRate", 100),
  gift(302, "洞察", "hit", 100),
  deed(303, "奇谋", "施放怒气技能前攻击提升2回合。", "before_rage_id", 100, "fervour"),
  gift(304, "乱敌", "control", 120),
  gift(305, "神机妙算", "harm", 150),
  gift(401, "仁心", "cure", 100),
  gift(402, "灵动", "speedRate", 80),
  deed(403, "回春", "每回合结束时为生命最低的队友恢复生命。", "af_round_id", 100, "care"),
  deed(404, "自愈", "受到怒气技能攻击后恢复生命。", "after_ed_rage_id", 100, "recover"),
  gift(405, "悬壶", "cure", 200),
]);

const advances = [10, 30, 50, 80, 120];

/** `reliveLevel,talent` of a hero's talents. Every person's come in an order of their own. */
export function talentsOf(person: Person): string {
  const first = (person.role satisfies Role) * 100 + 1;
  // Three neighbouring ids share a turn. Hero 10229 has 3409 % 4 = 1, so with role 2 the first
  // four come as 202, 203, 204, 201.
  const turn = Math.floor(person.id / 3) % 4;
  const order = [0, 1, 2, 3].map((i) => first + ((i + turn) % 4));
  // The fifth talent stays outside the rotation and opens last, at 120. The hero above gets
  // "10,202|30,203|50,204|80,201|120,205".
  return [...order, first + 4].map((talent, i) => `${advances[i]},${talent}`).join("|");
}

/**
 * The same names as in `moments`, joined by spaces to serve as one key below. A moment added there
 * must be added here too, or its step ids go unlisted.
 */
const talentMoments =
  "passive_skill_id dodge_skill_id beatback_skill_id beatbehind_skill_id dead_kill_id kill_id be_round_id af_round_id be_fight_id " +
  "before_rage_id after_ragge_id before_normal_id after_normal_id before_ed_normal_id after_ed_normal_id before_ed_rage_id " +
  "after_ed_rage_id before_cure_id after_cure_id before_ed_cure_id after_ed_cure_id";

/**
 * Position 1 of an entry is the step, as in "30,3001"; position 0 is the chance.
 */
export const references: ref.References = {
  JsonSkillAwake: { [talentMoments]: ref.inEntries("JsonSkillCell", 1), attr: ref.attrs },
};
