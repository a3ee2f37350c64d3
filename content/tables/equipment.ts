// Equipment: six pieces make a suit; better qualities have several suits.

import { bonus } from "./attributes.ts";
import { strengthenSilver } from "./growth.ts";
import { people } from "./heroes.ts";
import { rises } from "./heroTables.ts";
import { art, type GoodName, type MaterialName } from "./pictures.ts";
import * as ref from "./references.ts";
import { byId, equip, item, list, range, table } from "./rows.ts";

/**
 * Each of these has its own base and growth column in JsonItemArm. A further value needs both
 * columns there, or its pieces would give nothing.
 */
type Value = "attack" | "hp" | "physical_defend" | "magic_defend";

/** What the six slots give, and the share of the suit's strength: weapon, helmet, armour, belt, boots, charm. */
const slots: [gives: Value, worth: number][] = [
  ["attack", 1],
  ["magic_defend", 0.6],
  ["physical_defend", 0.6],
  ["hp", 5],
  ["hp", 4],
  ["attack", 0.5],
];

/** Key (quality and number), name, the names of the six pieces and the material and goods that they are drawn as. */
// biome-ignore format: one row a line
const suits: [id: number, name: string, pieces: string, material: MaterialName, goods: string, bonuses: [string, string, string]][] = [
  [11, "乡勇", "木剑 头巾 布衣 草绳 草鞋 木符", "straw", "wooden-sword headscarf tunic rope sandals token-plain", [bonus("hpRate", 10), bonus("attackRate", 10), bonus("defenceRate", 10)]],
  [21, "县兵", "铁剑 皮盔 皮甲 皮带 布靴 铜佩", "leather", "sword helmet lamellar belt boots jade-disc", [bonus("hpRate", 15), bonus("attackRate", 15), bonus("defenceRate", 15)]],
  [31, "郡骑", "环首刀 铁盔 鱼鳞甲 铜扣带 骑靴 虎符", "iron", "ring-blade helmet lamellar belt boots tiger-tally", [bonus("hpRate", 25), bonus("attackRate", 25), bonus("defenceRate", 25)]],
  [41, "白马", "白马枪 白马盔 白马铠 白马带 白马靴 白马铃", "silver", "spear helmet lamellar belt boots bell", [bonus("hpRate", 40), bonus("speedRate", 40), bonus("attackRate", 50)]],
  [42, "先登", "先登弩 先登盔 先登铠 先登带 先登靴 先登旗", "purple", "crossbow helmet lamellar belt boots banner", [bonus("hit", 40), bonus("attackRate", 40), bonus("crit", 50)]],
  [51, "虎豹", "虎豹玄刀 虎豹盔 虎豹铠 虎豹带 虎豹靴 虎豹令", "orange", "sabre helmet lamellar belt boots token-tiger", [bonus("attackRate", 60), bonus("speedRate", 50), bonus("crit", 80)]],
  [52, "陷阵", "陷阵长戟 陷阵盔 陷阵铠 陷阵带 陷阵靴 陷阵牌", "bronze", "halberd helmet lamellar belt boots shield", [bonus("hpRate", 70), bonus("defenceRate", 70), bonus("resistHarm", 80)]],
  [61, "青龙", "青龙偃月刀 青龙盔 青龙铠 青龙带 青龙靴 青龙印", "jade", "glaive helmet lamellar belt boots seal", [bonus("attackRate", 100), bonus("crit", 100), bonus("harm", 120)]],
  [62, "卧龙", "朱雀羽扇 卧龙冠 八卦袍 卧龙带 步云履 卧龙佩", "blue", "fan scholar-cap robe belt shoes yin-yang-disc", [bonus("mattackRate", 100), bonus("hit", 100), bonus("control", 120)]],
  [63, "玄甲", "玄甲重锤 玄甲盔 玄甲铠 玄甲带 玄甲靴 玄甲盾", "ink", "hammer helmet lamellar belt boots shield", [bonus("hpRate", 120), bonus("defenceRate", 100), bonus("resistHarm", 120)]],
  [71, "轩辕", "轩辕剑 轩辕冕 轩辕铠 轩辕带 轩辕靴 轩辕印", "gold", "royal-sword crown lamellar belt boots seal", [bonus("attackRate", 160), bonus("harm", 150), bonus("critHarm", 200)]],
  [72, "神农", "神农杖 神农冠 神农袍 神农带 神农履 神农鼎", "jade", "staff scholar-cap robe rope shoes cauldron", [bonus("hpRate", 160), bonus("cure", 180), bonus("resistHarm", 150)]],
  [73, "蚩尤", "蚩尤战斧 蚩尤盔 蚩尤铠 蚩尤带 蚩尤靴 蚩尤角", "red", "axe horned-helmet lamellar belt boots horn", [bonus("hpRate", 160), bonus("attackRate", 160), bonus("counter", 200)]],
];

/** Pieces of a suit are numbered 1 to 6 after the suit's key: 4011 is the weapon of suit 41. */
const pieceId = (suit: number, slot: number): number => Math.floor(suit / 10) * 1000 + (suit % 10) * 10 + slot;

/**
 * A word's position in the names decides its slot, its picture and its minor_type, so names and
 * goods must both list six words in slot order. Thirteen suits make 78 pieces.
 */
