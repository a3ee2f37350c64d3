// What goods are painted with. Each is drawn in a square of 100, lit from the upper left, out of outlined parts.
import { createHash } from "node:crypto";
import { type Material, materials } from "../icons.ts";
import { linear, radial } from "../style.ts";

/** A drawing; `tone` is the material in the picture's name, `detail` what follows the "--" in it. */
export type Good = (tone: Material, detail: string) => string;

export const { gold, silver, bronze, iron, jade, red, blue, purple, orange, ivory, ink, wood, straw, leather } =
  materials;

/** Equal definitions get equal ids, so that drawings can be joined freely. */
const idOf = (...parts: unknown[]): string => `g${createHash("md5").update(parts.join()).digest("hex").slice(0, 8)}`;

const outline = (edge: string, width = 1.3): string =>
  `stroke="${edge}" stroke-width="${width}" stroke-linejoin="round" stroke-linecap="round"`;

/** How many numbers a command of a path takes. */
const lengths: Record<string, number> = { h: 1, v: 1, m: 2, l: 2, t: 2, q: 4, s: 4, c: 6, a: 7 };

/** A box around a path. Whatever is cut to a shape takes as long to draw as it is large before the cut. */
function boxAround(d: string, margin: number): string {
  const [xs, ys]: [number[], number[]] = [[], []];
  let [x, y] = [0, 0];
  for (const [, letter = "", rest = ""] of d.matchAll(/([achlmqstv])([^achlmqstvz]*)/gi)) {
    const command = letter.toLowerCase();
    const isRelative = letter === command;
    const numbers = (rest.match(/-?(\d*\.)?\d+(e-?\d+)?/g) ?? []).map(Number);
    while (numbers.length > 0) {
      const values = numbers.splice(0, lengths[command]);
      // An arc reaches no further from its end than it is wide.
      const [width = 0, height = 0] = command === "a" ? values.splice(0, 5).map((radius) => radius * 2) : [];
      if (command === "h") values.push(isRelative ? 0 : y);
      if (command === "v") values.unshift(isRelative ? 0 : x);
      const [left, top] = isRelative ? [x, y] : [0, 0];
      for (let i = 0; i < values.length; i += 2) {
        [x, y] = [left + values[i]!, top + values[i + 1]!];
        xs.push(x - width, x + width);
        ys.push(y - height, y + height);
      }
    }
  }
  const [right, bottom] = [Math.max(...xs) + margin, Math.max(...ys) + margin];
  return `M${Math.min(...xs) - margin} ${Math.min(...ys) - margin}H${right}V${bottom}H${Math.min(...xs) - margin}Z`;
}

/** A solid part with a lit and a shaded rim; `pattern` is painted on it, and `depth` is how round it looks. */
export function solid(d: string, tone: Material, pattern = "", depth = 3): string {
  const [light, middle, shade, edge] = tone;
  const id = idOf(d, tone);
  const outside = boxAround(d, depth * 1.1 + 2) + d;
  const fill = linear(
    `${id}f`,
    [
      [0, light],
      [0.42, middle],
      [0.7, middle],
      [1, shade],
    ],
    45,
  );
  return `<defs>${fill}<clipPath id="${id}"><path d="${d}" clip-rule="evenodd"/></clipPath></defs>
    <path d="${d}" fill="url(#${id}f)" fill-rule="evenodd"/><g clip-path="url(#${id})">${pattern}
    <path d="${outside}" fill-rule="evenodd" fill="${shade}" fill-opacity="0.6" transform="translate(${-depth} ${-depth * 1.1})"/>
    <path d="${outside}" fill-rule="evenodd" fill="${light}" fill-opacity="0.8" transform="translate(1.3 1.7)"/></g>
    <path d="${d}" fill="none" ${outline(edge)}/>`;
}

/** A shaft, cord or rim along a line. */
export function rod(d: string, width: number, [light, middle, shade, edge]: Material): string {
  const shifted = (by: number, body: string): string => at(-width * by, -width * by, body);
  return (
    line(d, edge, width + 2.2) +
    line(d, shade, width) +
    shifted(0.1, line(d, middle, width * 0.68)) +
    shifted(0.2, line(d, light, width * 0.2, 0.85))
  );
}

export function ball(x: number, y: number, r: number, tone: Material): string {
  const [light, middle, shade, edge] = tone;
  const id = idOf("ball", tone);
  const stops: [number, string][] = [
    [0, light],
    [0.45, middle],
    [1, shade],
  ];
  return `<defs>${radial(id, stops, "36%,30%", "72%")}</defs><circle cx="${x}" cy="${y}" r="${r}" fill="url(#${id})" ${outline(edge, Math.min(1.3, r / 3))}/>
    ${flat(oval(x - r * 0.34, y - r * 0.44, r * 0.24, r * 0.16), "#fff", 0.85)}`;
}

export const line = (d: string, colour: string, width = 1.2, opacity = 1): string =>
  `<path d="${d}" fill="none" ${outline(colour, width)} stroke-opacity="${opacity}"/>`;

export const flat = (d: string, colour: string, opacity = 1): string =>
  `<path d="${d}" fill="${colour}" fill-opacity="${opacity}"/>`;

