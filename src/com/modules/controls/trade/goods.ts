import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";

/** What the listings of the market and of the trading module have in common. */
export interface Listing {
  /** The older market's listings have no id. */
  upPid?: number;
  res: ResourceValue | null;
  /** A piece's special grade, a key of `JsonWorldEquip`, and what that adds in percent. */
  strength: number;
  params: string | null;
  /** Unit price. */
  buyGold: number;
  /** When it was listed, in epoch seconds. */
  inTime: number;
}

/** What a listing tells of a single piece, which is only its grade; null for other goods. */
export const pieceOf = ({ res, strength, params }: Listing): EquipValue | null =>
  res?.bid === ResourceType.EquipBid ? new EquipValue({ strength, strengthAttr: params }) : null;

/** The choices of the four pickers; 0 is none. */
export interface Filter {
  bid: number;
  quality: number;
  minorType: number;
  id: number;
}

export const noFilter = (): Filter => ({ bid: 0, quality: 0, minorType: 0, id: 0 });

export const currencyName = (): string =>
  DataManager.getJsonItem("JsonResBase", ResourceType.TransactionID)?.name ?? "";

export const tradableEquipment = () => DataManager.getRows("JsonItemArm").filter((it) => it.isSubmit === 1);
export const tradableItems = () => DataManager.getRows("JsonItemDirect").filter((it) => it.isSubmit === 1);

/** Whether goods pass the pickers. The kind of equipment alone lets everything pass. */
export function passes(res: ResourceValue | null, { bid, quality, minorType, id }: Filter): boolean {
  if (bid === 0 || (bid === ResourceType.EquipBid && quality === 0)) return true;
  if (res?.bid !== bid || (id > 0 && res.id !== id)) return false;
  if (bid !== ResourceType.EquipBid) return true;
  const row = DataManager.getJsonItem("JsonItemArm", res.id);
  return row?.quality === quality && (minorType === 0 || row.minor_type === minorType);
}

/** Today and the six days before it, as 2024-03-01. Counted by the calendar, since days of a clock change aren't 24 hours. */
export function lastSevenDays(now: Date): string[] {
  return Array.from({ length: 7 }, (_, i) => {
    const noon = new Date(now.getFullYear(), now.getMonth(), now.getDate() - i, 12);
    return StringHelper.formatTime6(noon.getTime() / 1000);
  });
}
