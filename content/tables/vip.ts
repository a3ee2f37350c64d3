// VIP levels: what they cost, grant and sell.

import * as ref from "./references.ts";
import { equip, gold, halo, hero, item, list, neat, range, rune, silver, table } from "./rows.ts";
import { runeId } from "./runes.ts";

/** VIP points by level; every gold that is bought is one. */
const points = [
  0, 600, 3000, 6800, 12800, 20000, 32800, 50000, 80000, 120000, 180000, 280000, 400000, 600000, 900000, 1300000,
  1800000, 2500000, 3500000, 5000000, 7500000, 10000000,
];
/**
 * The levels start at 0, so the 22 entries of `points` make 21 the top level. Adding an entry
 * there raises it, and the tables below grow along.
 */
export const TOP_VIP = points.length - 1;
const levels = range(0, TOP_VIP);

/**
 * The two `hang_up` values are fractions: level 3 has 0.15 and 0.24. Those with `Math.floor` rise
 * only every few levels, so level 7 has 6 fast runs, 3 tower resets and 2 sieges at once.
 */
const privileges = (vip: number) => ({
  hang_up_experience: Math.round(vip * 5) / 100,
  hang_up_gold_coin: Math.round(vip * 8) / 100,
  fast_time: 2,
  fast_frequency: 3 + Math.floor(vip / 2),
  fast_cost: 50,
  Goldcoin_time: 5 + vip * 3,
  pray_time: 3 + vip,
  tower_add: 1 + Math.floor(vip / 3),
  explore_max: 10 + vip,
  tansuo_time: 2 + vip,
  factory_fighttime: 3 + vip,
  siege_num: 3 + Math.floor(vip / 2),
  same_siege_num: 1 + Math.floor(vip / 5),
  coins_add: Math.floor(vip / 2),
  heroexp_add: Math.floor(vip / 2),
  evo_add: Math.floor(vip / 3),
  equipstone_add: Math.floor(vip / 3),
  field_add: Math.floor(vip / 4),
});

export const JsonVip = table(
  Object.fromEntries(
    levels.map((vip) => {
      const row = privileges(vip);
      // Labels are paired with values from `row`, so the text follows the formulas. Rounding again
      // is needed because 0.55 * 100 is not exactly 55 in floating point.
      const lines: [string, string | number][] = [
        ["挂机经验加成", `${Math.round(row.hang_up_experience * 100)}%`],
        ["挂机银币加成", `${Math.round(row.hang_up_gold_coin * 100)}%`],
        ["每日快速扫荡", `${row.fast_frequency}次`],
        ["每日购买银币", `${row.Goldcoin_time}次`],
        ["每日祈愿", `${row.pray_time}次`],
        ["每日重置试炼塔", `${row.tower_add}次`],
        ["探索次数上限", `${row.explore_max}次`],
        ["每日购买矿战", `${row.factory_fighttime}次`],
        ["每日攻城", `${row.siege_num}次`],
        ["同时攻城", `${row.same_siege_num}座`],
      ];
      // Entries are joined as "label,value" with "|" between them, so a label may contain neither
      // sign.
      return [vip, { vip_level: vip, vip_describe: lines.map((line) => line.join(",")).join("|"), ...row }];
    }),
  ),
);

/** The gift that each level may buy once. */
function gift(vip: number): string {
  // Levels below a threshold put "" in that place. Level 12 passes them all: 5 of item 12130, 4 of
  // 12131, equipment 6011 and, with 12 % 5 = 2, hero 10238.
  return list(
    silver(neat(50000 * (vip + 1) ** 1.6)),
    item(12071, neat(200 * (vip + 1) ** 1.4)),
    item(12130, 1 + Math.floor(vip / 3)),
    vip >= 4 ? item(12131, Math.floor(vip / 3)) : "",
    vip >= 8 ? equip(6011 + (vip % 3) * 10, 1) : "",
    vip >= 12 ? hero([10229, 10232, 10238, 10250, 10262][vip % 5], 1) : "",
  );
}

/**
 * Before `neat`, level 0 costs 60 and level 1 costs 100.
 */
const giftPrice = (vip: number): number => neat(60 + 40 * vip ** 1.7);
/**
 * Used both as the goods' id in `vipGifts` and as `purchase_id` below, so the two always agree;
 * level 21 is 1122.
 */
export const vipGoods = (vip: number): number => 1101 + vip;

/** The gifts as goods of the VIP shop. */
export const vipGifts = levels.map((vip) => ({ id: vipGoods(vip), vip, things: gift(vip), price: giftPrice(vip) }));

export const JsonVipLevelup = table(
  Object.fromEntries(
    levels.map((vip) => [
      vip,
      {
        display_name: `VIP${vip}`,
        need_charge: points[vip],
        max_vip: TOP_VIP,
        rewards_one: vip === 0 ? "初入三国，前程似锦。" : `挂机收益提升${vip * 5}%，可购买VIP${vip}专属礼包。`,
        rewards_desc: gift(vip),
        gold_cost: giftPrice(vip),
        gold_cost_ex: giftPrice(vip) * 5,
        purchase_id: vipGoods(vip),
      },
    ]),
  ),
);

/** Packages that the welfare activity sells to each level. */
export const JsonActivityVipGifts = table(
  Object.fromEntries(
    levels.map((vip) => [
      vip,
      {
        rewards_desc: list(
          gold(50 * (vip + 1)),
          item(12061, 50 * (vip + 1)),
          vip >= 5 ? rune(runeId(4, 11, 1 + (vip % 6)), 1) : "",
          vip >= 9 ? halo(8015 + (vip % 8) * 10, 1) : "",
        ),
      },
    ]),
  ),
);

/**
 * The ids from `vipGoods` must exist as rows of `JsonShop`.
 */
export const references: ref.References = {
  JsonActivityVipGifts: { rewards_desc: ref.items },
  JsonVipLevelup: { purchase_id: ref.key("JsonShop"), rewards_desc: ref.items },
};