/** A line cut into a surface. */
export const groove = (d: string, [light, , shade]: Material, width = 1.4): string =>
  at(0.6, 0.8, line(d, light, width, 0.7)) + line(d, shade, width);

export const oval = (x: number, y: number, rx: number, ry = rx): string =>
  `M${x - rx} ${y}a${rx} ${ry} 0 1 0 ${2 * rx} 0a${rx} ${ry} 0 1 0 ${-2 * rx} 0Z`;

export const box = (x: number, y: number, w: number, h: number, r = 2): string =>
  `M${x + r} ${y}h${w - 2 * r}q${r} 0 ${r} ${r}v${h - 2 * r}q0 ${r} ${-r} ${r}h${2 * r - w}q${-r} 0 ${-r} ${-r}v${2 * r - h}q0 ${-r} ${r} ${-r}Z`;

export const at = (x: number, y: number, body: string, scale = 1, turn = 0): string =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scale})">${body}</g>`;

/** A whole drawing, made smaller or turned about its middle, which comes to lie at (x, y). */
export const placed = (x: number, y: number, body: string, scale = 1, turn = 0): string =>
  at(x, y, at(-50, -50, body), scale, turn);

/** The left half of something, and its mirror image about `axis`. */
export const both = (body: string, axis = 50): string =>
  `${body}<g transform="translate(${axis * 2} 0) scale(-1 1)">${body}</g>`;

export const times = (count: number, draw: (i: number) => string): string =>
  Array.from({ length: count }, (_, i) => draw(i)).join("");

export function glow(x: number, y: number, r: number, colour: string, opacity = 0.8): string {
  const id = idOf("glow", colour);
  const stops: [number, string, number][] = [
    [0, colour, 1],
    [0.5, colour, 0.5],
    [1, colour, 0],
  ];
  return `<defs>${radial(id, stops)}</defs><circle cx="${x}" cy="${y}" r="${r}" fill="url(#${id})" fill-opacity="${opacity}"/>`;
}

export const sparkle = (x: number, y: number, r: number): string =>
  at(x, y, flat("M0 -1Q0.1 -0.1 1 0Q0.1 0.1 0 1Q-0.1 0.1 -1 0Q-0.1 -0.1 0 -1Z", "#fffbe6"), r);

/** Brush characters below each other; (x, y) is the middle of the first. */
export const written = (text: string, x: number, y: number, size: number, fill: string, edge = fill): string =>
  [...text]
    .map(
      (character, i) =>
        `<text x="${x}" y="${y + size * (0.33 + i * 0.92)}" font-family="Ma Shan Zheng" font-size="${size}" text-anchor="middle" fill="${fill}" stroke="${edge}" stroke-width="${edge === fill ? size / 45 : size / 11}" stroke-linejoin="round" paint-order="stroke">${character}</text>`,
    )
    .join("");

/** Hangs from (x, y). */
export const tassel = (x: number, y: number, scale = 1, turn = 0, tone: Material = red): string =>
  at(
    x,
    y,
    solid("M-3 4Q-7 14 -6 24Q0 27 6 24Q7 14 3 4Z", tone, line("M-2 8L-3 26M1 8L2 26", tone[2], 0.8), 1.5) +
      ball(0, 3, 3.6, gold),
    scale,
    turn,
  );

/** A small cloud scroll around (x, y). */
export const cloud = (x: number, y: number, colour: string, scale = 1): string =>
  at(x, y, line("M-9 4H6C11 4 11 -2 6 -2C6 -8 -3 -8 -3 -2C-8 -4 -9 2 -4 1M0 -1C1 -4 4 -3 3 0", colour, 1.3), scale);

/** Rows of armour plates over the whole square. */
export const scales = ([light, , , edge]: Material, size = 7): string => {
  const count = Math.ceil(100 / size) + 1;
  const d = times(
    count,
    (row) =>
      `M${(row % 2) * (-size / 2)} ${row * size}${`v${size * 0.3}a${size / 2} ${size * 0.6} 0 0 0 ${size} 0v${-size * 0.3}`.repeat(count)}`,
  );
  return at(0.7, 1, line(d, light, 0.9, 0.55)) + line(d, edge, 0.9, 0.75);
};

/** A beast's face of metal, as on buckles, shields and shoulders. */
export const beastMask = (x: number, y: number, scale = 1, tone: Material = gold): string =>
  at(
    x,
    y,
    both(
      times(4, (i) =>
        at(0, 0, solid(oval(0, -11, 4.2), tone, line(oval(0, -11.5, 1.6), tone[2], 0.8), 1), 1, -28 - i * 36),
      ),
      0,
    ) +
      solid(
        "M0 -13Q4 -9 9 -9Q13 0 9 6Q7 13 0 14Q-7 13 -9 6Q-13 0 -9 -9Q-4 -9 0 -13Z",
        tone,
        flat(oval(0, -7.5, 1.8), jade[1]),
        2,
      ) +
      both(flat("M-9 -4L-2 -1Q-6 3 -9 -4Z", "#c8200f") + line("M-10 -6L-2 -2.500L-1 -6", tone[3], 1.3), 0) +
      flat("M-3 1H3L0 4.500ZM-6 6Q0 4 6 6L3 11H-3Z", tone[3]) +
      both(flat("M-5 6L-3.500 10L-2 5.500Z", "#fff"), 0),
    scale,
  );
