import { DataManager } from "@com/data/DataManager.ts";
import { isUntrained } from "@com/data/stores/bags.ts";
import { equipRow, haloRow, stoneRow } from "@com/data/thingRows.ts";
import { fittingHalos, isHaloFood } from "@com/global/formation/halos.ts";
import { leadOverWorn } from "@com/global/formation/Stock.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { highestFirst } from "./order.ts";

// Which equipment, rune stones and halos the pickers offer, and in which order. What is in no table is not offered.

/** Which pieces the equipment picker leaves out. */
export const EquipFilter = { Worn: 1, Trained: 2, Untrained: 3 } as const;

const TOP_STONE_QUALITY = 7;

/** The pieces for a slot, or with 0 for all slots; the best first, as the red dots judge them. */
export function filteredEquips(minorType: number, filters: readonly number[]): EquipValue[] {
  const left = (DataManager.Equips ?? []).filter((it) => {
    const row = equipRow(it);
    if (!row || (minorType > 0 && row.minor_type !== minorType)) return false;
    if (it.heroPid > 0 && filters.includes(EquipFilter.Worn)) return false;
    return !filters.includes(isUntrained(it) ? EquipFilter.Untrained : EquipFilter.Trained);
  });
  return left.toSorted((a, b) => leadOverWorn(b, a));
}

/** The unworn stones for a slot, or with -1 for all slots; the best first, as the red dots judge them. */
export function freeStones(minorType: number): StoneValue[] {
  const left = DataManager.getStoneHeroPid(0).filter((it) => {
    const row = stoneRow(it);
    return row && row.quality >= 1 && row.quality <= TOP_STONE_QUALITY && [-1, row.minor_type].includes(minorType);
  });
  return highestFirst(left, (it) => [stoneRow(it)!.quality, it.level]);
}

/** The halos that the picker offers for a hero's position. */
export const wearableHalos = (heroPid: number, pos: number): GenuineValue[] =>
  highestFirst(fittingHalos(heroPid, pos), (it) => [haloRow(it)!.quality, -haloRow(it)!.minor_type, it.level]);

/** The unworn halos that give experience. */
export function feedingHalos(): GenuineValue[] {
  const left = DataManager.getHaloListWithHeroPid(0).filter((it) => haloRow(it)?.value_exp);
  return highestFirst(left, (it) => [haloRow(it)!.quality, -haloRow(it)!.minor_type, it.level]);
}

/** Which halos are fed to another one by themselves, and in which order. */
export const halosToFeed = (halos: readonly GenuineValue[]): GenuineValue[] =>
  highestFirst(halos.filter(isHaloFood).toReversed(), (it) => [-haloRow(it)!.quality]);
