import { type Cell, findPath } from "@engine";

/** Where a figure looks on the screen. */
export const Facing = { North: 0, East: 1, South: 2, West: 3 } as const;
export type Facing = (typeof Facing)[keyof typeof Facing];

/** A cell of the walk, and the facing with which it is entered. */
export interface WalkRecord {
  cell: Cell;
  direction: Facing;
}

/** The leader and six followers. */
const PARTY = 7;

function getDirction([fromX, fromY]: Cell, [x, y]: Cell): Facing {
  if (y !== fromY) return y < fromY ? Facing.North : Facing.South;
  return x < fromX ? Facing.West : Facing.East;
}

/** The endless walk from way point to way point, cell by cell. It begins at the second way point. */
export class WayPointWalk {
  /** Where the walk begins; null if no two way points are joined. */
  readonly start: Cell | null = null;
  readonly #grid: readonly (readonly number[])[];
  readonly #points: readonly Cell[];
  /** The way point at which the current leg ends, and the cells that are left of that leg. */
  #goal = 0;
  #leg: Cell[] = [];
  /** The cell of the next step, then those of the steps before. */
  #records: WalkRecord[] = [];

  constructor(grid: readonly (readonly number[])[], points: readonly Cell[]) {
    this.#grid = grid;
    this.#points = points;
    for (let i = 1; i <= points.length && !this.start; i++) {
      this.#goal = i % points.length;
      this.#leg = this.#nextLeg();
      const [first, second] = this.#leg;
      if (!first || !second) continue;
      this.start = first;
      this.#records = [{ cell: first, direction: getDirction(first, second) }];
    }
  }

  /** Takes a step, and tells where the leader and each follower head for. Followers join one step after another. */
  step(): WalkRecord[] {
    const party = this.#records.slice(0, PARTY);
    if (!party[0]) return [];
    if (this.#leg.length === 0) this.#leg = this.#nextLeg().slice(1);
    // The way back always exists, so a walk that has begun never runs out of cells.
    const cell = this.#leg.shift()!;
    this.#records = [{ cell, direction: getDirction(party[0].cell, cell) }, ...party];
    return party;
  }

  /** The route to the next way point that has one. */
  #nextLeg(): Cell[] {
    const from = this.#goal;
    for (let ahead = 1; ahead < this.#points.length; ahead++) {
      this.#goal = (from + ahead) % this.#points.length;
      const route = findPath(this.#grid, this.#points[from]!, this.#points[this.#goal]!);
      if (route.length > 1) return route;
    }
    return [];
  }
}
