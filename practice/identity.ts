import { bonus } from "@content/tables/attributes.ts";
import type { Player } from "./player.ts";
import { perPlayer } from "./world.ts";

interface Gift {
  /** Silver to begin with, besides everybody's. */
  purse?: number;
  /** Shares added to what idling earns. */
  silver?: number;
  exp?: number;
  soul?: number;
  /** What every hero gets: "attribute,amount". */
  army?: string;
}

/** What each of the four identities is good at, as its card says. */
const gifts: Record<number, Gift> = {
  1: { purse: 5000, silver: 0.1, exp: 0.1, soul: 0.1 },
  2: { exp: 0.25, soul: 0.25 },
  3: { army: bonus("fury", 300) },
  4: { army: bonus("cure", 250) },
};

/** The identity that was chosen for the character; 0 for simulated players. */
export const identity = perPlayer(() => ({ role: 0 }));

export const giftOf = (player: Player): Gift => gifts[identity(player).role] ?? {};
