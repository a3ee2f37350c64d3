import { readBonuses } from "@com/component/helper/bonuses.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { stoneRow } from "@com/data/thingRows.ts";
import { readNumbers, sumOf } from "@com/utils/lists.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import type { HeroInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";

// An extra is what sets a thing apart from others of its kind, quality and level: 0 for an ordinary one, and otherwise more
// or less, in no unit. The marks name that, and what was spent on the thing, as far as its picture doesn't tell it.

const gradePercent = ({ strength, strengthAttr }: EquipValue): number =>
  strength > 0 ? Number.parseInt(strengthAttr ?? "", 10) || 0 : 0;

/** A piece's refinements and special grade. */
export const equipExtra = (equip: EquipValue): number => equip.refineLevel + gradePercent(equip);

/** What washing has brought a stone. Below the level for that, its bonuses are those with which it came. */
export const stoneExtra = (stone: StoneValue): number =>
  stone.level < (stoneRow(stone)?.need_lv ?? 0) ? 0 : sumOf(readBonuses(stone.washAttr).map(([, amount]) => amount));

const growthOf = (hero: HeroValue): number => sumOf(readNumbers(hero.grownvalue));

function hasCharacter(hero: HeroValue): boolean {
  const [, ...character] = readNumbers(hero.cha);
  return character.some((it) => it !== 0);
}

/** The stars that a hero didn't come with. */
function addedStars(hero: HeroValue | null): number {
  const { id = 0, qualifications = 0 } = hero ?? {};
  const own = DataManager.getJsonItem("JsonHero", id)?.hero_star ?? qualifications;
  return Math.max(0, qualifications - Math.max(1, own));
}

/** A hero's advances, favour, growth and added stars. Even a new hero may have a character. */
export function heroExtra({ intimacyLevel, intimacyExp, heroValue }: HeroInfo): number {
  if (!heroValue) return 0;
  const steps = 1000 * (addedStars(heroValue) + intimacyLevel + heroValue.reliveLevel);
  return steps + intimacyExp + growthOf(heroValue);
}

/** Names what a card doesn't show by itself of a hero's extra. */
export function heroMark({ intimacyLevel, intimacyExp, heroValue }: HeroInfo): string {
  if (intimacyLevel + intimacyExp > 0) return text("formation_haogan");
  if (!heroValue) return "";
  if (growthOf(heroValue) > 0) return text("formation_chengzhang");
  return hasCharacter(heroValue) ? text("formation_xingge") : "";
}

/** Such as "神品 +40%"; null for a piece without a special grade. */
export function gradeOf(equip: EquipValue): { words: string; color: string } | null {
  const row = gradePercent(equip) > 0 ? DataManager.getJsonItem("JsonWorldEquip", equip.strength) : null;
  return row && { words: `${row.name} +${equip.strengthAttr}%`, color: row.colour };
}

const marks = (...words: (string | false | undefined)[]): string[] => words.flatMap((it) => it || []);

export const equipMarks = (equip: EquipValue): string[] =>
  marks(
    gradeOf(equip)?.words,
    equip.level > 1 && text("equip_qhdj", equip.level),
    equip.refineLevel > 0 && text("equip_jldj", equip.refineLevel),
  );

export const stoneMarks = (stone: StoneValue): string[] =>
  marks(stone.level > 1 && text("common_levellabel", stone.level), stoneExtra(stone) > 0 && text("stone_washed"));

/** What a halo has gained towards its next level, such as "300/320". */
export const haloProgress = ({ exp, expMax }: GenuineValue): string => (exp > 0 ? `${exp}/${expMax}` : "");

export const haloMarks = (halo: GenuineValue): string[] =>
  marks(halo.level > 1 && text("common_levellabel2") + halo.level, haloProgress(halo));

export function heroMarks(hero: HeroInfo): string[] {
  const { level = 0, qualifications = 0 } = hero.heroValue ?? {};
  return marks(
    level > 1 && text("common_levellabel", level),
    addedStars(hero.heroValue) > 0 && text("formation_dsx", qualifications),
    heroMark(hero),
  );
}

/** Keeps the order of those that are alike. */
export const ordinaryFirst = <Thing>(things: readonly Thing[], extraOf: (thing: Thing) => number): Thing[] =>
  things.toSorted((a, b) => extraOf(a) - extraOf(b));

/** The player's pieces as they are used up. Among the ordinary ones, what can still be sold comes last. */
export const equipsToUse = (): EquipValue[] =>
  ordinaryFirst(DataManager.Equips ?? [], (it) => equipExtra(it) || (it.isBind === 0 ? 0.5 : 0));
