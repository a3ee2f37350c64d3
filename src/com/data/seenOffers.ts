// An offer for gold or real money is marked until the player has looked at it, and then not again on the same day.
import { serverTime } from "@com/utils/time.ts";
import { storage } from "@engine";
import { DataManager } from "./DataManager.ts";

/** Several characters may play on one device. */
const storageKey = (): string => `seen_offers_${DataManager.userValue.id}`;
const today = (): string => new Date(serverTime() * 1000).toDateString();

function seenToday(): string[] {
  const [day, ...offers] = storage.get(storageKey())?.split("|") ?? [];
  return day === today() ? offers : [];
}

/** An offer is named by its `RedSlot`, or by any other text. */
export const isSeen = (offer: number | string): boolean => seenToday().includes(String(offer));

export function noteSeen(offer: number | string): void {
  if (!isSeen(offer)) storage.set(storageKey(), [today(), ...seenToday(), offer].join("|"));
}
