// Weapons. Most are drawn upright around (0, 0), 124 long, and then laid across the square.
import type { Material } from "../icons.ts";
import {
  at,
  ball,
  beastMask,
  both,
  box,
  cloud,
  flat,
  type Good,
  glow,
  gold,
  groove,
  ink,
  ivory,
  jade,
  leather,
  line,
  orange,
  oval,
  red,
  rod,
  silver,
  solid,
  sparkle,
  straw,
  tassel,
  times,
  wood,
} from "./paint.ts";

/** Slim weapons are widened to fill their tile. */
const across = (body: string, turn = 43, widen = 1.2): string =>
  at(49, 52, `<g transform="scale(${widen} 0.96)">${body}</g>`, 1, turn);

/**
 * Seven wraps, 4 apart, reach 24 below the start, which just fills a grip from 28 to 52. On a
 * shorter one, such as 26 to 46, the clip cuts off the rest; a longer one would stay bare at its
 * foot.
 */
const grip = (from: number, to: number, tone: Material): string =>
  solid(
    box(-4, from, 8, to - from),
    tone,
    times(7, (i) => line(`M-4 ${from + i * 4}l8 3`, tone[3], 0.9)),
    1.5,
  );

/**
 * Smaller numbers are higher up, so a top of -44 gives a longer shaft than 0. The butt stays at y
 * 58 under its gold tip. Heads must be painted after the shaft to cover its upper end.
 */
const shaft = (top: number, tone: Material): string =>
  rod(`M0 ${top}V58`, 5.5, tone) + solid("M-4 52H4L0 64Z", gold, "", 1) + solid(box(-4, 32, 8, 4, 1), gold, "", 1);

/**
 * The tuft hangs below y, and the gold ball is painted last to cover the point where it gathers.
 */
const plume = (y: number): string =>
  at(
    0,
    y,
    solid(
      "M-4 0C-14 6 -12 16 -8 24L-4 17L1 27L5 17L14 22C14 12 12 4 4 0Z",
      red,
      line("M-3 4L-5 16M3 4L6 16", red[2], 0.9),
      2,
    ) + ball(0, 0, 5, gold),
  );

/**
 * The blade stops at y 24 and the grip starts at 28; the guard is painted after both to bridge the
 * gap, and the pommel covers the foot of the grip. The darker half starts at x 0, so the ridge
 * falls on the centre line.
 */
const sword = (blade: Material, fitting: Material, tone: Material): string =>
  solid(
    "M0 -63L9 -48L8 24H-8L-9 -48Z",
    blade,
    flat("M0 -63L9 -48L8 24H0Z", blade[2], 0.45) + line("M0 -58V24", blade[0], 1),
    1,
  ) +
  grip(28, 52, tone) +
  solid("M0 17Q8 24 18 18Q20 30 6 32H-6Q-20 30 -18 18Q-8 24 0 17Z", fitting, "", 2) +
  ball(0, 26, 3.6, tone) +
  ball(0, 54, 5.5, fitting);

/**
 * Weapons are centred on x 0, so the mirror axis has to be given: a point at -27 goes to 27, while
 * the default axis of 50 would send it to 127. The gold socket follows the side arms to cover
 * where they meet the shaft. The result is upright; callers turn and place it.
 */
const halberd = (tone: Material): string =>
  shaft(-30, tone) +
  both(
    rod("M0 -30H-15M0 -16H-15", 3, gold) +
      solid("M-27 -48C-7 -38 -7 -8 -27 2C-19 -14 -19 -32 -27 -48Z", silver, "", 1.5),
    0,
  ) +
  solid("M0 -65L7 -44L3 -32H-3L-7 -44Z", silver, flat("M0 -65L7 -44L3 -32H0Z", silver[2], 0.5), 1) +
  solid(box(-4, -35, 8, 26), gold, "", 1.5) +
  plume(-6);

/**
 * Drawings take the tone alone, so a detail in the picture's name has no effect here. When the
 * groups are joined, a key here replaces the same key in food and gives way to one in armour.
 */
