import { DataManager } from "@com/data/DataManager.ts";

/** One level of a hero's intimacy. */
export interface HeroIntimacyData {
  level: number;
  /** The attribute that the level raises, a key of `JsonNumericCell`, and by how much. */
  attrId: number;
  value: number;
  maxExp: number;
  /** The level of the hero that was last asked about. */
  curLevel: number;
}

/** The levels of a row of `JsonIntimacy`, ascending. */
export function readIntimacyLevels(intimacyId: number): HeroIntimacyData[] {
  const row = DataManager.getJsonItem("JsonIntimacy", intimacyId);
  if (!row?.get_attribute) return [];
  const costs = row.spend_exp.split("|");
  const levels = row.get_attribute.split("|").map((entry, i) => {
    const [level = 0, attrId = 0, value = 0] = entry.split(/[,_]/).map(Number);
    return { level, attrId, value, maxExp: Number(costs[i]?.split(",")[1]) || 0, curLevel: 0 };
  });
  return levels.sort((a, b) => a.level - b.level);
}
