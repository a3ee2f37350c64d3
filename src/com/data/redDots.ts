import { DataManager } from "./DataManager.ts";
import { isSlotWithheld } from "./payments.ts";
import type { RedSlot } from "./RedSlot.ts";

/** What the client knows better than the server's slot, such as a price: without it the dot stays dark. */
const conditions: Partial<Record<RedSlot, () => boolean>> = {};

/** Whether a slot shows its dot. Whatever shows one asks here. */
export const showsDot = (slot: number): boolean =>
  (DataManager.userValue.ext_icon[slot] ?? 0) > 0 && !isSlotWithheld(slot) && (conditions[slot as RedSlot]?.() ?? true);
