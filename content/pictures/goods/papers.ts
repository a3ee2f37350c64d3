// Books, letters, tokens and seals.
import { people } from "../../tables/heroes.ts";
import { type Material, mark } from "../icons.ts";
import {
  at,
  ball,
  beastMask,
  blue,
  box,
  cloud,
  flat,
  type Good,
  gold,
  groove,
  ink,
  ivory,
  jade,
  line,
  oval,
  placed,
  red,
  rod,
  solid,
  sparkle,
  straw,
  tassel,
  times,
  wood,
  written,
} from "./paint.ts";

/** A token of command with one character. */
const token =
  (character: string): Good =>
  (tone) => {
    // Tones are compared by identity, so callers must pass the shared wood and gold objects; a
    // copy counts as any other tone. Gold takes a red face, since a gold one would be lost against
    // the gold rim, and further down it swaps the ball for a mask.
    const rim = tone === wood ? straw : gold;
    const face = tone === gold ? red : tone;
    return (
      rod("M56 12Q80 4 85 40", 2.2, red) +
      tassel(85, 38, 1.3, -4) +
      placed(
        45,
        51,
        solid("M50 3Q58 10 66 9Q68 17 78 19L75 82L50 97L25 82L22 19Q32 17 34 9Q42 10 50 3Z", rim) +
          solid("M29 27Q50 19 71 27L69 78L50 89L31 78Z", face, cloud(50, 78, rim[1], 0.8), 2) +
          written(character, 50, 50, 38, "#fff3c4", face[3]) +
          (tone === gold ? beastMask(50, 17, 0.85) : ball(50, 15, 4, jade)),
        1,
        -8,
      ) +
      (tone === gold ? sparkle(14, 20, 9) : "")
    );
  };

/** Strokes that look like writing from afar, in a column from (x, y). */
const scribble = (x: number, y: number, count: number, seed = 0): string =>
  times(count, (i) =>
    line(
      `M${x} ${y + i * 8}${["m-2.500 0h5m-4 2h3m-4 2.500h5m-2.500 -5.500v5.500", "m-2.500 1h5m-2.500 -2v6m0 -4l-2.500 3m2.500 -3l2.500 3", "m-2 -0.500v5h4v-5Zm0 2.500h4m-2 -2.500v5"][(i + seed) % 3]}`,
      ink[1],
      0.75,
      0.85,
    ),
  );

/**
 * The written sheet comes first, so the envelope is painted over it; i as the seed makes
 * neighbouring columns start with different strokes. The label is centred near y 45: one character
 * goes there, two at size 24 start at 34, close to 45 - 24 * 0.46, the shift tally uses.
 */
const letter =
  (character: string): Good =>
  (tone) =>
    placed(
      58,
      46,
      solid(
        box(26, 10, 50, 76),
        ivory,
        times(3, (i) => scribble(68 - i * 9, 18, 7, i)),
        2,
      ),
      1,
      14,
    ) +
    placed(
      43,
      52,
      solid(box(22, 8, 56, 84, 3), tone, line(box(26, 12, 48, 76), gold[1]), 3) +
        solid(box(34, 18, 32, 54), ivory, line(box(37, 21, 26, 48, 0), red[1], 1), 1.5) +
        written(character, 50, character.length > 1 ? 34 : 45, 24, ink[2]) +
        cloud(50, 81, gold[0], 0.9),
      1,
      -9,
    );

/**
 * The tone colours the back slip and the ball; the written slip in front brings its own four
 * shades, so it stays yellow under any tone.
 */
const talisman =
  (character: string): Good =>
  (tone) =>
    placed(62, 50, solid("M30 10H70V88H30Z", tone), 0.95, 18) +
    placed(
      44,
      50,
      solid(
        "M26 5H74Q70 50 76 92L62 89L50 95L38 89L26 94Q22 50 26 5Z",
        ["#fff7c0", "#f5d35c", "#c8922a", "#4a2a08"],
        line(
          "M31 10H69Q65 50 70 85H31Q27 50 31 10M38 16l4 5l4 -5l4 5l4 -5l4 5l4 -5M38 64h22l-22 6h22l-16 6h12M49 60v22",
          red[1],
          1.7,
        ) + written(character, 49, 42, 33, red[2]),
      ) + ball(50, 7, 4, tone),
      1,
      -10,
    );

/**
 * map calls this at 12 and 88 after its sheet: the sleeves then span 5.5 to 18.5 and 81.5 to 94.5,
 * which hides the sheet's edges at 14 and 86.
 */
const roller = (x: number, tone: Material): string =>
  rod(`M${x} 11V89`, 5, gold) +
  solid(box(x - 6.5, 18, 13, 64, 3), tone, line(`M${x - 7} 25h14m-14 50h14`, gold[1], 2), 3);

