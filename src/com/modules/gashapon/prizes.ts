import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { Pool } from "./pools.ts";

/** What a pool can yield, the best first; `ctype` is the chance in hundredths of a percent. Null without its row. */
export function prizesOf(pool: Pool): ResourceValue[] | null {
  const row = DataManager.getJsonItem("JsonShopSummon", pool.row);
  if (!row) return null;
  const ranked = row.preview
    .split(",")
    .filter(Boolean)
    .map((entry) => {
      const [id = "", ctype] = entry.split("#");
      const bid = id.length === 5 ? ResourceType.HeroBid : ResourceType.EquipBid;
      const prize = new ResourceValue({ bid, id: Number(id), num: 1, ctype });
      const hero = bid === ResourceType.HeroBid ? DataManager.getJsonItem("JsonHero", id) : null;
      return { prize, quality: hero?.hero_quality ?? itemLook(prize)?.quality ?? 0, god: hero?.if_god ?? 0 };
    });
  return ranked.sort((a, b) => b.quality - a.quality || b.god - a.god).map(({ prize }) => prize);
}
