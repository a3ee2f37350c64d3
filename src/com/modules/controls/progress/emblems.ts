import { GameConfig } from "@com/config/GameConfig.ts";

const emblems = [
  "Arena",
  "ChampionGame",
  "CrossServiceArena",
  "DailyTreasure",
  "Expedition",
  "Explore",
  "Fitness",
  "Formation",
  "Gashapon",
  "Halo",
  "Handbook",
  "HangupThree",
  "MapPopup",
  "Mine",
  "Mission",
  "PuList",
  "RankMatch",
  "Shop",
  "SilverTreasurePopup",
  "Synthesis",
  "Temperament",
  "Transaction",
  "TrialTower",
  "Union",
] as const;

export type Emblem = (typeof emblems)[number];

/** The round picture of a module that a table names; one without its own gets the lineup's. */
export const emblemOf = (module: string): string =>
  GameConfig.getImagePath("Progress", emblems.find((it) => it === module) ?? "Formation");
