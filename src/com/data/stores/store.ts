import type { PlayerData } from "../DataManager.ts";

/** Declares one area of `DataManager`; `this` is the whole of it. */
export const store = <T extends object>(members: T & ThisType<PlayerData>): T => members;
