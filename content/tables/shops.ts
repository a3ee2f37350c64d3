// Goods of the shops, and fixed prices elsewhere in the game.

import { people } from "./heroes.ts";
import { shardOf } from "./items.ts";
import * as ref from "./references.ts";
import {
  byId,
  catcher,
  catchSoul,
  duelSoul,
  equip,
  food,
  fragment,
  gold,
  goldFor,
  halo,
  hero,
  item,
  list,
  medals,
  prestige,
  range,
  rune,
  silver,
  soul,
  table,
} from "./rows.ts";
import { runeId } from "./runes.ts";
import { JsonTemperamentsFargment } from "./training.ts";
import { vipGifts } from "./vip.ts";

/** The server's shop types; 1 to 10 are tabs of the shop screen, in this order. */
export const shops = {
  goods: 1,
  arms: 2,
  daily: 4,
  prestige: 5,
  duel: 6,
  runes: 7,
  halos: 8,
  medals: 9,
  fragments: 10,
  vip: 11,
  mine: 12,
  lures: 13,
} as const;

/**
 * Restrictions of an offer. Whatever is left out is written as 0, so an offer without restrictions
 * has 0 in all three fields of its row.
 */
interface Limits {
  /**
   * Becomes times_limit_every, apart from the total: an offer may set either one, and the offers
   * below never set both.
   */
  day?: number;
  /**
   * Becomes times_limit; the VIP gifts and single heroes are offered with 1.
   */
  total?: number;
  /**
   * Becomes limit_vip, and can be joined with either of the others, as in offer 3157 with a total
   * of 1 and VIP 6.
   */
  vip?: number;
}

/**
 * Both things and price are texts of the form `kind,id,count`. The direct_id is the middle part of
 * the first thing, so item(12082, 1), written "6,12082,1", gives 12082. Despite its name,
 * gold_cost takes any currency, even an item, as the rune and halo offers do. The shop is given by
 * its name in `shops`, so a misspelt one fails the type check.
 */
const goods = (
  id: number,
  shop: keyof typeof shops,
  purchase_things: string,
  gold_cost: string,
  limits: Limits = {},
) => ({
  id,
  purchase_type: shops[shop],
  purchase_things,
  direct_id: Number(purchase_things.split(",")[1]),
  gold_cost,
  times_limit_every: limits.day ?? 0,
  times_limit: limits.total ?? 0,
  limit_vip: limits.vip ?? 0,
  is_show: 1,
});

/** The shards of all heroes of a quality. */
const shards = (quality: number): number[] =>
  people.flatMap((person) => (person.quality === quality ? shardOf(person.id) : []));

/**
 * Ids must be unique across all shops, or byId throws while loading. That includes the computed
 * ones, which subtract 880, 10000 or 10800 from the id of the thing sold: new fragments or heroes
 * can therefore collide with ids written by hand. Rows are enumerated by ascending id, not in the
 * order written, so 3611 follows 3206 among the prestige offers. The rune offers need their stones
 * to exist in JsonFuShi; runeId(5, 11, 1) is 5111. For VIP gifts, purchase_things has to come
 * after the spread, so that the full list replaces the first thing.
 */
