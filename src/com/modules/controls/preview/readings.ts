// What the tabs of the lineup preview say about a hero.
import { amountText, attributeName, readBonuses } from "@com/component/helper/bonuses.ts";
import { EquipHelper } from "@com/component/helper/EquipHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { equipEntry, equipRow, haloEntry, haloRow, stoneEntry, stoneRow } from "@com/data/thingRows.ts";
import { sixValues } from "@com/modules/controls/heroes/heroTexts.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import type { HeroCheckInfo } from "@generated/proto/com/data/vo/leaderboard.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";

export type CheckedHero = HeroCheckInfo & { heroValue: HeroValue };

/** What is worn in one place; a free place has nothing. */
export interface Slot {
  thing?: ResourceValue;
  level?: number;
  refine?: number;
  bonus?: string;
}

const MOST_BONDS = 6;
const MOST_SUMS = 9;
const valueKeys = [
  "leaderboard_sm",
  "leaderboard_wg",
  "leaderboard_tg",
  "leaderboard_wf",
  "leaderboard_tf",
  "leaderboard_sd",
] as const;
const rates = [
  ["leaderboard_mzl", "hitRate"],
  ["leaderboard_sbl", "dodgeRate"],
  ["leaderboard_bjl", "critRate"],
  ["leaderboard_kbl", "resistcritRate"],
  ["leaderboard_gdl", "blockRate"],
  ["leaderboard_pdl", "resistblockRate"],
] as const;

/** A name that the player gave is followed by the hero's real one. */
export function fullName({ id, heroName, reliveLevel }: HeroValue): string {
  const real = DataManager.getJsonItem("JsonHero", id)?.name ?? "";
  return `${heroName && heroName !== real ? `${heroName}(${real})` : real}+${reliveLevel}`;
}

export const valueLines = (hero: HeroValue): string[] =>
  sixValues(hero).map((value, i) => text(valueKeys[i], StringHelper.formatNumber7(value)));

export const attributeLines = (hero: HeroValue): string[] => [
  ...valueLines(hero),
  ...rates.map(([key, field]) => text(key, `${Math.trunc(hero[field] / 10)}%`)),
];

export const bondNames = ({ id }: HeroValue): string[] =>
  `${DataManager.getJsonItem("JsonHero", id)?.union_id_group ?? ""}`
    .split(",")
    .filter(Boolean)
    .slice(0, MOST_BONDS)
    .map((bond) => DataManager.getJsonItem("JsonHeroUnion", bond)?.name ?? "")
    .filter(Boolean);

/** Places count from 1. Of two things in one place the later counts; one without a valid place is left out. */
const arrange = (count: number, worn: readonly (Slot & { place: number | undefined })[]): Slot[] =>
  Array.from({ length: count }, (_, i) => worn.findLast((it) => it.place === i + 1) ?? {});

export const equipSlots = (equips: readonly EquipValue[]): Slot[] =>
  arrange(
    6,
    equips.slice(0, 6).map((equip) => ({
      place: equipRow(equip)?.minor_type,
      thing: equipEntry(equip),
      level: equip.level,
      refine: equip.refineLevel,
      bonus: equip.strength ? `${EquipHelper.getEquipBaseAttrInfo(equip)[1]}+${equip.strengthAttr}%` : "",
    })),
  );

export const haloSlots = (halos: readonly GenuineValue[]): Slot[] =>
  arrange(
    8,
    halos.map((halo) => ({
      place: haloRow(halo) ? halo.pos : undefined,
      thing: haloEntry(halo),
      level: halo.level,
    })),
  );

export const stoneSlots = (stones: readonly StoneValue[]): Slot[] =>
  arrange(
    6,
    stones.map((stone) => ({
      place: stoneRow(stone)?.minor_type,
      thing: stoneEntry(stone),
      level: stone.level,
    })),
  );

/** The attributes of all stones, added up, in the order in which they first occur. */
export function stoneSums(stones: readonly StoneValue[]): string[] {
  const sums = new Map<number, number>();
  for (const [id, amount] of stones.flatMap((it) => [it.mainAttr, it.washAttr].flatMap(readBonuses))) {
    if (attributeName(id)) sums.set(id, (sums.get(id) ?? 0) + Math.trunc(amount));
  }
  return [...sums].slice(0, MOST_SUMS).map(([id, sum]) => `${attributeName(id)}：+${amountText(id, sum)}`);
}
