// What the fields of the static tables refer to, and the walk that finds references to nothing.
import type { Row, Tables } from "@content/tables/index.ts";

/** A key of another table, or what is wrong with the value. */
type Found = { table: string; key: string } | { fault: string };
/**
 * Takes the whole row too, because in some tables another field decides what the value refers to.
 * An empty result means that the value refers to nothing, which is no fault.
 */
type Form = (value: string, row: Row) => Found[];

/**
 * Splitting an empty string would give one empty piece, and so a false fault. Empty pieces between
 * separators are kept: "5,,6" gives three, and `to` reports the middle one.
 */
const parts = (value: string, separator: string): string[] => (value === "" ? [] : value.split(separator));
/**
 * An empty key, or an entry too short to have one, becomes a fault. The string "0" counts as a key
 * here, so a form that takes 0 for "nothing" must sort it out before.
 */
const to = (table: string, key: string | undefined): Found => (key ? { table, key } : { fault: `no key for ${table}` });

/** One key; 0 or nothing refers to nothing. */
const key =
  (table: string): Form =>
  (value) =>
    value === "" || value === "0" ? [] : [to(table, value)];

/** Keys joined by a separator. */
const keys =
  (table: string, separator = ","): Form =>
  (value) =>
    parts(value, separator).map((id) => to(table, id));

/** Entries joined by "|" whose part at `index` is a key. */
const inEntries =
  (table: string, index: number, joint = ","): Form =>
  (value) =>
    parts(value, "|").map((entry) => to(table, entry.split(joint)[index]));

/**
 * The table in which an item's id is looked up, by the kind that comes first in its entry.
 * `major_type` in JsonAccess and JsonHandbook uses the same numbers.
 */
const kinds: Record<string, string> = {
  1: "JsonItemArm",
  6: "JsonItemDirect",
  7: "JsonHero",
  9: "JsonResBase",
  12: "JsonZhenQi",
  13: "JsonTemperamentsFargment",
  14: "JsonFuShi",
  17: "JsonItemCatch",
  18: "JsonFood",
};

/** Rewards and prices: `kind,id,count` joined by "|". */
const items: Form = (value) =>
  parts(value, "|").map((entry) => {
    // "7,20,3" is kind 7, id 20 and count 3, and so refers to row 20 of JsonHero.
    const [kind, id, count, ...more] = entry.split(",");
    // A fourth part is allowed and not examined; a fifth makes the entry faulty. The count must be
    // a whole number from 1 without leading zeros, so "7,20,0" fails. The id need only be digits
    // here: whether its row exists is found out in the walk.
    const known = kind in kinds && more.length <= 1 && /^\d+$/.test(id ?? "") && /^[1-9]\d*$/.test(count ?? "");
    return known ? to(kinds[kind]!, id) : { fault: `"${entry}" is no item` };
  });

/** Bonuses: `attribute,value` joined by "|". */
const attrs: Form = (value) =>
  parts(value, "|").map((entry) => {
    const [attribute, amount] = entry.split(",");
    // The amount may be negative or 0 but must be whole: "3,-20" refers to row 3 of
    // JsonNumericCell, while "3,1.5" and a lone "3" are faults.
    return /^-?\d+$/.test(amount ?? "") ? to("JsonNumericCell", attribute) : { fault: `"${entry}" is no bonus` };
  });

/** A form applied to each piece between separators; `pick` takes the piece's interesting part. */
const each =
  (separator: string, form: Form, pick: (piece: string) => string = (piece) => piece): Form =>
  (value, row) =>
    parts(value, separator).flatMap((piece) => form(pick(piece), row));

/**
 * Cuts at the first joint only. With "#", the piece "2#5,100" gives "5,100", which `attrs` can
 * read. Without a joint `indexOf` gives -1, so the slice starts at 0 and the piece stays whole.
 */
const after =
  (joint: string) =>
  (piece: string): string =>
    piece.slice(piece.indexOf(joint) + 1);

/** The speakers of a talk; a guide's lines are told by a number of their own. */
const talk: Form = (value, row) =>
  row.gtype === 0 || !value.includes("#") ? [] : inEntries("JsonHero", 1, "#")(value, row);
/** Gifts name an offer for money by the number at the end of its id. */
const charge: Form = (value) => [to("JsonCharge", `com.ubo.${value}`)];

/**
 * One key of `references` for many fields: the walk splits it at single spaces. Each part of the
 * string but the last must therefore end with a space, or two names would melt into one that no
 * row has. In all these fields the second part of an entry is the key: "1,200|2,300" refers to
 * rows 200 and 300 of JsonSkillCell.
 */
