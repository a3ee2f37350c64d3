import type { Message } from "@com/server/wire/index.ts";
import { sumOf } from "@com/utils/lists.ts";
import type { CatchItemValue } from "@generated/proto/com/data/vo/catchItem.ts";
import type { DirectValue } from "@generated/proto/com/data/vo/direct.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import type { FoodValue } from "@generated/proto/com/data/vo/food.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import type { TemperamentFragmentValue } from "@generated/proto/com/data/vo/temperament.ts";
import { store } from "./store.ts";

interface Owned {
  pid: number;
}
interface Worn extends Owned {
  heroPid: number;
}
interface Stack extends Owned {
  num: number;
}

/** Stores a pushed piece. An existing one is updated in place, since screens may hold a reference to it. */
function put<T extends Owned & Message>(list: T[], entry: T): void {
  const held = withPid(list, entry.pid);
  if (held) held.$assign(entry);
  else list.push(entry);
}

/** Stores a pushed stack: an existing one gets the new count. */
function stack<T extends Stack>(list: T[] | null, entry: T, key: keyof T): void {
  const held = list?.find((it) => it[key] === entry[key]);
  if (held) held.num = entry.num;
  else list?.push(entry);
}

const without = <T>(list: T[] | null, gone: (it: T) => boolean): T[] | null => list?.filter((it) => !gone(it)) ?? null;
const withPid = <T extends Owned>(list: readonly T[] | null, pid: number): T | null =>
  list?.find((it) => it.pid === pid) ?? null;
const wornBy = <T extends Worn>(list: readonly T[] | null, heroPid: number): T[] =>
  (list ?? []).filter((it) => it.heroPid === heroPid);

