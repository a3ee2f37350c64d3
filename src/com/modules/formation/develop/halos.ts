import { DataManager } from "@com/data/DataManager.ts";
import { haloRow } from "@com/data/thingRows.ts";
import { wearableHalos, wearsSortElsewhere } from "@com/modules/controls/pickers/thingFilters.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";

export const haloPositions = [1, 2, 3, 4, 5, 6, 7, 8] as const;

/** The player level from which a position, 1 to 8, is open; null for one that never opens. */
export const haloOpenLevel = (pos: number): number | null =>
  DataManager.getJsonItem("JsonZhenQiHold", pos)?.need_lv ?? null;
export const isHaloOpen = (pos: number): boolean => (haloOpenLevel(pos) ?? Infinity) <= DataManager.userValue.level;

export const haloAt = (heroPid: number, pos: number): GenuineValue | null =>
  (heroPid > 0 && DataManager.getHaloListWithHeroPid(heroPid).find((it) => it.pos === pos)) || null;

/** The halos that the picker offers for a position. */
export function fittingHalos(heroPid: number, pos: number, free = wearableHalos()): GenuineValue[] {
  const isTaken = wearsSortElsewhere(heroPid, pos);
  return free.filter((it) => !isTaken(it));
}

export const canRise = (halo: GenuineValue): boolean => halo.level < (haloRow(halo)?.level_limit ?? 0);

/** Whether a halo has a higher quality than another, or the same and a higher level. */
export const isBetterHalo = (a: GenuineValue, b: GenuineValue): boolean =>
  ((haloRow(a)?.quality ?? 0) - (haloRow(b)?.quality ?? 0) || a.level - b.level) > 0;

/** Whether the fitting halos can fill a position, feed the halo that is worn there or replace it by a better one. */
export function canFillFeedOrReplace(worn: GenuineValue | null, fitting: readonly GenuineValue[]): boolean {
  return fitting.some((it) => {
    if (!worn || canRise(worn)) return true;
    if (haloRow(it)?.equip_type === haloRow(worn)?.equip_type) return isBetterHalo(it, worn);
    return (haloRow(it)?.quality ?? 0) > (haloRow(worn)?.quality ?? 0) && it.level >= worn.level;
  });
}
