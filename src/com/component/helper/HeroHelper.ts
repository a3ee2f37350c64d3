import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { heroInfoCopy, LINEUP_PLACES, placeOpenLevel } from "@com/data/stores/heroes.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { sumOf } from "@com/utils/lists.ts";
import { clamp } from "@com/utils/Mathf.ts";
import type { Node } from "@engine";
import type { HeroInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { text } from "./StringHelper.ts";
import { lightStars, setVisible, showStars } from "./stars.ts";

/** A hero offered for a fight, with the place that the player gave it: 1 to 6, 0 = none. */
export interface HeroSelectData {
  heroInfo: HeroInfo;
  selectTeamPos: number;
}

export interface Bonus {
  name: string;
  /** In percent. */
  value: number;
}

const bonusKeys = [
  "common_hplabel2",
  "common_patklabel2",
  "common_matklabel2",
  "common_pdeflabel2",
  "common_mdeflabel2",
  "common_speedlabel2",
] as const;
const shortBonusNames = ["生命", "物攻", "特攻", "物防", "特防", "速度"];

const numbers = (list: string | null | undefined): number[] =>
  (list ?? "").split(",").map((it) => Number.parseInt(it, 10) || 0);

/** Everything about heroes that several screens ask. */
export class HeroHelper {
  static GetHeroQuality(hero: HeroValue): number {
    return hero.quality;
  }

  static GetHeroQualityWithBase(row: Row<"JsonHero">): number {
    return row.hero_quality;
  }

  /** Colour grade by the sum of the base values: 2 to 8. */
  static GetHeroQualityByValue(sum: number): number {
    return clamp(Math.floor((Number(sum) || 0) / 100) + 1, 2, 8);
  }

  /** A grade or star count as one of the seven star pictures. */
  static GetHeroQuity(grade: number): number {
    return grade >= 1 ? Math.min(7, grade) : 0;
  }

  static GetAbilityNum(hero: HeroValue): number {
    const { hp, pattack, mattack, pdef, mdef, speed } = hero;
    return Math.floor(Number(hp) / 3) + Number(pattack) + Number(mattack) + Number(pdef) + Number(mdef) + speed;
  }

  static GetBaseAbilityNum(values: readonly string[]): number {
    return sumOf(values.map((it) => Number.parseInt(it, 10) || 0));
  }

  /** The size of the lineup that the player's level allows. */
  static GetCanUpHeroNum(): number {
    const openLevels = Array.from({ length: LINEUP_PLACES }, (_, i) => placeOpenLevel(i + 1));
    return openLevels.filter((it) => it <= DataManager.userValue.level).length;
  }

  static getHeroRaceName(race: number): string | null {
    return text("common_heroracearray").split(",")[race - 1] ?? null;
  }

  static GetHeroStrengthStr(hero: HeroValue): string {
    return hero.strength > 0 ? (DataManager.getJsonItem("JsonHeroStrength", hero.strength)?.name ?? "") : "";
  }

  /** The character of a hero with its bonuses: 勇猛(生命10% 物防-5%) */
  static GetHeroChaStr(hero: HeroValue): string {
    const [id = 0, ...bonuses] = numbers(hero.cha);
    const name = DataManager.getJsonItem("JsonHeroCha", id)?.name ?? "";
    const parts = bonuses.flatMap((it, i) => (it === 0 ? [] : [`${shortBonusNames[i]}${it / 10}%`]));
    return parts.length > 0 ? `${name}(${parts.join(" ")})` : name;
  }

  static GetHeroChaArr(hero: HeroValue): Bonus[] | null {
    return HeroHelper.GetChaWashArr(hero.cha);
  }

  static GetChaWashArr(cha: string | null): Bonus[] | null {
    const [, ...bonuses] = numbers(cha);
    const list = bonuses.flatMap((it, i) => (it === 0 ? [] : [{ name: text(bonusKeys[i]), value: it / 10 }]));
    return list.length > 0 ? list : null;
  }

  /** Seven stars, as many of them lit as the hero's grade. */
  static SetHeroStar(hero: HeroValue, view: Node): void {
    lightStars(view, "star", 7, hero.quality);
  }

  /** The hero's stars of twelve; without a hero the whole box goes. */
  static SetHeroStar12(hero: HeroValue | null, view: Node): void {
    if (hero) HeroHelper.SetHeroStarQualif(hero.qualifications, view);
    else setVisible(view, "StarBox", false);
  }

  static SetHeroStarQualif(count: number, view: Node, prefix = "star", box = "StarBox", filled = true): void {
    showStars(view, prefix, 12, count, filled);
    setVisible(view, box, true);
  }

  /** Whether a selection holds nothing but support heroes, who may not fight alone. */
  static isAllAuxiliaryHero(heroes: readonly HeroSelectData[]): boolean {
    const support = numbers(DataManager.getJsonItem("JsonHeroHeal", 1)?.heros);
    return heroes.every((it) => support.includes(it.heroInfo.heroValue?.id ?? 0));
  }

  static readonly heroInfoCopy = heroInfoCopy;

  static sortHeroPos(a: HeroInfo, b: HeroInfo): number {
    return a.upPos - b.upPos;
  }

  /** Heroes chosen as material, as a reward string. */
  static newHeroVo(pids: readonly number[]): string {
    const heroes = (DataManager.Heros ?? []).flatMap(({ heroValue }) => heroValue ?? []);
    return heroes
      .filter((it) => pids.includes(it.pid))
      .map((it) => `${ResourceType.HeroBid},${it.id},1,${it.quality}`)
      .join("|");
  }

  static newEquip(pids: readonly number[]): string {
    return (DataManager.Equips ?? [])
      .filter((it) => pids.includes(it.pid))
      .map((it) => `${ResourceType.EquipBid},${it.equipId},1,1`)
      .join("|");
  }
}
