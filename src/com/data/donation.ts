// The guild's donation, which each member makes once a day, for silver or for gold.
import type { Tables } from "@generated/tables.ts";
import { DataManager } from "./DataManager.ts";

type Tier = Tables["JsonFamilyDonate"];

export const costsSilver = (tier: Tier): boolean => tier.type === 1;

/** Whether the player can make it without gold. */
export const canDonate = (tier: Tier): boolean => costsSilver(tier) && DataManager.userValue.silver >= tier.donate_num;

/** What the slot of its red dot holds while a chest waits, which costs nothing. */
export const CHEST_WAITS = 2;
