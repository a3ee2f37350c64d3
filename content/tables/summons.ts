// What summoning costs and can yield.

import { JsonItemArm } from "./equipment.ts";
import { JsonHero } from "./heroTables.ts";
import * as ref from "./references.ts";
import { friendPoints, item, silver, soul, table } from "./rows.ts";

/** Chances by quality in hundredths of a percent, shared among all of that quality; the rest falls to the first quality. */
function pool(things: { id: number; quality: number }[], chances: Record<number, number>): string {
  // Things whose quality has no chance in this pool are dropped here, so they never appear in the
  // preview.
  const shares = things
    .filter(({ quality }) => chances[quality])
    .map(({ id, quality }) => {
      const same = things.filter((other) => other.quality === quality).length;
      // Rounding down loses a little: 3500 among three gives 1166 each. The minimum of 1 keeps a
      // thing obtainable when its quality is crowded, as 50 among 60 would round to 0.
      return { id, rate: Math.max(1, Math.floor(chances[quality] / same)) };
    });
  // Brings the total to exactly 10000. The whole rest goes to the first entry alone, 2 in the
  // example of three sharing 3500. At least one thing must match the chances, or `shares[0]` is
  // undefined and this throws.
  shares[0].rate += 10000 - shares.reduce((sum, { rate }) => sum + rate, 0);
  return shares.map(({ id, rate }) => `${id}#${rate}`).join(",");
}

/**
 * Heroes with any other `if_god` value stay out of the pools.
 */
const heroes = Object.values(JsonHero).filter(({ if_god }) => if_god === 0);
const arms = Object.values(JsonItemArm);

export const JsonShopSummon = table({
  3101: {
    cost_item: item(12082, 1),
    get_res: soul(200),
    gold_cost: 100,
    gold_cost_ten: 900,
    preview: pool(heroes, { 2: 3500, 3: 4000, 4: 2000, 5: 450, 6: 50 }),
  },
  3102: {
    cost_item: item(12130, 1),
    get_res: soul(1000),
    gold_cost: 280,
    gold_cost_ten: 2600,
    preview: pool(heroes, { 4: 5000, 5: 3500, 6: 1400, 7: 100 }),
  },
  3103: {
    cost_item: item(12186, 1),
    get_res: silver(500),
    gold_cost: 50,
    gold_cost_ten: 450,
    preview: pool(arms, { 1: 3000, 2: 4000, 3: 2400, 4: 600 }),
  },
  3104: {
    cost_item: item(12131, 1),
    get_res: silver(3000),
    gold_cost: 200,
    gold_cost_ten: 1800,
    preview: pool(arms, { 4: 6000, 5: 3400, 6: 600 }),
  },
  3105: {
    cost_item: friendPoints(10),
    get_res: soul(100),
    gold_cost: 10,
    gold_cost_ten: 100,
    preview: pool(heroes, { 2: 5000, 3: 3800, 4: 1200 }),
  },
});

export const references: ref.References = {
  JsonShopSummon: {
    "cost_item get_res": ref.items,
    // Five digits are a hero, fewer a piece of equipment.
    preview: ref.each(",", (entry) => {
      const id = entry.split("#")[0]!;
      // The length test works on the string, so "10229" is looked up among heroes.
      return [ref.to(id.length === 5 ? "JsonHero" : "JsonItemArm", id)];
    }),
  },
};