/**
 * Slip and writing share the shift sin(i) * 3 so that they stay together: slip 1 starts near y
 * 19.5, slip 4 near 14.7, the same on each call. The roll covers the end of the last slip, and the
 * cords come after both.
 */
const bambooScroll: Good = (tone) =>
  placed(
    50,
    50,
    times(6, (i) =>
      solid(
        box(8 + i * 10, 17 + Math.sin(i) * 3, 10, 68, 2),
        straw,
        scribble(13 + i * 10, 35 + Math.sin(i) * 3, 4, i),
        1.5,
      ),
    ) +
      solid("M66 18V82Q80 92 94 82V18Z", straw, groove("M73 18v70M81 18v70M88 18v70", straw), 5) +
      solid(oval(80, 18, 14, 6), wood, line(oval(80, 18, 8, 3.4) + oval(80, 18, 3, 1.2), straw[0]), 1) +
      rod("M8 28Q30 33 66 27Q80 35 94 28M8 74Q30 79 66 73Q80 81 94 74", 2, tone) +
      solid("M65 45Q80 52 95 45V57Q80 64 65 57Z", tone, "", 1.5) +
      ball(80, 55, 4.5, gold),
    0.96,
    -8,
  );

/**
 * token, letter and talisman run once, when the module loads, and return painters that wait for a
 * tone. In torn-scroll both offset lists need one number per slip: slip 3 starts at x 50, y 12 +
 * 14 = 26, and its side ends at 88 - 3 = 85.
 */
