// What a hero can wear.
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { DataManager } from "./DataManager.ts";
import { ResourceType } from "./ResourceType.ts";

// The table rows; null for an empty slot or an unknown id.

export const equipRow = (equip: { equipId: number } | null) =>
  equip && DataManager.getJsonItem("JsonItemArm", equip.equipId);

export const stoneRow = (stone: { stoneId: number } | null) =>
  stone && DataManager.getJsonItem("JsonFuShi", stone.stoneId);

export const haloRow = (halo: { genuineId: number } | null) =>
  halo && DataManager.getJsonItem("JsonZhenQi", halo.genuineId);

// Entries for icons and names.

export const equipEntry = ({ equipId }: { equipId: number }) =>
  new ResourceValue({ bid: ResourceType.EquipBid, id: equipId });

export const stoneEntry = ({ stoneId }: { stoneId: number }) =>
  new ResourceValue({ bid: ResourceType.StoneBid, id: stoneId });

export const haloEntry = ({ genuineId }: { genuineId: number }) =>
  new ResourceValue({ bid: ResourceType.GenuineEnergyBid, id: genuineId });
