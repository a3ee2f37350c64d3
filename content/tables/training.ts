// What makes the whole army stronger: tactics and training.

import { type Attribute, bonus } from "./attributes.ts";
import { strengthenSilver } from "./growth.ts";
import { art, materialOf } from "./pictures.ts";
import * as ref from "./references.ts";
import { byId, neat, range, table } from "./rows.ts";

/** Tactics in the order in which one opens the next. */
const tactics: [id: number, name: string, quality: number, level: number, gives: Attribute, icon: string][] = [
  [1, "一字长蛇阵", 2, 22, "hp", "snake"],
  [2, "二龙出水阵", 3, 25, "attack", "double-dragon"],
  [3, "天地三才阵", 3, 30, "defence", "triple-yin"],
  [4, "四门兜底阵", 4, 36, "hp", "defensive-wall"],
  [5, "五虎群羊阵", 4, 42, "attack", "tiger"],
  [6, "六甲迷魂阵", 5, 50, "mdef", "maze"],
  [7, "七星北斗阵", 5, 60, "pattack", "star-formation"],
  [8, "八门金锁阵", 6, 70, "pdef", "yin-yang"],
  [9, "九字连环阵", 6, 85, "mattack", "crossed-chains"],
  [10, "十面埋伏阵", 7, 100, "attack", "encirclement"],
];

const fragmentOf = (tactic: number): number => 4100 + tactic;

export const JsonTemperaments = byId(
  tactics.map(([id, name, quality, open_lv, gives]) => ({
    id,
    name,
    quality,
    open_lv,
    open_limit: id - 1,
    fragment_id: fragmentOf(id),
    fragment_nums: 10 * id,
    // One step for each level that all tactics share.
    formation_att: range(1, 100)
      .map((step) => `${step}:${bonus(gives, step * quality * (gives === "hp" ? 40 : 6))}`)
      .join("|"),
  })),
);

export const JsonTemperamentsFargment = byId(
  tactics.map(([id, name, quality, , , icon]) => ({
    id: fragmentOf(id),
    name: `${name}残图`,
    fargment_dec: `集齐${10 * id}张可领悟${name}。`,
    quality,
    fargment_pic: art("plan", materialOf(quality), icon),
  })),
);

const camps = ["步卒营", "弓弩营", "骁骑营", "虎贲营", "羽林营", "中军帐"];
/** Training numbers its attributes in its own way: 1 life, 2 attack, 6 and 7 the defences. */
const drills = [1, 2, 6, 7];

/** Training of the whole army, paid with silver and the stars of won floors. */
export const JsonFitness = table(
  Object.fromEntries(
    range(1, 627).map((level) => {
      const gives = drills[(level - 1) % drills.length];
      return [
        level,
        {
          name: `${camps[Math.min(5, Math.floor((level - 1) / 105))]}·${((level - 1) % 105) + 1}阶`,
          fate_supply: `${gives},${neat((gives === 1 ? 60 : 8) * (1 + level / 12))}`,
          coins_cost: strengthenSilver(level) * 5,
          star_cost: 2 * level - 1,
        },
      ];
    }),
  ),
);

export const references: ref.References = {
  JsonFitness: { fate_supply: ref.attrs },
  JsonTemperaments: {
    open_limit: ref.key("JsonTemperaments"),
    fragment_id: ref.key("JsonTemperamentsFargment"),
    formation_att: ref.each("|", ref.attrs, ref.after(":")),
  },
};
