// Food, drink, and a horse to give away.
import type { Material } from "../icons.ts";
import {
  at,
  ball,
  blue,
  bronze,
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
  placed,
  red,
  rod,
  silver,
  solid,
  sparkle,
  straw,
  tassel,
  times,
  wood,
  written,
} from "./paint.ts";

/**
 * The order is the one solid() reads: light, middle, shade, edge.
 */
const dough: Material = ["#ffffff", "#fbf0dc", "#cfb48a", "#4d3620"];

/**
 * Each t mirrors the bend before it, which gives the wisp its S shape. Drawings place this first,
 * so that food standing higher than y 22 covers the lower ends.
 */
const steam = line("M32 22q-6 -6 0 -10t0 -8M68 22q6 -6 0 -10t0 -8", "#fff", 2.6, 0.6);

/**
 * Built once and shared, as it does not depend on the tone. It covers x 3 to 97 and y 48 to 92;
 * food has to be painted after it.
 */
const dish = solid(oval(50, 70, 47, 22), silver, line(oval(50, 69, 41, 17), blue[1], 2.4), 3);

/**
 * (x, y) is the stem, and the leaf swings about it; at a turn of 0 it points right. With a scale
 * of 0.8 and a turn of 190, a leaf at (34, 76) has its tip near (6, 71).
 */
const leaf = (x: number, y: number, scale: number, turn: number): string =>
  at(x, y, solid("M0 0Q14 -14 36 0Q16 12 0 0Z", jade, line("M2 0H30M12 0l5 -5M18 0l5 4", jade[2], 1), 2), scale, turn);

/**
 * (x, y) is close to the middle of the bun. The folds all start at one point, 16 above it, and the
 * red dot is painted afterwards to cover that point.
 */
const bun = (x: number, y: number): string =>
  at(
    x,
    y,
    solid(
      "M0 -19C18 -16 26 4 18 13Q0 20 -18 13C-26 4 -18 -16 0 -19Z",
      dough,
      line("M0 -16q-10 4 -12 12M0 -16q-4 6 -4 13M0 -16q4 6 5 13M0 -16q10 4 13 11", dough[2]),
      4,
    ) + flat(oval(0, -15, 2.6, 2), red[1]),
  );

/**
 * As with the other groups, the keys are the kinds used in picture names and the detail is
 * ignored. Both arms and armour are spread after this group, so a key they share with it would
 * win.
 */
