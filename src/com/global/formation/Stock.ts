import { DataManager } from "@com/data/DataManager.ts";
import { isUntouched } from "@com/data/stores/heroes.ts";
import { equipRow, stoneRow } from "@com/data/thingRows.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { equipExtra, heroExtra } from "./extras.ts";

/** Above 0 if a piece of equipment beats another one for the same slot. */
function leadOf(a: EquipValue, b: EquipValue): number {
  const aptitude = (it: EquipValue) => equipRow(it)?.qualifications ?? 0;
  return aptitude(a) - aptitude(b) || a.level - b.level || a.refineLevel - b.refineLevel;
}

/** The same for a free piece and a worn one: here the quality counts first. Pickers offer the pieces in this order. */
export function leadOverWorn(free: EquipValue, worn: EquipValue): number {
  const quality = (it: EquipValue) => equipRow(it)?.quality ?? 0;
  return quality(free) - quality(worn) || leadOf(free, worn);
}

/** Whether a free piece should replace a worn one. */
export const isBetterThanWorn = (free: EquipValue, worn: EquipValue): boolean => leadOverWorn(free, worn) > 0;

/** Whether a rune stone beats another one for the same slot. */
export function isBetterStone(a: StoneValue, b: StoneValue): boolean {
  const quality = (it: StoneValue) => stoneRow(it)?.quality ?? 0;
  return (quality(a) - quality(b) || a.level - b.level) > 0;
}

const SLOTS = 6;

interface Worn {
  heroPid: number;
}

function byWearer<T extends Worn>(list: readonly T[] | null): Map<number, T[]> {
  const wearers = new Map<number, T[]>();
  for (const thing of list ?? []) {
    const wearer = Math.max(0, thing.heroPid);
    const worn = wearers.get(wearer);
    if (worn) worn.push(thing);
    else wearers.set(wearer, [thing]);
  }
  return wearers;
}

/** The things of one list in their slots, the best one in each. */
function inSlots<T>(list: readonly T[], slotOf: (it: T) => number | undefined, beats: (a: T, b: T) => boolean) {
  const slots = new Array<T | null>(SLOTS).fill(null);
  for (const thing of list) {
    const slot = (slotOf(thing) ?? 0) - 1;
    const held = slots[slot];
    if (held === null || (held && beats(thing, held))) slots[slot] = thing;
  }
  return slots;
}

export const equipsInSlots = (list: readonly EquipValue[]): (EquipValue | null)[] =>
  inSlots(
    list,
    (it) => equipRow(it)?.minor_type,
    (a, b) => leadOf(a, b) > 0,
  );

export const stonesInSlots = (list: readonly StoneValue[]): (StoneValue | null)[] =>
  inSlots(list, (it) => stoneRow(it)?.minor_type, isBetterStone);

/**
 * An index of what the player owns, for one round of checks on several heroes: each list is scanned once, on first use.
 */
export class Stock {
  #equips?: Map<number, EquipValue[]>;
  #stones?: Map<number, StoneValue[]>;
  #halos?: Map<number, GenuineValue[]>;
  #bestEquips?: (EquipValue | null)[];
  #bestStones?: (StoneValue | null)[];
  #spares?: EquipValue[];
  #freeHeroes?: HeroInfo[];
  readonly #items = new Map<number, number>();
  readonly #untouched = new Map<number, number>();

  equipsOf(heroPid: number): EquipValue[] {
    this.#equips ??= byWearer(DataManager.Equips);
    return this.#equips.get(heroPid) ?? [];
  }

  stonesOf(heroPid: number): StoneValue[] {
    this.#stones ??= byWearer(DataManager.Stone);
    return this.#stones.get(heroPid) ?? [];
  }

  /** The halos that a hero wears, or with 0 the free ones. */
  halosOf(heroPid: number): GenuineValue[] {
    this.#halos ??= byWearer(DataManager.HaloTeams);
    return this.#halos.get(heroPid) ?? [];
  }

  /** The best free piece for each slot. */
  get bestEquips(): readonly (EquipValue | null)[] {
    this.#bestEquips ??= equipsInSlots(this.equipsOf(0));
    return this.#bestEquips;
  }

  get bestStones(): readonly (StoneValue | null)[] {
    this.#bestStones ??= stonesInSlots(this.stonesOf(0));
    return this.#bestStones;
  }

  /** The free, bound, ordinary pieces with which one key refines this one, the least strengthened first. */
  sparesFor(equip: EquipValue): EquipValue[] {
    this.#spares ??= this.equipsOf(0)
      .filter((it) => it.isBind === 1 && equipExtra(it) === 0)
      .sort((a, b) => a.level - b.level);
    const quality = equipRow(equip)?.quality;
    return this.#spares.filter((it) => it.pid !== equip.pid && equipRow(it)?.quality === quality);
  }

  /** How many of an item there are, those of a linked item included. */
  countOf(itemId: number): number {
    const known = this.#items.get(itemId);
    if (known !== undefined) return known;
    const count = DataManager.getDirectByIdNum(itemId);
    this.#items.set(itemId, count);
    return count;
  }

  get freeHeroes(): readonly HeroInfo[] {
    this.#freeHeroes ??= DataManager.getHeroStateba();
    return this.#freeHeroes;
  }

  /** The free, ordinary heroes of a quality, which one key uses up for an advance. */
  untouchedOf(quality: number): number {
    const known = this.#untouched.get(quality);
    if (known !== undefined) return known;
    const isOrdinary = (it: HeroInfo) => isUntouched(it) && heroExtra(it) === 0;
    const count = this.freeHeroes.filter((it) => it.heroValue?.quality === quality && isOrdinary(it)).length;
    this.#untouched.set(quality, count);
    return count;
  }
}
