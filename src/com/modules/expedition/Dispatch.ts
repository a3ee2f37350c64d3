import { DataManager } from "@com/data/DataManager.ts";
import { highestFirst } from "@com/modules/controls/pickers/order.ts";
import { readNumbers } from "@com/utils/lists.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";

/** One of the player's heroes in the list to choose from. */
export interface ExpeditionHeroSelectData {
  readonly thing: HeroInfo;
  readonly pid: number;
  readonly stars: number;
  /** 0 for a hero who is in no table. */
  readonly race: number;
  /** On another task. */
  readonly locked: boolean;
  selected: boolean;
}

/** The choice of heroes for one task, and whether it meets the task's conditions. */
export class Dispatch {
  /** One of the heroes needs so many stars. */
  readonly stars: number;
  /** Each of these camps needs a hero. */
  readonly races: readonly number[];
  readonly max: number;
  /** The best first; those who are away last. */
  readonly heroes: readonly ExpeditionHeroSelectData[];
  /** In the order of choosing. */
  chosen: ExpeditionHeroSelectData[] = [];

  /** `limit` is "stars|camp,camp"; `away` holds pids. */
  constructor({ limit, max }: { limit: string; max: number }, owned: readonly HeroInfo[], away: readonly number[]) {
    const [stars, races] = limit.split("|");
    this.stars = Number(stars);
    this.races = readNumbers(races);
    this.max = max;
    const rowOf = (hero: HeroInfo) => DataManager.getJsonItem("JsonHero", hero.heroValue!.id);
    const known = owned.filter((it) => it.heroValue);
    const all = highestFirst(known, (it) => [it.heroValue!.quality, rowOf(it)?.if_god ?? 0]).map((thing) => {
      const { pid, qualifications: stars } = thing.heroValue!;
      return { thing, pid, stars, race: rowOf(thing)?.race_new ?? 0, locked: away.includes(pid), selected: false };
    });
    this.heroes = [...all.filter((it) => !it.locked), ...all.filter((it) => it.locked).reverse()];
  }

  get hasStars(): boolean {
    return this.chosen.some((it) => it.stars >= this.stars);
  }

  hasRace(race: number): boolean {
    return this.chosen.some((it) => it.race === race);
  }

  get isReady(): boolean {
    return this.hasStars && this.races.every((race) => this.hasRace(race));
  }

  /** The chosen pids for the request, in the order of the list. */
  get sentHero(): string {
    return this.heroes.flatMap((it) => (it.selected ? [it.pid] : [])).join(",");
  }

  /** Does nothing for a hero who is away or already chosen, or when all places are taken. */
  add(hero: ExpeditionHeroSelectData | undefined): void {
    if (!hero || hero.locked || hero.selected || this.chosen.length >= this.max) return;
    hero.selected = true;
    this.chosen.push(hero);
  }

  remove(hero: ExpeditionHeroSelectData): void {
    hero.selected = false;
    this.chosen = this.chosen.filter((it) => it !== hero);
  }

  /** Chooses anew: the best hero of each camp, then the best with enough stars. The conditions may still be unmet. */
  chooseBest(): void {
    for (const hero of this.chosen) this.remove(hero);
    const free = this.heroes.filter((it) => !it.locked);
    for (const race of this.races) this.add(free.find((it) => it.race === race));
    this.add(free.find((it) => it.stars >= this.stars));
  }
}
