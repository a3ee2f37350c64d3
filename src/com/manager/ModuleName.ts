import type { Module } from "@com/base/Module.ts";

/** All features of the game, by the names under which they find each other. */
export const moduleNames = [
  "Login",
  "Synthesis",
  "DailyTreasure",
  "TrialTower",
  "Fitness",
  "SevenDayCarnival",
  "SevenDayCompetition",
  "Mission",
  "CheckIn",
  "Boss",
  "Explore",
  "RankMatch",
  "PuList",
  "RedBattle",
  "Leaderboard",
  "Transaction",
  "Union",
  "UnionJoin",
  "Pass",
  "ChampionGame",
  "Courtesy",
  "Campaign",
  "MysteriousShop",
  "CreateCharacter",
  "Bag",
  "Shop",
  "Handbook",
  "Arena",
  "CrossServiceArena",
  "Temperament",
  "Mail",
  "Play",
  "Battlefield",
  "SpaceBattle",
  "Gashapon",
  "Halo",
  "Mine",
  "City",
  "Chat",
  "Friend",
  "Formation",
  "Hangup",
  "HangupThree",
  "Battle",
  "Expedition",
  "Contact",
  "FlyBirdGame",
] as const;

export type ModuleName = (typeof moduleNames)[number];

/**
 * The module classes by name, for types alone. Each module adds itself in its own file, so that others can use its model
 * without importing it:
 *
 *     declare module "../../manager/ModuleName.ts" {
 *       interface Modules {
 *         Arena: ArenaModule;
 *       }
 *     }
 */
// biome-ignore lint/suspicious/noEmptyInterface: the modules fill it
export interface Modules {}

export type ModuleOf<Name extends ModuleName> = Name extends keyof Modules ? Modules[Name] : Module;

/** Files that are not named after their module. */
const otherFiles: Partial<Record<ModuleName, string>> = {
  SevenDayCarnival: "SevenDayModule",
  SevenDayCompetition: "CompetitionModule",
};

/** Where a module's class lies below `com/modules`. */
export function getModuleClass(name: ModuleName): string {
  return `${name.charAt(0).toLowerCase()}${name.slice(1)}/${otherFiles[name] ?? `${name}Module`}`;
}
