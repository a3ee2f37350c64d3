// What all props are painted with: flat colours, a shade from the upper left and an ink outline. No filters, which are slow.
import { linear, radial } from "../style.ts";

/** A source of light, relative to the prop that carries it. */
export interface Light {
  x: number;
  y: number;
  reach: number;
  colour: string;
}

/** A thing that stands on (0, 0), or hangs from it. A man is 100 high. */
export interface Prop {
  svg: string;
  /** Half the width of its shadow on the ground. */
  shadow?: number;
  lights?: Light[];
}

export const colours = {
  ink: "#24130d",
  red: "#b8321f",
  lacquer: "#6e1e16",
  gold: "#eab850",
  bronze: "#a8793a",
  wood: "#94602f",
  darkWood: "#53301c",
  stone: "#a39c8e",
  iron: "#59626c",
  steel: "#d5dee4",
  cloth: "#efe0bc",
  jade: "#3f8a6e",
  tiles: "#3f6470",
  blue: "#2f5c8c",
  fire: "#ffb554",
};

/** Rounds to a tenth, which keeps drawings short. */
export const r = (value: number): number => Math.round(value * 10) / 10;

/** `count` drawings, joined. `t` runs from 0 to 1. */
export const times = (count: number, draw: (index: number, t: number) => string): string =>
  Array.from({ length: count }, (_, i) => draw(i, count > 1 ? i / (count - 1) : 0.5)).join("");

/** The drawing and its mirror image. */
export const mirrored = (body: string): string => `${body}<g transform="scale(-1 1)">${body}</g>`;

export const at = (x: number, y: number, body: string, scale = 1, turn = 0): string =>
  `<g transform="translate(${r(x)} ${r(y)}) rotate(${r(turn)}) scale(${scale.toFixed(3)})">${body}</g>`;

/** A colour `share` of the way from one to the other. */
export function mix(from: string, to: string, share: number): string {
  const channel = (colour: string, i: number) => Number.parseInt(colour.slice(1 + 2 * i, 3 + 2 * i), 16);
  const mixed = [0, 1, 2].map((i) => Math.round(channel(from, i) * (1 - share) + channel(to, i) * share));
  return `#${mixed.map((value) => value.toString(16).padStart(2, "0")).join("")}`;
}
export const lighter = (colour: string, share = 0.25): string => mix(colour, "#fff6dc", share);
export const darker = (colour: string, share = 0.3): string => mix(colour, "#1c0f14", share);

type Shade = "flat" | "round" | "down" | "ball";

/** A shaded and outlined shape. */
export const solid = (d: string, colour: string, shade: Shade = "flat"): string =>
  `<path d="${d}" fill="${colour}"/><path d="${d}" fill="url(#shade-${shade})" stroke="${darker(colour, 0.72)}" stroke-width="1.1" stroke-linejoin="round"/>`;

export const box = (x: number, y: number, w: number, h: number, colour: string, shade?: Shade): string =>
  solid(`M${r(x)} ${r(y)}h${r(w)}v${r(h)}h${r(-w)}Z`, colour, shade);

export const oval = (x: number, y: number, rx: number, ry: number, colour: string, shade: Shade = "ball"): string =>
  solid(
    `M${r(x - rx)} ${r(y)}a${r(rx)} ${r(ry)} 0 1 0 ${r(2 * rx)} 0a${r(rx)} ${r(ry)} 0 1 0 ${r(-2 * rx)} 0Z`,
    colour,
    shade,
  );

export const fill = (d: string, colour: string, opacity = 1): string =>
  `<path d="${d}" fill="${colour}" fill-opacity="${opacity}"/>`;

export const dot = (x: number, y: number, radius: number, colour: string, opacity = 1): string =>
  `<circle cx="${r(x)}" cy="${r(y)}" r="${r(radius)}" fill="${colour}" fill-opacity="${opacity}"/>`;

export const line = (d: string, colour: string, width = 1, opacity = 1): string =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${r(width)}" stroke-opacity="${opacity}" stroke-linecap="round" stroke-linejoin="round"/>`;

/** An outlined stick along a path. */
export const pole = (d: string, colour: string, width: number): string =>
  line(d, darker(colour, 0.72), width + 1.8) +
  line(d, colour, width) +
  at(-width / 5, -width / 8, line(d, lighter(colour), width / 3));

/** Brush writing, centred on (x, y). */
export const writing = (text: string, x: number, y: number, size: number, colour: string): string =>
  `<text x="${r(x)}" y="${r(y + size * 0.34)}" text-anchor="middle" font-family="Ma Shan Zheng" font-size="${r(size)}" fill="${colour}">${text}</text>`;

/** A patch that fades out to its rim: light, mist or shadow. */
export function haze(x: number, y: number, rx: number, ry: number, colour: string, opacity = 1): string {
  const id = `haze${colour.slice(1)}`;
  const fading = radial(id, [
    [0, colour, 1],
    [0.35, colour, 0.68],
    [0.7, colour, 0.2],
    [1, colour, 0],
  ]);
  return `${fading}<ellipse cx="${r(x)}" cy="${r(y)}" rx="${r(rx)}" ry="${r(ry)}" fill="url(#${id})" fill-opacity="${opacity.toFixed(2)}"/>`;
}

/** A band of one colour across the picture, whose opacity passes through the given values from top to bottom. */
export function verticalFade(top: number, bottom: number, colour: string, ...opacities: number[]): string {
  const id = `veil${colour.slice(1)}-${opacities.join("-")}`;
  const fading = linear(
    id,
    opacities.map((opacity, i) => [i / (opacities.length - 1), colour, opacity]),
  );
  return `${fading}<rect y="${top}" width="640" height="${bottom - top}" fill="url(#${id})"/>`;
}

export const flame = (x: number, y: number, size: number): string =>
  at(
    x,
    y,
    fill("M-9 0Q-15-9-8-19Q-7-13-4-13Q-6-25 3-34Q2-23 8-19Q10-21 10-25Q17-10 9 0Z", "#f4642a") +
      fill("M-6 0Q-10-7-4-11Q-1-16 1-23Q3-14 7-12Q10-5 6 0Z", "#ffb83c") +
      fill("M-3 0Q-5-6 1-12Q6-5 3 0Z", "#fff6c8"),
    size / 34,
  );

export const sparkle = (x: number, y: number, size: number): string =>
  at(x, y, fill("M0-10Q1-1 10 0Q1 1 0 10Q-1 1-10 0Q-1-1 0-10Z", "#fffbe0"), size / 10);

/** The gradients that `solid` refers to. Every picture with props holds them once. */
export const propDefs = [
  linear(
    "shade-flat",
    [
      [0, "#fff2cc", 0.16],
      [0.45, "#6a4a3a", 0.02],
      [1, "#1c0c14", 0.34],
    ],
    45,
  ),
  linear("shade-down", [
    [0, "#fff2cc", 0.24],
    [0.4, "#6a4a3a", 0.02],
    [1, "#1c0c14", 0.42],
  ]),
  linear(
    "shade-round",
    [
      [0, "#1c0c14", 0.24],
      [0.16, "#6a4a3a", 0],
      [0.28, "#fff2cc", 0.28],
      [0.52, "#6a4a3a", 0.02],
      [1, "#1c0c14", 0.56],
    ],
    0,
  ),
  radial(
    "shade-ball",
    [
      [0, "#fff8dc", 0.5],
      [0.38, "#8a6a4a", 0.02],
      [1, "#1c0c14", 0.55],
    ],
    "34%,28%",
    "80%",
  ),
].join("");
