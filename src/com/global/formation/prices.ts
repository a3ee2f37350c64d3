import { GameConfig } from "@com/config/GameConfig.ts";

/** Gold that a wash costs on top of its item when the kind of character is to stay. */
export const FIXED_CHARACTER_GOLD = 200;

/** Gold that buys so much intimacy experience. */
export const intimacyGold = (exp: number): number =>
  Math.ceil(Math.max(0, exp) / 7) * ((GameConfig.DATASET as string) === "cn" ? 1 : 3);

/** What the server has asked for a hero's next level, in hero soul, by the level that the hero has. */
const levelPrices = new Map<number, number>();

export const learnLevelPrice = (level: number, price: number): void => void levelPrices.set(level, price);

/** The hero soul for a hero's next level. Until the server has named it, any will do. */
export const levelPrice = (level: number): number => levelPrices.get(level) ?? 1;
