import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { HeroHelper } from "./HeroHelper.ts";
import { readRewards } from "./rewardString.ts";

/** How a thing is shown: its name, the pictures of its frame and icon, and its colour grade. */
export interface ResourceLook {
  name: string;
  frame: string;
  icon: string;
  quality: number;
}

interface Kind {
  table:
    | "JsonItemArm"
    | "JsonItemDirect"
    | "JsonHero"
    | "JsonResBase"
    | "JsonZhenQi"
    | "JsonTemperamentsFargment"
    | "JsonFuShi"
    | "JsonItemCatch"
    | "JsonFood";
  /** Path of the icon. */
  icon: (name: string) => string;
  /** Field with the icon's name. */
  field?: string;
}

const kinds: Record<number, Kind> = {
  [ResourceType.EquipBid]: { table: "JsonItemArm", icon: GameConfig.getEquipImagePath },
  [ResourceType.DirectBid]: { table: "JsonItemDirect", icon: GameConfig.getItemImagePath },
  [ResourceType.HeroBid]: { table: "JsonHero", icon: GameConfig.getHeadImagePath, field: "model_id" },
  [ResourceType.ResourceBid]: { table: "JsonResBase", icon: GameConfig.getItemImagePath },
  [ResourceType.GenuineEnergyBid]: {
    table: "JsonZhenQi",
    icon: (name) => GameConfig.getSpritePath("HaloIcon", name),
    field: "picture",
  },
  [ResourceType.TacticsBid]: {
    table: "JsonTemperamentsFargment",
    icon: GameConfig.getTemperamentImagePath,
    field: "fargment_pic",
  },
  [ResourceType.StoneBid]: { table: "JsonFuShi", icon: (name) => GameConfig.getSpritePath("StoneIcon", name) },
  [ResourceType.CatchItemBid]: { table: "JsonItemCatch", icon: GameConfig.getCatchItemImagePath },
  [ResourceType.FoodBid]: { table: "JsonFood", icon: GameConfig.getFoodImagePath },
};

const unknownLook: ResourceLook = { name: "", frame: "", icon: "", quality: 1 };

/** Rewards, costs and belongings: from their strings, and into names and pictures. */
export class ResourceHelper {
  /** The things of a reward string `kind,id,count|…`; null when it is empty. */
  static itemStrToValue(items: string | null | undefined): ResourceValue[] | null {
    return items ? readRewards(items) : null;
  }

  /** The same with the fourth part as `tid`, equal things merged. */
  static itemStrToValueS(items: string | null | undefined): ResourceValue[] | null {
    return items ? ResourceHelper.rewardOverlay(readRewards(items, true)) : null;
  }

  /** The first thing of a string. */
  static itemStrToValueAtOnce(items: string | null | undefined): ResourceValue | null {
    return readRewards(items)[0] ?? null;
  }

  /** Adds up equal things, in new records: the given ones stay as they are. */
  static rewardOverlay(list: readonly ResourceValue[]): ResourceValue[] {
    const merged = new Map<string, ResourceValue>();
    for (const entry of list) {
      const key = `${entry.bid},${entry.id}`;
      const known = merged.get(key);
      if (known) known.num += entry.num;
      else merged.set(key, new ResourceValue().$assign(entry));
    }
    return [...merged.values()];
  }

  /** The table row of a thing; null when its kind has no table or the table no such row. */
  static row(bid: number, id: number): { name: string; quality: number; [field: string]: unknown } | null {
    const kind = kinds[bid];
    const row = kind && DataManager.getJsonItem(kind.table, id);
    if (!row) return null;
    const quality =
      "base_sum" in row ? HeroHelper.GetHeroQualityByValue(Number(row.base_sum)) : Number(row.quality) || 1;
    return { ...row, name: String(row.name), quality };
  }

  static GetResFromUrl(res: ResourceValue | null): ResourceLook {
    const row = res && ResourceHelper.row(res.bid, res.id);
    if (!row) return unknownLook;
    const { icon, field = "head_icon" } = kinds[res.bid]!;
    const { name, quality } = row;
    const isHero = res.bid === ResourceType.HeroBid;
    return {
      name,
      frame: GameConfig.getFrameImagePath((isHero ? "Ring_" : "item_frame_") + quality),
      icon: icon((isHero ? "hero_" : "") + row[field]),
      quality,
    };
  }

  /** As above, but without the folders: the host's own map looks its pictures up by file name. */
  static GetResFromUrlNoPrefix(res: ResourceValue | null): ResourceLook {
    const look = ResourceHelper.GetResFromUrl(res);
    const bare = (path: string): string => path.slice(path.lastIndexOf("/") + 1).replace(/\.png$/, "");
    return { ...look, frame: bare(look.frame).replace("Ring_", "ring_"), icon: bare(look.icon) };
  }
}
