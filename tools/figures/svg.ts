// Small helpers to write the SVG of a figure. Coordinates: the ground is y 0, up is negative, the figure looks right.

export type Point = readonly [x: number, y: number];

const round = (value: number): number => Math.round(value * 100) / 100;

export const at = (x: number, y: number, body: string, turn = 0, scale: number | Point = 1): string => {
  if (!body) return "";
  const [sx, sy] = typeof scale === "number" ? [scale, scale] : scale;
  const size = sx === 1 && sy === 1 ? "" : `scale(${round(sx)} ${round(sy)})`;
  return `<g transform="translate(${round(x)} ${round(y)})${turn ? `rotate(${round(turn)})` : ""}${size}">${body}</g>`;
};

/** A filled shape with the dark line around it that holds the whole figure together. */
export const shape = (d: string, fill: string, line = 1.7): string =>
  `<path d="${d}" fill="${fill}" stroke="${ink}" stroke-width="${line}" stroke-linejoin="round"/>`;

/** A shape without the line: shadows, highlights, ornaments. */
export const patch = (d: string, fill: string, opacity = 1): string =>
  `<path d="${d}" fill="${fill}"${opacity < 1 ? ` opacity="${opacity}"` : ""}/>`;

export const stroke = (d: string, colour: string, width: number, opacity = 1): string =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"${
    opacity < 1 ? ` opacity="${opacity}"` : ""
  }/>`;

export const ink = "#2a1611";

/** Towards another colour: 0 leaves it, 1 replaces it. Called millions of times for the figures, hence the bit shifts. */
export function mix(colour: string, other: string, share: number): string {
  const from = Number.parseInt(colour.slice(1), 16);
  const to = Number.parseInt(other.slice(1), 16);
  let mixed = 1;
  for (let shift = 16; shift >= 0; shift -= 8) {
    const value = (from >> shift) & 255;
    mixed = (mixed << 8) | Math.round(value + (((to >> shift) & 255) - value) * share);
  }
  return `#${mixed.toString(16).slice(1)}`;
}

export const darker = (colour: string, share = 0.3): string => mix(colour, "#24102a", share);

export const turned = ([x, y]: Point, degrees: number): Point => {
  const angle = (degrees * Math.PI) / 180;
  return [x * Math.cos(angle) - y * Math.sin(angle), x * Math.sin(angle) + y * Math.cos(angle)];
};

/** Where the middle joint of a limb lies whose ends are given; `bend` 1 or -1 is the side it points to. */
export function joint([x1, y1]: Point, [x2, y2]: Point, upper: number, lower: number, bend: number): Point {
  const [dx, dy] = [x2 - x1, y2 - y1];
  const length = Math.min(Math.hypot(dx, dy) || 0.01, upper + lower - 0.01);
  const along = (upper * upper - lower * lower + length * length) / (2 * length);
  const aside = Math.sqrt(Math.max(0, upper * upper - along * along)) * bend;
  const [ux, uy] = [dx / Math.hypot(dx, dy || 0.01), dy / Math.hypot(dx, dy || 0.01)];
  return [x1 + ux * along - uy * aside, y1 + uy * along + ux * aside];
}
