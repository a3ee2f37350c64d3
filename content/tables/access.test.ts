import { expect, test } from "vitest";
import { allTables, type Row } from "./index.ts";
import { kinds } from "./references.ts";

const tables = allTables();
const named = (text: unknown): string[] =>
  [...`${text}`.matchAll(/(\d+),(\d+),\d+/g)].map(([, kind, id]) => `${kind},${id}`);

test("everything can be had without paying, but for the fragments that recharging gives", () => {
  const ways = new Map<string, string>(
    Object.values(tables.JsonAccess!).flatMap(({ major_type, item_id, Access_ID }) =>
      `${item_id}`.split(",").map((id) => [`${major_type},${id}`, `${Access_ID}`] as const),
    ),
  );
  const cards = Object.entries(tables.JsonAccessIcon!).find(([, { module_ID }]) => module_ID === "PuList")![0];
  const things = Object.entries(kinds).flatMap(([kind, table]) =>
    Object.keys(tables[table]!).map((id) => `${kind},${id}`),
  );
  expect(things.filter((it) => !ways.get(it))).toEqual([]);
  expect(things.filter((it) => ways.get(it) === cards)).toEqual(["6,20001"]);
});

/** Fields that name a price. */
const prices: Record<string, string> = {
  JsonConsumeItem: "info",
  JsonFuShi: "xilian_cost",
  JsonHero: "evolve_item",
  JsonHeroUpStar: "res",
  JsonShop: "gold_cost",
  JsonShopSummon: "cost_item",
  JsonZhenQi: "quality_cost",
};
/** Hero soul, provisions, experience, trade coins; stones that refine, pills, orders, tickets. Only the rules name them. */
const spent = "9,99903 9,99904 9,99911 9,99928 6,12061 6,12071 6,12075 6,12076 6,12102 6,13041 6,19001".split(" ");

test("every currency and item is good for something", () => {
  const used = new Set([
    ...spent,
    ...Object.entries(prices).flatMap(([table, field]) =>
      Object.values(tables[table]!).flatMap((row) => named(row[field])),
    ),
  ]);
  // Some open to something, some stand in for another, and some are traded or kept.
  const Keepsake = 9;
  const hasUse = ({ gives, preview, need_item, isSubmit, minor_type }: Row) =>
    gives || preview || need_item || isSubmit || minor_type === Keepsake;
  for (const { id, isWorldId } of Object.values(tables.JsonItemDirect!)) {
    if (isWorldId && used.has(`6,${id}`)) used.add(`6,${isWorldId}`);
  }
  const idle = [
    ...Object.keys(tables.JsonResBase!).map((id) => `9,${id}`),
    ...Object.entries(tables.JsonItemDirect!).flatMap(([id, row]) => (hasUse(row) ? [] : `6,${id}`)),
  ].filter((it) => !used.has(it));
  // The merit token is another name of the medals.
  expect(idle).toEqual(["9,99930"]);
});
