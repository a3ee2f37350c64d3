import { strangers } from "../../neighbours.ts";
import type { Player } from "../../player.ts";
import { perWorld, type World } from "../../world.ts";
import { type Entrant, entrantOf, Match, strengthOf } from "./Match.ts";

export const ENTRANTS = 1024;
export const DIVISION = 32;
const ROUNDS = 10;

export interface Phase {
  curStage: number;
  smallStage: number;
  /** Knockout rounds that have been decided. */
  decided: number;
  /** The round that is guessed or fought in this phase. */
  round?: number;
}

/** A rest, then a guess and a battle phase for each round of a bracket. */
const bracket = (curStage: number, first: number, rounds: number): Phase[] => [
  { curStage, smallStage: 1, decided: first },
  ...Array.from({ length: 2 * rounds }, (_, i) => ({
    curStage,
    smallStage: i + 2,
    decided: first + Math.ceil(i / 2),
    round: first + Math.floor(i / 2),
  })),
];

export const phases: Phase[] = [
  ...[1, 2, 3].map((smallStage) => ({ curStage: 1, smallStage, decided: 0 })),
  ...bracket(2, 0, 2),
  ...bracket(2, 2, 2),
  ...bracket(3, 4, 3),
  ...bracket(3, 7, 3),
  { curStage: 4, smallStage: 0, decided: ROUNDS },
];

/** Simulated players never change. */
const simulated = perWorld((world) => strangers(world).map(entrantOf));

/** One championship: preliminaries in which nobody drops out, then a knockout of ten rounds. */
export class Season {
  readonly number: number;
  phase = phases[0];
  /** In the order of the bracket. */
  readonly #seats: Entrant[];
  readonly #lineups = new Map<Player, Entrant>();
  readonly #preliminaries = new Map<Player, Match[]>();
  readonly #rounds: Match[][] = [];

  constructor(world: World, number: number) {
    const entrants = simulated(world);
    this.number = number;
    // Any odd step visits every player once.
    this.#seats = entrants.map((_, i) => entrants[(i * (2 * number + 75) + number) % ENTRANTS]);
  }

  /** The real players who take part. */
  get members(): Iterable<Player> {
    return this.#lineups.keys();
  }

  /** Until the preliminaries end, a real player takes the seat of a simulated one. Tells whether he takes part. */
  enter(player: Player): boolean {
    if (this.phase.curStage === 1 && !this.#lineups.has(player)) {
      this.#seats[(5 + 37 * this.#lineups.size) % ENTRANTS] = entrantOf(player);
      this.refreshLineup(player);
    }
    return this.#lineups.has(player);
  }

  /** Not while a round is guessed or fought. Decided matches keep the old lineup; the next round is paired anew. */
  refreshLineup(player: Player): void {
    this.round(this.phase.decided - 1);
    this.#rounds.splice(this.phase.decided);
    this.#lineups.set(player, entrantOf(player));
  }

  /** From 1; 0 for a player who takes no part. */
  divisionOf(player: Player): number {
    return Math.floor(this.#seats.findIndex((it) => it.player === player) / DIVISION) + 1;
  }

  /** The matches of a round from 0, as soon as its pairings are known. */
  round(round: number): Match[] {
    if (round < 0 || round >= ROUNDS || round > this.phase.decided || this.phase.curStage === 1) return [];
    if (!this.#rounds[round]) {
      const left = round === 0 ? this.#seats : this.round(round - 1).map((it) => it.winner);
      this.#rounds[round] = Array.from({ length: left.length / 2 }, (_, i) =>
        this.#pair(left[2 * i], left[2 * i + 1], round * ENTRANTS + i),
      );
    }
    return this.#rounds[round];
  }

  /** The match of a round that is offered for guessing: the closest of those with a strong first side. */
  featured(round: number): Match {
    const closeness = ({ chance }: Match) => Math.abs(chance - 0.5);
    const strongest = this.round(round).toSorted((a, b) => strengthOf(b.sides[0]) - strengthOf(a.sides[0]));
    return strongest.slice(0, 8).sort((a, b) => closeness(a) - closeness(b))[0];
  }

  /** The player's decided matches, the first one first. */
  matchesOf(player: Player): Match[] {
    const seat = this.#seats.findIndex((it) => it.player === player);
    if (seat < 0) return [];
    const { curStage, smallStage } = this.phase;
    const played = this.#preliminaries.get(player) ?? [];
    this.#preliminaries.set(player, played);
    while (played.length < (curStage === 1 ? smallStage - 1 : 2)) {
      const other = seat ^ (DIVISION - 1 - played.length);
      played.push(this.#pair(this.#seats[seat], this.#seats[other], ROUNDS * ENTRANTS + other));
    }
    return [...played, ...this.#decided().filter((it) => it.has(player))];
  }

  /** Everybody by the rounds that they have won, then by power. */
  ranking(): Player[] {
    const wins = new Map<Player, number>();
    for (const { winner } of this.#decided()) wins.set(winner.player, (wins.get(winner.player) ?? 0) + 1);
    const winsOf = ({ player }: Entrant) => wins.get(player) ?? 0;
    return this.#seats
      .toSorted((a, b) => winsOf(b) - winsOf(a) || strengthOf(b) - strengthOf(a))
      .map((it) => it.player);
  }

  #decided(): Match[] {
    return Array.from({ length: this.phase.decided }, (_, round) => this.round(round)).flat();
  }

  #pair(first: Entrant, second: Entrant, number: number): Match {
    const current = (it: Entrant) => this.#lineups.get(it.player) ?? it;
    return new Match(current(first), current(second), this.number * 100_000 + number);
  }
}
