// What full pictures have in common: sky, sun, halls, and the paper they are painted on.
import { linear, radial, svg } from "../style.ts";
import { landscapeDefs, paperTooth, type Roof, roof, storey } from "./landscape.ts";

/** A picture on paper; `edge` darkens its rim. */
export const page = (body: string, defs = "", edge = 0.5): string =>
  svg(
    640,
    1136,
    `${body}${paperTooth()}<rect width="640" height="1136" fill="url(#edge)"/>`,
    `${landscapeDefs}${defs}${radial(
      "edge",
      [
        [0.6, "#1a1210", 0],
        [1, "#1a1210", edge],
      ],
      "50%,45%",
      "75%",
    )}`,
  );

/** Colours from the top of the picture to its foot. */
export const sky = (...colours: string[]): string =>
  `<defs>${linear(
    "sky",
    colours.map((colour, i) => [i / (colours.length - 1), colour]),
  )}</defs><rect width="640" height="1136" fill="url(#sky)"/>`;

export const sun = (x: number, y: number, r: number, colour = "#ffe6a8", halo = "#ffdf9a"): string =>
  `<defs>${radial("halo", [
    [0, halo, 0.95],
    [0.3, halo, 0.5],
    [1, halo, 0],
  ])}${radial("sun", [
    [0, "#fffbe8"],
    [0.8, colour],
    [1, halo],
  ])}</defs><circle cx="${x}" cy="${y}" r="${r * 4}" fill="url(#halo)"/><circle cx="${x}" cy="${y}" r="${r}" fill="url(#sun)"/>`;

/** A hall with one or two roofs. */
export function hall(x: number, y: number, wide: number, look: Roof, floors = 1, lit = 0.75): string {
  let [body, foot, w] = ["", y, wide];
  for (let i = 0; i < floors; i++) {
    body += storey(x, foot, w * 0.7, w * 0.17, look, lit) + roof(x, foot - w * 0.15, w, w * 0.18, look);
    foot -= w * 0.3;
    w *= 0.76;
  }
  return body;
}
