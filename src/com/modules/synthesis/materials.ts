import { readRewards } from "@com/component/helper/rewardString.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { isUntrained } from "@com/data/stores/bags.ts";
import { isUntouched } from "@com/data/stores/heroes.ts";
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
  heroName?: string | null;
}

export function heroMaterial({ heroValue }: HeroInfo): Material {
  const { pid, id, quality, heroName } = heroValue!;
  return { pid, bid: ResourceType.HeroBid, id, quality, heroName };
}

export const equipMaterial = ({ pid, equipId: id }: EquipValue): Material => ({
  pid,
  bid: ResourceType.EquipBid,
  id,
  quality: DataManager.getJsonItem("JsonItemArm", id)?.quality ?? 0,
});

export const stoneMaterial = ({ pid, stoneId: id }: StoneValue): Material => ({
  pid,
  bid: ResourceType.StoneBid,
  id,
  quality: DataManager.getJsonItem("JsonFuShi", id)?.quality ?? 0,
});

// Spare things are neither in use nor trained.

export const spareHeroes = (): HeroInfo[] => (DataManager.Heros ?? []).filter(idleHeroTest()).filter(isUntouched);
export const spareEquips = (): EquipValue[] =>
  (DataManager.Equips ?? []).filter((it) => it.heroPid <= 0 && isUntrained(it));
export const spareStones = (): StoneValue[] =>
  (DataManager.Stone ?? []).filter((it) => it.heroPid <= 0 && it.level <= 1);

/** The stones, halos and equipment that these heroes wear. */
export const gearOf = (heroPids: readonly number[]): { heroPid: number }[] =>
  [...(DataManager.Stone ?? []), ...(DataManager.HaloTeams ?? []), ...(DataManager.Equips ?? [])].filter((it) =>
    heroPids.includes(it.heroPid),
  );

/** Five of a quality: around `first` if there are enough like it, otherwise of the first of `qualities` that has five. */
export function findSet(
  spare: readonly Material[],
  qualities: readonly number[],
  first?: Material | null,
): Material[] | undefined {
  const alike = (quality: number) => spare.filter((it) => it.quality === quality);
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
