// How players, heroes and enemies grow. The tables are balanced on these rules, and the practice server plays by them.
import { defenders } from "./armies.ts";
import { type Person, people } from "./heroes.ts";
import { neat } from "./rows.ts";

export const FLOORS = 2000;
export const MAX_PLAYER_LEVEL = 200;

/** Experience that leads from this player level to the next. */
export const playerExp = (level: number): number => neat(60 * level ** 1.7);

const expUpTo: number[] = [0, 0];
for (let level = 1; level < MAX_PLAYER_LEVEL; level++) expUpTo.push(expUpTo[level] + playerExp(level));

/** Player level, with a fraction, at which a floor of the campaign is meant to be fought. */
export const floorLevel = (floor: number): number => 1 + 3 * Math.sqrt(floor);

/** Experience that brings a player from the level of one floor to the level of the next. */
export function floorExp(floor: number): number {
  const total = (level: number): number => {
    const whole = Math.min(Math.floor(level), MAX_PLAYER_LEVEL - 1);
    return expUpTo[whole] + (level - whole) * playerExp(whole);
  };
  return neat(total(floorLevel(floor)) - total(floorLevel(floor - 1)));
}

/** Hero soul that leads from this hero level to the next. */
export const heroSoul = (level: number): number => neat(40 * level ** 1.4);

/** Silver that strengthens a piece of equipment from this level, before its quality counts. */
export const strengthenSilver = (level: number): number => neat(60 * level ** 1.25);

/** Health, physical and magic attack, physical and magic defence, speed: shares of the six values by role. */
const shares = {
  1: [23, 14, 8, 22, 20, 13],
  2: [17, 27, 6, 15, 14, 21],
  3: [16, 6, 28, 14, 18, 18],
  4: [21, 6, 22, 15, 19, 17],
};

/** The six base values of a hero; their sum determines the quality. */
export function baseValues(person: Person, quality: number): number[] {
  const sum = (quality - 1) * 100 + 30 + ((person.id * 7) % 60);
  const values = shares[person.role].map((share) => Math.round((sum * share) / 100));
  values[0] += sum - values.reduce((a, b) => a + b);
  return values;
}

/** What a hero's base values are worth at a level, a relive level and a star count. */
export function heroValues(base: number[], level: number, relive = 0, star = 1): number[] {
  const grown = (level + 4 + (relive * (relive + 1)) / 2) * (1 + 0.1 * (star - 1));
  const [hp, pattack, mattack, pdef, mdef, speed] = base;
  return [hp * 6 * grown, pattack * grown, mattack * grown, pdef * grown, mdef * grown, speed + level].map(Math.floor);
}

export interface Enemy {
  heroId: number;
  level: number;
  relive: number;
  star: number;
}

/** The enemies of a campaign floor; the first one leads them. They are as many as players can field by then. */
export function floorEnemies(floor: number): Enemy[] {
  const boss = floor > 0 && floor % 5 === 0;
  const meant = floorLevel(floor);
  const count = Math.min(6, floor < 3 ? 2 : 3 + Math.floor(meant / 10));
  const level = Math.max(1, Math.floor(meant * 0.8));
  const quality = Math.min(6, 2 + Math.floor(floor / 25));
  // Slower after the last army, so that relive levels and stars reach their top on the last floor.
  const [early, late] = [Math.min(floor, 800), Math.max(0, floor - 800)];
  const relive = Math.floor(early / 8 + late / 24);
  return defenders(floor, count).map((person, place) => {
    const meantLevel = boss && place === 0 ? level + 2 : level;
    // The story says who fights, so level and relive make up for a quality that is above or below the floor's.
    const share = Math.min(1.2, (quality - 0.6) / (person.quality - 0.4));
    return {
      heroId: person.id,
      level: Math.max(1, Math.round((meantLevel + 4) * share - 4)),
      relive: Math.min(150, Math.floor(relive * Math.sqrt(share))),
      star: 1 + Math.floor(early / 100 + late / 400),
    };
  });
}

/** Battle power of a team, as the screens show it. */
export function teamPower(team: Enemy[]): number {
  const powers = team.map(({ heroId, level, relive, star }) => {
    const person = people.find(({ id }) => id === heroId) ?? people[0];
    const [hp, ...others] = heroValues(baseValues(person, person.quality), level, relive, star);
    return Math.floor(hp / 3) + others.reduce((sum, value) => sum + value, 0);
  });
  return powers.reduce((sum, power) => sum + power, 0);
}

/** The campaign floor as hard as this floor of the trial tower. */
export const towerFloor = (floor: number): number => 10 + floor * 6;

/** Stars that a won floor is worth. */
export const STARS_A_FLOOR = 3;
