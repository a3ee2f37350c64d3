// Small things for emblems. Each is a drawing of about 60 x 60 around (0, 0).
import {
  at,
  box,
  colours,
  darker,
  dot,
  fill,
  lighter,
  line,
  mirrored,
  oval,
  pole,
  solid,
  sparkle,
  times,
  writing,
} from "./paint.ts";

const { red, lacquer, gold, wood, darkWood, steel, cloth, bronze, jade, blue, iron, ink } = colours;

/**
 * The dark face and the cheek pieces come before the steel bowl, whose lower edge then covers
 * their tops. Only the right half of each paired piece is written; `mirrored` adds the left.
 */
export const helmet = `${solid("M0-20Q-8-38 10-38 26-37 27-18 18-30 4-20Z", red)}
  ${mirrored(solid("M8 0H21Q22 16 30 25 18 31 9 24Z", red) + line("M11 10h11M11 17h14M16 4v21", gold, 1.2))}${fill("M-9 0H9V22Q0 26-9 22Z", ink)}
  ${solid("M-21 3Q-22-21 0-21T21 3Z", steel, "ball")}${mirrored(solid("M18 4Q32-2 31-17 25-8 18-7Z", gold))}
  ${solid("M-22-3Q-8-1 0-9 8-1 22-3V4Q8 4 0 10-8 4-22 4Z", gold, "down")}${box(-3, -26, 6, 8, gold, "round")}${oval(0, 0, 3.6, 3.6, red)}`;

/**
 * The neck is painted before the bag, which hides its lower edge. The disc and its writing share
 * the centre (0, 10) and have to move together.
 */
export const pouch = `${solid("M-10-13L-18-27Q-8-23-5-28 0-23 6-28 9-23 18-27L10-13Z", "#d9953c")}${solid("M-10-14Q-32 2-27 17-23 28 0 28T27 17Q32 2 10-14Z", "#d9953c", "ball")}
  ${oval(0, 10, 12, 12, red)}${writing("宝", 0, 10, 18, "#ffe9b8")}${pole("M-12-14H12M9-13Q22-12 24-2", red, 3)}${oval(24, 0, 4, 4, jade)}${solid("M22 4h4l3 13h-9Z", red)}`;

/**
 * The lid sticks out 3 on either side of the box, and the ribbon is painted over both. The bow
 * loops start at x = 0, so the two mirrored halves meet there, and the knot covers the join.
 */
export const gift = (colour = red): string =>
  `${box(-22, -2, 44, 27, colour)}${box(-25, -12, 50, 11, lighter(colour, 0.12), "down")}${box(-5, -12, 10, 37, gold, "round")}
  ${mirrored(solid("M0-13Q-8-32-20-26-27-15 0-13Z", gold) + fill("M-4-15Q-10-26-17-23-18-17-4-15Z", darker(gold, 0.5)) + line("M10 19v-13h8v8h-4", gold, 1.3))}${oval(0, -13, 5, 4.5, gold)}`;

/** A scroll held open by its two rods. */
export const scroll = (content: string): string =>
  `${solid("M-24-19Q0-15 24-19V19Q0 23-24 19Z", cloth)}${content}${mirrored(box(22, -27, 4, 54, gold, "round") + box(20, -22, 8, 44, red, "round"))}`;

/**
 * `scroll` paints its content after the cloth but before the rods, which begin 20 from the middle.
 * The map therefore keeps within 19 on both sides, or the rods would cover it.
 */
export const chart = scroll(
  `${fill("M-18 2l7-13 5 7 4-5 6 11Z", jade)}${line("M-18 13q10-7 18-2t18-5", blue, 2.6)}${line("M9 3v-16", ink, 1.4)}${fill("M9-14l10 4-10 5Z", red)}`,
);

/**
 * The label reaches from -16 to 6 across and from -20 to 10 down, so its middle is (-5, -5), where
 * the character is centred. If the label changes, that point must change with it.
 */
