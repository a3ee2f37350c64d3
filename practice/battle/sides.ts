// The two sides of a battle, made from players and from enemies.

import { readNumbers, sumOf } from "@com/utils/lists.ts";
import type { Enemy } from "@content/tables/growth.ts";
import type { HeroInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { BattleUserValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { formation } from "../areas/formation.ts";
import { computeHero, heroPower, makeHero } from "../heroes.ts";
import { Player } from "../player.ts";
import { extrasOf } from "../strength.ts";
import { row } from "../tables.ts";

export interface Fighter {
  hero: HeroInfo;
  /** 1 to 6 */
  place: number;
  /** Health at the start, for wounds that last from one fight to the next; 0 stays out of the fight. */
  hp?: number;
  /** What gear, bonds and the like add beyond the hero's values: "attribute,amount|…". */
  extras?: string;
}

/** An enemy; a boss has more health than its level gives, and may be wounded. */
export interface Foe extends Enemy {
  maxHp?: number;
  hp?: number;
}

export interface Side {
  user: BattleUserValue;
  fighters: Fighter[];
  /** Partners and guards do not fight; army mode shows them behind the fighters. */
  partners: HeroValue[];
  guards: HeroValue[];
}

/** Who takes part: a player with their current team, enemies, or a side from `sideOf` or `enemySide`. */
export type Party = Player | readonly Foe[] | Side;

const MOST_PARTNERS = 10;
const GUARDS = 8;

const powerOf = (fighters: Fighter[]) => BigInt(sumOf(fighters.map((it) => heroPower(it.hero.heroValue!))));

/** A player's side; without `fighters` it is the current team as it stands. */
export function sideOf(player: Player, fighters?: Fighter[]): Side {
  const teams = formation(player);
  const fielded = fighters ?? teams.lineup().map((hero) => ({ hero, place: hero.teamPos }));
  const others = player.own.heroes.all.filter((hero) => !fielded.some((it) => it.hero === hero));
  const partnerPids = readNumbers(teams.teams[teams.current - 1].partnersPid);
  const values = others.map((it) => it.heroValue!);
  const { id: characterId, nickname, level, fashionId } = player.record;
  const person = { serverId: player.serverId, characterId, nickname, level, fashionId };
  return {
    user: new BattleUserValue({ ...person, battleNum: powerOf(fielded), isCaptain: true }),
    fighters: fielded.map((it) => ({ ...it, extras: extrasOf(player, it.hero) })),
    partners: values.filter((it) => partnerPids.includes(it.pid)).slice(0, MOST_PARTNERS),
    guards: values.filter((it) => !partnerPids.includes(it.pid)).slice(0, GUARDS),
  };
}

/** The side of enemies that belong to no player. The first one leads it, and names it unless `nickname` does. */
export function enemySide(foes: readonly Foe[], nickname?: string): Side {
  const fighters = foes.map(({ heroId, level, relive, star, maxHp, hp }, i) => {
    const hero = makeHero(i + 1, heroId);
    computeHero(Object.assign(hero.heroValue!, { level, reliveLevel: relive, qualifications: star }));
    if (maxHp) hero.heroValue!.hp = BigInt(maxHp);
    return { hero, place: i + 1, hp };
  });
  const troops = fighters.map((it) => it.hero.heroValue!);
  const [leader] = troops;
  const person = { nickname: nickname ?? row("JsonHero", leader.id)!.name, level: leader.level, fashionId: leader.id };
  return {
    user: new BattleUserValue({
      ...person,
      serverId: 0,
      characterId: 0,
      battleNum: powerOf(fighters),
      isCaptain: true,
    }),
    fighters,
    partners: troops.slice(1),
    guards: Array.from({ length: GUARDS }, (_, i) => troops[(i + 1) % troops.length]),
  };
}

export const toSide = (party: Party): Side =>
  party instanceof Player ? sideOf(party) : "user" in party ? party : enemySide(party);
