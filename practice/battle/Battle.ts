import { BattleType } from "@com/global/areas/battles.ts";
import { sumOf } from "@com/utils/lists.ts";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { BattleInfoResponse } from "@generated/proto/com/modules/battle/data/vo.ts";
import { type Rules, Simulation, Winner } from "./Simulation.ts";
import type { Side } from "./sides.ts";
import { heroRecord, type Unit } from "./Unit.ts";

const withPartners: BattleType[] = [BattleType.Map, BattleType.MapNpc, BattleType.City];
const withGuards: BattleType[] = [BattleType.City];

/** How one hero fared. */
export interface Tally {
  pid: number;
  heroId: number;
  place: number;
  hp: number;
  maxHp: number;
  dealt: number;
  taken: number;
  healed: number;
}

export interface Outcome {
  /** For a replay. */
  battleKey: string;
  /** Whether the attackers won; a draw is no win. */
  isWin: boolean;
  win: Winner;
  rounds: number;
  /** What the attackers dealt together. */
  damage: number;
  attackers: Tally[];
  defenders: Tally[];
}

function tallyOf({ hero, place, hp, maxHp, dealt, taken, healed }: Unit): Tally {
  return { pid: hero.pid, heroId: hero.id, place, hp, maxHp, dealt, taken, healed };
}

/** A simulation together with what the client needs to show it. */
export class Battle {
  readonly key: string;
  readonly type: BattleType;
  readonly simulation: Simulation;
  readonly #opening: Partial<BattleInfoResponse>;

  constructor(key: string, type: BattleType, attack: Side, defence: Side, rules: Rules) {
    this.key = key;
    this.type = type;
    this.simulation = new Simulation(attack, defence, rules);
    const escort = (types: BattleType[], { user }: Side, heroes: HeroValue[]) =>
      types.includes(type) ? heroes.map((hero, i) => heroRecord(user, hero, i + 1)) : [];
    this.#opening = {
      battleKey: key,
      isNpc: defence.user.characterId === 0,
      atkPlayers: [attack.user],
      defPlayers: [defence.user],
      atkPartners: escort(withPartners, attack, attack.partners),
      defPartners: escort(withPartners, defence, defence.partners),
      atkGuards: escort(withGuards, attack, attack.guards),
      defGuards: escort(withGuards, defence, defence.guards),
      ...this.#heroes(),
    };
  }

  get outcome(): Outcome {
    const { win, round: rounds, attackers, defenders } = this.simulation;
    const damage = sumOf(attackers.map((it) => it.dealt));
    const tallies = { attackers: attackers.map(tallyOf), defenders: defenders.map(tallyOf) };
    return { battleKey: this.key, isWin: win === Winner.Attackers, win, rounds, damage, ...tallies };
  }

  /** The heroes as they entered, and all courses so far or the first few. */
  fromStart(battleType = this.type, count?: number): BattleInfoResponse {
    const { win, courses } = this.simulation;
    return new BattleInfoResponse({ ...this.#opening, battleType, win, battleCourses: courses.slice(0, count) });
  }

  /** The same with the heroes as they are now, for a client that resumes at the last course. */
  fromNow(): BattleInfoResponse {
    return Object.assign(this.fromStart(), this.#heroes());
  }

  #heroes() {
    const { attackers, defenders } = this.simulation;
    return { atkHeros: attackers.map((it) => it.snapshot()), defHeros: defenders.map((it) => it.snapshot()) };
  }
}