/** Equipment, items, rune stones, halos and all else that the player owns. Every list is null until it arrived. */
export const bagStore = store({
  Equips: null as EquipValue[] | null,
  Directs: null as DirectValue[] | null,
  CatchItems: null as CatchItemValue[] | null,
  FragmentItems: null as TemperamentFragmentValue[] | null,
  FoodItems: null as FoodValue[] | null,
  Stone: null as StoneValue[] | null,
  HaloTeams: null as GenuineValue[] | null,
  EquipMaxNum: 0,
  HaloMaxNum: 0,
  StoneMaxNum: 0,

  addEquip(equip: EquipValue): void {
    this.Equips ??= [];
    put(this.Equips, equip);
  },
  removeEquip({ pid }: Owned): void {
    this.Equips = without(this.Equips, (it) => it.pid === pid);
  },
  aloneDeleteEquip(gone: readonly number[]): void {
    this.Equips = without(this.Equips, (it) => gone.includes(it.pid));
  },

  addStone(stone: StoneValue): void {
    this.Stone ??= [];
    put(this.Stone, stone);
  },
  removeStone({ pid }: Owned): void {
    this.Stone = without(this.Stone, (it) => it.pid === pid);
  },
  aloneDeleteStone(gone: readonly number[]): void {
    this.Stone = without(this.Stone, (it) => gone.includes(it.pid));
  },

  addHalo(halo: GenuineValue): void {
    this.HaloTeams ??= [];
    put(this.HaloTeams, halo);
  },
  removeHalo({ pid }: Owned): void {
    this.HaloTeams = without(this.HaloTeams, (it) => it.pid === pid);
  },

  /** Stackable items have one entry per item, the others one entry per piece. */
  addDirect(item: DirectValue): void {
    this.Directs ??= [];
    const stacks = (this.getJsonItem("JsonItemDirect", item.itemId)?.max_stack ?? 1) > 1;
    if (stacks) stack(this.Directs, item, "itemId");
    else put(this.Directs, item);
  },
  removeDirects({ pid, itemId }: DirectValue): void {
    const stacks = (this.getJsonItem("JsonItemDirect", itemId)?.max_stack ?? 1) > 1;
    this.Directs = without(this.Directs, (it) => (stacks ? it.itemId === itemId : it.pid === pid));
  },

  addCatchItem(item: CatchItemValue): void {
    stack(this.CatchItems, item, "itemId");
  },
  removeCatchItem({ itemId }: CatchItemValue): void {
    this.CatchItems = without(this.CatchItems, (it) => it.itemId === itemId);
  },

  addTemperamentFragment(fragment: TemperamentFragmentValue): void {
    stack(this.FragmentItems, fragment, "fragmentId");
  },
  removeTemperamentFragment({ fragmentId }: TemperamentFragmentValue): void {
    this.FragmentItems = without(this.FragmentItems, (it) => it.fragmentId === fragmentId);
  },

  addFood(food: FoodValue): void {
    stack(this.FoodItems, food, "foodId");
  },
  removeFood({ foodId }: FoodValue): void {
    this.FoodItems = without(this.FoodItems, (it) => it.foodId === foodId);
  },

  getEquipByPid(pid: number): EquipValue | null {
    return withPid(this.Equips, pid);
  },
  getStoneByPid(pid: number): StoneValue | null {
    return withPid(this.Stone, pid);
  },
  getHaloByPid(pid: number): GenuineValue | null {
    return withPid(this.HaloTeams, pid);
  },
  getDirectByPid(pid: number): DirectValue | null {
    return withPid(this.Directs, pid);
  },
  getDirectById(itemId: number): DirectValue | null {
    return this.Directs?.find((it) => it.itemId === itemId) ?? null;
  },
  getCatchItemById(itemId: number): CatchItemValue | null {
    return this.CatchItems?.find((it) => it.itemId === itemId) ?? null;
  },

  /** How many of an item there are, those of a linked item included. */
  getDirectByIdNum(itemId: number): number {
    const row = this.getJsonItem("JsonItemDirect", itemId);
    if (!row) return 0;
    const ids = [itemId, Number(row.isWorldId)];
    return sumOf((this.Directs ?? []).map((it) => (ids.includes(it.itemId) ? it.num : 0)));
  },

  getEquipListWithHeroPid(heroPid: number): EquipValue[] {
    return wornBy(this.Equips, heroPid);
  },
  getStoneHeroPid(heroPid: number): StoneValue[] {
    return wornBy(this.Stone, heroPid);
  },
  getHaloListWithHeroPid(heroPid: number): GenuineValue[] {
    return wornBy(this.HaloTeams, heroPid);
  },
  getUnequippedEquipArr(list: readonly EquipValue[] | null): EquipValue[] {
    return wornBy(list, 0);
  },
  getUnequippedStoneArr(list: readonly StoneValue[] | null): StoneValue[] {
    return wornBy(list, 0);
  },
  getUnequippedHaloArr(list: readonly GenuineValue[] | null): GenuineValue[] {
    return wornBy(list, 0);
  },

  /** New values of a piece after it was trained. */
  setEquipInfo(equip: EquipValue): void {
    const held = this.getEquipByPid(equip.pid);
    if (!held) return;
    const { level, refineLevel, attack, hp, pdef, mdef, attribute } = equip;
    Object.assign(held, { level, refineLevel, attack, hp, pdef, mdef, attribute });
  },

  /** Puts stones on a hero, or with pid 0 takes them off. */
  bindingUnloadStone(heroPid: number, stones: readonly number[]): void {
    for (const stone of this.Stone ?? []) if (stones.includes(stone.pid)) stone.heroPid = heroPid;
  },

  /** How many unworn pieces of an equipment there are; with type 1 only bound, untrained ones. */
  getEquipCultivateNum(equipId: number, type = 1): number {
    const free = wornBy(this.Equips, 0).filter((it) => it.equipId === equipId);
    return (type === 1 ? free.filter((it) => isUntrained(it) && it.isBind === 1) : free).length;
  },

  /** Free bound pieces of a quality: material for refining. */
  getEquipQualiyNum(quality: number): EquipValue[] {
    return (this.Equips ?? []).filter(
      (it) => it.heroPid <= 0 && it.isBind === 1 && this.getJsonItem("JsonItemArm", it.equipId)?.quality === quality,
    );
  },
  getEquipQueityNum(equip: EquipValue): number {
    const quality = this.getJsonItem("JsonItemArm", equip.equipId)?.quality;
    return quality === undefined ? 0 : this.getEquipQualiyNum(quality).length;
  },
  getEquipByQualityWithNoTrain(quality: number): EquipValue[] {
    return (this.Equips ?? []).filter(
      (it) => it.heroPid <= 0 && isUntrained(it) && this.getJsonItem("JsonItemArm", it.equipId)?.quality === quality,
    );
  },
});

/** Whether a piece was neither strengthened nor refined. */
export const isUntrained = (equip: EquipValue): boolean => equip.level <= 1 && equip.refineLevel <= 0;
