// Pills, stones, vessels and other things of worth.
import { type Material, mark, thing } from "../icons.ts";
import { spiral } from "../style.ts";
import {
  at,
  ball,
  beastMask,
  blue,
  both,
  box,
  bronze,
  cloud,
  flat,
  type Good,
  glow,
  gold,
  groove,
  ink,
  iron,
  ivory,
  jade,
  line,
  oval,
  placed,
  purple,
  red,
  rod,
  silver,
  solid,
  sparkle,
  tassel,
  times,
  wood,
  written,
} from "./paint.ts";

/**
 * The foot is at the origin and the tip 72 units up, so (x, y) places the foot and turn swings the
 * tip: at y 82 and scale 1.08 it reaches about y 4.
 */
const crystal = (x: number, y: number, scale: number, turn: number, tone: Material): string =>
  at(
    x,
    y,
    solid(
      "M0 -72L15 -54L12 0H-12L-15 -54Z",
      tone,
      flat("M0 -72L-15 -54L-12 0H-4L-5 -50Z", tone[0], 0.65) +
        flat("M0 -72L15 -54L12 0H6L7 -50Z", tone[2], 0.7) +
        line("M-15 -54L-5 -50L7 -50L15 -54M0 -72L-5 -50L-4 0", "#fff", 0.9, 0.8),
      1,
    ),
    scale,
    turn,
  );

/**
 * The jade bowl follows the ball: its rim dips to y 72.5 in the middle, just under the ball's
 * lowest point at 42 + 30 = 72.
 */
const pill = (tone: Material): string =>
  glow(50, 42, 44, tone[1], 0.7) +
  solid("M32 84H68L73 94H27Z", gold, "", 1.5) +
  solid(oval(50, 66, 40, 9), wood, "", 1) +
  ball(50, 42, 30, tone) +
  line("M21 48Q50 66 79 36M23 54Q52 71 80 43", gold[1], 1.6) +
  cloud(55, 38, gold[0], 1.5) +
  solid(
    "M9 65Q50 80 91 65Q84 87 50 88Q16 87 9 65Z",
    jade,
    groove("M26 72q2 8 8 13M42 75v12M58 75v12M74 72q-2 8 -8 13", jade),
  ) +
  rod("M9 65Q50 80 91 65", 2, gold) +
  sparkle(82, 18, 9) +
  sparkle(15, 32, 5);

/**
 * The eight spirals sit at radius 22, halfway between the grooves at 14 and 30; middle goes over
 * the ring but under the gold ball.
 */
const disc = (tone: Material, middle: string): string =>
  rod("M50 3V16", 3, red) +
  both(tassel(43, 73, 0.92, 22)) +
  tassel(50, 73, 0.95) +
  solid(
    oval(50, 44, 35) + oval(50, 44, 10),
    tone,
    groove(oval(50, 44, 30) + oval(50, 44, 14), tone) +
      times(8, (i) => at(50, 44, groove(spiral(0, -22, 4.6, 1.3), tone, 1.2), 1, i * 45)),
    4,
  ) +
  middle +
  ball(50, 10, 4.5, gold) +
  sparkle(25, 22, 8);

/** The outlines of the six rune slots. */
const stones = [
  oval(50, 50, 43),
  box(10, 10, 80, 80, 12),
  "M50 3L91 26V74L50 97L9 74V26Z",
  "M50 2Q80 18 98 50Q80 82 50 98Q20 82 2 50Q20 18 50 2Z",
  "M50 4L96 38L79 93H21L4 38Z",
  "M32 6H68L94 32V68L68 94H32L6 68V32Z",
];

/**
 * Painters that need no detail leave out the second parameter, which Good allows; rune and halo
 * read it. In halo the ball of radius 37 follows the twelve points, hiding their feet at radius
 * 36.
 */