export const JsonItemArm = byId(
  suits.flatMap(([suit, suitName, pieces, material, goods]) => {
    const quality = Math.floor(suit / 10);
    return pieces.split(" ").map((name, i) => {
      const [gives, worth] = slots[i];
      // Strength depends on quality and slot alone, so suits of one quality differ only in their
      // bonuses. At quality 4 a weapon gets 167 attack and a belt 836 health; growth is twelve
      // times the base in hundredths, 20.04 a level for that weapon.
      const base = Math.round(12 * quality ** 1.9 * worth);
      // Puts the amount in the column of the slot's own value and 0 in the other three.
      const of = (value: Value, amount: number): number => (gives === value ? amount : 0);
      return {
        id: pieceId(suit, i + 1),
        name,
        info: `${suitName}套装之一。`,
        quality,
        head_icon: art(goods.split(" ")[i] as GoodName, material),
        minor_type: i + 1,
        isSubmit: quality >= 4 ? 1 : 0,
        suit,
        strengthenfee_id: quality,
        qualifications: quality * 10 + (suit % 10),
        base_hp: of("hp", base),
        base_attack: of("attack", base),
        base_physical_defend: of("physical_defend", base),
        base_magic_defend: of("magic_defend", base),
        // Growth counts in hundredths a level.
        grow_hp: of("hp", base * 12),
        grow_attack: of("attack", base * 12),
        grow_physical_defend: of("physical_defend", base * 12),
        grow_magic_defend: of("magic_defend", base * 12),
      };
    });
  }),
);

/**
 * The gaps in the pattern skip pieces, material and goods. Ids come from the same pieceId as in
 * JsonItemArm, so suit 42 lists 4021 to 4026.
 */
export const JsonEquipSuit = table(
  Object.fromEntries(
    suits.map(([suit, name, , , , [ast_attr1, ast_attr2, ast_attr3]]) => [
      suit,
      {
        name,
        suit_items: range(1, 6)
          .map((slot) => pieceId(suit, slot))
          .join(","),
        ast_attr1,
        ast_attr2,
        ast_attr3,
      },
    ]),
  ),
);

const TOP_LEVEL = 400;
/**
 * Indexed by quality, with a filler at 0 because qualities start at 1. The refine cost multiplies
 * by quality - 3, which is positive only from 4 on, so lower qualities have no steps.
 */
const refineSteps = [0, 0, 0, 0, 10, 15, 20, 25];
/**
 * One row serves all pieces of a quality, which find it through strengthenfee_id. Upgrade entries
 * are keyed by the level being left, so they end at 399. At quality 5 the sixth refine step reads
 * "6,60,2".
 */
export const JsonEquipFee = table(
  Object.fromEntries(
    range(1, 7).map((quality) => [
      quality,
      {
        upgrade_cost: range(1, TOP_LEVEL - 1)
          .map((level) => `${level},${strengthenSilver(level) * quality}`)
          .join("|"),
        refine_cost: range(1, refineSteps[quality])
          .map((step) => `${step},${step * 5 * (quality - 3)},${Math.ceil(step / 4)}`)
          .join("|"),
      },
    ]),
  ),
);

/** Special grades that a piece can come with. */
export const JsonWorldEquip = table({
  1: { name: "良品", colour: "#57c24a" },
  2: { name: "上品", colour: "#3f9bf0" },
  3: { name: "珍品", colour: "#b565f0" },
  4: { name: "绝品", colour: "#ff9a2b" },
  5: { name: "神品", colour: "#f2453a" },
});

/**
 * A person who rises takes three ids in a row, so the two after their own must stay free.
 */
const heroEntries = people.flatMap((person) =>
  (rises(person) ? [0, 1, 2] : [0]).map((step) => ({ id: person.id + step, major_type: 7 })),
);
/**
 * Read from the finished table, so a new suit enters the handbook by itself; this must stay below
 * JsonItemArm.
 */
const armEntries = Object.values(JsonItemArm).map(({ id }) => ({ id, major_type: 1 }));
/**
 * Heroes and equipment share one set of ids here, so no hero may use the id of a piece; those lie
 * between 1011 and 7036.
 */
export const JsonHandbook = byId([...heroEntries, ...armEntries]);

const milestone = (id: number, major_type: number, need_num: number, gift: string) => ({
  id,
  major_type,
  need_num,
  gift,
});
/**
 * Hero steps are numbered from 101 and equipment steps from 201, so neither list may outgrow its
 * hundred. Equipment steps alternate between a piece and item 12131: the first gives 4011, the
 * third 4013, and from the fifth on the pieces come from suit 51, starting with 5015. The last
 * step, 72, must not exceed the 78 pieces there are.
 */
export const JsonHandbookGift = byId([
  ...[5, 10, 15, 20, 30, 40, 50, 60, 80, 100, 125, 150, 170].map((need, i) =>
    milestone(101 + i, 7, need, list(item(12130, 1 + Math.floor(i / 4)))),
  ),
  ...[6, 12, 18, 24, 36, 48, 60, 72].map((need, i) =>
    milestone(
      201 + i,
      1,
      need,
      i % 2 ? item(12131, 1 + Math.floor(i / 3)) : equip(pieceId(i < 4 ? 41 : 51, 1 + (i % 6)), 1),
    ),
  ),
]);

/**
 * A handbook id leads to a different table for each major_type, so the rule reads the whole row.
 * Every major_type used above needs an entry in ref.kinds, because the "!" only quiets the
 * compiler.
 */
export const references: ref.References = {
  JsonEquipSuit: { suit_items: ref.keys("JsonItemArm"), "ast_attr1 ast_attr2 ast_attr3": ref.attrs },
  JsonHandbook: { id: (value, { major_type }) => [ref.to(ref.kinds[`${major_type}`]!, value)] },
  JsonHandbookGift: { gift: ref.items },
  JsonItemArm: { suit: ref.key("JsonEquipSuit"), strengthenfee_id: ref.key("JsonEquipFee") },
};
