import { ColorMatrixFilter } from "pixi.js";

export type { Filter } from "pixi.js";

let grey: ColorMatrixFilter | null = null;

/** One filter serves every grey node. */
export function greyFilter(): ColorMatrixFilter {
  if (!grey) {
    grey = new ColorMatrixFilter();
    grey.desaturate();
  }
  return grey;
}

/** Multiplies the colours, for instance (1, 0.4, 0.4) for a red flash. */
export function tintFilter(red: number, green: number, blue: number): ColorMatrixFilter {
  const filter = new ColorMatrixFilter();
  // biome-ignore format: a matrix reads best as one.
  filter.matrix = [
    red, 0, 0, 0, 0,
    0, green, 0, 0, 0,
    0, 0, blue, 0, 0,
    0, 0, 0, 1, 0,
  ];
  return filter;
}
