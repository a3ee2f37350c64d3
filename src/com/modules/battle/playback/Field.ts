import type { Point } from "@com/modules/controls/battle/motions.ts";
import { Direction } from "../BattleConst.ts";
import type { Body, Fighter } from "./Fighter.ts";

/** The middle of the ground on which the battle is fought. */
export const FIELD_CENTRE: Point = { x: 320, y: 690 };

/** Depths in the battle scene. Bodies at rest lie below the darkening. */
export const Depth = { Turn: 9, Overlay: 10, Struck: 20, Acting: 40 } as const;

export const sideCentre = (direction: Direction): Point => ({
  x: FIELD_CENTRE.x + (direction === Direction.Owner ? -160 : 160),
  y: FIELD_CENTRE.y,
});

export const opposite = (direction: Direction): Direction =>
  direction === Direction.Owner ? Direction.Enemy : Direction.Owner;

/** The fighters of a battle, in either display mode. */
export class Field {
  /** As the server lists them, beginning with the player's side. */
  readonly fighters: readonly Fighter[];
  readonly #byTid = new Map<string, Fighter>();
  readonly #depths = new Map<Body, number>();
  /** Whose turn it is. */
  #actor: Body | null = null;

  constructor(fighters: readonly Fighter[]) {
    this.fighters = fighters;
    for (const fighter of fighters) {
      if (!this.#byTid.has(fighter.tid)) this.#byTid.set(fighter.tid, fighter);
      this.#depths.set(fighter.body, fighter.body.zOrder);
      fighter.showState();
    }
  }

  find(tid: string): Fighter | null {
    return this.#byTid.get(tid) ?? null;
  }

  side(direction: Direction): Fighter[] {
    return this.fighters.filter((it) => it.direction === direction);
  }

  startEnter(): void {
    for (const body of this.#depths.keys()) body.startEnterScene();
  }

  /** Brings a fighter in front of those at rest. */
  raise({ body }: Fighter, depth: number): void {
    body.zOrder = Math.max(body.zOrder, depth + this.#depths.get(body)!);
  }

  resetDepth(): void {
    for (const [body, depth] of this.#depths) body.zOrder = body === this.#actor ? Depth.Turn : depth;
  }

  /** The one whose turn it is stands before the others at rest, so that its mark is seen. */
  setActor(actor: Fighter | null): void {
    this.#actor = actor?.body ?? null;
    this.resetDepth();
  }

  destroy(): void {
    for (const body of this.#depths.keys()) body.destroy();
  }
}
