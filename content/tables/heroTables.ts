// Heroes and what they need to grow.

import { type Attribute, attributes } from "./attributes.ts";
import { biographies } from "./biographies.ts";
import { bondsOf } from "./bonds.ts";
import { baseValues } from "./growth.ts";
import { characters, type Person, people } from "./heroes.ts";
import * as ref from "./references.ts";
import { byId, item, range, table } from "./rows.ts";
import { normalSkillOf, rageSkillOf } from "./skills.ts";
import { talentsOf } from "./talents.ts";

/** Relive levels at which the first and the second form can evolve. */
const evolveAt = [0, 32, 100];
const evolveFor = ["", item(12072, 30), item(12073, 50)];

/** People of these qualities have three forms; everybody else has one and never evolves. */
export const rises = ({ quality }: Person): boolean => quality === 5 || quality === 6;

function form(person: Person, stage: 0 | 1 | 2 | 3) {
  const step = Math.max(0, stage - 1);
  const quality = person.quality + step;
  const base = baseValues(person, quality);
  const evolves = stage === 1 || stage === 2;
  return {
    id: person.id + step,
    name: person.name,
    info: biographies[person.name],
    model_id: person.id,
    head_icon: `${person.id}`,
    model_scale_A: 1,
    pix_offset: "0,0",
    hero_quality: quality,
    quality,
    base_sum: base.reduce((a, b) => a + b),
    hero_star: quality,
    race_new: person.race,
    sex: person.sex === "m" ? 1 : 2,
    if_god: step,
    hero_position: person.role,
    base_value_all: base.join(","),
    normalskill_id: normalSkillOf(person),
    rageskill_id: rageSkillOf(person),
    awakeskill_id_group: talentsOf(person),
    union_id_group: bondsOf(person.name),
    union_realid: person.id,
    intimacy: person.role,
    evolve_stage: stage,
    evolve_next: evolves ? person.id + step + 1 : 0,
    evolve_level: evolves ? evolveAt[stage] : 999,
    evolve_item: evolves ? evolveFor[stage] : "",
  };
}

export const JsonHero = byId(
  people.flatMap((person) =>
    rises(person) ? ([1, 2, 3] as const).map((stage) => form(person, stage)) : [form(person, 0)],
  ),
);

/** A star more: star stones, copies of the hero with as many stars as it has, and other heroes by their stars. */
const step = (next_star: number, stones: number, own_num: number, others: Partial<typeof noOthers>) => ({
  next_star,
  res: item(12077, stones),
  own_num,
  own_star: next_star - 1,
  ...noOthers,
  ...others,
  qualifName: "",
});
const noOthers = { cost3: 0, cost4: 0, cost5: 0, cost6: 0 };

/**
 * By the stars a hero has. Other heroes of four to six stars must be of the same camp. Copies are of the same form, and
 * whoever has evolved has six stars or more: nobody could find copies for these, so other heroes stand in.
 */
export const JsonHeroUpStar = table({
  1: step(2, 10, 1, {}),
  2: step(3, 20, 1, {}),
  3: step(4, 40, 1, { cost3: 1 }),
  4: step(5, 80, 1, { cost3: 2 }),
  5: step(6, 160, 1, { cost4: 2 }),
  6: step(7, 300, 0, { cost4: 3, cost5: 2 }),
  7: step(8, 500, 0, { cost5: 4 }),
  8: step(9, 800, 0, { cost5: 3, cost6: 1 }),
  9: step(10, 1200, 0, { cost5: 2, cost6: 2 }),
  10: step(11, 1800, 0, { cost6: 3 }),
  11: step(12, 2500, 0, { cost6: 4 }),
  12: { next_star: 0, res: "", own_num: 0, own_star: 0, ...noOthers, qualifName: "已达最高星级" },
});

/** Other heroes that an advance to these relive levels takes. */
const companions = [20, 40, 60, 80, 100, 120, 140].map((level, i) => `${level},${1 + Math.floor(i / 2)}`).join("|");
/** They must be as good as the hero. Those of six stars are rare, so such heroes need none: a star is never a burden. */
export const JsonHeroAdvanced = table(
  Object.fromEntries(range(1, 8).map((quality) => [quality, { advanced_cost: quality < 6 ? companions : "" }])),
);

export const JsonHeroCha = table({
  1: { name: "刚勇" },
  2: { name: "沉稳" },
  3: { name: "机敏" },
  4: { name: "谨慎" },
  5: { name: "豪爽" },
  6: { name: "冷静" },
  7: { name: "暴躁" },
  8: { name: "仁厚" },
  9: { name: "狡黠" },
  10: { name: "坚毅" },
  11: { name: "孤傲" },
  12: { name: "乐观" },
});

