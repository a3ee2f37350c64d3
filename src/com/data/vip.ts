import { DataManager } from "./DataManager.ts";
import type { Row } from "./stores/tables.ts";

/** Fields of `JsonVip` that grow with the level, such as what may be done in a day. */
type Allowance = {
  [K in keyof Row<"JsonVip">]: Row<"JsonVip">[K] extends number ? K : never;
}[keyof Row<"JsonVip">];

/** The next VIP level that allows the player more of something; null when none does. */
export function nextVipWith(allowance: Allowance): Row<"JsonVip"> | null {
  const { vip } = DataManager.userValue;
  const own = DataManager.getJsonItem("JsonVip", vip)?.[allowance] ?? 0;
  return DataManager.getRows("JsonVip").find((it) => it.vip_level > vip && it[allowance] > own) ?? null;
}
