import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import type { BusinessValue } from "@generated/proto/com/data/vo/transaction.ts";
import { type Filter, passes } from "./goods.ts";

const nameOf = ({ res }: BusinessValue): string => (res && ResourceHelper.row(res.bid, res.id)?.name) ?? "";

/**
 * What a town's market shows for the pickers and a searched name, the cheapest first. Among equipment, pieces with a
 * strength grade come before the others.
 */
export function townListings(listings: readonly BusinessValue[], filter: Filter, search: string): BusinessValue[] {
  const shown = listings
    .filter((it) => passes(it.res, filter) && nameOf(it).includes(search))
    .sort((a, b) => a.buyGold - b.buyGold);
  if (filter.bid !== ResourceType.EquipBid) return shown;
  const pieces = shown.filter(({ res }) => res?.bid === ResourceType.EquipBid);
  return [...pieces.filter((it) => it.strength > 0), ...pieces.filter((it) => it.strength <= 0)];
}
