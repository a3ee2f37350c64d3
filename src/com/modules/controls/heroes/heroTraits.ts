import { attributeName, readBonuses } from "@com/component/helper/bonuses.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { readNumbers } from "@com/utils/lists.ts";
import type { Trait } from "./TraitRow.ts";

// What the details of a hero list. An entry that is missing from its table is left out.

export const skillsOf = (hero: Row<"JsonHero">): Trait[] =>
  [hero.normalskill_id, hero.rageskill_id].flatMap((id) => {
    const skill = DataManager.getJsonItem("JsonSkill", id);
    return skill ? [{ name: skill.name, info: skill.info, icon: GameConfig.getSkillImagePath(skill.skill_icon) }] : [];
  });

export interface Talent extends Trait {
  /** The relive level that unlocks it. */
  level: number;
}

/** Without a relive level, as in the catalogue, no talent is active. */
export const talentsOf = (heroId: number, reliveLevel = -1): Talent[] =>
  (DataManager.getJsonItem("JsonHero", heroId)?.awakeskill_id_group ?? "").split("|").flatMap((entry) => {
    const [level = 0, id = 0] = readNumbers(entry);
    const talent = id > 0 && DataManager.getJsonItem("JsonSkillAwake", id);
    return talent ? [{ name: talent.name, info: talent.info, level, active: reliveLevel >= level }] : [];
  });

/** The `union_realid` of everybody who fights in the current team or is its partner. */
export function presentPeople(): (number | undefined)[] {
  const fighters = DataManager.getTeamHeros().map((it) => it?.heroValue?.id ?? 0);
  const partners = readNumbers(DataManager.getCurHeroTeam()?.teamInfo.partnerHeros);
  return [...fighters, ...partners].filter(Boolean).map((id) => DataManager.getJsonItem("JsonHero", id)?.union_realid);
}

/** A bond is active when all its members are present, in whichever stage. */
export function isBondActive(bond: Row<"JsonHeroUnion">): boolean {
  const present = presentPeople();
  return bond.group_heros_id.split("|").every((member) => present.includes(readNumbers(member)[1]));
}

/** "生命+16%": what a bond gives is a share of the attribute, also where other bonuses are plain amounts. */
export const bondGifts = (bond: Row<"JsonHeroUnion">): string[] =>
  readBonuses(bond.attribute_type).flatMap(([attribute, amount]) => {
    const name = attributeName(attribute);
    return name ? `${name}+${amount / 10}%` : [];
  });

export function bondsOf(hero: Row<"JsonHero">): Trait[] {
  return readNumbers(String(hero.union_id_group)).flatMap((id) => {
    const bond = DataManager.getJsonItem("JsonHeroUnion", id);
    return bond ? [{ name: bond.name, info: bond.info, active: isBondActive(bond) }] : [];
  });
}
