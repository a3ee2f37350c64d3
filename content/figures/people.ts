// How the people of the game are dressed as small figures.
import { characters, type Person, people } from "../tables/heroes.ts";
import type { Beard, Dress, Hat, Look } from "./look.ts";

/**
 * Rows are found by `race - 1`, so their order is the mapping from race to colours: race 1 takes
 * the first row, race 5 the last. Moving a row recolours a whole race, and a new race needs its
 * row appended.
 */
const camps = [
  { cloth: "#3f8f58", metal: "#8fb39a", trim: "#e8b84a", cape: "#2f7a48" },
  { cloth: "#3a68b8", metal: "#8fa6c4", trim: "#e0c060", cape: "#2a4a96" },
  { cloth: "#c0402f", metal: "#c49a86", trim: "#f0c860", cape: "#a02a22" },
  { cloth: "#b8842c", metal: "#c8ac78", trim: "#f4e0a0", cape: "#96661c" },
  { cloth: "#70449c", metal: "#9a84b4", trim: "#e8b84a", cape: "#57307e" },
];

/**
 * Three neighbouring ids share an entry before the list moves on, then it wraps. In a list of
 * four, ids 3 to 5 give index 1 and id 12 gives 4 % 4 = 0. An empty list would yield undefined
 * despite the return type.
 */
const pick = <T>(list: T[], id: number): T => list[Math.floor(id / 3) % list.length]!;

/**
 * A missing `race` counts as 4. A race outside 1 to 5 finds no row in `camps` and throws at the
 * destructuring.
 */
export function lookOf({ id, sex, weapon, race = 4 }: Pick<Person, "id" | "sex" | "weapon"> & Partial<Person>): Look {
  // Tested after `woman` below, so it changes the dress and hats of men alone.
  const scholar = weapon === "fan" || weapon === "scroll" || weapon === "staff" || weapon === "zither";
  const woman = sex === "f";
  const dress: Dress = woman ? "gown" : scholar ? "robe" : "armour";
  const hats: Hat[] = woman
    ? ["pins", "buns", "longHair"]
    : scholar
      ? ["hat", "topknot", "crown"]
      : ["helmet", "plumedHelmet", "wings", "topknot"];
  // The call below passes `id + 3`, which moves the index on by one so that beards do not run in
  // step with hats. Id 6 in armour gets hat index 2, "wings", but beard index 3, "full".
  const beards: Beard[] = ["none", "moustache", "goatee", "full"];
  // The cape is split off so that spreading `colours` cannot hand it to a gown or robe; the look
  // sets it for armour alone.
  const { cape, ...colours } = camps[race - 1]!;
  return {
    ...colours,
    skin: woman ? "#ffe0c4" : pick(["#f4cda4", "#e8b88c", "#dba072"], id),
    hair: "#2a2024",
    cape: dress === "armour" ? cape : undefined,
    hat: pick(hats, id),
    beard: woman ? "none" : pick(beards, id + 3),
    dress,
    arm: weapon,
    woman,
  };
}

/** Looks by `model_id`. */
export const looks = new Map([...people, ...characters].map((person) => [person.id, lookOf(person)]));
