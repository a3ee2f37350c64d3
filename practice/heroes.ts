import { readNumbers } from "@com/utils/lists.ts";
import { heroValues } from "@content/tables/growth.ts";
import { HeroInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { row } from "./tables.ts";

/** The values of `HeroInfo.state`. */
export const heroState = { lineup: 2, partner: 3, free: 8 } as const;

/** The chances of a hero without gear, in tenths of a percent. */
export const plainRates = {
  hitRate: 1000,
  dodgeRate: 50,
  critRate: 100,
  resistcritRate: 50,
  blockRate: 50,
  resistblockRate: 50,
};

/** A newly obtained hero. */
export function makeHero(pid: number, id: number): HeroInfo {
  const kind = row("JsonHero", id);
  if (!kind) throw new Error(`There is no hero ${id}`);
  const heroValue = new HeroValue({
    pid,
    id,
    level: 1,
    reliveLevel: 0,
    qualifications: Math.max(1, kind.hero_star),
    quality: kind.hero_quality,
    fashionId: kind.model_id,
    normalskillId: String(kind.normalskill_id),
    rageskillId: String(kind.rageskill_id),
    awakeskillId: "",
    rage: 0,
    ...plainRates,
    basevalue: kind.base_value_all,
    grownvalue: "0,0,0,0,0,0",
    cha: "1,0,0,0,0,0,0",
    strength: 0,
    latlng: "",
    sex: kind.sex,
  });
  computeHero(heroValue);
  const place = { state: heroState.free, upPos: 0, team: 0, teamPos: 0 };
  return new HeroInfo({ ...place, exp: 0, intimacyLevel: 0, intimacyExp: 0, num: 1, heroValue });
}

/** Sets the battle attributes from the hero's kind, level, relive level and stars. */
export function computeHero(hero: HeroValue): void {
  const values = heroValues(readNumbers(hero.basevalue), hero.level, hero.reliveLevel, hero.qualifications);
  const [hp, pattack, mattack, pdef, mdef] = values.map(BigInt);
  Object.assign(hero, { hp, pattack, mattack, pdef, mdef, speed: values[5], remainHp: hp });
}

/** The ability number that the screens show. */
export const heroPower = ({ hp, pattack, mattack, pdef, mdef, speed }: HeroValue): number =>
  Math.floor(Number(hp) / 3) + Number(pattack) + Number(mattack) + Number(pdef) + Number(mdef) + speed;

/** The talents that a hero's relive level has opened. */
export function talentsOf({ id, reliveLevel }: HeroValue) {
  const talents = row("JsonHero", id)!.awakeskill_id_group.split("|").map(readNumbers);
  return talents.flatMap(([from, talent]) => (reliveLevel >= from && row("JsonSkillAwake", talent)) || []);
}