export const book = (character: string, cover = blue): string =>
  at(
    0,
    0,
    `${box(-17, -23, 40, 50, cloth)}${box(-21, -26, 40, 50, cover)}${line("M12-26v50M12-18h7M12-6h7M12 6h7M12 17h7", cloth, 1.2)}${box(-16, -20, 22, 30, cloth)}${writing(character, -5, -5, 21, ink)}`,
    1,
    -8,
  );

/**
 * The flap comes to a point at (0, 4) and the seal at (0, 3) is painted over it. The two lower
 * folds stop at about the edge of the flap instead of crossing it.
 */
export const letter = at(
  0,
  0,
  `${box(-26, -18, 52, 36, cloth)}${line("M-26-18L0 4 26-18M-26 18l18-20M26 18L8-2", darker(cloth), 1.2)}${oval(0, 3, 9, 9, red)}${writing("信", 0, 3, 13, cloth)}`,
  1,
  -8,
);

/** A tablet of command. */
export const tally = (character: string, colour = lacquer): string =>
  at(
    0,
    0,
    `${solid("M0-31L19-20 16 28H-16L-19-20Z", gold)}${solid("M0-25L14-17 12 23H-12L-14-17Z", colour)}${writing(character, 0, 2, 25, "#ffe9b8")}${line("M0-27q20-8 24 12", red, 2)}${solid("M22-16h4l3 20h-9Z", red)}`,
    1,
    8,
  );

/**
 * The hole is a dark square painted on the gold, not an opening. One mark above it is turned by 0,
 * 90, 180 and 270 degrees to fill the four sides.
 */
export const coin = `${oval(0, 0, 22, 22, gold)}${line("M-17.500 0a17.500 17.500 0 1 0 0-.1", darker(gold), 1.2)}${box(-6, -6, 12, 12, darkWood)}${times(4, (i) => at(0, 0, line("M-3-13h6M-2-10h4", darker(gold, 0.5), 1.4), 1, i * 90))}`;

/** A bronze wine cup on three legs: the prize of contests. */
export const goblet = (metal = gold): string =>
  `${mirrored(solid("M5 8h7Q13 20 21 29 9 24 5 8Z", metal) + pole("M7-19v-8", metal, 2) + oval(7, -28, 3.5, 2.5, metal))}${solid("M-3 10h6L0 28Z", darker(metal))}${pole("M13-8q13 1 9 11l-9 2", metal, 2.5)}
  ${solid("M-30-24Q0-13 27-25 14-14 13-6V6Q0 20-13 6V-6Q-16-14-30-24Z", metal, "round")}${line("M-12-5H12M-12 4H12M-8 2v-4h5M8 2v-4H3", darker(metal, 0.55), 1.3)}${sparkle(-19, -2, 6)}`;

/**
 * Drawn upright with the origin near the middle of the shaft, since `halberds` turns it about that
 * point.
 */
const halberd = `${pole("M0 38V-16", red, 3.4)}${solid("M0-43l5 15-5 13-5-13Z", steel)}${solid("M2-21h7q0-8 8-14-4 17 0 33-8-6-8-14H2Z", steel)}${oval(0, -12, 4.5, 3, gold)}${oval(0, 38, 3, 3, gold)}`;
/**
 * The turned halberd leans right and its mirror image leans left, so they cross. Scaled by 0.92
 * and turned by 38 degrees, the tip at -43 lands near (24, -28), which keeps the pair inside the
 * emblem.
 */
export const halberds = mirrored(at(0, 3, halberd, 0.92, 38));

/**
 * The blade ends at 14 and the grip starts at 18. The guard is painted after both to hide the gap.
 * The iron tint covers just the right half of the blade, which gives it a ridge.
 */
const sword = `${solid("M0-40l5 8V14H-5V-32Z", steel)}${fill("M0-39l4.500 7V14H0Z", iron, 0.5)}${box(-2.5, 18, 5, 15, red, "round")}${solid("M-11 11Q0 16 11 11L8 19H-8Z", gold)}${oval(0, 35, 4, 4, gold)}`;
export const swords = mirrored(at(0, 0, sword, 0.92, 42));

