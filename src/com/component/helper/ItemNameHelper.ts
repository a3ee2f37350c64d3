import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { ColorHelper } from "./ColorHelper.ts";
import { ResourceHelper } from "./ResourceHelper.ts";
import { StringHelper } from "./StringHelper.ts";

export interface ItemName {
  name: string;
  color: string;
  quality: number;
}

export class ItemNameHelper {
  /** Name and colour of a thing, with its count if asked; null for what has no name. */
  static GetNameColor(res: ResourceValue | null, count = false): ItemName | null {
    const row = res && ResourceHelper.row(res.bid, res.id);
    if (!row) return null;
    const { name } = row;
    return {
      name: count && res.num > 0 ? `${name}x${StringHelper.formatNumber(res.num)}` : name,
      color: ColorHelper.GetColorStr(row.quality),
      quality: row.quality,
    };
  }
}
