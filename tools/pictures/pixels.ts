// Pictures while they are worked on: RGBA, colours multiplied by alpha, as the SVG renderer gives them.
import sharp, { type Sharp } from "sharp";

export interface Pixels {
  width: number;
  height: number;
  pixels: Uint8Array;
}

/** To cut, scale and save it. */
export const picture = ({ width, height, pixels }: Pixels): Sharp =>
  sharp(pixels, { raw: { width, height, channels: 4, premultiplied: true } });
