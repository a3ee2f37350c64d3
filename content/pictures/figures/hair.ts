// Hair and beards, in the coordinates of the face.
import { mix, type Point } from "@tools/figures/svg.ts";
import type { HeroLook } from "../heroes.ts";
import { type Brush, lightOf, shadeOf } from "./brush.ts";
import { band, curve, oval, points, stream, times, tufts } from "./shapes.ts";

/** The air around a figure: how hard it blows from the right (0 to 1), and where its wave stands. */
export interface Wind {
  force: number;
  /**
   * Read as radians where it goes into Math.sin. Strands of one tail add their own offsets to it
   * so that they do not wave as one.
   */
  phase: number;
}

/**
 * Lightens the hair and then cools it with blue, so the gloss differs from the hair in hue as well
 * as in brightness.
 */
const shine = (hair: string): string => mix(lightOf(hair, 0.3), "#9ab4f0", 0.2);

/** One strand along a line, with a streak of light. */
function lock(b: Brush, colour: string, line: Point[], widths: number[]): string {
  // Long strands lose their first point and last two, so the streak stops short of root and tip. A
  // fringe strand has just three points and keeps them all.
  const streak = line.length > 3 ? line.slice(1, -2) : line;
  return (
    b.part(band(line, widths), colour, { depth: line.length > 3 ? 5 : 2, line: 1.3 }) +
    b.fine(b.fill(band(streak, [0, Math.max(...widths) * 0.16, 0]), shine(colour), 0.7))
  );
}

/** Several strands that leave one point and blow to the left: a ponytail, a plume, long hair. */
export function tail(b: Brush, colour: string, from: Point, start: number, length: number, wind: Wind, width = 26) {
  // The end angle goes from -175 in still air to -100 at full force.
  const end = -175 + wind.force * 75;
  // The first strand is darker and lies under the other two. Different lengths, angles and phases
  // keep the three from covering each other.
  return times(3, (i) =>
    lock(
      b,
      i === 0 ? shadeOf(colour, 0.2) : colour,
      stream(from, start + (1 - i) * 14, end + (1 - i) * 16, length * [0.85, 1, 0.72][i]!, 24, wind.phase + i * 0.7),
      [width * 0.4, width, width * 0.75, 0],
    ),
  );
}

/** Hair that falls down the back. */
export const mane = (b: Brush, { hair }: HeroLook, wind: Wind, length = 170): string =>
  b.part("M-46 -20Q-58 40 -40 80H42Q54 30 44 -24Z", shadeOf(hair, 0.3), { depth: 2 }) +
  tail(b, hair, [-30, -34], -158, length, wind, 40);

/**
 * Callers put this into `back`, so only the tufts that stick out past the head are seen.
 */
export const spikes = (b: Brush, { hair }: HeroLook): string => b.part(tufts(-10, -22, 68, 62, 13, 0.3), hair);

/**
 * The streak scales with the radii: a bun of radius 20 at (0, 0) gets one from (-10, -4) to (12,
 * -6).
 */
export const bun = (b: Brush, { hair }: HeroLook, x: number, y: number, rx: number, ry = rx): string =>
  b.part(oval(x, y, rx, ry), hair, { depth: 5 }) +
  b.line(`M${x - rx * 0.5} ${y - ry * 0.2}q${rx * 0.5} ${-ry * 0.8} ${rx * 1.1} ${-ry * 0.1}`, shine(hair), 2.6, 0.7);

/** The hair on the skull, combed back. */
export function scalp(b: Brush, { hair }: HeroLook): string {
  const combed = "M16 -36Q8 -54 -6 -64M-4 -38Q-14 -52 -22 -58M-22 -28Q-34 -38 -38 -46M32 -32Q30 -50 18 -62";
  // One outline runs over the crown and back along the hairline, leaving the face open, so it has
  // to be drawn after the face. The combed lines lie over the streak of light.
  return b.part(
    "M-40 20C-58 2 -58 -40 -32 -58C-6 -73 34 -67 44 -38Q48 -26 43 -12Q40 -34 24 -36L15 -31Q-4 -43 -22 -30Q-26 -14 -29 12L-35 2Z",
    hair,
    { over: b.line("M-40 -36Q-10 -62 34 -48", shine(hair), 6, 0.55) + b.line(combed, shadeOf(hair, 0.6), 1.4) },
  );
}

/**
 * Each row holds root, bend and tip as x and y pairs, then the width at the bend. Later rows lie
 * over earlier ones, so their order decides which strand is in front.
 */
const fringes = {
  parted: [
    [16, -52, 38, -36, 43, 2, 17],
    [14, -54, -18, -38, -32, 6, 22],
    [15, -52, -2, -34, -14, -14, 15],
  ],
  swept: [
    [22, -54, 41, -34, 44, -4, 14],
    [12, -56, -22, -38, -33, 4, 20],
    [22, -54, 0, -36, -20, -16, 19],
    [24, -54, 20, -32, 8, -10, 15],
  ],
  messy: [
    [16, -54, 40, -40, 52, -16, 17],
    [6, -56, -26, -40, -36, -4, 21],
    [8, -56, -8, -36, -18, -16, 18],
    [18, -56, 28, -36, 29, -16, 15],
    [14, -58, 11, -34, 13, -8, 16],
  ],
} as const;