/**
 * The same outline is drawn twice, gold and then a smaller red one, which leaves a gold rim about
 * 5 wide.
 */
export const shield = `${solid("M0-28Q10-20 23-22 26 16 0 30-26 16-23-22-10-20 0-28Z", gold)}${solid("M0-22Q9-16 18-17 19 12 0 24-19 12-18-17-9-16 0-22Z", red)}${writing("战", 0, -1, 28, "#ffe9b8")}`;

/**
 * Three strings of four beads hang at x = 27, 20 and 13 and are mirrored to the left. `k % 3`
 * stays within the three colours, so the fourth bead is cloth again.
 */
export const crown = `${solid("M-15-12H15L19 22Q0 28-19 22Z", gold, "round")}${pole("M-28 12H28", jade, 2.5)}${oval(0, 10, 6, 6, red)}${solid("M-22-26H22L30-14H-30Z", lacquer)}${line("M-30-14H30", gold, 2.4)}
  ${mirrored(times(3, (i) => times(4, (k) => oval(27 - i * 7, -10 + k * 5, 2.2, 2.2, [cloth, red, jade][k % 3]!))))}`;

/**
 * The eight marks match the eight sides of the plate, 45 degrees apart. A broken stroke is 3 + 4 +
 * 3 = 10 long, the same as a whole one. The dark half bulges into the lower lobe, so the ink dot
 * belongs above and the light one below.
 */
export const taiji = `${solid("M-12-28H12L28-12V12L12 28H-12L-28 12V-12Z", gold)}${times(8, (i) => at(0, 0, line(i % 2 ? "M-5-24H5M-5-21h3m4 0h3" : "M-5-24h3m4 0h3M-5-21H5", ink, 1.4), 1, i * 45))}
  ${oval(0, 0, 17, 17, "#fff6e4")}${fill("M0-17a17 17 0 0 1 0 34a8.500 8.500 0 0 1 0-17a8.500 8.500 0 0 0 0-17Z", ink)}${dot(0, -8.5, 2.6, ink)}${dot(0, 8.5, 2.6, cloth)}`;

/** A spoon of lodestone on its plate. */
export const compass = `${solid("M-20-16H20L29 18H-29Z", bronze)}${box(-29, 18, 58, 6, darker(bronze))}${oval(0, 1, 19, 13, gold)}${line("M-13 1a13 8 0 1 0 0-.1", darker(gold))}${pole("M0 0Q12-6 20-24", iron, 3.5)}${oval(-3, 1, 9, 6, iron)}`;

/**
 * A sector is about 45 degrees wide, so eight close the circle, and its corners lie 26 from the
 * centre, under the ring. The pointer stays outside the turned group and points straight up.
 */
export const wheel = `${times(8, (i) => at(0, 0, solid("M0 0L-10-24Q0-28 10-24Z", [red, cloth, jade, cloth][i % 4]!), 1, i * 45))}${pole("M-26 0a26 26 0 1 0 0-.1", gold, 3.4)}${solid("M0-20L6 0H-6Z", gold)}${oval(0, 0, 6, 6, gold)}`;

export const calendar = (character: string): string =>
  `${box(-21, -22, 42, 48, "#fff4dc")}${box(-23, -24, 46, 13, red, "down")}${mirrored(pole("M11-29v9", gold, 3))}${writing(character, 0, 7, 31, lacquer)}`;

/**
 * The shading darkens one side of each ray. It turns by steps of 72 degrees about (0, 1), which is
 * closer to the middle of the star than (0, 0).
 */
export const star = `${solid("M0-28L8-10 28-8 13 6 17 26 0 16-17 26-13 6-28-8-8-10Z", "#ffd04a")}${times(5, (i) => at(0, 1, fill("M0 0V-28L8-11Z", "#b86a14", 0.45), 1, i * 72))}${sparkle(20, -20, 7)}`;

