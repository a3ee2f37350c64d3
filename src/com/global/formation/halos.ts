// What can be done about the halos that a hero wears.

import { readRewards } from "@com/component/helper/rewardString.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { stockOf } from "@com/data/stock.ts";
import { haloRow } from "@com/data/thingRows.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import { haloMarks } from "./extras.ts";
import { Stock } from "./Stock.ts";

export const haloPositions = [1, 2, 3, 4, 5, 6, 7, 8] as const;

/** Only halos of this quality can advance; the next one is the last. */
export const ADVANCING_QUALITY = 5;

/** The player level from which a position is open; null for one that never opens. */
export const haloOpenLevel = (pos: number): number | null =>
  DataManager.getJsonItem("JsonZhenQiHold", pos)?.need_lv ?? null;
export const isHaloOpen = (pos: number): boolean => (haloOpenLevel(pos) ?? Infinity) <= DataManager.userValue.level;

export const haloAt = (heroPid: number, pos: number, stock = new Stock()): GenuineValue | null =>
  (heroPid > 0 && stock.halosOf(heroPid).find((it) => it.pos === pos)) || null;

/** Whether a hero wears this sort of halo in another position. */
export function wearsSortElsewhere(heroPid: number, pos: number, stock = new Stock()): (halo: GenuineValue) => boolean {
  const sorts = stock.halosOf(heroPid).flatMap((it) => (it.pos === pos ? [] : haloRow(it)?.equip_type));
  return (halo) => sorts.includes(haloRow(halo)?.equip_type);
}

/** The free halos that a hero can wear in a position, as opposed to those that only feed others. */
export function fittingHalos(heroPid: number, pos: number, stock = new Stock()): GenuineValue[] {
  const isTaken = wearsSortElsewhere(heroPid, pos, stock);
  return stock.halosOf(0).filter((it) => haloRow(it)?.upgrade_able && !isTaken(it));
}

/** Whether a halo should replace a worn one. One of another sort must not set the hero back by levels. */
export function isBetterHalo(halo: GenuineValue, worn: GenuineValue): boolean {
  const [row, wornRow] = [haloRow(halo), haloRow(worn)];
  const [lead, levels] = [(row?.quality ?? 0) - (wornRow?.quality ?? 0), halo.level - worn.level];
  return row?.equip_type === wornRow?.equip_type ? (lead || levels) > 0 : lead > 0 && levels >= 0;
}

/** Whether a free halo is there to feed others. What it has learned is too good for that. */
export const isHaloFood = (halo: GenuineValue): boolean =>
  Boolean(haloRow(halo)?.value_exp) && haloMarks(halo).length === 0;

/** Whether a halo can rise, and others are there to feed it. */
export const canFeedHalo = (halo: GenuineValue, stock = new Stock()): boolean =>
  halo.level < (haloRow(halo)?.level_limit ?? 0) && stock.halosOf(0).some(isHaloFood);

export function canAdvanceHalo(halo: GenuineValue): boolean {
  const row = haloRow(halo);
  if (!row?.quality_cost || row.quality !== ADVANCING_QUALITY || halo.level < row.quality_lv) return false;
  return readRewards(row.quality_cost).every(({ bid, id, num }) => stockOf(bid, id) >= num);
}

/** Whether a hero's position can be filled, or the halo there be fed, advanced or replaced by a better one. */
export function canImproveHalo(heroPid: number, pos: number, stock: Stock): boolean {
  if (heroPid <= 0 || !isHaloOpen(pos)) return false;
  const worn = haloAt(heroPid, pos, stock);
  if (worn && (canFeedHalo(worn, stock) || canAdvanceHalo(worn))) return true;
  return fittingHalos(heroPid, pos, stock).some((it) => !worn || isBetterHalo(it, worn));
}
