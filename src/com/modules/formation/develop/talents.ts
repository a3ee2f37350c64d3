import { DataManager } from "@com/data/DataManager.ts";
import { readNumbers } from "@com/utils/lists.ts";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";

export interface Talent {
  name: string;
  info: string;
  /** The relive level that unlocks it. */
  level: number;
  isReached: boolean;
}

export function talentsOf(hero: HeroValue): Talent[] {
  const entries = DataManager.getJsonItem("JsonHero", hero.id)?.awakeskill_id_group.split("|") ?? [];
  return entries.map(readNumbers).flatMap(([level = 0, id = 0]) => {
    const row = id > 0 && DataManager.getJsonItem("JsonSkillAwake", id);
    if (!row) return [];
    const { name, info } = row;
    return [{ name, info, level, isReached: hero.reliveLevel >= level }];
  });
}
