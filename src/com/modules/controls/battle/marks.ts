import { GameConfig } from "@com/config/GameConfig.ts";
import { type Image, Tween } from "@engine";

/** The rage at which a fighter's bar is full. */
export const FULL_RAGE = 4;

/** What the ring at a fighter's feet says while the player chooses a skill. */
export const Mark = { None: 0, Target: 2, Caster: 3 } as const;
export type Mark = (typeof Mark)[keyof typeof Mark];

export function showMark(ring: Image, mark: Mark): void {
  ring.skin = mark === Mark.None ? "" : GameConfig.getImagePath("Battle", mark === Mark.Target ? "target" : "caster");
}

/** A golden ring at the feet of the fighter who acts, and an arrow over the head. */
export function showActing(ring: Image, arrow: Image, isActing: boolean): void {
  Tween.clearAll(arrow);
  ring.visible = arrow.visible = isActing;
  if (!isActing) return;
  ring.skin = GameConfig.getImagePath("Battle", "acting");
  arrow.skin = GameConfig.getImagePath("Battle", "turn");
  Object.assign(arrow, { alpha: 0, scale: 1.8 });
  arrow.tween(arrow, { alpha: 1, scale: 1 }, 160, { ease: "backOut" });
}
