// Geometry for figures. Angles are in degrees, clockwise, and 0 points up.
import { type Point, turned } from "@tools/figures/svg.ts";

const round = (value: number): number => Math.round(value * 10) / 10;
export const xy = ([x, y]: Point): string => `${round(x)} ${round(y)}`;
export const plus = (a: Point, b: Point): Point => [a[0] + b[0], a[1] + b[1]];
export const along = (a: Point, b: Point, t: number): Point => [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t];
export const distance = (a: Point, b: Point): number => Math.hypot(b[0] - a[0], b[1] - a[1]);

/** The turn that makes a part drawn downwards run from one point to the other. */
export const hang = (from: Point, to: Point): number => (Math.atan2(from[0] - to[0], to[1] - from[1]) * 180) / Math.PI;

/** Points from a flat list of coordinates. */
export const points = (...list: number[]): Point[] =>
  Array.from({ length: list.length / 2 }, (_, i) => [list[2 * i]!, list[2 * i + 1]!]);

export const times = (count: number, draw: (index: number) => string): string =>
  Array.from({ length: count }, (_, i) => draw(i)).join("");

export const oval = (x: number, y: number, rx: number, ry = rx): string =>
  `M${round(x - rx)} ${round(y)}a${rx} ${ry} 0 1 0 ${2 * rx} 0a${rx} ${ry} 0 1 0 ${-2 * rx} 0Z`;

/** A smooth line through all points. */
export function curve(list: readonly Point[], start = "M"): string {
  let d = start + xy(list[0]!);
  for (let i = 0; i < list.length - 1; i++) {
    const [from, to] = [list[i]!, list[i + 1]!];
    const [before, after] = [list[i - 1] ?? from, list[i + 2] ?? to];
    const first: Point = [from[0] + (to[0] - before[0]) / 6, from[1] + (to[1] - before[1]) / 6];
    const second: Point = [to[0] - (after[0] - from[0]) / 6, to[1] - (after[1] - from[1]) / 6];
    d += `C${xy(first)} ${xy(second)} ${xy(to)}`;
  }
  return d;
}

/** The outline of a band along points. The widths are spread evenly over its length. */
export function band(list: readonly Point[], widths: readonly number[]): string {
  const side = (sign: number): Point[] =>
    list.map(([x, y], i) => {
      const [from, to] = [list[i - 1] ?? list[i]!, list[i + 1] ?? list[i]!];
      const place = (i / (list.length - 1)) * (widths.length - 1);
      const [low, high] = [widths[Math.floor(place)]!, widths[Math.ceil(place)]!];
      const half = ((low + (high - low) * (place % 1)) * sign) / 2 / (distance(from, to) || 1);
      return [x - (to[1] - from[1]) * half, y + (to[0] - from[0]) * half];
    });
  return `${curve(side(1))}${curve(side(-1).reverse(), "L")}Z`;
}

/** The middle line of something that streams in the wind: it starts at one angle, ends at another, and waves. */
export function stream(from: Point, start: number, end: number, length: number, wave = 0, phase = 0): Point[] {
  const steps = 7;
  const line = [from];
  for (let i = 0; i < steps; i++) {
    const t = i / (steps - 1);
    const angle = start + (end - start) * t + Math.sin(t * 6.6 - phase) * wave * (0.4 + t * 0.6);
    line.push(plus(line[i]!, turned([0, -length / steps], angle)));
  }
  return line;
}

/** An oval of curved tufts: fur, manes, bursts. */
export function tufts(x: number, y: number, rx: number, ry: number, count: number, depth = 0.25): string {
  const spot = (i: number, far: number): string => {
    const angle = (i / count) * 2 * Math.PI;
    return xy([x + Math.cos(angle) * rx * far, y + Math.sin(angle) * ry * far]);
  };
  const tuft = (i: number): string =>
    `Q${spot(i + 0.15, 0.98)} ${spot(i + 0.75, 1 + (i % 3) * 0.05)}Q${spot(i + 0.7, 1 - depth * 0.6)} ${spot(i + 1, 1 - depth)}`;
  return `M${spot(0, 1 - depth)}${times(count, tuft)}Z`;
}
