import { stockOf } from "@com/data/stock.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { readNumbers } from "@com/utils/lists.ts";

/** What a request draws. */
export const SummonType = { Hero: 1, Equipment: 2, Friendship: 3 } as const;

export interface Pool {
  /** Its row of `JsonShopSummon`. */
  row: number;
  type: number;
  /** A special pool has a free draw that comes back, and takes gold. */
  isSpecial: boolean;
  /** The item or currency that pays for it, as `kind,id`. */
  ticket: string;
}

export const pools = {
  heroGeneral: { row: 3101, type: SummonType.Hero, isSpecial: false, ticket: UseItemAlert.NIUDANBI },
  heroSpecial: { row: 3102, type: SummonType.Hero, isSpecial: true, ticket: UseItemAlert.GAOJINIUDANBI },
  equipGeneral: { row: 3103, type: SummonType.Equipment, isSpecial: false, ticket: UseItemAlert.XIEDAIWUBAOXIANG },
  equipSpecial: { row: 3104, type: SummonType.Equipment, isSpecial: true, ticket: UseItemAlert.GAOJIXIEDAIWUBAOXIANG },
  friendship: { row: 3105, type: SummonType.Friendship, isSpecial: false, ticket: UseItemAlert.FRIENDPOINT },
} as const satisfies Record<string, Pool>;

export function ticketsFor({ ticket }: Pool): number {
  const [bid = 0, id = 0] = readNumbers(ticket);
  return stockOf(bid, id);
}
