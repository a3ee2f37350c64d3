// Rune stones: six slots, five sets; a stone's key tells quality, set and slot (5213 = quality 5, set 21, slot 3).

import { type Attribute, bonus } from "./attributes.ts";
import { art, type MaterialName } from "./pictures.ts";
import * as ref from "./references.ts";
import { byId, gold, item, range, silver, table } from "./rows.ts";

/**
 * The order counts: a quality takes its sets from the front, so 山岳 comes in every quality and 惊雷
 * from 5 up. The three bonuses belong to 2, 4 and 6 stones.
 */
const sets: [id: number, name: string, icon: string, material: MaterialName, bonuses: [string, string, string]][] = [
  [11, "山岳", "peaks", "orange", [bonus("hpRate", 50), bonus("defenceRate", 80), bonus("resistHarm", 100)]],
  [21, "烈火", "flame", "red", [bonus("attackRate", 50), bonus("crit", 80), bonus("harm", 100)]],
  [31, "流水", "big-wave", "blue", [bonus("cure", 50), bonus("hpRate", 80), bonus("resistControl", 100)]],
  [41, "疾风", "whirlwind", "jade", [bonus("speedRate", 50), bonus("dodge", 80), bonus("hit", 100)]],
  [51, "惊雷", "focused-lightning", "purple", [bonus("mattackRate", 50), bonus("control", 80), bonus("critHarm", 150)]],
];
/** Sets that a quality comes in. */
const setsOf = [0, 1, 1, 2, 3, 5, 5, 5];

/**
 * The position plus one is the slot in the stone's key. The worth scales the main bonus, so hp
 * gets six times the number of attack.
 */
const slots: [name: string, main: Attribute, worth: number][] = [
  ["天", "attack", 1],
  ["地", "hp", 6],
  ["玄", "pdef", 0.8],
  ["黄", "mdef", 0.8],
  ["宇", "hp", 6],
  ["宙", "attack", 1],
];

const washes: Attribute[] = ["attackRate", "hpRate", "defenceRate", "crit"];

/**
 * The shops build keys with this too. A slot must stay below 10, or it would run into the digits
 * of the set.
 */
export const runeId = (quality: number, set: number, slot: number): number => quality * 1000 + set * 10 + slot;

/**
 * Here `suit` is the set's number and `set` its name.
 */
export const JsonFuShi = byId(
  range(1, 7).flatMap((quality) =>
    sets.slice(0, setsOf[quality]).flatMap(([suit, set, icon, material]) =>
      slots.map(([slot, main, worth], i) => {
        // Quality 5 gives about 181 for attack and 1087 for hp.
        const value = bonus(main, 10 * quality ** 1.8 * worth);
        // The "#" separates two values in main_num, here equal, and two prices in xilian_cost: at
        // quality 5, 25000 silver with 100 of item 12094, then 50 gold.
        return {
          id: runeId(quality, suit, i + 1),
          name: `${set}纯晶·${slot}`,
          quality,
          head_icon: art("rune", material, `${i + 1}-${icon}`),
          minor_type: i + 1,
          suit,
          main_num: `${value}#${value}`,
          add_new: washes.map((attribute) => bonus(attribute, 10 * quality)).join("|"),
          need_lv: 10,
          xilian_cost: `${silver(5000 * quality)}|${item(12094, 20 * quality)}#${gold(10 * quality)}`,
        };
      }),
    ),
  ),
);

/**
 * Each bonus is preceded by its number of stones, 2 * i + 2, and a "#".
 */
export const JsonFuShiSuit = table(
  Object.fromEntries(
    sets.map(([id, name, , , bonuses]) => [
      id,
      { name, suit: bonuses.map((gift, i) => `${2 * i + 2}#${gift}`).join("|") },
    ]),
  ),
);

/** Rune dust that a stone of this quality needs at this level. */
export const JsonFuShiLv = byId(
  range(1, 7).flatMap((quality) =>
    range(1, 59).map((level) => ({ id: quality * 100 + level, quality, level, cost: quality * (5 + 2 * level) })),
  ),
);

/**
 * The field suit is a key in one table and a list of bonuses in the other, where the number of
 * stones is cut off before the check.
 */
export const references: ref.References = {
  JsonFuShi: {
    suit: ref.key("JsonFuShiSuit"),
    main_num: ref.each("#", ref.attrs),
    add_new: ref.attrs,
    xilian_cost: ref.each("#", ref.items),
  },
  JsonFuShiSuit: { suit: ref.each("|", ref.attrs, ref.after("#")) },
};
