// How figures are painted: flat colour with one soft shadow and one edge of light, inside an ink line.
const channel = (colour: string, at: number): number => Number.parseInt(colour.slice(at, at + 2), 16);

/** `share` 0 gives the first colour, 1 the second. */
export function mix(one: string, other: string, share: number): string {
  const parts = [1, 3, 5].map((at) => Math.round(channel(one, at) * (1 - share) + channel(other, at) * share));
  return `#${parts.map((part) => part.toString(16).padStart(2, "0")).join("")}`;
}

export const shadeOf = (colour: string, share = 0.42): string => mix(colour, "#1c1030", share);
export const lightOf = (colour: string, share = 0.4): string => mix(colour, "#fff6dc", share);
/** Which of `count` variants a figure has; always the same for the same figure. */
export const variant = (id: number, count: number): number => Math.floor((Math.abs(id) * 7) / 3) % count;

export const ink = "#1d1412";
export const gold = "#e3b04a";

export type Point = readonly [x: number, y: number];

export interface PartStyle {
  /** Width of the ink line; 0 draws none. */
  line?: number;
  /** How far the shadow reaches in from the lower right edge. */
  depth?: number;
  /** Drawn over the colour, inside the outline: folds, plates, patterns. */
  over?: string;
  opacity?: number;
}

/** Draws the parts of one figure and keeps their clip paths apart. */
export class Brush {
  #count = 0;

  id(): string {
    this.#count += 1;
    return `b${this.#count}`;
  }

  /** A closed shape with shadow, light and ink line. */
  part(d: string, colour: string, { line = 2.6, depth = 7, over = "", opacity = 1 }: PartStyle = {}): string {
    const id = this.id();
    const inkLine = line
      ? `<path d="${d}" fill="none" stroke="${ink}" stroke-width="${line}" stroke-linejoin="round" stroke-linecap="round"/>`
      : "";
    return `<g${opacity < 1 ? ` opacity="${opacity}"` : ""}><clipPath id="${id}"><path d="${d}"/></clipPath>
      <g clip-path="url(#${id})"><path d="${d}" fill="${shadeOf(colour)}"/><path d="${d}" fill="${colour}" transform="translate(${-depth * 0.75} ${-depth * 0.55})"/>
      ${over}<path d="${d}" fill="none" stroke="${lightOf(colour, 0.6)}" stroke-width="${depth * 0.4}" transform="translate(${depth * 0.32} ${depth * 0.34})" opacity="0.5"/></g>${inkLine}</g>`;
  }

  /** An arm, a strand, a ribbon: a band along points, with a width at each. */
  band(points: readonly Point[], widths: readonly number[], colour: string, style: PartStyle = {}): string {
    return this.part(band(points, widths), colour, style);
  }
}

const round = (value: number): number => Math.round(value * 10) / 10;

/** A smooth line through all points. */
export function curve(points: readonly Point[], start = "M"): string {
  let d = `${start}${round(points[0]![0])} ${round(points[0]![1])}`;
  for (let i = 0; i < points.length - 1; i++) {
    const [before, from, to, after] = [
      points[i - 1] ?? points[i]!,
      points[i]!,
      points[i + 1]!,
      points[i + 2] ?? points[i + 1]!,
    ];
    const [ax, ay] = [from[0] + (to[0] - before[0]) / 6, from[1] + (to[1] - before[1]) / 6];
    const [bx, by] = [to[0] - (after[0] - from[0]) / 6, to[1] - (after[1] - from[1]) / 6];
    d += `C${round(ax)} ${round(ay)} ${round(bx)} ${round(by)} ${round(to[0])} ${round(to[1])}`;
  }
  return d;
}

/** The outline of a band along points. */
export function band(points: readonly Point[], widths: readonly number[]): string {
  const side = (sign: number): Point[] =>
    points.map(([x, y], i) => {
      const [fromX, fromY] = points[i - 1] ?? points[i]!;
      const [toX, toY] = points[i + 1] ?? points[i]!;
      const length = Math.hypot(toX - fromX, toY - fromY) || 1;
      const half = (widths[i]! / 2) * sign;
      return [x - ((toY - fromY) / length) * half, y + ((toX - fromX) / length) * half];
    });
  return `${curve(side(1))}${curve(side(-1).reverse(), "L")}Z`;
}

/** Several thin lines, such as folds and strands. */
export const lines = (d: string, colour: string, width = 1.4, opacity = 0.6): string =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" opacity="${opacity}"/>`;

export const mirror = (body: string): string => `<g transform="scale(-1 1)">${body}</g>`;

export const both = (body: string): string => body + mirror(body);
