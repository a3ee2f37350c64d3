// The table rows that describe what a hero can wear; null for an empty slot or an unknown id.
import { DataManager } from "./DataManager.ts";

export const equipRow = (equip: { equipId: number } | null) =>
  equip && DataManager.getJsonItem("JsonItemArm", equip.equipId);

export const stoneRow = (stone: { stoneId: number } | null) =>
  stone && DataManager.getJsonItem("JsonFuShi", stone.stoneId);

export const haloRow = (halo: { genuineId: number } | null) =>
  halo && DataManager.getJsonItem("JsonZhenQi", halo.genuineId);
