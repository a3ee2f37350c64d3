import { GameConfig } from "@com/config/GameConfig.ts";

/** Gold that a wash costs on top of its item when the kind of character is to stay. */
export const FIXED_CHARACTER_GOLD = 200;

/** Gold that buys so much intimacy experience. */
export const intimacyGold = (exp: number): number =>
  Math.ceil(Math.max(0, exp) / 7) * ((GameConfig.DATASET as string) === "cn" ? 1 : 3);
