// Weapons, drawn upright: the hand holds them at the origin.
import { at, ink, lighter, patch, shape, stroke } from "@tools/figures/svg.ts";
import type { Weapon as WeaponName } from "../tables/heroes.ts";
import type { Look } from "./look.ts";

/** How a weapon is held decides how its bearer moves. */
export type Hold = "oneHand" | "pole" | "sweep" | "heavy" | "twin" | "bow" | "fan" | "play" | "fists";

/**
 * Sizes are in portrait units with the hand at the origin, so whatever lies above the hand has a
 * negative y. `reach` is stated by hand and not measured from the drawing; change both together or
 * the trail and glow leave the weapon.
 */
export interface Weapon {
  /**
   * Picks the resting stance that `poseAt` uses to complete the keys of a motion.
   */
  hold: Hold;
  /**
   * Returns SVG for the main hand, or an empty string if the other hand holds the thing.
   */
  draw(look: Look): string;
  /** Distance from the hand to the tip, and to where the cutting part begins: the trail of a swing lies between. */
  reach: [tip: number, edge: number];
  /** What the other hand holds. */
  other?(look: Look): string;
  trail?: string;
}

const steel = "#dfe7ec";
const wood = "#7a4526";
const gold = "#e8b84a";

/**
 * Three lines on top of each other: ink 4.8 wide, then the colour at 2.6, which leaves an outline
 * of 1.1 on each side, then a thin highlight set off to the right. `top` is negative, above the
 * hand.
 */
const shaft = (top: number, bottom: number, colour = wood) =>
  stroke(`M0 ${top}V${bottom}`, ink, 4.8) +
  stroke(`M0 ${top}V${bottom}`, colour, 2.6) +
  stroke(`M0.6 ${top}V${bottom}`, lighter(colour, 0.35), 0.8, 0.8);

/**
 * Hangs from `y` and ends 10 units lower, so it can cover the joint between a shaft and its head.
 */
const tassel = (y: number, colour: string) =>
  shape(
    `M-3 ${y}Q-7 ${y + 5} -6 ${y + 10}Q-3 ${y + 7} 0 ${y + 10}Q3 ${y + 7} 6 ${y + 10}Q7 ${y + 5} 3 ${y}Z`,
    colour,
    1.2,
  );

/**
 * `y` is the upper rim; the band reaches 3.4 below it, so `ring(-36)` overlaps a shaft that starts
 * at -34.
 */
const ring = (y: number, colour = gold) => shape(`M-3.2 ${y}H3.2V${y + 3.4}H-3.2Z`, colour, 1.1);

/**
 * Spans from 3 above the hand to 8 below it, which is where guards and pommels are fitted.
 */
const grip = (colour = "#5a2c1c") => shape("M-1.9 -3H1.9V8H-1.9Z", colour, 1.2);

/**
 * `length` is the distance from hand to tip and should equal the first number of `reach`. The
 * point takes the last 6 units, so a 42 sword tapers from 36. Later parts cover earlier ones: the
 * guard hides where blade and grip meet.
 */
const sword = (length: number, guard: string) =>
  shape(`M-2.7 -4L-2.5 ${-length + 6}L0 ${-length}L2.5 ${-length + 6}L2.7 -4Z`, steel, 1.5) +
  stroke(`M0 -5V${-length + 6}`, "#9fb2c0", 1.1) +
  grip() +
  shape("M-6.4 -5.6Q0 -3 6.4 -5.6L5 -2Q0 -0.4 -5 -2Z", guard, 1.2) +
  `<circle cy="9" r="2.1" fill="${guard}" stroke="${ink}" stroke-width="1.1"/>`;

/**
 * The curve ends at 43, as its `reach` says. The pommel is an open ring made of two unfilled
 * circles, the thinner gold one lying on the ink one so that ink shows on both sides.
 */
const blade = () =>
  shape("M-2.4 -4L-3.6 -28Q-3.6 -38 6 -43Q4.4 -36 5.4 -28Q6 -14 2.6 -4Z", steel, 1.5) +
  patch("M2.4 -5Q5 -16 4.2 -28Q3.8 -34 4.6 -39Q-1.6 -34 -1 -28Q0 -14 2.4 -5Z", "#fff", 0.65) +
  grip() +
  shape("M-5.6 -5.4H6.2L5 -2H-4.6Z", gold, 1.2) +
  `<circle cy="10.4" r="2.9" fill="none" stroke="${ink}" stroke-width="3"/><circle cy="10.4" r="2.9" fill="none" stroke="${gold}" stroke-width="1.4"/>`;

/**
 * Drawn for the right of a shaft; a `side` of -1 mirrors it to the left by a negative horizontal
 * scale. `y` places its middle on the shaft.
 */
