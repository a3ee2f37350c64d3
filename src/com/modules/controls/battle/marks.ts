import { GameConfig } from "@com/config/GameConfig.ts";
import type { Image } from "@engine";

/** The rage at which a fighter's bar is full. */
export const FULL_RAGE = 4;

/** What the ring at a fighter's feet says while the player chooses a skill. */
export const Mark = { None: 0, Target: 2, Caster: 3 } as const;
export type Mark = (typeof Mark)[keyof typeof Mark];

export function showMark(ring: Image, mark: Mark): void {
  ring.skin = mark === Mark.None ? "" : GameConfig.getImagePath("Battle", mark === Mark.Target ? "target" : "caster");
}
