import type { Deed } from "@content/tables/deeds.ts";
import type { Player } from "./player.ts";

/** These hold the best value so far; all others are added up. */
const isRecord = (deed: Deed): boolean => /^(reach|own)/.test(deed);

const best = (
  player: Player,
  value: (hero: { level: number; reliveLevel: number; qualifications: number }) => number,
) => player.own.heroes.all.reduce((most, { heroValue }) => Math.max(most, value(heroValue!)), 0);

/** Best values that are read from the player's state; areas report the others. */
const records: Partial<Record<Deed, (player: Player) => number>> = {
  reachLevel: ({ record }) => record.level,
  reachPower: ({ record }) => Number(record.battleNum),
  reachFitness: ({ record }) => record.fateLv,
  ownHeroes: ({ own }) => own.heroes.all.length,
  reachHeroLevel: (player) => best(player, (it) => it.level),
  reachHeroStar: (player) => best(player, (it) => it.qualifications),
  reachRelive: (player) => best(player, (it) => it.reliveLevel),
};

type Witness = (player: Player, deed: Deed, value: number) => void;
const witnesses: Witness[] = [];

/** Registers a listener for every reported deed. */
export const onDeed = (witness: Witness): void => void witnesses.push(witness);

/** What a player has done, for everything that sets goals: `player.deeds.report("reachTower", floor)`. */
export class Deeds {
  readonly #player: Player;
  readonly #counts = new Map<Deed, number>();
  readonly #days = new Map<string, Map<Deed, number>>();

  constructor(player: Player) {
    this.#player = player;
  }

  /** Adds to a count, or raises a best value. */
  report(deed: Deed, value = 1): void {
    if (isRecord(deed)) {
      this.#counts.set(deed, Math.max(this.count(deed), value));
    } else {
      this.#counts.set(deed, this.count(deed) + value);
      this.#ofToday.set(deed, this.countToday(deed) + value);
    }
    for (const witness of witnesses) witness(this.#player, deed, value);
  }

  /** The total over all days. */
  count(deed: Deed): number {
    const known = this.#counts.get(deed) ?? 0;
    const now = Math.max(known, records[deed]?.(this.#player) ?? 0);
    if (now > known) this.#counts.set(deed, now);
    return now;
  }

  countToday(deed: Deed): number {
    return this.#ofToday.get(deed) ?? 0;
  }

  get #ofToday(): Map<Deed, number> {
    return this.#player.world.today(this.#days, () => new Map());
  }
}