export const food = {
  // The bun at the back comes first, then the two in front, then the basket. Its rim dips from y
  // 60 at the sides to 72 in the middle, which tucks the undersides of the front buns out of
  // sight.
  buns: (tone) =>
    steam +
    solid(oval(50, 60, 44, 14), wood) +
    bun(50, 36) +
    bun(30, 56) +
    bun(70, 56) +
    solid(
      "M6 60Q50 84 94 60V80Q50 106 6 80Z",
      tone,
      groove("M6 67Q50 91 94 67M6 74Q50 98 94 74", tone) + line("M28 68v24M72 68v24", red[2], 2.4),
      3,
    ),
  // The breads are stacked from the bottom up at y 62, 48 and 34, the middle one shifted 5 to the
  // right. The browned patch and seeds have fixed places, at the height of the top bread; on the
  // lower ones they are clipped away or covered. Seeds are scattered by remainders, so every
  // drawing is the same: k = 2 gives (38, 39), and every third seed, from k = 0, is dark.
  flatbread: (tone) =>
    solid("M4 66L44 44L96 62L58 96Z", blue, cloud(60, 86, ivory[0], 0.8)) +
    times(3, (i) =>
      solid(
        oval(48 + (i % 2) * 5, 62 - i * 14, 36, 19),
        tone,
        line(oval(48 + (i % 2) * 5, 60 - i * 14, 26, 12), orange[2], 1.6, 0.6) +
          flat(oval(48, 32, 18, 8), orange[1], 0.6) +
          times(14, (k) => flat(oval(30 + ((k * 23) % 38), 25 + ((k * 7) % 15), 1.4, 0.8), k % 3 ? "#fff" : ink[1])),
        4,
      ),
    ),
  // The bone starts at (60, 40), inside the meat, and is painted before it so that the meat hides
  // that end. The scores are leather-coloured whatever the tone.
  roast: (tone) =>
    dish +
    leaf(34, 76, 0.8, 190) +
    leaf(56, 80, 0.9, -10) +
    rod("M60 40L84 16", 7, ivory) +
    ball(82, 11, 5.5, ivory) +
    ball(89, 18, 5.5, ivory) +
    solid(
      "M62 28L72 39C66 56 62 80 36 80C12 80 6 52 24 40C36 31 52 36 62 28Z",
      tone,
      groove("M26 46q10 6 12 20M38 41q9 5 11 18M50 39q6 4 8 13", leather, 2.4) +
        line("M18 56q1 -8 7 -11", "#fff", 2.4, 0.7),
      6,
    ) +
    ball(74, 68, 5, red),
  // Fins and tail are one path, painted before the body so that it covers their roots. The pale
  // belly is drawn down to y 90, well past the fish, and cut to its outline by solid(). Garnish
  // goes on last.
  fish: (tone) =>
    steam +
    dish +
    leaf(40, 78, 0.9, 175) +
    solid(
      "M36 42L48 24L68 32L66 46ZM74 52L88 26Q90 42 98 50Q88 56 80 62Z",
      orange,
      line("M46 42l4 -14M54 42l4 -12M80 54l10 -14", orange[2]),
      2,
    ) +
    solid(
      "M6 60C22 32 56 36 80 50L82 60C60 82 22 84 6 60Z",
      tone,
      flat("M0 64Q44 76 86 56V90H0Z", ivory[0], 0.8) +
        groove("M26 46q8 14 0 28M42 46q5 8 0 16M53 47q5 7 0 15M64 50q4 5 0 10", tone),
      4,
    ) +
    ball(18, 56, 3.6, ink) +
    rod("M40 56l16 -6M46 62l18 -2", 1.6, jade) +
    rod("M48 50l10 10", 1.6, red),
  "wine-jar": (tone) =>
    solid(
      "M34 26H66C66 34 90 36 88 60Q86 82 70 95H30Q14 82 12 60C10 36 34 34 34 26Z",
      tone,
      line("M20 56q0 -10 10 -15", "#fff", 3, 0.6),
      7,
    ) +
    solid("M34 24C22 2 78 2 66 24L78 36L62 33L52 39L40 33L22 36Z", red, line("M42 10l2 12M56 9l-1 13", red[2])) +
    rod("M33 24Q50 30 67 24", 2.6, straw) +
    solid("M50 43L74 66L50 89L26 66Z", red, line("M50 47L70 66L50 85L30 66Z", gold[1], 1), 1) +
    written("酒", 50, 66, 26, "#fff3c4"),
  "wine-cup": (tone) =>
    solid("M34 62L24 94H30L44 68ZM62 62L72 94H66L52 68ZM45 64H52L50 88H47Z", tone, "", 1.5) +
    rod("M64 38C84 36 82 60 64 58", 3.6, tone) +
    rod("M40 24V12M54 24V12", 2.4, tone) +
    ball(40, 10, 3.6, gold) +
    ball(54, 10, 3.6, gold) +
    solid(
      "M4 18Q48 30 92 14Q70 30 67 40V58Q48 80 29 58V40Q22 28 4 18Z",
      tone,
      groove(`M28 42H68M28 56H68${times(4, (i) => `M${32 + i * 9} 53v-8h6v5h-3`)}`, tone, 1.2),
      4,
    ) +
    rod("M4 18Q48 30 92 14", 2, gold) +
    leaf(82, 76, 0.5, -70) +
    ball(85, 85, 9, jade) +
    ball(13, 86, 8, jade),
  // The bowl is red in every material; the tone shows in its foot and rim. The rim repeats the
  // curve of the bowl's upper edge, so the two paths must change together. The bowl is painted
  // after the food to hide where it rests.
  feast: (tone) =>
    steam +
    rod("M66 40L92 8M71 43L97 15", 2, ivory) +
    leaf(34, 46, 0.85, 205) +
    leaf(66, 48, 0.8, -20) +
    solid("M24 56C20 22 72 16 76 56Z", orange, groove("M38 32q6 8 4 20M52 29q6 10 4 22", leather, 2), 5) +
    ball(24, 50, 7, red) +
    ball(72, 52, 7, ivory) +
    solid("M36 82H64L72 95H28Z", tone) +
    solid(
      "M6 52Q50 66 94 52Q88 84 50 86Q12 84 6 52Z",
      red,
      cloud(28, 69, gold[0], 0.9) + cloud(50, 75, gold[0]) + cloud(72, 69, gold[0], 0.9),
      5,
    ) +
    rod("M6 52Q50 66 94 52", 3.6, tone) +
    sparkle(12, 24, 7),
  // The tone serves as shade and edge, with a fixed pale light and pink middle, so the material
  // tints the far side and the outline. The blush is passed as pattern, which keeps the glow
  // inside the fruit. Both leaves share the stem at (50, 86), one turned by 188 and the other by
  // -12, and so point opposite ways.
  peach: (tone) =>
    solid(
      "M56 6C60 20 90 26 90 56C90 78 68 88 50 83C30 90 10 76 10 54C10 26 44 22 56 6Z",
      ["#fff6e0", "#ffc4b0", tone[1], tone[3]],
      `${glow(58, 14, 52, "#f0305e", 0.95)}${line("M56 10Q34 42 48 82", tone[2], 1.6, 0.6)}${line("M20 50q2 -10 10 -15", "#fff", 3, 0.8)}`,
      6,
    ) +
    leaf(50, 86, 1.25, 188) +
    leaf(50, 86, 1.25, -12) +
    rod("M50 84v9", 3.4, wood) +
    sparkle(84, 20, 8),
  // The mane lies behind the head and the forelock over it. For the eye, placed() moves the middle
  // of the square to (36, 37), which is where the ball ends up. The bridle follows the muzzle and
  // cheek, so it must be redrawn if the head changes. The tassel is given gold in place of its
  // default red.
  horse: (tone) =>
    solid(
      "M44 14Q66 4 76 20L86 20L82 30L94 36L88 44L98 56L90 60L97 76L84 82Z",
      ink,
      line("M60 16Q82 34 88 66", ink[0]),
      2,
    ) +
    solid(
      "M36 20L35 4L46 16L52 3L56 18C78 28 86 60 88 90Q62 100 38 90C46 78 50 66 46 56C38 60 32 62 27 70C20 76 6 70 7 60C14 48 24 28 36 20Z",
      tone,
      line("M46 56Q56 50 54 38M10 66l9 1", tone[3], 1.4) + flat("M33 24L14 52L19 51Z", ivory[0]),
      6,
    ) +
    placed(36, 37, ball(50, 50, 3.8, ink)) +
    flat(oval(13, 59, 1.6, 2.4), ink[2]) +
    solid("M46 14Q30 14 28 30Q40 26 48 20Z", ink, "", 1) +
    rod("M16 48L29 64L53 26M29 64Q52 84 82 62", 2.4, gold) +
    ball(29, 63, 3.6, jade) +
    rod("M42 84Q64 92 86 80", 4, bronze) +
    tassel(44, 74, 0.85, 10, gold),
} satisfies Record<string, Good>;
