// What a hero wears, and what could be done about it.

import { canImproveHalo, haloAt, haloPositions } from "@com/global/formation/halos.ts";
import {
  equipsInSlots,
  isBetterStone,
  isBetterThanWorn,
  type Stock,
  stonesInSlots,
} from "@com/global/formation/Stock.ts";
import { isEquipStreng, isStoneStreng, isTrainingOpen, Training } from "@com/global/formation/trainingRules.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";

/** The slots point out strengthening a stone below this level. */
const STONES_MARKED_BELOW = 30;

export interface SlotState<Thing> {
  worn: Thing | null;
  /** The best free one, if the slot is empty or holds a worse one. */
  better: Thing | null;
  canTrain: boolean;
}

function compare<Thing>(
  worn: readonly (Thing | null)[],
  best: readonly (Thing | null)[],
  beats: (a: Thing, b: Thing) => boolean,
  canTrain: (it: Thing) => boolean,
): SlotState<Thing>[] {
  return worn.map((it, slot) => {
    const free = best[slot] ?? null;
    return { worn: it, better: free && (!it || beats(free, it)) ? free : null, canTrain: it !== null && canTrain(it) };
  });
}

/** The six equipment slots of a hero; without one (pid 0) they are empty and offer nothing. */
export function equipSlots(heroPid: number, stock: Stock): SlotState<EquipValue>[] {
  const [worn, best] = heroPid > 0 ? [stock.equipsOf(heroPid), stock.bestEquips] : [[], []];
  return compare(equipsInSlots(worn), best, isBetterThanWorn, (it) => isEquipStreng(it, stock));
}

export function stoneSlots(heroPid: number, stock: Stock): SlotState<StoneValue>[] {
  const isShown = heroPid > 0 && isTrainingOpen(Training.Stone);
  const [worn, best] = isShown ? [stock.stonesOf(heroPid), stock.bestStones] : [[], []];
  const canTrain = (it: StoneValue): boolean => it.level < STONES_MARKED_BELOW && isStoneStreng(it, stock);
  return compare(stonesInSlots(worn), best, isBetterStone, canTrain);
}

export interface FormationHaloData {
  /** 1 to 8. */
  pos: number;
  data: GenuineValue | null;
  heroPid: number;
  canImprove: boolean;
}

export const haloSlots = (heroPid: number, stock: Stock): FormationHaloData[] =>
  haloPositions.map((pos) => ({
    pos,
    data: haloAt(heroPid, pos, stock),
    heroPid,
    canImprove: canImproveHalo(heroPid, pos, stock),
  }));