const talentMoments =
  "passive_skill_id dodge_skill_id beatback_skill_id beatbehind_skill_id dead_kill_id kill_id be_round_id af_round_id be_fight_id " +
  "before_rage_id after_ragge_id before_normal_id after_normal_id before_ed_normal_id after_ed_normal_id before_ed_rage_id " +
  "after_ed_rage_id before_cure_id after_cure_id before_ed_cure_id after_ed_cure_id";

/** `table` to `fields` (several may share a form). */
const references: Record<string, Record<string, Form>> = {
  JsonAccess: {
    Access_ID: keys("JsonAccessIcon"),
    item_id: each(",", (value, { major_type }) =>
      value === "0" || major_type === 999 ? [] : [to(kinds[`${major_type}`]!, value)],
    ),
  },
  JsonAccessIcon: { module_ID2: key("JsonActivity") },
  JsonAchievement: { ac_id_a: key("JsonAchievement"), reach_ac_rewards: items },
  JsonActivityVipGifts: { rewards_desc: items },
  JsonArena: { rewards_item: items },
  JsonArenaSeasonReward: { rewards_item: items },
  JsonBecomeStrongthcom: { open_Id: key("JsonOpenConditions") },
  JsonChargeGift: { rewards: items, charge_id: charge },
  JsonConsumeItem: { info: items },
  JsonCrossArenaDailyBox: { reward: items },
  JsonCrossArenaRankReward: { rewards_item: items },
  JsonDayTreasure: { gift_show: items },
  JsonEquipSuit: { suit_items: keys("JsonItemArm"), "ast_attr1 ast_attr2 ast_attr3": attrs },
  JsonEverydayTask: { "get_exp minor_reward": items },
  JsonEverydayTaskGift: { vitality_reward: items },
  JsonExpedition: { rewards: items },
  JsonExploreQrew: { reward: items, range: each(",", key("JsonHangup")) },
  JsonFamilyBOSS: { heros_Id: key("JsonHero"), "battleRew killRew Reward1 Reward2 Reward3 Reward4 Reward5": items },
  JsonFamilyDonateRew: { rewards: items },
  JsonFamilyRed: { red_index: key("JsonChargeGift") },
  JsonFitness: { fate_supply: attrs },
  JsonFuShi: {
    suit: key("JsonFuShiSuit"),
    main_num: each("#", attrs),
    add_new: attrs,
    xilian_cost: each("#", items),
  },
  JsonFuShiSuit: { suit: each("|", attrs, after("#")) },
  JsonGifts: { drop_fix: items },
  JsonGuideNews: { id: key("JsonGuideNewSteps"), plot_reward: items },
  JsonGuideNewSteps: {
    "nextstep skip": key("JsonGuideNewSteps"),
    // Here -1 stands for no step. Unlike with `key`, 0 is looked up like any other number, and an
    // empty value is a fault.
    jump_id: (value) => (value === "-1" ? [] : [to("JsonGuideNewSteps", value)]),
    desc: talk,
  },
  JsonHandbook: { id: (value, { major_type }) => [to(kinds[`${major_type}`]!, value)] },
  JsonHandbookGift: { gift: items },
  JsonHangupDrop: { "drop_fix_hour rand_drop floor_drop_fix_1": items, "desc_front desc_after": talk },
  JsonHangupGift: { gift: each("#", items) },
  JsonHangupStar: { next_star: key("JsonHangupStar"), "reward1 reward2": items },
  JsonHero: {
    "evolve_next union_realid": key("JsonHero"),
    evolve_item: items,
    "normalskill_id rageskill_id": key("JsonSkill"),
    awakeskill_id_group: inEntries("JsonSkillAwake", 1),
    union_id_group: keys("JsonHeroUnion"),
    intimacy: key("JsonIntimacy"),
  },
  JsonHeroHeal: { heros: keys("JsonHero") },
  JsonHeroPartner: { last_openid: key("JsonHeroPartner") },
  JsonHeroUnion: { group_heros_id: inEntries("JsonHero", 1), attribute_type: attrs },
  JsonHeroUpStar: { next_star: key("JsonHeroUpStar"), res: items },
  JsonIntimacy: { get_attribute: each("|", (value) => [to("JsonNumericCell", value.split("_")[0])], after(",")) },
  JsonItemArm: { suit: key("JsonEquipSuit"), strengthenfee_id: key("JsonEquipFee") },
  JsonItemDirect: { "isWorldId need_item": key("JsonItemDirect"), "gives preview": items },
  JsonOpenConditions: {
    // The module decides what the number means. For "DailyTreasure" a 1 is appended, so 3 refers
    // to row 31 of JsonDayTreasure, and 0 refers to nothing. For "PuList" numbers above 1 are rows
    // of JsonActivity. With other modules the number is no reference at all.
    index: (value, { module_name }) => {
      if (module_name === "DailyTreasure" && value !== "0") return [to("JsonDayTreasure", `${value}1`)];
      return module_name === "PuList" && Number(value) > 1 ? [to("JsonActivity", value)] : [];
    },
  },
  JsonPassRew: { "nRew sRew": items },
  JsonPinnacleReward: { rewards_item: items },
  JsonRankMatchLevel: { rewards: items },
  JsonSevenCarnival: { "id3 id4": (value) => [to("JsonAchievement", `${value}01`)], id6: items },
  JsonSevenCarnivalLogingift: { "up_rewards recharge_rewards": items },
  JsonSevenCarnivalSell: { sell_rewards: items },
  JsonSevenExchange: { "price sell_rewards": items },
  JsonShop: { "purchase_things gold_cost": items },
  JsonShopSummon: {
    "cost_item get_res": items,
    // Five digits are a hero, fewer a piece of equipment.
    preview: each(",", (entry) => {
      // What follows "#" plays no part in the lookup: "12345#2" is looked up as hero 12345, "1234"
      // as a piece of equipment.
      const id = entry.split("#")[0]!;
      return [to(id.length === 5 ? "JsonHero" : "JsonItemArm", id)];
    }),
  },
  JsonSkill: { skill_cell_group: keys("JsonSkillCell") },
  JsonSkillAwake: { [talentMoments]: inEntries("JsonSkillCell", 1), attr: attrs },
  JsonSkillCell: { buff: (value) => parts(value, "|").map((entry) => to("JsonSkillBuff", entry.split(",")[0])) },
  JsonSynthesis: { cost: items },
  JsonTarget: { "task1 task2 task3 task4": key("JsonTargetTask") },
  JsonTargetTask: { reward: items },
  JsonTemperaments: {
    open_limit: key("JsonTemperaments"),
    fragment_id: key("JsonTemperamentsFargment"),
    formation_att: each("|", attrs, after(":")),
  },
  JsonTower: { image: key("JsonHero"), "first_reward base_rewards special_rewardsq display_reward": items },
  JsonUpgradeGift: { reward: items, charge_id: charge },
  JsonVipLevelup: { purchase_id: key("JsonShop"), rewards_desc: items },
  JsonWorldDrop: { drops: inEntries("JsonWorldRewardGroup", 0) },
  JsonZhenQi: {
    quality_up: key("JsonZhenQi"),
    levelup_id: key("JsonZhenQiLevelUp"),
    base_attrl: each("#", attrs),
    quality_cost: items,
  },
};

