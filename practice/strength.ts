import { readNumbers } from "@com/utils/lists.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import type { HeroInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { formation } from "./areas/formation.ts";
import { armyBonuses } from "./armyBonuses.ts";
import { computeHero, plainRates, talentsOf } from "./heroes.ts";
import type { Player } from "./player.ts";
import { row } from "./tables.ts";

/** Attribute ids that add a flat amount to the six values; an id ten higher adds tenths of a percent. */
const raises: Record<number, number[]> = { 1: [1, 2], 2: [0], 3: [1], 4: [2], 5: [3, 4], 6: [3], 7: [4], 8: [5] };
const chances: Record<number, keyof HeroValue> = {
  21: "hitRate",
  22: "dodgeRate",
  23: "critRate",
  24: "resistcritRate",
  25: "blockRate",
  26: "resistblockRate",
};

/** The sum of bonuses, as the tables write them: "attribute,amount|…". */
class Bonuses {
  readonly amounts = [0, 0, 0, 0, 0, 0];
  readonly rates = [0, 0, 0, 0, 0, 0];
  readonly chances: Partial<Record<keyof HeroValue, number>> = {};
  /** By attribute, what is neither a flat amount nor one of the six chances. */
  readonly extras = new Map<number, number>();

  add(text: string | null, times = 1): void {
    for (const part of (text ?? "").split("|").filter(Boolean)) {
      const [attribute, amount] = part.split(/[,_]/).map(Number);
      for (const value of raises[attribute] ?? []) this.amounts[value] += amount * times;
      for (const value of raises[attribute - 10] ?? []) this.rates[value] += amount * times;
      const chance = chances[attribute];
      if (chance) this.chances[chance] = (this.chances[chance] ?? 0) + amount * times;
      else if (amount && !raises[attribute])
        this.extras.set(attribute, (this.extras.get(attribute) ?? 0) + amount * times);
    }
  }
}

/** How many of the worn things belong to each set. */
function setsOf(suits: number[]): Map<number, number> {
  const sets = new Map<number, number>();
  for (const suit of suits) sets.set(suit, (sets.get(suit) ?? 0) + 1);
  return sets;
}

/** Levels that all six pieces of a hero have reached, counted in tens, and their refine levels. */
export function mastery(equips: readonly EquipValue[]): { up: number; refined: number } {
  if (equips.length < 6) return { up: 0, refined: 0 };
  return {
    up: Math.floor(Math.min(...equips.map((it) => it.level)) / 10),
    refined: Math.min(...equips.map((it) => it.refineLevel)),
  };
}

/** Health, attack and defence for a step of mastery. */
export const masteryBonus = (step: number): string => `2,${step * 120}|1,${step * 20}|5,${step * 15}`;

/** The sets that a hero's halos complete with four, six and eight: each as strong as the weakest halo. */
export function haloSets(halos: readonly GenuineValue[]) {
  const bonus = (set: number, level: number) => (level ? `12,${set * 10 + level}|11,${set * 10 + level}` : "");
  return [1, 2, 3].map((suitId) => {
    const level = halos.length >= 2 + 2 * suitId ? Math.min(...halos.map((it) => it.level)) : 0;
    return { suitId, upLevel: level, curUpAttr: bonus(suitId, level), nextUpAttr: bonus(suitId, level + 1) };
  });
}

function addEquipment(bonuses: Bonuses, equips: readonly EquipValue[]): void {
  for (const { hp, attack, pdef, mdef } of equips) {
    for (const [value, amount] of [hp, attack, attack, pdef, mdef].entries()) bonuses.amounts[value] += amount;
  }
  for (const [suit, pieces] of setsOf(equips.map((it) => row("JsonItemArm", it.equipId)!.suit))) {
    const gifts = row("JsonEquipSuit", suit);
    for (const [i, gift] of [gifts?.ast_attr1, gifts?.ast_attr2, gifts?.ast_attr3].entries()) {
      if (gift && pieces >= 2 * i + 2) bonuses.add(gift);
    }
  }
  const { up, refined } = mastery(equips);
  bonuses.add(masteryBonus(up + refined));
}