export const JsonShop = byId([
  goods(3001, "goods", item(12082, 1), gold(100)),
  goods(3002, "goods", item(12130, 1), gold(280)),
  goods(3003, "goods", item(12071, 100), gold(20)),
  goods(3004, "goods", item(12061, 20), gold(40)),
  goods(3005, "goods", item(12077, 10), gold(50)),
  goods(3006, "goods", item(12074, 1), gold(30)),
  goods(3007, "goods", item(12075, 1), gold(30)),
  goods(3008, "goods", item(13002, 1), gold(100)),
  goods(3009, "goods", item(13004, 1), gold(100)),
  goods(3010, "goods", item(13012, 1), gold(60)),
  goods(3011, "goods", item(19001, 1), gold(20)),
  goods(3012, "goods", food(30004, 1), gold(40)),
  goods(3013, "goods", item(13041, 1), gold(180)),

  goods(3051, "arms", equip(3011, 1), silver(50000)),
  goods(3052, "arms", equip(3012, 1), silver(50000)),
  goods(3053, "arms", equip(3013, 1), silver(50000)),
  goods(3054, "arms", equip(3014, 1), silver(50000)),
  goods(3055, "arms", equip(3015, 1), silver(50000)),
  goods(3056, "arms", equip(3016, 1), silver(50000)),
  goods(3057, "arms", equip(4011, 1), gold(200)),
  goods(3058, "arms", equip(4012, 1), gold(200)),
  goods(3059, "arms", equip(4013, 1), gold(200)),
  goods(3060, "arms", equip(4014, 1), gold(200)),
  goods(3061, "arms", equip(4015, 1), gold(200)),
  goods(3062, "arms", equip(4016, 1), gold(200)),

  goods(3151, "daily", item(12130, 1), gold(140), { day: 1 }),
  goods(3152, "daily", item(12071, 200), silver(20000), { day: 5 }),
  goods(3153, "daily", item(12061, 10), silver(30000), { day: 5 }),
  goods(3154, "daily", item(12077, 20), gold(60), { day: 2 }),
  goods(3155, "daily", food(30003, 2), silver(20000), { day: 3 }),
  goods(3156, "daily", item(12131, 1), gold(100), { day: 1, vip: 1 }),
  goods(3157, "daily", item(13022, 1), gold(5000), { total: 1, vip: 6 }),
  goods(3158, "daily", item(12076, 1), gold(50), { day: 3 }),
  goods(3159, "daily", item(13013, 1), silver(10000), { day: 3 }),
  goods(3160, "daily", item(13055, 1), gold(200), { day: 1, vip: 3 }),

  goods(3201, "prestige", item(12071, 200), prestige(100)),
  goods(3202, "prestige", item(12082, 1), prestige(200), { day: 5 }),
  goods(3203, "prestige", item(12130, 1), prestige(600), { day: 2 }),
  goods(3204, "prestige", hero(10178, 1), prestige(20000), { total: 1 }),
  goods(3206, "prestige", equip(5011, 1), prestige(5000)),
  ...Object.values(JsonTemperamentsFargment).map(({ id, quality }) =>
    goods(id - 880, "prestige", fragment(id, 1), prestige(10 * quality)),
  ),
  ...shards(5).map((id) => goods(id - 10000, "prestige", item(id, 1), prestige(100))),

  goods(3251, "duel", item(12072, 5), duelSoul(200)),
  goods(3252, "duel", item(12073, 5), duelSoul(400)),
  goods(3254, "duel", equip(6011, 1), duelSoul(8000)),
  ...shards(7).map((id) => goods(id - 10800, "duel", item(id, 1), duelSoul(300))),

  ...range(1, 6).map((slot) => goods(3400 + slot, "runes", rune(runeId(5, 11, slot), 1), item(12094, 2000))),
  ...range(1, 6).map((slot) => goods(3410 + slot, "runes", rune(runeId(4, 21, slot), 1), item(12094, 600))),
  goods(3417, "runes", item(13053, 1), item(12094, 500)),

  ...range(1, 8).map((kind) => goods(3450 + kind, "halos", halo(8000 + kind * 10 + 5, 1), item(12083, 800))),
  goods(3459, "halos", halo(8905, 1), item(12083, 150)),
  goods(3460, "halos", item(13052, 1), item(12083, 100)),

  goods(3501, "medals", item(12073, 10), medals(500)),
  goods(3502, "medals", item(13022, 1), medals(10000), { total: 3 }),
  goods(3503, "medals", fragment(4106, 1), medals(300)),
  goods(3504, "medals", item(12077, 100), medals(400)),
  goods(3505, "medals", item(13008, 1), medals(200)),
  goods(3506, "medals", item(13009, 1), medals(200)),
  goods(3507, "medals", item(13021, 1), medals(800)),
  goods(3508, "medals", item(13056, 1), medals(4000), { total: 1 }),
  ...shards(6).map((id) => goods(id - 10000, "medals", item(id, 1), medals(150))),

  goods(3551, "fragments", item(13022, 1), item(20001, 500)),
  goods(3552, "fragments", equip(6021, 1), item(20001, 300)),
  goods(3553, "fragments", item(12130, 5), item(20001, 60)),
  goods(3554, "fragments", hero(10184, 1), item(20001, 800), { total: 1 }),

  goods(3302, "mine", item(12176, 1), gold(50), { day: 10 }),
  goods(3314, "mine", item(12177, 1), gold(100), { day: 5 }),
  goods(3315, "mine", item(12169, 1), gold(20)),
  goods(3316, "mine", item(12174, 1), gold(60)),
  goods(3317, "mine", item(12175, 1), gold(100)),

  goods(3601, "lures", catcher(202301, 1), silver(5000)),
  goods(3602, "lures", catcher(202302, 1), gold(20)),
  goods(3603, "lures", catcher(202303, 1), gold(60)),
  goods(3604, "lures", catcher(202304, 1), gold(200)),
  goods(3611, "prestige", catcher(202303, 1), catchSoul(200)),

  // A gift of several things is sold by its first.
  ...vipGifts.map(({ id, vip, things, price }) => ({
    ...goods(id, "vip", things.split("|")[0], gold(price), { total: 1, vip }),
    purchase_things: things,
  })),
]);