export const treasures = {
  pill,
  "bound-pill": (tone) =>
    pill(tone) +
    rod("M12 22V16a7 7 0 0 1 14 0v6", 2.4, silver) +
    solid(box(7, 20, 24, 17, 3), bronze, flat(box(17.5, 25, 3, 8, 1), ink[2]), 2),
  // The upright stone follows the leaning pair to stand before them, and the rock follows all
  // three to hide their flat feet.
  crystals: (tone) =>
    glow(50, 48, 46, tone[1], 0.6) +
    crystal(38, 84, 0.75, -32, tone) +
    crystal(62, 84, 0.8, 30, tone) +
    crystal(49, 82, 1.08, 2, tone) +
    solid(
      "M14 88L22 76L36 78L48 72L62 78L76 75L88 88L70 95H30Z",
      iron,
      line("M36 78l4 10l22 -10M40 88l-10 7", iron[3], 1),
    ) +
    sparkle(64, 20, 10),
  // Facets and orange seams reuse corners such as (58, 36) and (52, 66), so moving one means
  // changing it in each path that names it.
  ore: (tone) =>
    solid(
      "M14 44L34 12L66 8L88 36L80 70L44 82L18 70Z",
      tone,
      flat("M34 12L66 8L58 36L30 44L14 44Z", tone[0], 0.5) +
        flat("M58 36L88 36L80 70L52 66Z", tone[2], 0.6) +
        line("M14 44H30L58 36L66 8M58 36L52 66L44 82M30 44L52 66L80 70", "#ff9a3a", 1.8),
      3,
    ) +
    solid("M62 80L76 66L94 74L90 92L70 94Z", tone) +
    solid("M8 82L20 76L30 86L18 94Z", tone, "", 2) +
    sparkle(58, 36, 9),
  "star-stone": (tone) =>
    glow(50, 52, 49, gold[1], 0.6) +
    solid(
      "M22 20L56 7L86 26L92 62L66 91L28 88L8 56Z",
      tone,
      line("M22 20L30 32L8 56M86 26L72 34M66 91L62 76M28 88L34 74", tone[0], 1, 0.6),
      6,
    ) +
    glow(50, 50, 34, "#fff3c4") +
    times(5, (i) =>
      at(
        50,
        52,
        `<path d="M0 0L-8.500 -11.500L0 -32L8.500 -11.500Z" fill="${gold[0]}" stroke="${gold[2]}"/>${flat("M0 0L0 -32L8.500 -11.500Z", gold[1])}`,
        1,
        i * 72,
      ),
    ) +
    sparkle(82, 16, 9),
  "jade-disc": (tone) => disc(tone, ""),
  "yin-yang-disc": (tone) =>
    disc(
      tone,
      solid(
        oval(50, 44, 19),
        ivory,
        flat("M50 25a19 19 0 0 1 0 38a9.500 9.500 0 0 1 0 -19a9.500 9.500 0 0 0 0 -19Z", ink[2]) +
          flat(oval(50, 34.5, 3), ink[2]) +
          flat(oval(50, 53.5, 3), "#fff"),
        1,
      ) + rod(oval(50, 44, 19), 1.6, gold),
    ),
  // The gold collar, y 12 to 17, covers the joint where the stopper overlaps the body. The glow is
  // outside placed and does not follow the tilt.
  gourd: (tone) =>
    glow(68, 18, 20, purple[1]) +
    placed(
      48,
      53,
      solid(box(44, 4, 12, 12), wood, "", 2) +
        solid(
          "M43 14H57C72 20 71 38 61 44C90 54 86 95 50 95S10 54 39 44C29 38 28 20 43 14Z",
          tone,
          flat(oval(34, 62, 4, 8), "#fff", 0.6) + flat(oval(42, 25, 2.5, 5), "#fff", 0.6),
          6,
        ) +
        solid(box(40, 12, 20, 5), gold, "", 1) +
        solid(oval(52, 71, 16), ivory, "", 1.5) +
        written("魂", 52, 71, 23, purple[2]) +
        rod("M38 44Q50 49 62 44Q80 38 86 48", 3, red) +
        tassel(86, 46, 1, -16),
      0.98,
      14,
    ),
  // Remainders scatter the specks the same way on each call: speck 0 lands at (24, 30), 1 at (61,
  // 47), 2 at (46, 38). The heap follows the ivory rod to bury its lower end.
  powder: (tone) =>
    glow(50, 42, 40, tone[1], 0.7) +
    rod("M60 48L84 12", 8, ivory) +
    solid(
      "M14 56Q30 46 40 28Q48 18 56 28Q68 48 86 56Z",
      tone,
      times(22, (i) => flat(oval(24 + ((i * 37) % 52), 30 + ((i * 17) % 26), 1), "#fff", 0.8)),
    ) +
    solid("M34 84H66L70 94H30Z", bronze) +
    solid(
      "M8 54Q50 64 92 54Q88 86 50 88Q12 86 8 54Z",
      bronze,
      groove("M14 68Q50 78 86 68", bronze) + cloud(50, 80, gold[0], 0.7),
      5,
    ) +
    rod("M8 54Q50 64 92 54", 3, gold) +
    sparkle(26, 24, 9) +
    sparkle(54, 10, 6),
  // The clouds come after the ball and cover its lower edge at y 43 + 31 = 74, so the pearl seems
  // to rest in them.
  pearl: (tone) =>
    glow(50, 44, 48, tone[1]) +
    ball(50, 43, 31, tone) +
    line(spiral(52, 45, 20, 1.8), "#fff", 2.4, 0.7) +
    glow(52, 45, 16, "#fff") +
    solid(
      "M14 88C0 86 4 68 18 72C18 58 38 58 40 70C48 62 62 66 62 74C70 60 88 64 86 74C100 74 98 90 84 89Q50 96 14 88Z",
      ivory,
      groove(spiral(29, 76, 7, 1.3) + spiral(74, 79, 6, 1.3) + spiral(51, 81, 6, 1.3), ivory),
    ) +
    sparkle(82, 16, 9),
  // i % 2 picks the column and Math.floor(i / 2) the row. The first row moves 12 to the right
  // because the cloth is wider above y 54: cloud 0 lands at (38, 34), cloud 2 at (26, 54).
  brocade: (tone) =>
    placed(
      50,
      50,
      solid("M10 56H78V86H10Z", blue, cloud(60, 76, gold[0])) +
        solid(oval(80, 71, 9, 15), blue, line(spiral(80, 71, 7, 2), blue[3])) +
        solid(
          "M14 20H80V54H62Q56 72 62 92Q40 84 14 92Q6 70 14 54Q4 36 14 20Z",
          tone,
          times(6, (i) =>
            cloud(26 + (i % 2) * 22 + (i < 2 ? 12 : 0), 34 + Math.floor(i / 2) * 20 + (i % 2) * 4, gold[0], 0.9),
          ) +
            line("M12 86Q40 78 62 86", gold[1], 3) +
            line("M14 27H78", tone[0], 3, 0.5),
          4,
        ) +
        solid(oval(81, 37, 11, 17), tone, line(spiral(81, 37, 9, 2.2), gold[1], 1.5), 1),
      1,
      -8,
    ),
  // The gold rim retraces the bell's lower curve, so the two must change together. The ball's top,
  // y 77, is just below that curve's peak at 76.
  bell: (tone) =>
    rod("M50 20C34 2 66 2 50 20", 3.4, red) +
    ball(50, 85, 8, gold) +
    solid(
      "M36 20H64Q74 24 75 50Q76 70 88 84Q50 68 12 84Q24 70 25 50Q26 24 36 20Z",
      tone,
      groove("M26 34H74M22 66Q50 58 78 66", tone) + both(times(3, (i) => ball(32, 41 + i * 8, 2.2, gold))),
      6,
    ) +
    rod("M12 84Q50 68 88 84", 3.4, gold) +
    solid(box(36, 16, 28, 7), gold, "", 1) +
    beastMask(50, 48, 0.9),
  // The eight marks join the two grooves in one path, the first starting at x 13 and the last at
  // 83. Legs and handles come first so that the bowl covers their joints.
  cauldron: (tone) =>
    both(rod("M22 32L19 10H35L36 32", 5, tone) + solid("M22 62L40 72L31 94H19Q26 80 22 62Z", tone)) +
    solid("M44 70H56L55 88H45Z", tone) +
    solid(
      "M14 34H86C94 62 76 78 50 78S6 62 14 34Z",
      tone,
      groove(`M10 42H90M10 56H90${times(8, (i) => `M${13 + i * 10} 53v-8h7v5h-3`)}`, tone, 1.2),
      6,
    ) +
    solid(box(8, 28, 84, 8, 3), gold, "", 1.5) +
    beastMask(50, 56, 1.15),
  // The gold mouth is fitted over the edge from (62, 14) to (94, 32): its centre (78, 23) is the
  // midpoint, and the turn of 30 matches that edge's slope of about 29 degrees.
  horn: (tone) =>
    rod("M26 60Q34 96 74 60", 2.2, red) +
    solid(
      "M5 28C22 56 52 50 62 14L94 32C80 84 14 88 5 28Z",
      ivory,
      line("M22 44L14 58M56 34L84 54", tone[1], 8) +
        line("M40 46L42 76", gold[1], 4) +
        line("M53 39L80 59M59 28L88 48", gold[1], 2),
      5,
    ) +
    at(78, 23, solid(oval(0, 0, 20, 9), gold, flat(oval(0, 0, 15, 5.5), ink[2]), 1), 1, 30) +
    tassel(44, 76, 0.8),
  /** Its detail is the slot, 1 to 6, and the icon of the set: "3-flame". */
  rune: (tone, detail) => {
    // One digit gives the slot, so "3-flame" takes stones[2] and slice(2) leaves "flame". A slot
    // outside 1 to 6 yields undefined, which the ! does not catch. The outline is painted in full,
    // at 0.85 and at 0.77, each smaller one leaving a border of the last. The dark icon precedes
    // the light one, slightly offset, as its shadow.
    const shape = stones[Number(detail[0]) - 1]!;
    return (
      solid(
        shape,
        iron,
        times(12, (i) => at(50, 50, groove("M0 -36V-52", iron, 1), 1, i * 30 + 15)),
        4,
      ) +
      placed(50, 50, solid(shape, gold, "", 1), 0.85) +
      placed(
        50,
        50,
        solid(shape, tone, glow(50, 56, 44, tone[0], 0.5) + flat("M0 0H100L0 62Z", "#fff", 0.16), 6),
        0.77,
      ) +
      mark(detail.slice(2), 26.5, 28.5, 49, tone[3]) +
      mark(detail.slice(2), 25.5, 27, 49, "#fffbe6") +
      sparkle(27, 26, 7)
    );
  },
  /** A spirit in a ring of light; its detail names the icon. */
  halo: (tone, icon) =>
    times(12, (i) => at(50, 50, solid("M-8 -36Q-6 -45 4 -49Q2 -42 8 -36Z", tone, "", 1), 1, i * 30)) +
    ball(50, 50, 37, [tone[1], tone[2], tone[3], tone[3]]) +
    glow(50, 52, 36, tone[1], 0.9) +
    rod(oval(50, 50, 37), 2.4, gold) +
    thing(icon, 21, 21, 58, "ivory", "spirit") +
    sparkle(78, 22, 8),
  // The strings close up from 4.5 apart on the left to 3 on the right, and both ends lie on the
  // gold bars: string 4 runs from y 59 to 56.
  zither: (tone) =>
    placed(
      50,
      50,
      tassel(6, 58, 1, 34) +
        solid("M-2 38Q40 32 102 41V59Q40 68 -2 62Z", tone, "", 4) +
        solid(box(6, 36, 5, 28), gold, "", 1) +
        solid(box(92, 40, 4, 20), gold, "", 1) +
        times(5, (i) => line(`M9 ${41 + i * 4.5}L94 ${44 + i * 3}`, ivory[0], 0.9)),
      1.02,
      -36,
    ),
} satisfies Record<string, Good>;