/**
 * The pans are mirrored but the weights are not, because they differ in colour. Their lower edge
 * is at 2 + 4 = 6, just on the rim of the pan.
 */
export const scales = `${pole("M0-26V22", gold, 3.4)}${solid("M-13 27Q0 14 13 27Z", gold)}${mirrored(line("M20-17L11 6M20-17L29 6", cloth) + solid("M9 6H31Q20 19 9 6Z", gold))}${pole("M-22-17Q0-23 22-17", red, 3)}${oval(-20, 2, 5, 4, jade)}${oval(20, 2, 5, 4, steel)}`;

/**
 * The feathers go from the outermost pairs to the middle one, which ends on top with even overlaps
 * on both sides. The list needs one angle for each feather: a missing one would fall back to a
 * turn of 0.
 */
export const fan = at(
  0,
  14,
  `${times(7, (i) => at(0, 0, solid("M0 0Q-12-28 0-44 12-28 0 0Z", "#fff8ec") + line("M0 0V-38", iron, 0.7), 1, [-54, 54, -36, 36, -18, 18, 0][i]))}${pole("M0 0V16", darkWood, 4)}${oval(0, -2, 8, 7, gold)}${oval(0, -2, 3.5, 3.5, jade)}`,
  1,
  12,
);

export const speech = `${solid("M-16-20H16Q27-20 27-8V4Q27 16 16 16H-2L-17 27-14 16Q-27 16-27 4V-8Q-27-20-16-20Z", "#fff4dc")}${times(3, (i) => dot(-12 + i * 12, -2, 3.6, lacquer))}`;

/**
 * The knot of hair goes behind the head and the fringe over it, so the order of the ovals matters.
 */
const friend = (robe: string): string =>
  `${solid("M-17 26Q-18 3 0 3T17 26Z", robe)}${line("M-6 4L3 16M6 4L-3 18", cloth, 2.4)}${oval(0, -21, 5, 5, "#3a2c28")}${oval(0, -7, 11, 12, "#f8d0a4")}${solid("M-11-7Q-12-20 0-20T11-7Q4-15 0-13-4-15-11-7Z", "#3a2c28")}${mirrored(dot(4, -5, 1.3, ink))}`;
/**
 * The smaller figure, set to the right and slightly higher, is painted first so that the other
 * stands in front.
 */
export const friends = at(12, -2, friend(jade), 0.92) + at(-10, 1, friend(red));

/**
 * The left tip reaches x = 6 and the right notch begins at 15, so the two do not touch. Without
 * `join` the array would put a comma into the markup.
 */
export const arrows = [-22, 0].map((x) => solid(`M${x} -20h10l18 20-18 20h-10l15-20Z`, "#ffd04a", "down")).join("");
/**
 * One outline instead of two crossed boxes, whose edges would show in the middle.
 */
export const plus = solid("M-6-20H6V-6H20V6H6V20H-6V6H-20V-6H-6Z", "#ffd04a", "down");

/**
 * Only the tool is turned; the gold and the sparkle keep their place and lie on top of it.
 */
export const pick =
  at(0, 0, `${pole("M0 30V-22", wood, 4.5)}${solid("M-28-12Q0-38 28-12 0-24-28-12Z", steel)}`, 1, 35) +
  oval(15, 20, 10, 7, gold) +
  sparkle(20, 12, 6);

/**
 * The pole comes after the cloth and covers its straight edge at x = -20.
 */
export const pennant = (character: string, colour = red): string =>
  `${solid("M-20-25Q0-30 12-24T31-24l-5 7 6 6-6 6 6 6-6 6 5 8Q16 21 4 15T-20 16Z", gold)}${solid("M-20-21Q0-26 10-21T23-19V12Q14 15 4 11T-20 12Z", colour)}${writing(character, 2, -5, 30, "#fff0c8")}
  ${pole("M-22 30V-26", wood, 3.4)}${solid("M-22-38l4 9-4 4-4-4Z", steel)}`;