const crescent = (side: 1 | -1, y: number) =>
  at(
    0,
    y,
    shape("M2 -9Q8 -12 13 -17Q17 0 12 15Q8 9 2 6.6Q7 -1 2 -9Z", steel, 1.4) +
      patch("M11 -12Q14 0 10.6 11Q12.4 0 9 -9Z", "#fff", 0.8),
    0,
    [side, 1],
  );

/**
 * The Record type makes the compiler ask for an entry for each weapon name. Within a drawing the
 * strings are painted in order, so a shaft comes before the head and trimmings that cover its end.
 */
export const weapons: Record<WeaponName, Weapon> = {
  sword: { hold: "oneHand", reach: [42, 14], draw: (look) => sword(42, look.trim) + tassel(10, look.trim) },
  twinSwords: {
    hold: "twin",
    reach: [36, 12],
    draw: (look) => sword(36, look.trim),
    // Has the same length as the main sword; `reach` describes both, so change them together.
    other: (look) => sword(36, look.trim),
  },
  blade: { hold: "oneHand", reach: [43, 14], draw: blade },
  glaive: {
    hold: "sweep",
    reach: [62, 34],
    // The ring and the tassel sit at the joint at -34 to -36, hiding the flat end of the shaft
    // under the blade.
    draw: () =>
      shaft(-34, 31) +
      ring(-36) +
      shape("M-2.4 -36L-4.6 -44L-1.6 -46Q-4 -60 9 -68Q7 -60 11.6 -54Q14.6 -46 7 -40L2.6 -36Z", steel, 1.6) +
      patch("M8 -64Q5.4 -58 9.4 -53Q12 -47 6 -41.4Q8.6 -48 5.6 -53Q3.4 -59 8 -64Z", "#fff", 0.75) +
      tassel(-34, "#d2382c"),
    trail: "#b9f2c8",
  },
  spear: {
    hold: "pole",
    reach: [64, 44],
    // The head starts at -46, exactly where the shaft ends; moving one means moving the other and
    // the tassel.
    draw: (look) =>
      shaft(-46, 31, "#a8322a") +
      shape("M-2.2 -46L-4.4 -52L0 -66L4.4 -52L2.2 -46Z", steel, 1.5) +
      patch("M0 -63L3 -52L0 -47Z", "#fff", 0.7) +
      tassel(-46, look.trim),
  },
  serpentSpear: {
    hold: "pole",
    reach: [66, 40],
    // Shaft, head and tassel meet at -42. Its colours are fixed, so this weapon ignores the look.
    draw: () =>
      shaft(-42, 31, "#3c3440") +
      shape("M-2.4 -42Q-7 -48 -1.8 -52Q-6 -58 -0.6 -61L0.6 -69Q6 -62 2.6 -57Q7 -52 3 -48Q5 -45 2.4 -42Z", steel, 1.5) +
      tassel(-42, "#3b9c6a"),
    trail: "#d6c4ff",
  },
  halberd: {
    hold: "sweep",
    reach: [66, 34],
    // Both crescents hang at -44, one mirrored, just below the spike; the tassel is lower, at -32,
    // to stay clear of their middle.
    draw: (look) =>
      shaft(-46, 31, "#8a2c24") +
      shape("M-2.4 -48L-4 -54L0 -70L4 -54L2.4 -48Z", steel, 1.5) +
      crescent(1, -44) +
      crescent(-1, -44) +
      tassel(-32, look.trim),
    trail: "#ffc9a6",
  },
  twinHalberds: {
    hold: "twin",
    reach: [38, 16],
    // A single crescent shrunk to 0.72 suits the short shaft: its upper horn ends near -34, below
    // the spike's tip at -40.
    draw: () =>
      shaft(-26, 9, "#4a3a34") + shape("M-2 -27L0 -40L2 -27Z", steel, 1.3) + at(0, -22, crescent(1, 0), 0, 0.72),
    // Repeats the drawing of the main hand, so a change to one has to be made in both to keep the
    // pair alike.
    other: () =>
      shaft(-26, 9, "#4a3a34") + shape("M-2 -27L0 -40L2 -27Z", steel, 1.3) + at(0, -22, crescent(1, 0), 0, 0.72),
  },
  axe: {
    hold: "heavy",
    reach: [48, 24],
    // The cutting edge faces right and the small back piece left, so the drawing is not
    // symmetrical and turning it over would show.
    draw: () =>
      shaft(-44, 16) +
      shape("M0 -45Q8 -46 16 -53Q22 -38 15 -23Q9 -30 0 -30Z", steel, 1.6) +
      patch("M15.4 -49Q19 -38 14.4 -27Q16 -38 12.4 -46Z", "#fff", 0.8) +
      shape("M0 -43L-7 -40L-7 -35L0 -32Z", "#9aa6ae", 1.3) +
      ring(-28),
  },
  hammer: {
    hold: "heavy",
    reach: [46, 26],
    // The bands across the head take the bearer's trim colour and are painted last, over the
    // highlight.
    draw: (look) =>
      shaft(-34, 14, "#4a3a34") +
      shape("M-11 -50Q0 -54 11 -50L13 -34Q0 -29 -13 -34Z", "#8c8f98", 1.7) +
      patch("M3 -51Q9 -50 10 -48L11.4 -35.6Q6 -33.6 3 -33.2Z", "#fff", 0.35) +
      stroke("M-11.6 -45Q0 -41 11.6 -45M-12.4 -38Q0 -33.6 12.4 -38", look.trim, 1.8),
    trail: "#ffe0a0",
  },
  bow: {
    hold: "bow",
    reach: [0, 0],
    // The main hand stays empty because the bow is in the other one. The reach of 0 belongs to
    // this: it sends the glow to that hand.
    draw: () => "",
    // The same curve twice, ink at 5.4 under trim at 3, leaves an outline of 1.2. The string is
    // not part of this drawing.
    other: (look) =>
      stroke("M-4 -27Q-1 -24 1 -17Q6 -8 5 0Q6 8 1 17Q-1 24 -4 27", ink, 5.4) +
      stroke("M-4 -27Q-1 -24 1 -17Q6 -8 5 0Q6 8 1 17Q-1 24 -4 27", look.trim, 3) +
      stroke("M4.8 -4V4", "#5a2c1c", 3.4),
  },
  fan: {
    hold: "fan",
    reach: [24, 8],
    draw: () => {
      // Six feathers turned about one point 5 above the hand, mirrored left and right. They are
      // painted first so that the handle and the gold cap cover their roots.
      const feathers = [-48, -29, -10, 10, 29, 48].map((turn) =>
        at(0, -5, shape("M-2 0Q-6 -13 0 -21Q6 -13 2 0Z", "#f8f4ea", 1.3) + stroke("M0 -3V-15", "#c9bfae", 0.9), turn),
      );
      return (
        feathers.join("") +
        shape("M-1.6 -6H1.6V8H-1.6Z", wood, 1.1) +
        shape("M-4 -7Q0 -11 4 -7L2.6 -3H-2.6Z", gold, 1.1)
      );
    },
    trail: "#bff3ff",
  },
  staff: {
    hold: "fan",
    reach: [46, 30],
    // The orb in the crook takes the trim colour; its centre at (1, -45) follows the curl of the
    // wood and must move with it.
    draw: (look) =>
      shaft(-36, 26) +
      shape(
        "M0 -35Q-9 -38 -8 -46Q-6 -53 1 -52Q8 -51 7 -45Q5 -41 2 -43Q4 -47 0 -47.6Q-4 -47 -3.6 -43Q-3 -39 2.4 -36Z",
        wood,
        1.4,
      ) +
      `<circle cx="1" cy="-45" r="3.4" fill="${look.trim}" stroke="${ink}" stroke-width="1.1"/><circle cx="2" cy="-46" r="1.1" fill="#fff"/>`,
    trail: "#d9ffb0",
  },
  scroll: {
    hold: "fan",
    reach: [12, 4],
    // The rollers at both ends are painted last, over the edges of the paper.
    draw: (look) =>
      shape("M-4.4 -13H4.4V9H-4.4Z", "#f3e4bd", 1.4) +
      stroke("M-2 -9V5M1.6 -9V5", "#a8895a", 1) +
      shape("M-5.6 -15.4H5.6V-12H-5.6ZM-5.6 8H5.6V11.4H-5.6Z", look.trim, 1.2),
    trail: "#fff0b8",
  },
  zither: {
    hold: "play",
    reach: [0, 0],
    draw: () => "",
    // Lies across the hand instead of standing upright, and is drawn for the other hand as the bow
    // is.
    other: (look) =>
      shape("M-20 -5Q-22 0 -19 5L21 3.6Q24 0 21 -3.4Z", "#8a4526", 1.6) +
      stroke("M-17 -2.4L20 -1.4M-17 0L20 0.2M-17 2.4L20 1.8", "#f3e4bd", 0.8) +
      shape("M14 -4.4L16.6 -4.2L16.6 4L14 4.2Z", look.trim, 1),
  },
  whip: {
    hold: "oneHand",
    reach: [40, 12],
    draw: () => {
      // Links start 6 apart and are 5 high, which leaves a gap of 1 between them; the top one
      // begins at -33, where the spike takes over.
      const links = [-9, -15, -21, -27, -33].map((y) => shape(`M-3 ${y}H3L2.4 ${y + 5}H-2.4Z`, "#a9b0b8", 1.2));
      return grip() + links.join("") + shape("M-2.4 -33L0 -41L2.4 -33Z", steel, 1.2) + ring(-5.4);
    },
  },
  fists: {
    hold: "fists",
    reach: [10, 2],
    draw: () => shape("M-5 -4.4H5V2.6H-5Z", gold, 1.3),
    // The same piece as in the main hand, so that both fists match.
    other: () => shape("M-5 -4.4H5V2.6H-5Z", gold, 1.3),
  },
};