/** Fixed prices; where only the count is read the currency is gold. */
export const JsonConsumeItem = table({
  7001: { info: item(12074, 1) },
  7003: { info: gold(50) },
  7004: { info: gold(500) },
  7008: { info: item(12176, 1) },
  7009: { info: list(item(12169, 1), item(12174, 1), item(12175, 1)) },
  7010: { info: item(12177, 1) },
  7011: { info: gold(200) },
  7012: { info: gold(50) },
  7014: { info: gold(100) },
  7015: { info: gold(300) },
  7016: { info: gold(50) },
  7017: { info: gold(20) },
  7018: { info: gold(500) },
  7019: { info: gold(50) },
  7023: { info: gold(20) },
  7024: { info: gold(50) },
  7025: { info: gold(150) },
  7026: { info: gold(20) },
});

/**
 * The daily gift of a card: the given gold plus one of item 12082. The underscore keeps the
 * parameter from hiding the imported function gold, which is called here.
 */
const daily = (gold_: number): string => list(gold(gold_), item(12082, 1));
/** Fixed gifts: for a new character, and of the cards at once and every day. */
export const JsonGifts = table({
  20001: { drop_fix: list(gold(500), silver(50000), item(12071, 500), item(12082, 10), hero(10100, 1)) },
  20002: { drop_fix: list(goldFor(30), item(12130, 1)) },
  20003: { drop_fix: list(goldFor(98), item(12130, 5)) },
  20004: { drop_fix: list(goldFor(12), soul(50000)) },
  20005: { drop_fix: daily(1000) },
  20006: { drop_fix: daily(1500) },
  20007: { drop_fix: daily(600) },
});

/** Prices of merging five things into one, and of recasting one. */
const merges = [0, 0, 2000, 10000, 50000, 200000, 800000, 3000000];
/**
 * The id joins type and quality, so type 4 at quality 7 is 47; there is no type 3. Prices are
 * looked up by quality, and index 0 is never read. Quality 1 has the price 0 in the list and falls
 * back to 500 silver; a count of 0 would not pass as an item.
 */
export const JsonSynthesis = byId(
  [1, 2, 4].flatMap((type) =>
    range(1, 7).map((quality) => ({
      id: type * 10 + quality,
      type,
      before_num: quality,
      cost: silver(merges[quality] || 500),
    })),
  ),
);
/**
 * Ids run from 11 to 18 and from 21 to 28. The formula gives -100, -50 and 0 for the qualities 1
 * to 3, which the floor lifts to 20; quality 4 costs 50 and quality 8 costs 250. The price is a
 * bare number, not a `kind,id,count` text.
 */
export const JsonSynthesisRecast = byId(
  [1, 2].flatMap((recast_type) =>
    range(1, 8).map((quality) => ({
      id: recast_type * 10 + quality,
      recast_type,
      quality,
      costgold: Math.max(20, 50 * (quality - 3)),
    })),
  ),
);

/**
 * Prices are checked like goods because they have the same form. The direct_id needs no entry,
 * being taken from purchase_things, and costgold has none because a bare number names no row.
 */
export const references: ref.References = {
  JsonConsumeItem: { info: ref.items },
  JsonGifts: { drop_fix: ref.items },
  JsonShop: { "purchase_things gold_cost": ref.items },
  JsonSynthesis: { cost: ref.items },
};
