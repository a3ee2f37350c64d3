import { DataManager } from "@com/data/DataManager.ts";

export const FloorState = { Cleared: 0, Open: 1, Locked: 2 } as const;

/** The state of a floor's one-time reward. It only ever rises. */
export const GiftState = { None: 0, Ready: 1, Claimed: 2 } as const;

/** The result screen leads on up to this floor. */
export const LAST_CONTINUED_FLOOR = 500;

/** The floors whose rewards are listed: every fifth. */
export const milestones = () => DataManager.getRows("JsonTower").filter((it) => it.tower_floor % 5 === 0);
