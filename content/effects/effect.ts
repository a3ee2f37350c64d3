// What an effect is: a few pictures painted by a formula of time.
import type { Light, Rgb } from "@tools/figures/light.ts";
import { rgb } from "@tools/figures/light.ts";

export interface EffectPicture {
  width: number;
  height: number;
  frames: number;
  /** Comes back to its beginning. */
  loop?: boolean;
  /** Pixels a unit: 2 by default, since battles show effects doubled. */
  density?: number;
  /**
   * Paints one frame. `time` runs from 0 to 1. What it returns is solid (SVG, without the tag around it) and lies under
   * the light.
   */
  paint: (light: Light, time: number) => string | undefined;
}

export const white: Rgb = [1, 1, 1];
export const gold = rgb("#ffc24a");
export const orange = rgb("#ff7a1c");
export const red = rgb("#ff3020");
export const violet = rgb("#a860ff");
export const blue = rgb("#4a9cff");
export const cyan = rgb("#7ae8ff");
export const green = rgb("#58ff7c");
export const pink = rgb("#ff8ab8");

/** Rises from 0 to 1 until `peak`, then falls back to 0. */
export const pulse = (time: number, peak = 0.3): number =>
  time <= 0 || time >= 1
    ? 0
    : time < peak
      ? Math.sin((time / peak) * Math.PI * 0.5)
      : Math.cos(((time - peak) / (1 - peak)) * Math.PI * 0.5);

/** The part of `time` between two moments, from 0 to 1. */
export const part = (time: number, from: number, to: number): number =>
  Math.max(0, Math.min(1, (time - from) / (to - from)));

/** Fast at first. */
export const soon = (time: number): number => 1 - (1 - time) ** 3;

export const turn = (degrees: number): [number, number] => [
  Math.cos((degrees * Math.PI) / 180),
  Math.sin((degrees * Math.PI) / 180),
];

export const list = <T>(count: number, make: (index: number) => T): T[] =>
  Array.from({ length: count }, (_, i) => make(i));
