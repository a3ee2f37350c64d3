import { text } from "@com/component/helper/StringHelper.ts";

const FREE_ATTEMPTS = 3;

/** What the player can do with an entry of the ladder. */
export const EntryState = { Own: 0, Challenge: 1, Sweep: 2 } as const;

/** How a recorded fight ended for the player. */
export const RecordResult = { ChallengeWon: 1, ChallengeLost: 2, DefenceWon: 3, DefenceLost: 4 } as const;

/** The ten best can be challenged only from the first twelve places. */
export const isOutOfReach = (rank: number, ownRank: number): boolean => rank <= 10 && ownRank > 12;

/** Empty when no free attempt is left. */
export const freeAttemptsText = (left: number): string =>
  left > 0 ? `${text("arena_freetimes")}${left}/${FREE_ATTEMPTS}` : "";
