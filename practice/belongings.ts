import { core } from "@com/server/operations/index.ts";
import type { Push } from "@com/server/operations/operation.ts";
import type { Message } from "@com/server/wire/index.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { CatchItemValue } from "@generated/proto/com/data/vo/catchItem.ts";
import { DirectValue } from "@generated/proto/com/data/vo/direct.ts";
import { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { FoodValue } from "@generated/proto/com/data/vo/food.ts";
import { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import {
  PushCatchItemResponse,
  PushDirectResponse,
  PushEquipResponse,
  PushFoodResponse,
  PushGenuineResponse,
  PushHeroResponse,
  PushTemperamentFragmentResponse,
} from "@generated/proto/com/data/vo/push.ts";
import { PushStoneResponse, StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { TemperamentFragmentValue } from "@generated/proto/com/data/vo/temperament.ts";
import { makeHero } from "./heroes.ts";
import type { Liberty } from "./liberties.ts";
import type { Player } from "./player.ts";
import { Shelf } from "./shelf.ts";
import { row, table } from "./tables.ts";

const never = () => false;
const always = () => true;

function makeEquip(pid: number, equipId: number, isBind: number): EquipValue {
  const equip = new EquipValue({ pid, equipId, heroPid: 0, level: 1, refineLevel: 0, attribute: "", isBind });
  computeEquip(equip);
  return equip;
}

/** Sets a piece's attributes for its level and grade. Each refine level adds the base value once more. */
export function computeEquip(equip: EquipValue): void {
  const kind = row("JsonItemArm", equip.equipId);
  if (!kind) throw new Error(`There is no equipment ${equip.equipId}`);
  const at = (base: number, growth: number) => {
    const value = Math.floor(base + (growth * equip.level) / 100);
    return value + Math.floor((value * Number(equip.strengthAttr)) / 100) + base * equip.refineLevel;
  };
  equip.hp = at(kind.base_hp, kind.grow_hp);
  equip.attack = at(kind.base_attack, kind.grow_attack);
  equip.pdef = at(kind.base_physical_defend, kind.grow_physical_defend);
  equip.mdef = at(kind.base_magic_defend, kind.grow_magic_defend);
}

/** Experience from a halo's level to the next; 0 at its last. A step of the table names the level that it leads to. */
export function haloExp({ genuineId, level }: GenuineValue): number {
  const kind = row("JsonZhenQi", genuineId);
  if (!kind || level >= kind.level_limit) return 0;
  return readNumbers(row("JsonZhenQiLevelUp", kind.levelup_id)!.upgrade_exp.split("|")[level])[1];
}

function makeHalo(pid: number, genuineId: number): GenuineValue {
  const halo = new GenuineValue({ pid, genuineId, heroPid: 0, level: 1, exp: 0, pos: 0 });
  halo.expMax = haloExp(halo);
  return halo;
}

/** Sets a stone's main attribute: the table gives a new stone's, then the amount of which each level adds a tenth. */
export function computeStone(stone: StoneValue): void {
  const [[attribute, base], [, growth]] = row("JsonFuShi", stone.stoneId)!.main_num.split("#").map(readNumbers);
  stone.mainAttr = `${attribute},${Math.floor(base + (growth * (stone.level - 1)) / 10)}`;
}

export const DUST = 12094;

/** The steps by which a stone rises, each with the dust that it costs. */
export const stoneSteps = ({ stoneId }: StoneValue) =>
  Object.values(table("JsonFuShiLv")).filter((it) => it.quality === row("JsonFuShi", stoneId)!.quality);

function makeStone(pid: number, stoneId: number): StoneValue {
  const kind = row("JsonFuShi", stoneId);
  if (!kind) throw new Error(`There is no rune stone ${stoneId}`);
  // The table gives each extra attribute's maximum; a new stone starts at 0.
  const washAttr = kind.add_new.replace(/,\d+/g, ",0");
  return new StoneValue({ pid, stoneId, heroPid: 0, level: 1, mainAttr: kind.main_num.split("#")[0], washAttr });
}

/** An empty shelf for each kind of thing that a player can own. */
export const makeShelves = (takes: (liberty: Liberty) => boolean) => ({
  heroes: new Shelf(takes, {
    kind: 7,
    type: HeroInfo,
    pid: (it) => it.heroValue!.pid,
    id: (it) => it.heroValue!.id,
    make: makeHero,
    stacks: never,
  }),
  equips: new Shelf(takes, {
    kind: 1,
    type: EquipValue,
    pid: (it) => it.pid,
    id: (it) => it.equipId,
    make: (pid, id) => makeEquip(pid, id, takes("unboundPieces") ? 0 : 1),
    stacks: never,
  }),
  directs: new Shelf(takes, {
    kind: 6,
    type: DirectValue,
    pid: (it) => it.pid,
    id: (it) => it.itemId,
    make: (pid, itemId) => new DirectValue({ pid, itemId, bindNum: 0 }),
    stacks: (id) => (row("JsonItemDirect", id)?.max_stack ?? 2) > 1,
  }),
  halos: new Shelf(takes, {
    kind: 12,
    type: GenuineValue,
    pid: (it) => it.pid,
    id: (it) => it.genuineId,
    make: makeHalo,
    stacks: never,
  }),
  stones: new Shelf(takes, {
    kind: 14,
    type: StoneValue,
    pid: (it) => it.pid,
    id: (it) => it.stoneId,
    make: makeStone,
    stacks: never,
  }),
  fragments: new Shelf(takes, {
    kind: 13,
    type: TemperamentFragmentValue,
    pid: (it) => it.pid,
    id: (it) => it.fragmentId,
    make: (pid, fragmentId) => new TemperamentFragmentValue({ pid, fragmentId }),
    stacks: always,
  }),
  catchItems: new Shelf(takes, {
    kind: 17,
    type: CatchItemValue,
    pid: (it) => it.pid,
    id: (it) => it.itemId,
    make: (pid, itemId) => new CatchItemValue({ pid, itemId }),
    stacks: always,
  }),
  foods: new Shelf(takes, {
    kind: 18,
    type: FoodValue,
    pid: (it) => it.pid,
    id: (it) => it.foodId,
    make: (pid, foodId) => new FoodValue({ pid, foodId }),
    stacks: always,
  }),
});

export type Shelves = ReturnType<typeof makeShelves>;

/** The shelf that holds things of a reward kind. */
export function shelfOf(own: Shelves, kind: number): Pick<Shelf<DirectValue>, "add" | "take" | "countOf"> | undefined {
  return (Object.values(own) as Shelf<never>[]).find((it) => it.kind === kind);
}

/** Pushes the added, changed and removed things to the client. */
export function pushChanges(player: Player): void {
  const { own } = player;
  const tell = <T, Content extends Message>(changed: T[], push: Push<Content>, content: (changed: T[]) => Content) => {
    if (changed.length > 0) player.push(push, content(changed));
  };
  tell(own.heroes.changes(), core.pushHero, (heroList) => new PushHeroResponse({ heroList }));
  tell(own.equips.changes(), core.pushEquip, (equipList) => new PushEquipResponse({ equipList }));
  tell(own.directs.changes(), core.pushDirect, (directList) => new PushDirectResponse({ directList }));
  tell(own.halos.changes(), core.pushHalo, (genuineList) => new PushGenuineResponse({ genuineList }));
  tell(own.stones.changes(), core.pushStone, (stoneList) => new PushStoneResponse({ stoneList }));
  tell(
    own.fragments.changes(),
    core.pushTemperamentFragment,
    (fragList) => new PushTemperamentFragmentResponse({ fragList }),
  );
  tell(own.catchItems.changes(), core.pushCatchItem, (catchItemList) => new PushCatchItemResponse({ catchItemList }));
  tell(own.foods.changes(), core.pushFood, (foodList) => new PushFoodResponse({ foodList }));
}
