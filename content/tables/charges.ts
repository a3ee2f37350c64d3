// Offers for real money. Gifts are paid through the plain offer of the same price.
import * as ref from "./references.ts";
import { byId, equip, GOLD_PER_YUAN, gold, goldFor, hero, item, list, neat, silver, soul, table } from "./rows.ts";

/** Prices in yuan by the number at the end of an offer's id; 0 leaves a number out. */
const prices = [0, 6, 30, 68, 128, 328, 648, 1, 12, 18, 98, 198];
const MONTH_CARD = 12;

const charge = (number: number, price: number, is_month: 0 | 1) => ({
  id: `com.ubo.${number}`,
  charge_id: number,
  price,
  coins_num: price * GOLD_PER_YUAN,
  gave_num: (price * GOLD_PER_YUAN) / 10,
  gave_num2: price * GOLD_PER_YUAN,
  is_month,
});

const offers = prices.flatMap((price, number) => (price ? [charge(number, price, 0)] : []));
/** The recharge screen lists them in this order. */
export const JsonCharge = byId([...offers.sort((a, b) => a.price - b.price), charge(MONTH_CARD, 30, 1)]);

/** The offer that a gift of this price is paid with. */
function payBy(price: number): number {
  const number = prices.indexOf(price);
  if (number < 1) throw new Error(`No offer costs ${price}`);
  return number;
}

const gift = (name: string, price: number, ...rewards: string[]) => ({
  name,
  rewards: list(...rewards),
  charge_id: payBy(price),
});

/** Gifts that reaching a level offers for a day. On levels with a guide they would go unannounced. */
const levelGifts: [level: number, name: string, price: number, rewards: string][] = [
  [31, "初露锋芒礼包", 6, list(gold(1000), item(12071, 500), item(12130, 1))],
  [36, "崭露头角礼包", 12, list(gold(2000), item(12071, 1500), item(12130, 2))],
  [38, "小有所成礼包", 18, list(gold(3000), item(12061, 200), item(12131, 2))],
  [42, "独当一面礼包", 30, list(gold(5000), item(12077, 200), item(12130, 4))],
  [50, "威震一方礼包", 30, list(gold(5000), item(12094, 2000), item(12131, 4))],
  [60, "名动天下礼包", 68, list(gold(10000), item(12072, 60), item(13022, 1))],
  [80, "封侯拜将礼包", 98, list(gold(15000), item(12073, 60), equip(6011, 1))],
  [100, "王霸之业礼包", 128, list(gold(20000), item(12073, 100), item(13022, 1))],
];

export const JsonUpgradeGift = table(
  Object.fromEntries(
    levelGifts.map(([level, name, pirce, reward], i) => [
      i + 1,
      { name, level, reward, pirce, charge_id: payBy(pirce) },
    ]),
  ),
);

/** A series of gifts of increasing value. */
const stages = [1, 6, 12, 18, 30, 68, 98, 128];
export const increasingGift = (stage: number): number => 7300 + stage;

export const JsonChargeGift = table({
  6001: gift("终身卡", 98, goldFor(98), item(12130, 5)),
  6002: gift("通商令", 18, goldFor(18), item(12080, 10)),
  6003: gift("周卡", 12, goldFor(12), soul(50000)),
  8001: gift("锦绣红包", 6, goldFor(6), item(12082, 2)),
  8002: gift("富贵红包", 30, goldFor(30), item(12130, 2)),
  8003: gift("鸿运红包", 68, goldFor(68), item(12130, 5)),
  107201: gift("通行证", 68, goldFor(68), item(12130, 5)),
  200001: gift("成长计划", 68, goldFor(68)),
  ...Object.fromEntries(
    stages.map((price, i) => [
      increasingGift(i + 1),
      gift(
        `${price}元礼包`,
        price,
        goldFor(price * 1.5),
        silver(neat(price * 30000)),
        i > 4 ? hero(10100 + 3 * i, 1) : item(12082, i + 1),
      ),
    ]),
  ),
  ...Object.fromEntries(levelGifts.map(([, name, price, reward], i) => [330301 + i, gift(name, price, reward)])),
});

/** The total at which the super gift's label begins to glow. */
export const JsonAccumulatedRecharge7 = table({ 8: { seventhd_recharge: 648 } });

export const references: ref.References = {
  JsonChargeGift: { rewards: ref.items, charge_id: ref.charge },
  JsonUpgradeGift: { reward: ref.items, charge_id: ref.charge },
};
