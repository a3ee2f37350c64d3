import type { TextKey } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { freeSpace } from "@com/data/bagSpace.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { topVipOf } from "@com/modules/controls/people/Person.ts";
import type { ShopItemValue, ShopValue } from "@generated/proto/com/data/vo/shop.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";

/** A halo that takes no place in the bag. */
const LOOSE_HALO = 71066;

interface Limits {
  times_limit_every: number;
  times_limit: number;
}

/** The goods of a tab, by id. The shops of index 2 and 3 share the second tab, and the first one listed has it. */
export function goodsOfTab(shops: readonly ShopValue[], tab: number): ShopItemValue[] {
  const shop = shops.find(({ index }) => index - (index <= 2 ? 1 : 2) === tab);
  return [...(shop?.items ?? [])].sort((a, b) => a.id - b.id);
}

/** Infinite without a limit. The bought count is that of the day where there is a daily limit. */
export function purchasesLeft({ times_limit_every, times_limit }: Limits, bought: number): number {
  const limits = [times_limit_every, times_limit].filter((it) => it > 0);
  return Math.max(0, Math.min(...limits) - bought);
}

/** What to tell a player who is below the VIP level that goods need. */
export function vipNotice(level: number, dataSet: string = GameConfig.DATASET): TextKey {
  if (level <= topVipOf(dataSet)) return "shop_vip";
  return dataSet === "cn" ? "shop_svip" : "shop_gm";
}

/** The free places in the bag that these goods go to, and what to say when they don't fit. Null if they take none. */
export function bagFor({ bid, id }: ResourceValue): { room: number; full: TextKey } | null {
  if (bid === ResourceType.EquipBid) return { room: freeSpace(bid), full: "shop_equipbaglimit" };
  if (bid === ResourceType.HeroBid) return { room: freeSpace(bid), full: "shop_herobaglimit" };
  if (bid !== ResourceType.GenuineEnergyBid || id === LOOSE_HALO) return null;
  return { room: freeSpace(bid), full: "shop_halobaglimit" };
}
