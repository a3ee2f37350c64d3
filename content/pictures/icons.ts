// Silhouettes of the icon set, made to look like cast, carved or painted things: lit from the upper left, with an edge.
import { icons } from "@iconify-json/game-icons";
import { linear } from "./style.ts";

/** Light, middle, shade, edge. */
export type Material = readonly [light: string, middle: string, shade: string, edge: string];

/**
 * `satisfies` checks that each entry has its four colours but keeps the exact keys, which
 * `MaterialName` is made from. Typed as a plain record, any string would pass as a material.
 */
export const materials = {
  gold: ["#fff0b0", "#e3a93f", "#8f5518", "#3a1c08"],
  silver: ["#ffffff", "#b9c2cc", "#626d7a", "#1d242c"],
  bronze: ["#f0c894", "#a86f38", "#553012", "#22110a"],
  iron: ["#c9d0d6", "#6f7a85", "#343c45", "#11161b"],
  jade: ["#d6ffe0", "#56b07c", "#1f5f45", "#0b2a20"],
  red: ["#ffc2a4", "#d6402c", "#7c1510", "#2c0806"],
  blue: ["#d3f1ff", "#3f92cf", "#174c7d", "#081e36"],
  purple: ["#f0d8ff", "#9a5bd0", "#4c2380", "#1d0b36"],
  yellow: ["#fff8c4", "#ffd02c", "#c68c0c", "#3d2206"],
  orange: ["#ffe2a8", "#ef8b27", "#96430d", "#371505"],
  pink: ["#ffe3ec", "#e77a9c", "#963a5c", "#380f20"],
  ivory: ["#fffdf2", "#e9d8b0", "#a98a58", "#3d2a14"],
  wood: ["#d09a62", "#8a5230", "#4c2814", "#200e06"],
  straw: ["#fdeeb8", "#dbb468", "#99702f", "#3d280c"],
  leather: ["#e8a468", "#b0602c", "#64300f", "#2a1206"],
  ink: ["#6f6a64", "#332d28", "#15110e", "#000000"],
} satisfies Record<string, Material>;

export type MaterialName = keyof typeof materials;

/**
 * Gives the inner markup of an icon, without an `svg` element around it. The caller has to place
 * it, scale it and replace `currentColor`.
 */
export function shape(icon: string): string {
  const data = icons.icons[icon];
  // Stops the build at a wrong name; otherwise a picture would come out with a hole in it.
  if (!data) throw new Error(`The icon set has no "${icon}"`);
  return data.body;
}

/** The icon as a solid thing in a square of the given size. `id` keeps several on one picture apart. */
export function thing(
  icon: string,
  x: number,
  y: number,
  size: number,
  material: MaterialName,
  id = material as string,
): string {
  const [light, middle, shade, edge] = materials[material];
  // The gradient and the filter are found by `id`, which is the material's name by default. Two
  // things of one material on one picture would therefore share ids, although the filter depends
  // on the size: give each its own `id`.
  const body = shape(icon).replaceAll("currentColor", `url(#m${id})`);
  // The icons are drawn on a grid of 512, so a size of 64 gives a scale of 0.125.
  const scale = size / 512;
  // The filter sits on the outer group, outside the scaling, so its lengths are in units of the
  // picture. The edge is 1.1 wide at any size, while blur, shine and shadow grow with `size`.
  // Merged from the bottom up: shadow, edge, icon, shine.
  return `
    <defs>${linear(
      `m${id}`,
      [
        [0, light],
        [0.42, middle],
        [1, shade],
      ],
      45,
    )}
      <filter id="e${id}" x="-20%" y="-20%" width="140%" height="140%" color-interpolation-filters="sRGB">
        <feMorphology in="SourceAlpha" operator="dilate" radius="${1.1}" result="wide"/>
        <feFlood flood-color="${edge}"/><feComposite in2="wide" operator="in" result="edge"/>
        <feGaussianBlur in="SourceAlpha" stdDeviation="${size / 55}" result="height"/>
        <feSpecularLighting in="height" surfaceScale="${size / 16}" specularConstant="0.75" specularExponent="16" lighting-color="${light}" result="shine"><feDistantLight azimuth="235" elevation="48"/></feSpecularLighting>
        <feComposite in="shine" in2="SourceAlpha" operator="in" result="shine"/>
        <feOffset in="wide" dx="${size / 50}" dy="${size / 28}" result="low"/><feGaussianBlur in="low" stdDeviation="${size / 40}" result="shadow"/>
        <feColorMatrix in="shadow" values="0 0 0 0 0  0 0 0 0 0  0 0 0 0 0  0 0 0 0.6 0" result="shadow"/>
        <feMerge><feMergeNode in="shadow"/><feMergeNode in="edge"/><feMergeNode in="SourceGraphic"/><feMergeNode in="shine"/></feMerge>
      </filter></defs>
    <g filter="url(#e${id})"><g transform="translate(${x} ${y}) scale(${scale})">${body}</g></g>`;
}

/** The icon as a flat mark, for engraving and signs. */
export function mark(icon: string, x: number, y: number, size: number, fill: string, more = ""): string {
  // `more` goes into the tag as it is, so it must be complete attributes.
  return `<g transform="translate(${x} ${y}) scale(${size / 512})" ${more}>${shape(icon).replaceAll("currentColor", fill)}</g>`;
}