const auxiliaries = people.filter((person) => person.role === 4);
export const JsonHeroHeal = table({
  1: {
    heros: auxiliaries.flatMap((person) => (rises(person) ? [0, 1, 2] : [0]).map((step) => person.id + step)).join(","),
  },
});

export const JsonHeroStrength = table({
  1: { name: "普通的", quality: 2 },
  2: { name: "强壮的", quality: 3 },
  3: { name: "精锐的", quality: 4 },
  4: { name: "骁勇的", quality: 5 },
  5: { name: "无双的", quality: 6 },
  4003: { name: "神秘的", quality: 4 },
});

/** Intimacy levels: one kind of table for each role, whose main attributes grow. */
const levels = range(1, 150);
const favours: Record<number, Attribute[]> = {
  1: ["hp", "pdef", "mdef"],
  2: ["pattack", "hp", "pdef"],
  3: ["mattack", "hp", "mdef"],
  4: ["hp", "mattack", "mdef"],
};
export const JsonIntimacy = table(
  Object.fromEntries(
    Object.entries(favours).map(([role, gifts]) => [
      role,
      {
        get_attribute: levels
          .map((level, i) => `${level},${attributes[gifts[i % 3]]}_${level * (gifts[i % 3] === "hp" ? 12 : 2)}`)
          .join("|"),
        spend_exp: levels.map((level) => `${level},${20 + level * 8}`).join("|"),
      },
    ]),
  ),
);

/** Slots for partners, who lend their bonds: seven open with the player's level or earlier for gold, four are only sold. */
export const JsonHeroPartner = table({
  1: { open_level: 30, vip_limit: 0, last_openid: 0, buy_gold: 50 },
  2: { open_level: 35, vip_limit: 0, last_openid: 0, buy_gold: 80 },
  3: { open_level: 40, vip_limit: 0, last_openid: 0, buy_gold: 100 },
  4: { open_level: 50, vip_limit: 0, last_openid: 0, buy_gold: 150 },
  5: { open_level: 60, vip_limit: 0, last_openid: 0, buy_gold: 200 },
  6: { open_level: 70, vip_limit: 0, last_openid: 0, buy_gold: 300 },
  7: { open_level: 80, vip_limit: 0, last_openid: 0, buy_gold: 400 },
  8: { open_level: 80, vip_limit: 3, last_openid: 7, buy_gold: 500 },
  9: { open_level: 80, vip_limit: 5, last_openid: 8, buy_gold: 1000 },
  10: { open_level: 80, vip_limit: 7, last_openid: 9, buy_gold: 2000 },
  11: { open_level: 80, vip_limit: 9, last_openid: 10, buy_gold: 3000 },
});

/** Battle backgrounds by province: the first two digits of its places' codes. */
export const JsonHeroAdRefresh = table({
  11: { scenes: "battle1,battle2" },
  31: { scenes: "battle3,battle5" },
  32: { scenes: "battle3,battle5" },
  33: { scenes: "battle3,battle5" },
  37: { scenes: "battle1,battle4" },
  41: { scenes: "battle1,battle4" },
  42: { scenes: "battle3,battle6" },
  43: { scenes: "battle3,battle6" },
  44: { scenes: "battle5,battle6" },
  51: { scenes: "battle2,battle6" },
  61: { scenes: "battle2,battle7" },
  62: { scenes: "battle7" },
});

export const JsonCapacity = table({
  2: { max_num: 400 },
  3: { max_num: 500 },
  4: { max_num: 400 },
  5: { max_num: 500 },
});

/** Heads to choose from: the players' own, then those of well-known heroes. */
const heads = ["刘备", "关羽", "诸葛亮", "赵云", "曹操", "司马懿", "孙权", "周瑜", "吕布", "貂蝉", "孙尚香", "小乔"];
export const JsonDress = byId([
  ...characters.map(({ id, name }) => ({ id, name, head_icon: `character_${id}` })),
  ...people.filter(({ name }) => heads.includes(name)).map(({ id, name }) => ({ id, name, head_icon: `hero_${id}` })),
]);

export const references: ref.References = {
  JsonHero: {
    "evolve_next union_realid": ref.key("JsonHero"),
    evolve_item: ref.items,
    "normalskill_id rageskill_id": ref.key("JsonSkill"),
    awakeskill_id_group: ref.inEntries("JsonSkillAwake", 1),
    union_id_group: ref.keys("JsonHeroUnion"),
    intimacy: ref.key("JsonIntimacy"),
  },
  JsonHeroHeal: { heros: ref.keys("JsonHero") },
  JsonHeroPartner: { last_openid: ref.key("JsonHeroPartner") },
  JsonHeroUpStar: { next_star: ref.key("JsonHeroUpStar"), res: ref.items },
  JsonIntimacy: {
    get_attribute: ref.each("|", (value) => [ref.to("JsonNumericCell", value.split("_")[0])], ref.after(",")),
  },
};
