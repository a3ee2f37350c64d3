import { readBonuses } from "@com/component/helper/bonuses.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { readNumbers, sumOf } from "@com/utils/lists.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import type { HeroInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";

// What sets a thing apart from others of its kind, quality and level: 0 for an ordinary one, and otherwise more or less,
// in no unit. Where things are used up, the ordinary ones go first.

/** A piece's special grade. */
export const equipExtra = ({ strength, strengthAttr }: EquipValue): number =>
  strength > 0 ? Number.parseInt(strengthAttr ?? "", 10) || 0 : 0;

/** What washing has brought a stone. */
export const stoneExtra = ({ washAttr }: StoneValue): number =>
  sumOf(readBonuses(washAttr).map(([, amount]) => amount));

const growthOf = (hero: HeroValue): number => sumOf(readNumbers(hero.grownvalue));

function hasCharacter(hero: HeroValue): boolean {
  const [, ...character] = readNumbers(hero.cha);
  return character.some((it) => it !== 0);
}

/** A hero's favour, growth, character, and the stars that he didn't come with. */
export function heroExtra({ intimacyLevel, intimacyExp, heroValue }: HeroInfo): number {
  if (!heroValue) return 0;
  const { id, qualifications } = heroValue;
  const stars = qualifications - Math.max(1, DataManager.getJsonItem("JsonHero", id)?.hero_star ?? qualifications);
  const steps = 1000 * (Math.max(0, stars) + intimacyLevel);
  return steps + intimacyExp + growthOf(heroValue) + Number(hasCharacter(heroValue));
}

/** Names what a card doesn't show by itself of a hero's extra. */
export function heroMark({ intimacyLevel, intimacyExp, heroValue }: HeroInfo): string {
  if (intimacyLevel + intimacyExp > 0) return text("formation_haogan");
  if (!heroValue) return "";
  if (growthOf(heroValue) > 0) return text("formation_chengzhang");
  return hasCharacter(heroValue) ? text("formation_xingge") : "";
}

/** Keeps the order of those that are alike. */
export const ordinaryFirst = <Thing>(things: readonly Thing[], extraOf: (thing: Thing) => number): Thing[] =>
  things.toSorted((a, b) => extraOf(a) - extraOf(b));

/** The player's pieces as they are used up. Among those of no grade, what can still be sold comes last. */
export const equipsToUse = (): EquipValue[] =>
  ordinaryFirst(DataManager.Equips ?? [], (it) => equipExtra(it) || (it.isBind === 0 ? 0.5 : 0));
