import { readRewards } from "@com/component/helper/rewardString.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { isUntrained } from "@com/data/stores/bags.ts";
import { isUntouched } from "@com/data/stores/heroes.ts";
import { equipRow, stoneRow } from "@com/data/thingRows.ts";
import {
  equipExtra,
  equipMarks,
  equipsToUse,
  heroExtra,
  heroMarks,
  ordinaryFirst,
  stoneExtra,
  stoneMarks,
} from "@com/global/formation/extras.ts";
import { idleHeroTest } from "@com/modules/controls/pickers/heroFilters.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";

// What can be merged, and what it costs.

export const SET_SIZE = 5;

/** The kinds as requests and tables name them. */
export const SynthesisType = { Heroes: 1, Equips: 2, Stones: 4 } as const;

/** An owned hero, piece or stone, as a slot holds it. */
export interface Material {
  pid: number;
  bid: number;
  id: number;
  /** 0 for a thing that is in no table. */
  quality: number;
  /** What sets it apart from ordinary ones: one key leaves it to the player's own hand, and the marks name it. */
  extra: number;
  marks: readonly string[];
  heroName?: string | null;
}

export function heroMaterial(hero: HeroInfo): Material {
  const { pid, id, quality, heroName } = hero.heroValue!;
  return { pid, bid: ResourceType.HeroBid, id, quality, extra: heroExtra(hero), marks: heroMarks(hero), heroName };
}

export const equipMaterial = (equip: EquipValue): Material => ({
  pid: equip.pid,
  bid: ResourceType.EquipBid,
  id: equip.equipId,
  quality: equipRow(equip)?.quality ?? 0,
  extra: equipExtra(equip),
  marks: equipMarks(equip),
});

export const stoneMaterial = (stone: StoneValue): Material => ({
  pid: stone.pid,
  bid: ResourceType.StoneBid,
  id: stone.stoneId,
  quality: stoneRow(stone)?.quality ?? 0,
  extra: stoneExtra(stone),
  marks: stoneMarks(stone),
});

// Spare things are neither in use nor trained. The ordinary ones come first.

export const spareHeroes = (): HeroInfo[] =>
  ordinaryFirst((DataManager.Heros ?? []).filter(idleHeroTest()).filter(isUntouched), heroExtra);
export const spareEquips = (): EquipValue[] => equipsToUse().filter((it) => it.heroPid <= 0 && isUntrained(it));
export const spareStones = (): StoneValue[] =>
  ordinaryFirst(
    (DataManager.Stone ?? []).filter((it) => it.heroPid <= 0 && it.level <= 1),
    stoneExtra,
  );

/** The stones, halos and equipment that these heroes wear. */
export const gearOf = (heroPids: readonly number[]): { heroPid: number }[] =>
  [...(DataManager.Stone ?? []), ...(DataManager.HaloTeams ?? []), ...(DataManager.Equips ?? [])].filter((it) =>
    heroPids.includes(it.heroPid),
  );

/** Five ordinary ones of a quality: around `first` if there are enough like it, or of the first of `qualities` with five. */
export function findSet(
  spare: readonly Material[],
  qualities: readonly number[],
  first?: Material | null,
): Material[] | undefined {
  const alike = (quality: number) => spare.filter((it) => it.quality === quality && it.extra === 0);
  const kept = spare.find((it) => it.pid === first?.pid);
  const around = kept ? [kept, ...alike(kept.quality).filter((it) => it !== kept)] : [];
  return [around, ...qualities.map(alike)].find((it) => it.length >= SET_SIZE)?.slice(0, SET_SIZE);
}

/** The silver for one merge; undefined where the table has no price. */
export function mergePrice(type: number, quality: number): number | undefined {
  const row = DataManager.getRows("JsonSynthesis").findLast((it) => it.type === type && it.before_num === quality);
  return readRewards(row?.cost)[0]?.num;
}

/** The gold for a recast; undefined where the table has no price. */
export const recastPrice = (type: number, quality: number): number | undefined =>
  DataManager.getRows("JsonSynthesisRecast").findLast((it) => it.recast_type === type && it.quality === quality)
    ?.costgold;
