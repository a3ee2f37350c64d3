import { type AttributeBonus, readBonuses } from "@com/component/helper/bonuses.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { stoneRow } from "@com/data/thingRows.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";

export interface StoneSuit {
  name: string;
  /** How many of its stones are worn. */
  count: number;
  tiers: { pieces: number; bonus: AttributeBonus; isReached: boolean }[];
}

/** A suit as far as these stones complete it; null for stones without one. */
export function stoneSuit(suitId: number, worn: readonly StoneValue[]): StoneSuit | null {
  const row = suitId > 0 && DataManager.getJsonItem("JsonFuShiSuit", suitId);
  if (!row) return null;
  const count = worn.filter((it) => stoneRow(it)?.suit === suitId).length;
  const tiers = row.suit.split("|").map((tier) => {
    const [pieces, bonus] = tier.split("#");
    return { pieces: Number(pieces), bonus: readBonuses(bonus)[0], isReached: count >= Number(pieces) };
  });
  return { name: row.name, count, tiers };
}

/** The sum of all main and extra attributes, in the order in which they first occur. */
export function stoneTotals(worn: readonly StoneValue[]): AttributeBonus[] {
  const sums = new Map<number, number>();
  for (const { mainAttr, washAttr } of worn) {
    for (const [attribute, amount] of [...readBonuses(mainAttr), ...readBonuses(washAttr)]) {
      if (attribute > 0) sums.set(attribute, (sums.get(attribute) ?? 0) + amount);
    }
  }
  return [...sums];
}