export const papers = {
  "token-recruit": token("贤"),
  "token-merit": token("功"),
  "token-rise": token("升"),
  "token-levy": token("征"),
  "token-guard": token("护"),
  "token-general": token("将"),
  "token-tiger": token("虎"),
  "token-plain": token("勇"),
  "letter-surrender": letter("劝降"),
  "letter-name": letter("名帖"),
  "letter-freight": letter("转移"),
  "letter-challenge": letter("战书"),
  "talisman-mine": talisman("丰"),
  talisman: talisman("敕"),
  "bamboo-scroll": bambooScroll,
  "torn-scroll": (tone) =>
    placed(
      50,
      50,
      times(6, (i) =>
        solid(
          `M${17 + i * 11} ${12 + [2, 0, 3, 14, 8, 26][i]!}l6 -3l5 4V${88 - [10, 2, 0, 3, 12, 6][i]!}l-5 3l-6 -4Z`,
          straw,
          scribble(22.5 + i * 11, 44, 3, i),
          1.5,
        ),
      ) + rod("M14 36H74l8 -5M14 70H84q8 2 6 12", 2, tone),
      1.04,
      10,
    ),
  // The page block reaches x 85 and y 93, and the cover painted over it ends at 78 and 86, so 7
  // units of paper show on the right and below.
  book: (tone) =>
    placed(
      51,
      50,
      solid("M20 12H78L85 18V93H25L20 88Z", ivory, line("M81 16V90H24", ivory[2]), 1) +
        solid(
          box(16, 7, 62, 79),
          tone,
          line("M68 7V86M68 18h10M68 37h10M68 56h10M68 75h10", ivory[0], 1.4) +
            cloud(56, 72, gold[1]) +
            cloud(57, 24, gold[1], 0.7),
          4,
        ) +
        solid(box(22, 13, 25, 50, 1), ivory, "", 1) +
        written("兵法", 34.5, 27, 23, ink[2]),
      0.98,
      -8,
    ) + sparkle(86, 14, 8),
  // The dashed route is raw SVG because it needs a dash pattern, which no line call here passes.
  map: (tone) =>
    placed(
      50,
      50,
      solid(
        "M14 22Q50 28 86 22V78Q50 84 14 78Z",
        ivory,
        flat("M20 52L32 32L40 44L47 34L60 52Z", jade[1]) +
          flat("M32 32L40 44L36 52H33ZM47 34L60 52H49Z", jade[2]) +
          line("M18 72Q36 60 50 70T84 68", blue[1], 4) +
          `<path d="M26 60Q52 62 64 48" fill="none" stroke="${red[2]}" stroke-width="1.8" stroke-dasharray="3 2.5"/>` +
          line("M63 35l10 10m0 -10l-10 10", red[1], 3.4),
        2,
      ) +
        roller(12, tone) +
        roller(88, tone),
      0.96,
      -8,
    ) + (tone === gold ? sparkle(54, 12, 9) : ""),
  /** A torn page with a battle formation; its detail names the icon on it. */
  plan: (tone, icon) =>
    placed(
      50,
      50,
      solid(
        "M10 10H72L68 20L82 26L78 38L92 48L84 58L90 72L76 76L72 90L56 85L44 92L30 86L10 90Z",
        ivory,
        flat("M0 0H19V100H0Z", tone[1]) +
          line("M19 0V100", gold[2], 2) +
          line(oval(52, 50, 29), tone[2], 1, 0.6) +
          mark(icon, 30, 28, 44, tone[2]) +
          times(8, (i) => at(52, 50, flat(box(-2.6, -32, 5.2, 5.2, 1), red[1]), 1, i * 45 + 22)),
      ),
      1.02,
      -6,
    ),
  /** Half of a general's tally; its detail is the hero's id. */
  tally: (tone, id) => {
    // The detail is text and is turned into a number to match person.id; an id missing from people
    // throws, as the ! does nothing at run time. Each extra character moves the start up by 0.46
    // of the size, which keeps the name centred near y 51: two start at 51 - 14.72 = 36.28, three,
    // at the smaller size, at 51 - 21.16 = 29.84.
    const name = people.find((person) => person.id === Number(id))!.name;
    const size = name.length > 2 ? 23 : 32;
    return (
      rod("M42 12Q14 6 13 40", 2.2, red) +
      tassel(13, 38, 1.3, 4) +
      placed(
        56,
        50,
        solid("M50 3L74 12L80 26L73 36L82 46L74 58L82 68L74 78L78 92L36 96L22 84V16Z", gold) +
          solid("M50 10L68 16L72 26L66 36L74 46L67 58L74 68L67 78L70 87L38 89L29 81V20Z", tone, "", 2) +
          written(name, 49, 51 - (name.length - 1) * size * 0.46, size, "#fff8e4", tone[3]),
        1,
        6,
      )
    );
  },
  "tiger-tally": (tone) =>
    rod("M80 50C100 44 96 18 84 22Q78 26 85 30", 5, tone) +
    solid(
      "M5 42L11 31L20 27L23 17L32 25Q42 28 46 37Q62 40 74 36Q92 38 90 60L94 78H68Q66 71 76 70L70 64Q56 68 44 65L42 78H12Q10 70 24 69L27 58L12 59L9 54L20 49L7 49Z",
      tone,
      times(5, (i) => flat(`M${42 + i * 9} 34q7 10 0 22q2 -12 -5 -22Z`, tone === gold ? ink[1] : gold[1])) +
        line("M33 32Q40 46 30 57M18 73v5M24 73v5M76 74v4M82 74v4", tone[3], 1.4),
      4,
    ) +
    flat("M15 37L26 34Q23 42 15 37Z", red[1]) +
    line("M13 36L27 32", tone[3], 1.8) +
    flat("M10 49l2 4l2 -4Z", "#fff") +
    rod("M55 39V66Q56 72 60 72", 2.6, red) +
    tassel(60, 70, 0.95, -18),
  // The right face shifts the tone one shade darker but keeps its darkest shade last, so the block
  // looks lit from the left. The gold rod along the front edges follows all three faces, or they
  // would cover part of it.
  seal: (tone) =>
    solid("M12 54L50 66V95L12 81Z", tone, groove("M18 64L44 73V86L18 77ZM24 70l14 5v4", tone)) +
    solid("M88 54L50 66V95L88 81Z", [tone[1], tone[2], tone[2], tone[3]], groove("M82 64L56 73V86L82 77Z", tone)) +
    solid("M12 54L50 42L88 54L50 66Z", tone, "", 1) +
    rod("M12 54L50 66L88 54", 2, gold) +
    solid("M52 26L56 14L61 22L69 14L70 25L80 22L77 33L86 36L76 44Z", red, "", 1) +
    rod("M28 52Q44 62 64 52C82 42 70 22 56 30S36 44 36 26", 10, gold) +
    groove("M40 52v8M49 52v8M58 50l3 7M66 44l7 3M66 36l6 -5M58 33l-3 -7", gold, 1) +
    rod("M38 15L48 4M42 17L53 10", 2.2, ivory) +
    solid("M44 22Q42 10 30 13L24 18L13 18L12 25L26 27L16 31L20 35L36 32Q44 30 44 22Z", gold, "", 2) +
    ball(31, 19, 2.4, red) +
    line("M14 22Q4 24 8 34", gold[0], 1.3) +
    tassel(89, 55, 1, -8),
  // The gold shape is larger than the cloth and shows round it as a border; the pole follows both
  // to cover their left edge.
  banner: (tone) =>
    solid("M26 14Q56 10 95 32L86 36L90 44L78 46L80 56L67 56L67 66L54 63L52 73L40 68L34 76L22 70Z", gold, "", 2) +
    solid("M26 19Q54 16 82 33Q56 58 23 65Z", tone) +
    written("令", 44, 38, 29, "#fff3c4", tone[3]) +
    rod("M26 14L17 94", 4, wood) +
    solid("M28 1L32 13L26 17L21 12Z", gold, "", 1) +
    tassel(23, 16, 0.9, 32),
} satisfies Record<string, Good>;
