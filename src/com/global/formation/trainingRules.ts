import { EquipHelper } from "@com/component/helper/EquipHelper.ts";
import { priceIn } from "@com/component/helper/prices.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isOpened } from "@com/data/openings.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { equipRow, stoneRow } from "@com/data/thingRows.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import type { HeroInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { canImproveHalo, haloPositions } from "./halos.ts";
import { levelPrice } from "./prices.ts";
import { reliveItems, SILVER_AN_ITEM } from "./relive.ts";
import { equipsInSlots, isBetterStone, isBetterThanWorn, type Stock, stonesInSlots } from "./Stock.ts";

/** The trainings of a hero and their red dots. The first nine are the tabs of the lineup screen. */
export const Training = {
  Equip: 0,
  Level: 1,
  Relive: 2,
  Intimacy: 3,
  Stone: 4,
  Cha: 5,
  Evolve: 6,
  Halo: 7,
  Grown: 8,
  /** Only in the develop popups. */
  Star: 9,
} as const;
export type Training = (typeof Training)[keyof typeof Training];

/** The `type` of a request about equipment, rune stones or halos. `Best` lets the server fill all slots. */
export const Wear = { On: 1, Off: 2, Best: 3 } as const;

/** The tabs of the develop popups, from left to right. */
export const developTrainings = [
  Training.Level,
  Training.Relive,
  Training.Star,
  Training.Intimacy,
  Training.Grown,
] as const;

/** Row of `JsonOpenConditions` that opens a training; the others are open from the start. */
export const trainingConditions: Partial<Record<Training, number>> = {
  [Training.Level]: 34,
  [Training.Relive]: 67,
  [Training.Intimacy]: 49,
  [Training.Stone]: 16,
  [Training.Evolve]: 40,
  [Training.Halo]: 58,
  [Training.Grown]: 53,
  [Training.Star]: 40,
};

export const TOP_RELIVE = 150;
export const TOP_INTIMACY = 150;
export const TOP_HERO_LEVEL = 200;
export const TOP_EQUIP_LEVEL = 400;
const STONE_DUST = 12094;

const player = () => DataManager.userValue;

export function isTrainingOpen(training: Training): boolean {
  const condition = trainingConditions[training];
  return condition === undefined || isOpened(condition);
}

/** Rune dust for the stone's next level; 0 = there is none. */
export function stoneclNum(quality: number, level: number): number {
  return DataManager.getRows("JsonFuShiLv").find((it) => it.quality === quality && it.level === level)?.cost ?? 0;
}

/** The level up to which the player can strengthen equipment. */
export const equipLevelCap = (): number => Math.min(TOP_EQUIP_LEVEL, 2 * player().level);

/** The silver that a piece's next level costs; null if it can't rise, or not before the player does. */
export function nextLevelFee(equip: EquipValue): number | null {
  const row = equipRow(equip);
  // Past the last level there is no fee.
  const fee = row && equip.level < equipLevelCap() ? EquipHelper.getEquipFee(equip, row.strengthenfee_id) : 0;
  return fee > 0 ? fee : null;
}

export const canStrengthen = (equip: EquipValue): boolean => (nextLevelFee(equip) ?? Infinity) <= player().silver;

/** The red dots invite nobody to refine pieces of a lower quality. */
const WORTH_REFINING = 4;

export function canRefine(equip: EquipValue, stock: Stock): boolean {
  const row = equipRow(equip);
  const [stones, pieces] = (row && EquipHelper.getEquipRefineFee(equip, row.strengthenfee_id)) ?? [Infinity, 0];
  if (!row || row.quality < WORTH_REFINING) return false;
  return stock.countOf(ResourceType.EquipRefineItemId) >= stones && stock.sparesFor(equip).length >= pieces;
}

/** Whether a worn piece can be strengthened or refined now. */
export const isEquipStreng = (equip: EquipValue, stock: Stock): boolean =>
  canStrengthen(equip) || canRefine(equip, stock);

/** Whether a rune stone can be strengthened now. */
export function isStoneStreng(stone: StoneValue, stock: Stock): boolean {
  const quality = stoneRow(stone)?.quality ?? 0;
  const cost = stoneclNum(quality, stone.level);
  return cost > 0 && stock.countOf(STONE_DUST) >= cost;
}

/** Whether a slot is empty or worse filled than it could be. */
const canImprove = <T>(best: readonly (T | null)[], worn: readonly (T | null)[], beats: (a: T, b: T) => boolean) =>
  best.some((it, slot) => it !== null && (worn[slot] === null || beats(it, worn[slot]!)));

function EquipData({ pid }: HeroValue, stock: Stock): boolean {
  return canImprove(stock.bestEquips, equipsInSlots(stock.equipsOf(pid)), isBetterThanWorn);
}

function LevelData({ level }: HeroValue): boolean {
  return level < Math.min(player().level, TOP_HERO_LEVEL) && player().hero_soul >= levelPrice(level);
}

