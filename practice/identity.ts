import { bonus } from "@content/tables/attributes.ts";
import type { Player } from "./player.ts";
import { perPlayer } from "./world.ts";

interface Gift {
  /** Shares added to what idling earns. */
  silver?: number;
  exp?: number;
  /** What every hero gets: "attribute,amount". */
  army?: string;
}

/** What each of the four identities is good at, as its card says. */
const gifts: Record<number, Gift> = {
  1: { silver: 0.1 },
  2: { exp: 0.1 },
  3: { army: bonus("harm", 50) },
  4: { army: bonus("cure", 100) },
};

/** The identity that was chosen for the character; 0 for simulated players. */
export const identity = perPlayer(() => ({ role: 0 }));

export const giftOf = (player: Player): Gift => gifts[identity(player).role] ?? {};