/**
 * Such a number in place of a hero's key is accepted though no row has it. The bounds are the same
 * as those of a hero's quality in the tests of the tables.
 */
const anyOfQuality = ({ table, key }: { table: string; key: string }): boolean =>
  table === "JsonHero" && Number(key) >= 2 && Number(key) <= 8;

/** Every reference to a row that does not exist, as "table[row].field: what is wrong". */
export function brokenReferences(tables: Tables): string[] {
  const broken: string[] = [];
  // Goes through `references`, not through the tables, so a table or field without an entry there
  // isn't checked.
  for (const [table, fields] of Object.entries(references)) {
    for (const [names, form] of Object.entries(fields)) {
      // Fields that share a form are checked one after the other, each over all rows of the table.
      for (const field of names.split(" ")) {
        for (const [id, row] of Object.entries(tables[table] ?? {})) {
          const at = `${table}[${id}].${field}`;
          // A field must be present even where its form accepts an empty value: "" can mean
          // "refers to nothing", but an absent field is reported. Going on to the next row also
          // keeps the text "undefined" from the form.
          if (row[field] === undefined) {
            broken.push(`${at}: missing`);
            continue;
          }
          // Forms compare and split text, while a row may hold numbers. As a string, a numeric 0
          // equals the "0" that `key` lets pass.
          for (const found of form(String(row[field]), row)) {
            // Faults come first, since only the other kind of result has a table and a key to look
            // up.
            if ("fault" in found) broken.push(`${at}: ${found.fault}`);
            else if (!tables[found.table]?.[found.key] && !anyOfQuality(found))
              broken.push(`${at}: ${found.table} has no ${found.key}`);
          }
        }
      }
    }
  }
  return broken;
}
