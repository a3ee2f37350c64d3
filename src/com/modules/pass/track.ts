// The rules of the pass's rows, for a player's level.
import { GameConfig } from "@com/config/GameConfig.ts";
import { ClaimState } from "@com/data/ClaimState.ts";

export interface PassRow {
  /** The player level that reaches it. */
  id: number;
  /** The `ClaimState`s of its free and its super reward; only "claimed" is told apart. */
  nStatus: number;
  sStatus: number;
}

export interface Track {
  rows: readonly PassRow[];
  isSuper: boolean;
  level: number;
}

/** What the button of a row does. "done" has a stamp in its place, "ahead" nothing. */
export type RowAction = "claim" | "claimAll" | "unlock" | "done" | "ahead";

export const TOP_LEVEL = 200;
export const STEP = 5;
/** The share of the way to the next row from which the progress shows on that row's upper bar. */
const HALF_WAY = 0.55;

/** The row at which the player stands. */
export const passLevel = (level: number): number => Math.floor(level / STEP) * STEP || 1;

const isOpen = (row: PassRow, isSuper: boolean): boolean =>
  row.nStatus !== ClaimState.Claimed || (isSuper && row.sStatus !== ClaimState.Claimed);

/** Rows with something to claim that the player has left behind. The row of the very level doesn't count yet. */
const pending = ({ rows, isSuper, level }: Track) => rows.filter((it) => it.id < level && isOpen(it, isSuper));

/** The value of the pass's red-dot slot: -1 once the top row is claimed on both tracks. */
export function redDotOf(track: Track): number {
  if (pending(track).some((it) => it.id !== TOP_LEVEL)) return 1;
  return track.rows.some((it) => it.id === TOP_LEVEL && !isOpen(it, true)) ? -1 : 0;
}

export function actionOf(row: PassRow, track: Track): RowAction {
  const current = passLevel(track.level);
  if (row.id > current) return "ahead";
  const standsForAll = row.id === current && row.id > 1 && pending(track).length > 0;
  if (isOpen(row, track.isSuper)) return standsForAll ? "claimAll" : "claim";
  // Without payments nobody gets the super pass.
  return track.isSuper || standsForAll || !GameConfig.isPay ? "done" : "unlock";
}

/** How full the bars above and below a row are. `experience` is the share of the present level, from 0 to 1. */
export function barsOf(id: number, level: number, experience: number): [above: number, below: number] {
  const current = passLevel(level);
  const way = current === TOP_LEVEL ? 1 : (experience + level - current) / STEP;
  if (id < current) return [1, 1];
  if (id === current) return [1, way < HALF_WAY ? way : 1];
  return [id === passLevel(current + STEP) && way >= HALF_WAY ? way - 0.15 : 0, 0];
}
