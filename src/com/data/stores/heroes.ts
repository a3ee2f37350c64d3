import { hooks } from "@com/config/hooks.ts";
import { readNumbers } from "@com/utils/lists.ts";
import type { HeroEquipValue, HeroInfo, HeroTeamInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { store } from "./store.ts";

/** A hero's current assignment. */
export const HeroState = { Lineup: 2, Partner: 3, Free: 8 } as const;

/** One lineup as the formation screen lists it. A locked one has a `teamInfo` with pid 0. */
export interface HeroTeamSelectData {
  teamInfo: HeroTeamInfo;
  selected: boolean;
}

export interface HeroTeamData {
  /** Number of the lineup in use. */
  curTeam: number;
  /** Lineups unlocked. */
  maxTeam: number;
}

/** Heroes who fight together. */
export const LINEUP_PLACES = 6;

/** Player level from which a place of the lineup (from 1), or a position in battle, is open. */
export const placeOpenLevel = (place: number): number => Math.max(0, place - 2) * 10;

/** One of the places of the lineup. */
export interface HeroUpData {
  heroInfo: HeroInfo | null;
  /** Index of the place, 0 to 5. */
  upPos: number;
  /** Player level from which it is open. */
  openLevel: number;
  selected: boolean;
}

const stats = ["pattack", "mattack", "hp", "pdef", "mdef", "speed"] as const;
const rates = ["hitRate", "dodgeRate", "critRate", "resistcritRate", "blockRate", "resistblockRate"] as const;
/** The fields that a newer record of a hero can change. Level, state and the like change only by replies. */
const changing = [
  ...(["id", "quality", "qualifications", "fashionId"] as const),
  ...(["normalskillId", "rageskillId", "awakeskillId", "basevalue", "remainHp"] as const),
  ...stats,
  ...rates,
];
type HeroStats = Pick<HeroValue, (typeof stats)[number]>;

const level = (hero: HeroInfo): number => hero.heroValue?.level ?? 0;
/** Whether nothing was spent on a hero yet. */
export const isUntouched = (hero: HeroInfo): boolean =>
  hero.intimacyLevel === 0 && level(hero) <= 1 && (hero.heroValue?.reliveLevel ?? 0) <= 0;

/** The player's heroes and lineups. */
export const heroStore = store({
  Heros: null as HeroInfo[] | null,
  HeroMaxNum: 0,
  HeroTeams: [] as HeroTeamSelectData[],
  heroTeamData: null as HeroTeamData | null,
  upHeros: [] as HeroUpData[],
  /** State of each partner place: 1 open, others locked. */
  Assist: null as number[] | null,

  getHeroByPid(pid: number): HeroInfo | null {
    return this.Heros?.find((it) => it.heroValue?.pid === pid) ?? null;
  },

  /** Adds a hero, or updates the existing one in place, since screens may hold a reference to it. */
  addHero(hero: HeroInfo): void {
    if (!this.Heros || !hero.heroValue) return;
    const held = this.getHeroByPid(hero.heroValue.pid);
    if (held) heroInfoCopy(held, hero);
    else this.Heros.push(hero);
  },

  removeHero(hero: HeroInfo): void {
    this.aloneDeleteHero([hero.heroValue?.pid ?? 0]);
  },

  /** What they wore goes back into the bag, which the server need not tell. */
  aloneDeleteHero(gone: readonly number[]): void {
    if (this.Heros) this.Heros = this.Heros.filter((it) => !gone.includes(it.heroValue?.pid ?? 0));
    const isFreed = ({ heroPid }: { heroPid: number }): boolean => heroPid > 0 && gone.includes(heroPid);
    for (const it of [...(this.Equips ?? []), ...(this.Stone ?? [])]) if (isFreed(it)) it.heroPid = 0;
    for (const it of this.HaloTeams ?? []) if (isFreed(it)) Object.assign(it, { heroPid: 0, pos: 0 });
  },

  /** Takes over a new list. Held heroes stay the same records, since screens may hold a reference to them. */
  renewHeroes(heroes: readonly HeroInfo[]): void {
    this.Heros = heroes.map((it) => this.getHeroByPid(it.heroValue?.pid ?? 0)?.$assign(it) ?? it);
  },

  /** Heroes that are in no lineup and partner of none. */
  getHeroStateba(): HeroInfo[] {
    return (this.Heros ?? []).filter((it) => it.state === HeroState.Free);
  },

  /** How many free heroes of a quality are untouched. */
  getEquHeroNum(quality: number): number {
    return this.getHeroStateba().filter((it) => it.heroValue?.quality === quality && isUntouched(it)).length;
  },

  /** How many free copies of a hero there are; with type 1 only untouched ones. */
  getHeroCultivateNum(heroId: number, type = 1): number {
    const copies = this.getHeroStateba().filter((it) => it.heroValue?.id === heroId);
    if (type !== 1 || copies.length === 0) return copies.length;
    const star = this.getJsonItem("JsonHero", heroId)?.hero_star;
    return copies.filter((it) => isUntouched(it) && it.heroValue?.qualifications === star).length;
  },

  getCurHeroTeam(): HeroTeamSelectData | null {
    return this.heroTeamData ? this.getHeroTeamByTeam(this.heroTeamData.curTeam) : null;
  },

  getHeroTeamByTeam(team: number): HeroTeamSelectData | null {
    return this.HeroTeams.find((it) => it.teamInfo.team === team) ?? null;
  },

  getHeroTeamByTeamPid(pid: number): HeroTeamSelectData | null {
    return this.HeroTeams.find((it) => it.teamInfo.pid === pid) ?? null;
  },

  /**
   * The heroes of the active lineup, by position; null for an empty one. Also stores each hero's positions in the hero.
   */
  getUpHeros(): (HeroInfo | null)[] {
    const team = this.getCurHeroTeam()?.teamInfo;
    const positions = readNumbers(team?.teamPosHerosPid);
    const heroes: (HeroInfo | null)[] = [];
    readNumbers(team?.upHerosPid).forEach((pid, i) => {
      const hero = this.getHeroByPid(pid);
      if (pid > 0 && !hero) return;
      if (hero) {
        hero.upPos = i + 1;
        const position = positions.indexOf(pid);
        if (position >= 0) hero.teamPos = position + 1;
      }
      heroes.push(hero);
    });
    return heroes;
  },

  /** The same heroes in the order of the formation. */
  getTeamHeros(): (HeroInfo | null)[] {
    return readNumbers(this.getCurHeroTeam()?.teamInfo.teamPosHerosPid)
      .map((pid) => (pid > 0 ? (this.getHeroByPid(pid) ?? undefined) : null))
      .filter((it) => it !== undefined);
  },

  /** Some fights take no smaller team. */
  isTeamFull(): boolean {
    return this.getTeamHeros().filter((it) => it !== null).length === LINEUP_PLACES;
  },

  initUpHeros(): void {
    this.upHeros = Array.from({ length: LINEUP_PLACES }, (_, i) => ({
      heroInfo: null,
      upPos: i,
      openLevel: placeOpenLevel(i + 1),
      selected: false,
    }));
    for (const hero of this.getUpHeros()) {
      const place = hero && this.upHeros[hero.upPos - 1];
      if (place) Object.assign(place, { heroInfo: hero, selected: hero.upPos === 1 });
    }
  },

  /** The numbers of the lineups that a hero is in. */
  getTeamsByHeroPid(pid: number): number[] {
    return this.HeroTeams.filter((it) => it.teamInfo.pid > 0 && readNumbers(it.teamInfo.upHerosPid).includes(pid)).map(
      (it) => it.teamInfo.team,
    );
  },

  /** Whether one of the partners' places is open, which count from 1. */
  isPartnerPlaceOpen(place: number): boolean {
    return this.Assist?.[place - 1] === 1;
  },

  /** Whether a hero is partner of any lineup. */
  getXhbByHeroPid(pid: number): boolean {
    return this.HeroTeams.some((it) => readNumbers(it.teamInfo.partnersPid).includes(pid));
  },

  /** New attributes of a hero after a change of what it wears. */
  setHeroStats(pid: number, values: HeroStats): void {
    copyValues(this.getHeroByPid(pid), values, stats);
  },
  /** The same from the equipment replies, which have no speed. */
  setHeroInfoWithEquip(value: HeroEquipValue): void {
    copyValues(this.getHeroByPid(value.pid), value, ["pattack", "mattack", "hp", "pdef", "mdef"]);
  },
  /** The same after a change of its rune stones. The suits' bonuses are not in it, so they are requested. */
  setHeroInfoStone(value: HeroStats & { pid: number }): void {
    this.setHeroStats(value.pid, value);
    hooks.requestHeroSuit(value.pid);
  },

  /** Stores attributes and rates including suit bonuses; returns the heroes that changed. */
  setHeroInfoSuit(heroes: readonly HeroInfo[]): HeroInfo[] {
    return heroes.flatMap(({ heroValue }) => {
      const held = heroValue && this.getHeroByPid(heroValue.pid);
      if (!held) return [];
      copyValues(held, heroValue, [...stats, ...rates]);
      return [held];
    });
  },
});

/** Updates a stored hero from a newer record. */
export function heroInfoCopy(held: HeroInfo, newer: HeroInfo): void {
  if (newer.heroValue) copyValues(held, newer.heroValue, changing);
}

function copyValues<Field extends keyof HeroValue>(
  hero: HeroInfo | null,
  from: Pick<HeroValue, Field>,
  fields: readonly Field[],
): void {
  if (hero?.heroValue) for (const field of fields) hero.heroValue[field] = from[field];
}