/** Untouched heroes of the same quality that the next relive level uses up. */
export function reliveHeroes(quality: number, reliveLevel: number): number {
  const costs = DataManager.getJsonItem("JsonHeroAdvanced", Math.min(7, quality))?.advanced_cost ?? "";
  const cost = costs.split("|").find((it) => Number.parseInt(it, 10) === reliveLevel + 1);
  return Number(cost?.split(",")[1] ?? 0);
}

/** Every so many levels, of hero and player alike, allow ten more relive levels. */
export const LEVELS_A_STAGE = 8;
export const reliveCap = (level: number): number => Math.min(TOP_RELIVE, 10 * Math.floor(level / LEVELS_A_STAGE));

const LAST_FORM = 3;

/** Whether a hero has reached the relive level at which its form ends. */
export function mustEvolveFirst({ id, reliveLevel }: HeroValue): boolean {
  const row = DataManager.getJsonItem("JsonHero", id);
  return row !== null && row.evolve_stage !== LAST_FORM && reliveLevel >= row.evolve_level;
}

function ReliveData(hero: HeroValue, stock: Stock): boolean {
  const { level, reliveLevel, quality, basevalue } = hero;
  if (mustEvolveFirst(hero) || reliveLevel >= reliveCap(level)) return false;
  const items = reliveItems(basevalue, reliveLevel);
  return (
    stock.countOf(ResourceType.HeroReliveItemId) >= Math.max(1, items) &&
    player().silver >= SILVER_AN_ITEM * items &&
    stock.untouchedOf(Math.min(7, quality)) >= reliveHeroes(quality, reliveLevel)
  );
}

function IntimacyData(_: HeroValue, __: Stock, { intimacyLevel }: HeroInfo): boolean {
  return intimacyLevel < TOP_INTIMACY && (DataManager.FoodItems ?? []).some(({ num }) => num > 0);
}

export const canWearBetterStone = (heroPid: number, stock: Stock): boolean =>
  canImprove(stock.bestStones, stonesInSlots(stock.stonesOf(heroPid)), isBetterStone);

function StoneData({ pid }: HeroValue, stock: Stock): boolean {
  return stock.stonesOf(pid).some((it) => isStoneStreng(it, stock)) || canWearBetterStone(pid, stock);
}

function ChaData(_: HeroValue, stock: Stock): boolean {
  const cost = priceIn(7001);
  return cost !== null && stock.countOf(cost.id) >= cost.num;
}

function EvolveData({ id, reliveLevel }: HeroValue, stock: Stock): boolean {
  const row = DataManager.getJsonItem("JsonHero", id);
  if (!row || row.evolve_next <= 0 || reliveLevel < row.evolve_level) return false;
  const cost = ResourceHelper.itemStrToValueAtOnce(row.evolve_item);
  return !cost || stock.countOf(cost.id) >= cost.num;
}

function StarData(hero: HeroValue, stock: Stock): boolean {
  const row = DataManager.getJsonItem("JsonHeroUpStar", hero.qualifications);
  const cost = ResourceHelper.itemStrToValueAtOnce(row?.res);
  if (!row || row.next_star <= 0 || !cost || stock.countOf(cost.id) < cost.num) return false;

  const raceOf = (id: number) => DataManager.getJsonItem("JsonHero", id)?.race_new;
  const race = raceOf(hero.id);
  const used = new Set<HeroValue>();
  const take = (count: number, star: number, fits: (it: HeroValue) => boolean): boolean => {
    let missing = count;
    for (const { heroValue } of stock.freeHeroes) {
      if (missing <= 0) break;
      if (!heroValue || heroValue.qualifications !== star || used.has(heroValue) || !fits(heroValue)) continue;
      used.add(heroValue);
      missing--;
    }
    return missing <= 0;
  };
  // Copies of the hero itself come first: nothing can replace them.
  if (!take(row.own_num, row.own_star, (it) => it.id === hero.id)) return false;
  for (let star = 3; star <= 12; star++) {
    const sameRace = star >= 4 && star <= 6;
    const count = Number(Reflect.get(row, `cost${star}`) ?? 0);
    if (!take(count, star, (it) => !sameRace || raceOf(it.id) === race)) return false;
  }
  return true;
}

function HaloData({ pid }: HeroValue, stock: Stock): boolean {
  return haloPositions.some((pos) => canImproveHalo(pid, pos, stock));
}

function GrownData(_: HeroValue, stock: Stock): boolean {
  return stock.countOf(ResourceType.HeroGrownItemId) > 0;
}

const rules: Record<Training, (hero: HeroValue, stock: Stock, info: HeroInfo) => boolean> = {
  [Training.Equip]: EquipData,
  [Training.Level]: LevelData,
  [Training.Relive]: ReliveData,
  [Training.Intimacy]: IntimacyData,
  [Training.Stone]: StoneData,
  [Training.Cha]: ChaData,
  [Training.Evolve]: EvolveData,
  [Training.Halo]: HaloData,
  [Training.Grown]: GrownData,
  [Training.Star]: StarData,
};

/** Whether a training can do something for a hero now. */
export const canTrain = (training: Training, hero: HeroInfo, stock: Stock): boolean =>
  hero.heroValue !== null && isTrainingOpen(training) && rules[training](hero.heroValue, stock, hero);