/**
 * A hero without a fringe style gets an empty string. Each strand goes from width 5 at the root
 * through its own width to a point.
 */
export const fringe = (b: Brush, { hair, fringe: style }: HeroLook): string =>
  style ? fringes[style].map((strand) => lock(b, hair, points(...strand.slice(0, 6)), [5, strand[6], 0])).join("") : "";

/** The long strand in front of the ear. */
export const sidelock = (b: Brush, { hair }: HeroLook, { force, phase }: Wind): string =>
  lock(b, hair, stream([-31, -22], -178, -182 + force * 30, 100, 14, phase), [8, 11, 8, 0]);

/** What grows on the chin and the cheeks. */
export function beard(b: Brush, { beard: kind, hair }: HeroLook, { force, phase }: Wind): string {
  // Beards give way less than hair: full force turns the end by 42 degrees, against 75 in tail().
  const end = -184 + force * 42;
  // Upper edge of the full and the wild beard, from the near cheek to the far one. It is left open
  // because both outlines carry on from its last point.
  const cheeks = "M-34 8Q-26 30 -6 31Q14 22 32 29Q40 24 42 12";
  const strands = b.line(
    "M-22 36Q-14 54 -4 62M2 50Q4 62 8 70M20 52Q20 62 18 70M35 38Q34 52 28 60",
    shine(hair),
    1.4,
    0.6,
  );
  switch (kind) {
    case "goatee":
      // Adding 360 keeps both angles close together: in still air the end is 176 beside a start of
      // 178. With -184 the two would lie 362 apart.
      return lock(b, hair, stream([15, 43], 178, end + 360, 46, 12, phase), [11, 15, 9, 0]);
    case "short":
      return b.part("M-35 8Q-24 38 -2 42Q14 46 28 41Q39 32 42 16Q46 44 30 57L17 70L4 61Q-34 50 -35 8Z", hair, {
        depth: 3,
      });
    case "full":
      return b.part(
        `${cheeks}Q52 40 40 60L39 54Q34 74 22 80L22 73Q14 86 6 88L5 78Q-8 76 -14 66L-17 72Q-42 48 -34 8Z`,
        hair,
        { over: strands },
      );
    case "wild":
      return b.part(
        `${cheeks}L56 14L49 26L63 34L49 41L58 58L42 56L42 77L28 67L18 88L7 70L-10 83L-13 64L-34 71L-29 53L-52 52L-40 38L-57 27L-40 22Z`,
        hair,
        { over: strands },
      );
    case "long":
    case "flowing": {
      const length = kind === "flowing" ? 140 : 88;
      // The start angle depends on the distance from x 12, so the strands fan out: 168 at x -8,
      // 174 at 12 and 178.8 at 28.
      const strand = (x: number, y: number, share: number, width: number): string =>
        lock(b, hair, stream([x, y], 174 + (x - 12) * 0.3, end + 356, length * share, 13, phase), [
          width,
          width * 1.1,
          width * 0.7,
          0,
        ]);
      // The short base joins the beard to the cheeks, and the middle strand, the longest and
      // widest, comes last to cover the inner edges of the others.
      return (
        b.part("M-35 8Q-24 38 -2 40H28Q39 32 42 16Q46 50 26 62H0Q-34 50 -35 8Z", hair, { depth: 3 }) +
        strand(-8, 42, 0.72, 20) +
        strand(28, 43, 0.8, 16) +
        strand(12, 42, 1, 28)
      );
    }
    // Kinds without hair on the chin, such as "none" and "moustache", end here; the latter is
    // drawn by moustache().
    default:
      return "";
  }
}

export function moustache(b: Brush, { beard: kind, hair, id }: HeroLook): string {
  if (kind === "none") return "";
  const thin = kind === "goatee" || kind === "moustache" || kind === "short";
  // Height at which the ends stop. Thin kinds alternate by id, so a goatee hangs to 26 for id 4
  // and to 40 for id 5.
  const drop = kind === "long" || kind === "flowing" ? 54 : kind === "wild" || (thin && id % 2 === 0) ? 26 : 40;
  const widths = thin ? [3, 5.5, 0] : [5, 9, 0];
  // Two halves start close together under the nose and taper outwards, each to its own point.
  return [points(14, 27, 1, 30.5, -11, drop), points(17, 27, 27, 30, 35, drop)]
    .map((line) => b.part(band(line, widths), hair, { depth: 0, line: 0.9 }))
    .join("");
}

/** A pheasant's tail feather with its dark bars. */
export function feather(b: Brush, colour: string, line: Point[], width: number): string {
  // The bars are the dashes of one broad stroke along the feather: 4 long with gaps of 11, and
  // twice `width` across so that they reach the edges.
  const bars = `<path d="${curve(line)}" fill="none" stroke="#2a1018" stroke-opacity=".7" stroke-width="${width * 2}" stroke-dasharray="4 11" stroke-linecap="butt"/>`;
  return b.part(band(line, [width * 0.4, width, width * 0.9, 0]), colour, {
    depth: 2,
    over: bars + b.line(curve(line), "#ffe9b0", 1.2),
  });
}
