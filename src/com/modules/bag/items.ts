import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { topVipOf } from "@com/modules/controls/people/Person.ts";
import { sumOf } from "@com/utils/lists.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";

export type Item = Row<"JsonItemDirect">;

/** An owned stack, whose pid is the entry's `tid`, with its row of the table. */
export interface Stack {
  entry: ResourceValue;
  item: Item;
}

/** The values of an item's `minor_type` that have rules of their own. */
export const UseKind = {
  Batch: 1,
  Pair: 3,
  All: 6,
  Choice: 7,
  Activation: 11,
  Fragments: 12,
  HeroFragments: 13,
} as const;

export type UseButton = "UseButton" | "UseButton1" | "UseAllButton" | "BatchUseButton" | "SynthesisButton";

/** The buttons of an item; none for materials. */
export function buttonsOf({ minor_type: kind }: Item): UseButton[] {
  if (kind === UseKind.Batch || kind === UseKind.Pair) return ["UseButton1", "BatchUseButton"];
  if (kind === UseKind.All) return ["UseButton1", "UseAllButton"];
  if (kind === UseKind.Fragments || kind === UseKind.HeroFragments) return ["SynthesisButton"];
  return [2, 5, UseKind.Choice, 8, 10, UseKind.Activation].includes(kind) ? ["UseButton"] : [];
}

const held = (itemId: number): number =>
  sumOf((DataManager.Directs ?? []).map((it) => (it.itemId === itemId ? it.num : 0)));

/** How many of a stack can be used: a chest needs as many keys, and a key as many chests. */
export const usableCount = ({ entry, item }: Stack): number =>
  item.minor_type === UseKind.Pair ? Math.min(held(item.id), held(item.need_item)) : entry.num;

/** Why the player's level or VIP level forbids an item; empty if it doesn't. */
export function whyLocked({ use_level, vip_limit }: Item): string {
  const { level, vip } = DataManager.userValue;
  if (level < use_level) return text("bag_uselevel", use_level);
  if (vip < vip_limit) return text(vip_limit <= topVipOf() ? "bag_vip" : "bag_gm");
  return "";
}