export const arms = {
  "wooden-sword": (tone) => across(sword(tone, wood, leather)),
  // The tassel stays outside across() and has its own place and angle. The pommel, at (0, 54) in
  // the upright drawing, lands near (14, 90), and the tassel hangs from (15, 86). If the weapon's
  // turn or width changes, the tassel must be moved by hand. It is painted first so that the sword
  // lies over it.
  sword: (tone) => tassel(15, 86, 0.95, -78) + across(sword(silver, gold, tone)) + sparkle(72, 22, 8),
  "royal-sword": (tone) =>
    glow(58, 42, 42, tone[1], 0.7) +
    tassel(15, 86, 0.95, -78) +
    across(sword(tone, gold, jade) + times(4, (i) => flat(oval(0, -38 + i * 13, 2), red[1])) + beastMask(0, 25, 0.9)) +
    sparkle(70, 18, 11) +
    sparkle(70, 54, 6),
  "twin-swords": (tone) => across(sword(silver, gold, tone), -43) + across(sword(silver, gold, tone)),
  "ring-blade": (tone) =>
    across(
      solid("M-7 -62Q8 -52 8 -36V24H-6Z", silver, flat("M-8 -62H-1V24H-8Z", silver[2], 0.5), 1) +
        grip(26, 46, tone) +
        solid(box(-10, 22, 21, 5), gold, "", 1) +
        rod(oval(0, 52, 7), 3, gold),
    ) +
    tassel(19, 88, 0.95, -84) +
    sparkle(72, 30, 7),
  // The dark back is drawn past the outline on the left and cut to the blade by solid(), which
  // leaves a silver strip along the cutting edge. The tone shows in the grip and in one thin line
  // on the blade.
  sabre: (tone) =>
    across(
      solid(
        "M-14 -62C14 -50 20 -24 8 24H-6C-3 0 -4 -20 -12 -36L-7 -42Z",
        silver,
        flat("M-16 -62C4 -46 9 -20 2 24H-16Z", ink[1], 0.85) + line("M-3 -36Q3 -14 -1 16", tone[1], 2),
        1,
      ) +
        grip(28, 52, tone) +
        rod(oval(0, 56, 4.5), 2.6, gold) +
        solid(oval(0, 26, 15, 5), gold, "", 1.5) +
        beastMask(0, 20, 0.7),
    ) + sparkle(80, 36, 8),
  // The plume is drawn at 0 and then moved, so that it grows about its own knot: plume(-16) scaled
  // by 1.25 would slip to -20. The knot, 6.25 in radius here, hides the seam at y -20 between
  // shaft and head.
  spear: (tone) =>
    across(
      shaft(-20, tone) +
        solid(
          "M0 -65C4 -52 13 -42 11 -34L3 -20H-3L-11 -34C-13 -42 -4 -52 0 -65Z",
          silver,
          flat("M0 -65L16 -36L3 -20H0Z", silver[2], 0.5),
          1,
        ) +
        at(0, -16, plume(0), 1.25),
    ) + sparkle(72, 16, 7),
  // The side blades already reach 27 from the centre, so this is widened by 1.02 to about 27.5;
  // the usual 1.2 would take them past 32.
  halberd: (tone) => across(halberd(tone), 43, 1.02),
  "twin-halberds": (tone) => at(50, 52, halberd(tone), 0.82, -38) + at(50, 52, halberd(tone), 0.82, 38),
  // The blade reaches down to y 2 over a shaft that starts at 0, and the mask covers the seam. The
  // tone colours the back of the blade as a clipped pattern, leaving the silver edge. The tassel
  // is inside across(), so its -10 is added to the weapon's turn.
  glaive: (tone) =>
    across(
      shaft(0, tone) +
        solid(
          "M-12 -64C18 -56 26 -28 9 2H-5L-6 -18L-16 -26L-6 -30C-4 -42 -6 -54 -12 -64Z",
          silver,
          flat("M-14 -64C8 -50 13 -26 3 2H-18Z", tone[1], 0.9) + line("M0 -44q7 7 1 13t1 13t-2 12", gold[0], 2),
          1,
        ) +
        tassel(-13, -26, 0.8, -10) +
        beastMask(1, 4, 0.7),
      46,
    ) + sparkle(84, 36, 8),
  // The two blades span about 74 between them, so the width is left at 1. The shaft runs up
  // between them to y -44, where the gold spike covers its end. Dark inlay fills the inner part of
  // each blade and leaves a silver cutting edge.
  axe: (tone) =>
    across(
      shaft(-44, tone) +
        both(
          solid(
            "M-4 -34Q-16 -34 -23 -50C-42 -36 -42 -8 -23 6Q-16 -12 -4 -12Z",
            silver,
            flat("M0 -40L-20 -44C-33 -32 -33 -12 -20 0L0 -6Z", ink[1], 0.85) + cloud(-18, -22, tone[1], 0.7),
            1,
          ),
          0,
        ) +
        solid("M0 -60L5 -42H-5Z", gold, "", 1) +
        beastMask(0, -23, 0.95),
      40,
      1,
    ),
  // The tone goes to the head, while the shaft is red whatever the material. The shaft's top at y
  // -10 lies under the head, which reaches from -50 to 0, and the collars cover both ends of the
  // ribs. The studs sit at x -16, 0 and 16.
  hammer: (tone) =>
    across(
      shaft(-10, red) +
        solid("M0 -62L6 -48H-6Z", gold, "", 1) +
        solid(
          oval(0, -25, 28, 25),
          tone,
          line("M0 -50V0M-6 -50Q-26 -25 -6 0M6 -50Q26 -25 6 0", gold[1], 2) + flat(oval(-19, -28, 2.5, 7), "#fff", 0.6),
          6,
        ) +
        solid(box(-11, -53, 22, 6), gold, "", 1) +
        solid(box(-11, -3, 22, 7), gold, "", 1) +
        times(3, (i) => ball(i * 16 - 16, -25, 3.6, gold)),
    ),
  // The glow must precede the pearl, or it would veil it. The three leaves fan out at 210, 176 and
  // 142 degrees. The orange balls are turned by -40 inside a staff turned by 42, so they hang
  // almost straight down in the finished picture.
  staff: (tone) =>
    across(
      rod("M0 60Q-4 30 1 6T-2 -24C-26 -34 -12 -60 6 -54S18 -30 6 -32", 7, wood) +
        glow(1, -42, 20, tone[0]) +
        ball(1, -42, 8, tone) +
        rod("M-4 -14l9 4l-9 4l9 4", 1.8, red) +
        times(3, (i) => at(-4, -20 + i * 4, solid("M0 0Q10 -10 26 0Q12 8 0 0Z", jade, "", 1.5), 1, 210 - i * 34)) +
        at(14, 2, ball(0, 0, 5, orange) + ball(0, 10, 8, orange), 1, -40),
      42,
      1.05,
    ),
  // The order of the list is the order of painting: outer feathers first, the middle one on top.
  // Each step outward turns a feather by 14 degrees and shrinks it by 0.065, so number 4 stands at
  // 56 degrees and 0.74 of full size. The handle and plate follow, to cover the point where all
  // nine meet.
  fan: (tone) =>
    at(
      38,
      66,
      [-4, 4, -3, 3, -2, 2, -1, 1, 0]
        .map((i) =>
          at(
            0,
            0,
            solid(
              "M0 0C-13 -24 -11 -50 0 -64C11 -50 13 -24 0 0Z",
              ["#ffffff", "#f6f0e4", "#b9ae9c", "#40342a"],
              flat("M-12 -66H12V-42L0 -49L-12 -42Z", tone[1], 0.9) + line("M0 0V-56", ivory[2], 0.9),
              2,
            ),
            1 - Math.abs(i) * 0.065,
            i * 14,
          ),
        )
        .join("") +
        rod("M0 0V28", 6, wood) +
        solid("M-15 -10Q0 -22 15 -10Q12 4 0 7Q-12 4 -15 -10Z", gold) +
        ball(0, -6, 5, jade) +
        tassel(0, 26, 0.8, -112),
      1.02,
      32,
    ),
  // The string lies under the stock and the bow over it. String and bolt meet at y 16, beneath the
  // gold block that spans 12 to 22, so the block has to come after both.
  crossbow: (tone) =>
    across(
      line("M-44 -10L0 16L44 -10", ivory[0], 1.5) +
        solid("M-6 -38H6L7 30L10 54H-10L-7 30Z", wood, line("M-9 36h18M-9 46h18", gold[1], 2.4)) +
        rod("M-45 -9Q-38 -12 -30 -22Q0 -40 30 -22Q38 -12 45 -9", 6, tone) +
        rod("M0 16V-46", 2, straw) +
        solid("M0 -61L6 -44H-6Z", silver, "", 1) +
        solid(box(-8, 12, 16, 10), gold, "", 1.5) +
        beastMask(0, -28, 0.65),
      43,
      1.08,
    ),
  // The bow is 112 wide, so it is not widened: its left tip lands near x 5, and at 1.2 it would
  // fall outside the square. The arrow is painted over string and bow, with its feathers mirrored
  // about x 0.
  bow: (tone) =>
    across(
      line("M-54 8L0 34L54 8", ivory[0], 1.5) +
        rod("M-56 4Q-46 12 -38 -6Q-24 -30 0 -18Q24 -30 38 -6Q46 12 56 4", 6, tone) +
        solid(box(-8, -24, 16, 10), gold, "", 1) +
        rod("M0 44V-42", 2.4, straw) +
        solid("M0 -60L7 -40H-7Z", silver, "", 1) +
        both(solid("M-1 26L-8 34V50L-1 42Z", red, "", 1), 0),
      43,
      1,
    ),
  // This one is drawn straight into the square, not through across(), so mirroring uses the
  // default axis of 50. The smaller coloured plate on the gold one leaves the rim, and two studs
  // become four.
  shield: (tone) =>
    solid("M50 3Q62 13 84 11Q78 48 86 80Q66 84 50 97Q34 84 14 80Q22 48 16 11Q38 13 50 3Z", gold) +
    solid(
      "M50 11Q62 19 77 18Q72 48 78 75Q64 78 50 88Q36 78 22 75Q28 48 23 18Q38 19 50 11Z",
      tone,
      groove("M50 10V90", tone) + cloud(50, 76, gold[1], 0.8),
      4,
    ) +
    both(ball(30, 25, 2.4, gold) + ball(30, 69, 2.4, gold)) +
    beastMask(50, 46, 1.65),
} satisfies Record<string, Good>;
