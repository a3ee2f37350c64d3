import type { PromotionPlayerInfo, ShowSessionInfo } from "@generated/proto/com/modules/championGame/data/vo.ts";
import { Stage } from "./phases.ts";

/** A place in a group's bracket. */
export interface Slot {
  player: PromotionPlayerInfo | null;
  /** The player has won the match of this place. */
  hasWon: boolean;
}

const MATCHES = 7;

/** The slot to which the winner of a slot's match goes on. */
export const nextSlot = (slot: number): number => 8 + Math.floor(slot / 2);

/** From 0 for the first eight slots to 3 for the group's winner. */
export const columnOf = (slot: number): number => [8, 12, 14, 15].findIndex((end) => slot < end);

/**
 * The slots of a group: two for each of the matches 1 to 7, and one for the winner. A group of the promotion stage has no
 * match 7; its two slots hold the players who go on.
 */
export function slotsOf(matches: readonly ShowSessionInfo[], stage: number): Slot[] {
  const isPromotion = stage === Stage.Promotion;
  const slots = Array.from({ length: isPromotion ? 14 : 15 }, (): Slot => ({ player: null, hasWon: false }));
  for (const { sessionNo, atkInfo, defInfo, winId } of matches) {
    if (sessionNo < 1 || sessionNo > MATCHES) continue;
    for (const [side, player] of [atkInfo, defInfo].entries()) {
      if (!player) continue;
      const slot = 2 * (sessionNo - 1) + side;
      const hasWon = winId !== 0 && winId === player.characterId;
      slots[slot] = { player, hasWon };
      // The winners of earlier matches come with their next match.
      const isLast = columnOf(slot) === (isPromotion ? 1 : 2);
      if (hasWon && isLast) slots[nextSlot(slot)].player = player;
    }
  }
  return slots;
}
