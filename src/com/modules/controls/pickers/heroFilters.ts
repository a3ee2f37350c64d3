import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { numberedText } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { HeroState, isUntouched } from "@com/data/stores/heroes.ts";
import { heroExtra, ordinaryFirst } from "@com/global/formation/extras.ts";
import { readNumbers } from "@com/utils/lists.ts";
import type { HeroInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { highestFirst } from "./order.ts";

// Which heroes the pickers offer, and in which order.

/** Which heroes a picker leaves out. Other codes leave out none. */
export const HeroFilter = {
  /** Those in any lineup. */
  InLineup: 1,
  Trained: 2,
  Untrained: 3,
  /** Those in the current team. */
  InTeam: 4,
  /** Partners, while the current team has places for them. */
  Partner: 7,
  /** All copies of the current team's partners, except those of `keptId`. */
  PartnerKind: 8,
  /** All copies of the current team's heroes, except those of `keptId`. */
  TeamKind: 9,
  /** Those in a team that has any power. */
  InFightingTeam: 10,
  /** The current team's partners in all their stages. */
  PartnerPerson: 12,
  /** All copies of the current team's heroes, except the other copies of `replaced`. */
  TeamKindButReplaced: 13,
} as const;

export interface HeroFilters {
  filters?: readonly number[];
  keptId?: number;
  replaced?: { id: number; pid: number };
}

/** Heroes that are used up for an advance or a star. */
export interface HeroMaterial {
  /** The quality, where 7 includes those above; with a `race` other than `ByQuality` the number of stars. */
  eq: number;
  /** A race, or one of `MaterialRace`. */
  race?: number;
  heroId?: number;
  /** Those chosen for something else. */
  clearPids?: readonly number[];
  /** The hero that they are used for. */
  developedPid?: number;
}

export const MaterialRace = { ByQuality: -3, SameHero: -2, Any: -1 } as const;

const kindOf = (heroId: number) => DataManager.getJsonItem("JsonHero", heroId);

const owned = (fits: (hero: HeroValue, info: HeroInfo) => boolean): HeroInfo[] =>
  (DataManager.Heros ?? []).filter((it) => it.heroValue !== null && fits(it.heroValue, it));

const strength = (hero: HeroValue): number[] => [
  HeroHelper.GetAbilityNum(hero),
  hero.quality,
  hero.level,
  hero.reliveLevel,
];

/** The strongest first. */
export const sortHero = (heroes: readonly HeroInfo[]): HeroInfo[] =>
  highestFirst(heroes, (it) => strength(it.heroValue!));

/** Labels of the tabs by race; the first is for all. */
export const raceTabs = (): string[] => [0, 1, 2, 3, 4, 5].map((race) => numberedText("restraint_race", race));

const isOfRace = ({ id }: HeroValue, race: number): boolean => race === 0 || kindOf(id)?.race_new === race;

/** With race 0, all heroes. */
export const heroesOfRace = (race: number): HeroInfo[] => owned((it) => isOfRace(it, race));

/** The heroes that pass the filters, in no order. */
function fittingHeroes({ filters = [], keptId = 0, replaced }: HeroFilters): HeroInfo[] {
  const team = DataManager.getCurHeroTeam()?.teamInfo;
  const teamPids = readNumbers(team?.upHerosPid);
  const teamIds = teamPids.map((pid) => DataManager.getHeroByPid(pid)?.heroValue?.id);
  const partnerIds = readNumbers(team?.partnerHeros);
  const partners = partnerIds.flatMap((id) => (id > 0 && kindOf(id)?.union_realid) || []);
  const fighting = DataManager.HeroTeams.flatMap(({ teamInfo }) =>
    Number(teamInfo.battleNum) > 0 ? readNumbers(teamInfo.upHerosPid) : [],
  );
  const drops: Record<number, (hero: HeroValue, info: HeroInfo) => boolean> = {
    [HeroFilter.InLineup]: (_, { state }) => state === HeroState.Lineup,
    [HeroFilter.Trained]: (_, info) => !isUntouched(info),
    [HeroFilter.Untrained]: (_, info) => isUntouched(info),
    [HeroFilter.InTeam]: ({ pid }) => teamPids.includes(pid),
    [HeroFilter.Partner]: (_, { state }) => partnerIds.length > 0 && state === HeroState.Partner,
    [HeroFilter.PartnerKind]: ({ id }) => id !== keptId && partnerIds.includes(id),
    [HeroFilter.TeamKind]: ({ id }) => id !== keptId && teamIds.includes(id),
    [HeroFilter.InFightingTeam]: ({ pid }) => fighting.includes(pid),
    [HeroFilter.PartnerPerson]: ({ id }) => partners.includes(kindOf(id)?.union_realid ?? 0),
    [HeroFilter.TeamKindButReplaced]: ({ id, pid }) =>
      teamIds.includes(id) && (pid === replaced?.pid || id !== replaced?.id),
  };
  return owned((hero, info) => !filters.some((code) => drops[code]?.(hero, info)));
}

/** The heroes of a race that pass the filters, by stars, then level, then strength. */
export function filteredHeroes(race: number, filters: HeroFilters): HeroInfo[] {
  const left = fittingHeroes(filters).filter((it) => isOfRace(it.heroValue!, race));
  return highestFirst(left, ({ heroValue: it }) => [it!.qualifications, it!.level, ...strength(it!)]);
}

/** Who can take a place of the lineup. Another copy of the hero who leaves it may do so. */
export const forLineup = (leavingId = 0): HeroFilters => ({
  filters: [HeroFilter.InTeam, HeroFilter.TeamKind, HeroFilter.PartnerPerson],
  keptId: leavingId,
});

/** Who can take a partner's place. */
export const forPartners = (leavingId = 0): HeroFilters => ({
  filters: [HeroFilter.PartnerKind, HeroFilter.TeamKindButReplaced, HeroFilter.Partner],
  keptId: leavingId,
});

/** Whether an open place of the lineup is empty, and the player has a hero for it. */
export const canFieldHero = (): boolean =>
  DataManager.upHeros.some((it) => !it.heroInfo && it.openLevel <= DataManager.userValue.level) &&
  fittingHeroes(forLineup()).length > 0;

/** The same for the partners' places. */
export function canAddPartner(): boolean {
  const pids = readNumbers(DataManager.getCurHeroTeam()?.teamInfo.partnersPid);
  const isFree = DataManager.Assist?.some((_, i) => DataManager.isPartnerPlaceOpen(i + 1) && !pids[i]);
  return isFree === true && fittingHeroes(forPartners()).length > 0;
}

/** The free heroes that meet a demand for material, the strongest first, and of equals the ordinary ones. */
export function materialHeroes(demand: HeroMaterial): HeroInfo[] {
  const { eq, race = MaterialRace.ByQuality, heroId, clearPids = [], developedPid } = demand;
  const teamPids = readNumbers(DataManager.getCurHeroTeam()?.teamInfo.upHerosPid);
  const fitting = owned(({ pid, id, quality, qualifications }, info) => {
    if (info.state !== HeroState.Free || pid === developedPid || teamPids.includes(pid)) return false;
    if (race === MaterialRace.ByQuality) return Math.min(7, quality) === eq && isUntouched(info);
    if (qualifications !== eq || clearPids.includes(pid)) return false;
    if (race === MaterialRace.SameHero) return id === heroId;
    return race === MaterialRace.Any || kindOf(id)?.race_new === race;
  });
  return sortHero(ordinaryFirst(fitting, heroExtra));
}

/** A test for heroes that may be given up: those in no lineup and partner of none. */
export function idleHeroTest(): (hero: HeroInfo) => boolean {
  const seated = new Set(
    DataManager.HeroTeams.flatMap(({ teamInfo }) => [
      ...readNumbers(teamInfo.upHerosPid),
      ...readNumbers(teamInfo.partnersPid),
    ]),
  );
  return ({ state, heroValue }) => state === HeroState.Free && heroValue !== null && !seated.has(heroValue.pid);
}
