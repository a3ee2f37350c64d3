// Halos: eight kinds of spirits in five qualities, of which the fifth can rise once more, and mist to feed them.

import { type Attribute, attributes, bonus, JsonNumericCell } from "./attributes.ts";
import { type EffectName, effects } from "./effects.ts";
import { art, materialOf } from "./pictures.ts";
import * as ref from "./references.ts";
import { byId, item, range, silver, table } from "./rows.ts";

/**
 * The position matters: the first entry is kind 1, and the kind goes into the id, `minor_type` and
 * `equip_type`. Append new kinds, as an insertion would renumber all those after it.
 */
const spirits: [name: string, look: EffectName, gives: Attribute, worth: number, picture: string][] = [
  ["青龙", "dragonHalo", "attack", 4, art("halo", "jade", "sea-dragon")],
  ["白虎", "tigerHalo", "pattack", 5, art("halo", "silver", "tiger-head")],
  ["朱雀", "phoenixHalo", "mattack", 5, art("halo", "red", "eagle-emblem")],
  ["玄武", "tortoiseHalo", "defence", 4, art("halo", "blue", "turtle")],
  ["麒麟", "qilinHalo", "hp", 30, art("halo", "gold", "deer")],
  ["仙鹤", "craneHalo", "mdef", 5, art("halo", "pink", "heron")],
  ["天马", "horseHalo", "speed", 1, art("halo", "purple", "horse-head")],
  ["巨罴", "bearHalo", "pdef", 5, art("halo", "orange", "bear-head")],
];

/**
 * Indexed by quality. The empty first entry makes quality 1 the first grade; spirits use 2 to 6,
 * mist 1 to 5.
 */
const grades = ["", "微光", "灵光", "宝光", "霞光", "神光", "天命"];

/**
 * The last digit is the quality, so it must stay below 10. Kind 1 in quality 5 is 8015, and kind 8
 * in quality 6 is 8086, well below the mist at 8901.
 */
const spiritId = (kind: number, quality: number): number => 8000 + kind * 10 + quality;

export const JsonZhenQi = byId([
  ...spirits.flatMap(([name, look, gives, worth, picture], i) =>
    range(2, 6).map((quality) => {
      // Grows with the square: a worth of 4 gives 4, 16, 36, 64 and 100 for qualities 2 to 6.
      const each = worth * (quality - 1) ** 2;
      const value = bonus(gives, each);
      // `levelup_id` and `level_limit` must agree with `JsonZhenQiLevelUp`, which lists quality ×
      // 20 levels under the same key. Only quality 5 names a successor: 8015 rises to 8016 and
      // asks for level 60 of its 100.
      return {
        id: spiritId(i + 1, quality),
        name: `${name}·${grades[quality]}`,
        minor_display: `每级${JsonNumericCell[attributes[gives]].display}`,
        quality,
        head_icon: `${effects[look].id}`,
        picture,
        minor_type: i + 1,
        equip_type: 801 + i,
        upgrade_able: 1,
        value_exp: 50 * 3 ** (quality - 2),
        base_attrl: `${value}#${value}`,
        level_limit: quality * 20,
        levelup_id: quality,
        quality_up: quality === 5 ? spiritId(i + 1, 6) : 0,
        quality_lv: quality === 5 ? 60 : 0,
        quality_cost: quality === 5 ? `${item(12083, 500)}|${silver(1000000)}` : "",
      };
    }),
  ),
  ...range(1, 5).map((quality) => ({
    id: 8900 + quality,
    name: `${grades[quality]}灵雾`,
    minor_display: "可供其他命格吸收的灵气。",
    quality,
    head_icon: `${effects.plainHalo.id}`,
    picture: art("pearl", materialOf(quality)),
    minor_type: 99,
    equip_type: 99,
    upgrade_able: 0,
    value_exp: 100 * 3 ** (quality - 1),
    base_attrl: `${bonus("hp", 0)}#${bonus("hp", 0)}`,
    level_limit: 1,
    levelup_id: 1,
    quality_up: 0,
    quality_lv: 0,
    quality_cost: "",
  })),
]);

/**
 * Quality 2 yields `1,80|2,160|…` up to `40,3200`. Row 1 exists because mist refers to it.
 */
export const JsonZhenQiLevelUp = table(
  Object.fromEntries(
    range(1, 6).map((quality) => [
      quality,
      {
        upgrade_exp: range(1, quality * 20)
          .map((level) => `${level},${level * 40 * quality}`)
          .join("|"),
      },
    ]),
  ),
);

/** Price of a draw at each star of the ladder. */
export const JsonZhenQiChoose = table({
  1: { zhenqi_cost: 5000 },
  2: { zhenqi_cost: 8000 },
  3: { zhenqi_cost: 12000 },
  4: { zhenqi_cost: 20000 },
  5: { zhenqi_cost: 30000 },
});

/**
 * The first level equals the opening level of guide 13302, so move both together.
 */
export const JsonZhenQiHold = table({
  1: { need_lv: 26 },
  2: { need_lv: 30 },
  3: { need_lv: 36 },
  4: { need_lv: 42 },
  5: { need_lv: 50 },
  6: { need_lv: 60 },
  7: { need_lv: 70 },
  8: { need_lv: 80 },
});

export const JsonZhenQiSuit = table({
  1: { name: "四象归元" },
  2: { name: "六合同辉" },
  3: { name: "八荒朝圣" },
});

/**
 * `base_attrl` holds two values joined by `#`, so each half is read separately.
 */
export const references: ref.References = {
  JsonZhenQi: {
    quality_up: ref.key("JsonZhenQi"),
    levelup_id: ref.key("JsonZhenQiLevelUp"),
    base_attrl: ref.each("#", ref.attrs),
    quality_cost: ref.items,
  },
};
