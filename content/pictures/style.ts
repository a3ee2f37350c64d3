// The look of the whole game: ink, dark lacquer, bronze and gold, silk and paper, with seal red as the accent.
import type { Slice } from "@tools/pictures/atlas.ts";

/** One picture of an atlas: its name without folder and ending, and its drawing. */
export interface Picture {
  name: string;
  svg: string;
  /** Edges that keep their size; for a picture of stacked states, those of one state. */
  slice?: Slice;
}

/** What a picture shows of a drawing, where that is not the whole of it. */
export interface View {
  /** Left, top, width, height. */
  cut?: [x: number, y: number, width: number, height: number];
  size?: [width: number, height: number];
  /** A drawing of the picture's size; what is transparent there is cut away. */
  mask?: string;
}

/** A picture that is fetched by itself; the ending of its path tells the kind of file. */
export interface Sprite extends View {
  path: string;
  svg: string;
}

/** Grades 1 to 8: plain, fine, rare, epic, legendary, golden, sacred, celestial. Index 0 stands for "no grade". */
export const qualityColours = [
  "#8d8478",
  "#e6e2d8",
  "#57c24a",
  "#3f9bf0",
  "#b565f0",
  "#ff9a2b",
  "#ffd84a",
  "#f2453a",
  "#3fe0d0",
];

/** Colours of the five camps: Shu, Wei, Wu, the provinces, the ambitious. */
export const raceColours = ["#8d8478", "#3f9a5b", "#3a78c2", "#c8402f", "#c99632", "#7d4bb0"];

type Stops = [offset: number, colour: string, opacity?: number][];

const stops = (list: Stops): string =>
  list
    .map(
      ([at, colour, opacity]) =>
        `<stop offset="${at}" stop-color="${colour}"${opacity === undefined ? "" : ` stop-opacity="${opacity}"`}/>`,
    )
    .join("");

/** A gradient from top to bottom; `turn` 0 makes it run from left to right. */
export function linear(id: string, list: Stops, turn: 0 | 45 | 90 = 90): string {
  const end = { 0: 'x2="1" y2="0"', 45: 'x2="1" y2="1"', 90: 'x2="0" y2="1"' }[turn];
  return `<linearGradient id="${id}" x1="0" y1="0" ${end}>${stops(list)}</linearGradient>`;
}

export function radial(id: string, list: Stops, centre = "50%,50%", r = "50%"): string {
  const [cx, cy] = centre.split(",");
  return `<radialGradient id="${id}" cx="${cx}" cy="${cy}" r="${r}">${stops(list)}</radialGradient>`;
}

export const blur = (id: string, radius: number): string =>
  `<filter id="${id}" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="${radius}"/></filter>`;

const shared = [
  linear("gold", [
    [0, "#fff3c4"],
    [0.35, "#e9bd62"],
    [0.6, "#c08a35"],
    [1, "#7d4f1c"],
  ]),
  linear("goldFlat", [
    [0, "#f3d489"],
    [1, "#b9822f"],
  ]),
  linear("goldUp", [
    [0, "#7d4f1c"],
    [0.5, "#c9973f"],
    [1, "#ffe9a8"],
  ]),
  linear("bronze", [
    [0, "#c9a06a"],
    [0.5, "#7a5429"],
    [1, "#452c14"],
  ]),
  linear("wood", [
    [0, "#6b3020"],
    [0.5, "#451b13"],
    [1, "#2a0f0b"],
  ]),
  linear("silk", [
    [0, "#22383d"],
    [0.5, "#182a30"],
    [1, "#101d23"],
  ]),
  linear("paper", [
    [0, "#f7ecd0"],
    [1, "#e4cf9f"],
  ]),
  blur("soft1", 1),
  blur("soft2", 2),
  blur("soft4", 4),
  blur("soft8", 8),
].join("");

/** A whole SVG document; `defs` holds gradients and filters of this picture alone. */
export function svg(width: number, height: number, body: string, defs = ""): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}"><defs>${shared}${defs}</defs>${body}</svg>`;
}

export const moved = (x: number, y: number, body: string, more = ""): string =>
  `<g transform="translate(${x} ${y})${more}">${body}</g>`;

/** A box whose corners are cut in quarter circles, as on old name plates. */
export function plate(x: number, y: number, w: number, h: number, r: number): string {
  return `M${x + r} ${y}H${x + w - r}A${r} ${r} 0 0 0 ${x + w} ${y + r}V${y + h - r}A${r} ${r} 0 0 0 ${x + w - r} ${y + h}H${x + r}A${r} ${r} 0 0 0 ${x} ${y + h - r}V${y + r}A${r} ${r} 0 0 0 ${x + r} ${y}Z`;
}

/** The same body in all four corners of a box, drawn for the top left one. */
export function corners(w: number, h: number, body: string): string {
  return [`0 0) scale(1 1`, `${w} 0) scale(-1 1`, `0 ${h}) scale(1 -1`, `${w} ${h}) scale(-1 -1`]
    .map((place) => `<g transform="translate(${place})">${body}</g>`)
    .join("");
}

/** A spiral line, as in cloud scrolls: it winds inwards from (x + r, y). */
export function spiral(x: number, y: number, r: number, turns: number, side: 1 | -1 = 1, start = 0): string {
  const points: string[] = [];
  const steps = Math.ceil(turns * 14);
  for (let i = 0; i <= steps; i++) {
    const angle = start + (side * i * turns * 2 * Math.PI) / steps;
    const far = r * (1 - (0.86 * i) / steps);
    points.push(`${(x + far * Math.cos(angle)).toFixed(1)} ${(y + far * Math.sin(angle)).toFixed(1)}`);
  }
  return `M${points.join("L")}`;
}
