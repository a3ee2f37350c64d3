import type { Module } from "@com/base/Module.ts";
import type { Modules } from "@generated/modules.ts";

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

export type ModuleName = (typeof moduleNames)[number] | keyof Modules;

/** The type of a module, by which others use its model without importing it. */
export type ModuleOf<Name extends ModuleName> = Name extends keyof Modules ? Modules[Name] : Module;
