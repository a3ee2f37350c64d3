import { DataManager } from "./DataManager.ts";
import { isSlotWithheld } from "./payments.ts";
import { RedSlot } from "./RedSlot.ts";
import { isSeen } from "./seenOffers.ts";
import { nextTraining } from "./training.ts";

/** What the client knows better than the server's slot, such as a price: without it the dot stays dark. */
const conditions: Partial<Record<RedSlot, () => boolean>> = {
  [RedSlot.VipGift]: () => !isSeen(RedSlot.VipGift),
  [RedSlot.StraightPackage]: () => !isSeen(RedSlot.StraightPackage),
  [RedSlot.TradeCard]: () => !DataManager.userValue.hasPass && !isSeen(RedSlot.TradeCard),
  [RedSlot.RankMatch]: () => DataManager.isTeamFull(),
  [RedSlot.Fitness]: () => DataManager.userValue.silver >= (nextTraining()?.coins_cost ?? Number.POSITIVE_INFINITY),
};

/** The slots with such a condition. `GlobalModel` tells their dots anew when the player's belongings change them. */
export const dependentSlots = Object.keys(conditions).map((slot) => Number(slot) as RedSlot);

/** Whether a slot shows its dot. Whatever shows one asks here. */
export const showsDot = (slot: number): boolean =>
  (DataManager.userValue.ext_icon[slot] ?? 0) > 0 && !isSlotWithheld(slot) && (conditions[slot as RedSlot]?.() ?? true);
