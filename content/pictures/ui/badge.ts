// Round emblems that lead to a part of the game. One family: a thing on a lacquer disc in a gold ring.
import { at, dot, fill, haze, type Prop, propDefs, times } from "../props/paint.ts";
import { type Picture, radial, svg } from "../style.ts";

/** Lacquers of the disc, from its lit middle to its edge: activities are warm, features cool, greetings dark. */
const lacquers = {
  red: ["#f0784a", "#9c2418", "#3a0a08"],
  amber: ["#f0b050", "#9c5216", "#3b1906"],
  yellow: ["#ffe680", "#cf9414", "#4a2e06"],
  jade: ["#5cc0a4", "#1c625a", "#08211f"],
  blue: ["#68aede", "#215284", "#0a1c30"],
  violet: ["#b086dc", "#532e80", "#1b0d30"],
  night: ["#6f7f8a", "#2e3a44", "#0e1316"],
} as const;

/** A dark edge, a shadow and more light, which keep a small drawing apart from what is behind it. */
export const edged = (body: string): string =>
  `<filter id="edged" x="-20%" y="-20%" width="140%" height="140%" color-interpolation-filters="sRGB"><feMorphology in="SourceAlpha" operator="dilate" radius="0.8"/><feColorMatrix values="0 0 0 0 .13  0 0 0 0 .06  0 0 0 0 .04  0 0 0 1 0" result="edge"/><feDropShadow dx="0.5" dy="1.5" stdDeviation="1" flood-opacity=".6" result="shadow"/><feColorMatrix in="SourceGraphic" values="1.2 0 0 0 0  0 1.16 0 0 0  0 0 1.08 0 0  0 0 0 1 0" result="bright"/><feMerge><feMergeNode in="shadow"/><feMergeNode in="bright"/></feMerge></filter><g filter="url(#edged)">${body}</g>`;

/** A prop of the given height, shrunk to the size of a token. */
export const small = (prop: Prop, height: number, x = 0): string => at(x, 28, prop.svg, 58 / height);

/** 80 x 80. `token` is a drawing of about 60 x 60 around (0, 0). */
export function badge(name: string, token: string, lacquer: keyof typeof lacquers): Picture {
  const [light, middle, dark] = lacquers[lacquer];
  const disc = radial(
    "disc",
    [
      [0, light],
      [0.7, middle],
      [1, dark],
    ],
    "50%,42%",
    "58%",
  );
  const body = `${haze(0, 3, 40, 37, "#000000", 1)}${dot(0, 0, 35.5, "#2b120a")}${dot(0, 0, 34.5, "url(#gold)")}${dot(0, 0, 31.4, "#2b120a")}${dot(0, 0, 30.6, "url(#disc)")}
    ${times(12, (i) => at(0, 0, fill("M0 0L-4-30H4Z", light, 0.2), 1, i * 30))}${edged(at(0, -2, token, 0.92))}`;
  return { name, svg: svg(80, 80, at(40, 40, body), disc + propDefs) };
}
