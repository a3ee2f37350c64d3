// The loose pictures that tables name, for the picture generator.
import { allTables } from "./index.ts";

/** Fields that name a picture, with the folder below `sprites/` that holds it. */
const fields: [table: string, field: string, folder: string][] = [
  ["JsonItemArm", "head_icon", "EquipIcon"],
  ["JsonItemDirect", "head_icon", "ItemIcon"],
  ["JsonResBase", "head_icon", "ItemIcon"],
  ["JsonItemCatch", "head_icon", "CatchItem"],
  ["JsonFood", "head_icon", "FoodIcon"],
  ["JsonFuShi", "head_icon", "StoneIcon"],
  ["JsonZhenQi", "picture", "HaloIcon"],
  ["JsonTemperamentsFargment", "fargment_pic", "Temperament"],
  ["JsonSkill", "skill_icon", "SkillIcon"],
  ["JsonDayTreasure", "cover_image", "DailyTreasure"],
  ["JsonDress", "head_icon", "HeadIcon"],
  // People who speak in stories.
  ["JsonHero", "head_icon", "Background"],
];

export interface NamedPicture {
  folder: string;
  name: string;
}

export function namedPictures(): NamedPicture[] {
  const tables = allTables();
  const found = new Map<string, NamedPicture>();
  for (const [table, field, folder] of fields) {
    for (const row of Object.values(tables[table])) {
      const name = String(row[field]);
      found.set(`${folder}/${name}`, { folder, name });
    }
  }
  return [...found.values()];
}