function addHalos(bonuses: Bonuses, halos: readonly GenuineValue[]): void {
  for (const { curUpAttr } of haloSets(halos)) bonuses.add(curUpAttr);
  for (const { genuineId, level } of halos) {
    bonuses.add(row("JsonZhenQi", genuineId)!.base_attrl.split("#")[1], level);
  }
}

function addStones(bonuses: Bonuses, stones: readonly StoneValue[]): void {
  for (const { mainAttr, washAttr } of stones) bonuses.add(`${mainAttr}|${washAttr}`);
  for (const [suit, count] of setsOf(stones.map((it) => row("JsonFuShi", it.stoneId)!.suit))) {
    for (const tier of row("JsonFuShiSuit", suit)?.suit.split("|") ?? []) {
      const [needed, gift] = tier.split("#");
      if (count >= Number(needed)) bonuses.add(gift);
    }
  }
}

/** What a hero's gear, favour, bonds and training add to its base attributes. */
function bonusesOf(player: Player, hero: HeroInfo): Bonuses {
  const { own } = player;
  const { heroValue, intimacyLevel } = hero;
  const { pid, id, grownvalue, cha } = heroValue!;
  const bonuses = new Bonuses();
  addEquipment(bonuses, own.equips.wornBy(pid));
  addHalos(bonuses, own.halos.wornBy(pid));
  addStones(bonuses, own.stones.wornBy(pid));
  const favours = row("JsonIntimacy", row("JsonHero", id)!.intimacy)?.get_attribute.split("|") ?? [];
  for (const favour of favours) {
    const [level, gift] = favour.split(",");
    if (intimacyLevel >= Number(level)) bonuses.add(gift);
  }
  for (const { attr } of talentsOf(heroValue!)) bonuses.add(attr);
  for (const bond of formation(player).bondsOf(hero)) bonuses.add(bond);
  for (const bonus of armyBonuses(player)) bonuses.add(bonus);
  const [, ...character] = readNumbers(cha);
  for (const [value, rate] of readNumbers(grownvalue).entries()) bonuses.rates[value] += rate + (character[value] ?? 0);
  return bonuses;
}

/** The bonuses of a hero that its record has no field for: "attribute,amount|…". */
export const extrasOf = (player: Player, hero: HeroInfo): string =>
  [...bonusesOf(player, hero).extras].sort(([a], [b]) => a - b).join("|");

/** Recalculates a hero's attributes after any change. */
export function strengthen(player: Player, hero: HeroInfo): void {
  const value = hero.heroValue!;
  computeHero(value);
  const { amounts, rates, chances } = bonusesOf(player, hero);
  const raise = (own: bigint | number | null, i: number) =>
    Math.floor(Number(own) * (1 + rates[i] / 1000) + amounts[i]);
  const { hp, pattack, mattack, pdef, mdef, speed } = value;
  const [newHp, ...others] = [hp, pattack, mattack, pdef, mdef].map((own, i) => BigInt(raise(own, i)));
  Object.assign(value, { hp: newHp, remainHp: newHp, speed: raise(speed, 5) });
  [value.pattack, value.mattack, value.pdef, value.mdef] = others;
  for (const [chance, base] of Object.entries(plainRates)) {
    Object.assign(value, { [chance]: base + (chances[chance as keyof HeroValue] ?? 0) });
  }
}

/** The same, and the power of the teams that the hero is in. */
export function refresh(player: Player, ...heroes: HeroInfo[]): void {
  for (const hero of heroes) strengthen(player, hero);
  formation(player).update();
}

/** A hero's values as replies list them. */
export const statsOf = ({ heroValue }: HeroInfo) => {
  const { pid, hp, pattack, mattack, pdef, mdef, speed } = heroValue!;
  return { pid, hp, pattack, mattack, pdef, mdef, speed };
};

/** Refreshes the wearer of a trained halo or stone, and returns its values for the reply; nothing for an unworn one. */
export function wearerOf(player: Player, heroPid: number) {
  const hero = player.own.heroes.find(heroPid);
  if (!hero) return {};
  refresh(player, hero);
  const { pid: _, ...values } = statsOf(hero);
  return { ...values, heroPid };
}
