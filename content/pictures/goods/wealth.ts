// Money, and what it is kept in.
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
  line,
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

/** Money is polished brighter than fittings are. */
const ingot = (metal: Material): string =>
  boat(metal === gold ? ["#fffbd0", "#ffcb33", "#c9720f", "#4a2404"] : ["#ffffff", "#dbe5ee", "#7f90a4", "#222c38"]);

/**
 * The far rim and the hump are painted before the hull, which covers their lower parts. ingot can
 * name boat before it is defined because it runs only when a picture is drawn.
 */
const boat = (tone: Material): string =>
  solid("M6 36Q50 22 94 36Q86 62 50 62Q14 62 6 36Z", [tone[1], tone[2], tone[2], tone[3]]) +
  solid("M27 50C25 12 75 12 73 50Q50 64 27 50Z", tone, flat(oval(42, 32, 8, 4.5), "#fff", 0.85), 5) +
  solid(
    "M4 35C20 38 26 53 50 53S80 38 96 35C94 56 82 68 76 78Q50 88 24 78C18 68 6 56 4 35Z",
    tone,
    groove("M10 44C24 50 28 60 50 60S76 50 90 44", tone) +
      line("M18 58Q22 68 30 74", "#fff", 2.5, 0.7) +
      cloud(50, 72, tone[2], 1.1),
    5,
  );

/**
 * The coin is drawn at radius 20 around the origin and scaled by r / 20: a radius of 27 gives
 * 1.35, so the middle square grows from 10 to 13.5.
 */
const coin = (x: number, y: number, r: number, tone: Material): string =>
  at(
    x,
    y,
    solid(
      oval(0, 0, 20) + box(-5, -5, 10, 10, 0.5),
      tone,
      groove(
        `${oval(0, 0, 16)}M-2 -13h4M0 -14v5M-3 -9h6M-2 13h4M0 14v-5M-3 9h6M-13 -3v6M-10 -3v6M13 -3v6M9 0h4`,
        tone,
        1.2,
      ),
      2,
    ),
    r / 20,
  );

/**
 * The white glow comes last, at (50, 72), close to where soul then puts its character.
 */
const flame = (tone: Material): string =>
  glow(50, 58, 46, tone[1]) +
  solid(
    "M50 94C24 94 12 74 19 54C21 47 25 43 23 33C31 37 34 42 35 47C34 30 48 22 47 5C62 13 68 27 65 41C70 39 73 33 73 27C92 50 90 94 50 94Z",
    tone,
    "",
    4,
  ) +
  flat(
    "M50 88C32 88 25 74 31 60C34 64 37 65 40 64C38 50 50 44 52 30C60 42 58 52 58 58C63 58 67 55 69 50C78 68 70 88 50 88Z",
    tone[0],
    0.75,
  ) +
  glow(50, 72, 20, "#fff", 1);

const soul =
  (character: string): Good =>
  (tone) =>
    flame(tone) + written(character, 51, 66, 42, "#fff6d8", tone[3]);

/**
 * contents goes between the dark opening and the bag, whose collar hides its lower end. The cord
 * is red, or gold on a red bag, where red would be lost.
 */
const sack = (tone: Material, contents: string, emblem: string): string =>
  solid("M28 28Q50 16 72 28L62 42H38Z", ink) +
  contents +
  solid(
    "M38 42C16 50 6 72 16 86Q50 100 84 86C94 72 84 50 62 42Z",
    tone,
    line("M40 44Q28 54 25 68M60 44Q72 54 75 68", tone[2], 1.4, 0.7),
    6,
  ) +
  solid("M22 26Q32 34 40 30Q50 36 60 30Q68 34 78 26Q74 38 63 45H37Q26 38 22 26Z", tone) +
  emblem +
  rod("M35 44Q50 50 65 44Q76 46 79 56", 3, tone === red ? gold : red) +
  tassel(79, 54, 0.75, -12, tone === red ? gold : red);

/**
 * contents is also the switch: a drawing opens the lid, and without one the chest is shut.
 */
function chest(tone: Material, contents = ""): string {
  // The open lid is layered: outside, dark inside, glow, then contents, all before the box, which
  // covers their lower edge.
  const lid = contents
    ? solid("M16 46L12 12Q50 2 88 12L84 46Z", tone) +
      solid("M21 46L19 17Q50 9 81 17L79 46Z", ink) +
      glow(50, 38, 40, "#ffd76a") +
      contents
    : solid(
        "M7 52L10 32Q12 20 26 20H74Q88 20 90 32L93 52Z",
        tone,
        cloud(50, 33, gold[0], 1.3) + line("M11 31Q50 26 89 31", tone[0], 2, 0.4),
        4,
      ) + both(solid("M21 52L22 30Q23 22 28 20H35Q30 24 30 31L29 52Z", gold, "", 1.5));
  // The gold band, y 48 to 55, covers the joint of the shut lid, ending at 52, and the box,
  // starting at 50; when open, it hides the bottom of the contents.
  return (
    both(solid(box(13, 82, 16, 9), gold)) +
    lid +
    solid(box(9, 50, 82, 36, 3), tone, groove("M9 68H91", tone, 1), 5) +
    both(solid("M9 68Q16 68 16 74Q25 74 25 86H9Z", gold, "", 1.5)) +
    solid(box(5, 48, 90, 7), gold, "", 1.5) +
    rod(oval(50, 69, 7), 2.2, gold) +
    beastMask(50, 56, 0.9)
  );
}

/**
 * Some keys share a name with a helper, as ingot, soul and chest do. The bare name in an entry's
 * code still means the helper, not the entry.
 */
export const wealth = {
  // ingot compares with the shared gold object, so any other tone gives the white metal here,
  // while the glow still takes its colour from tone.
  ingot: (tone) =>
    glow(50, 50, 48, tone[1], 0.4) + placed(50, 50, ingot(tone), 1.04, -10) + sparkle(76, 22, 11) + sparkle(16, 22, 6),
  // The loop goes behind the coins; the second piece of cord starts at (47, 66), the centre of the
  // large coin, and follows it, so it seems to come out through the middle.
  coins: (tone) =>
    rod("M22 66C10 30 40 2 62 12S84 50 74 70", 3, red) +
    coin(28, 42, 20, tone) +
    coin(71, 38, 20, tone) +
    coin(47, 66, 27, tone) +
    rod("M47 66Q66 74 80 66", 3, red) +
    tassel(82, 64, 1.1, -12),
  soul: soul("魂"),
  "caught-soul": soul("捕"),
  "battle-soul": soul("战"),
  // The stalks stand at x 40, 50 and 60 and lean by -32, 0 and 32 degrees; each is drawn upwards
  // from its foot, so the lean fans them out.
  grain: (tone) =>
    sack(
      tone,
      times(3, (i) =>
        at(
          40 + i * 10,
          38,
          line("M0 0V-20", jade[2], 2) +
            times(4, (k) => both(at(-3, -14 - k * 5, solid(oval(0, 0, 2.4, 4.2), gold, "", 0.8), 1, -28), 0)),
          1,
          i * 32 - 32,
        ),
      ),
      solid("M50 52L69 71L50 90L31 71Z", red, "", 1.5) + written("粮", 50, 71, 22, "#fff3c4"),
    ),
  "silver-pouch": (tone) => sack(tone, placed(50, 20, ingot(silver), 0.5, -8), coin(48, 71, 14, silver)),
  "gold-pouch": (tone) => sack(tone, placed(50, 20, ingot(gold), 0.5, -8), coin(48, 71, 14, gold)) + sparkle(80, 14, 8),
  chest: (tone) => chest(tone),
  "silver-chest": (tone) =>
    chest(tone, placed(50, 28, ingot(silver), 0.44) + both(placed(31, 41, ingot(silver), 0.42, -10))),
  "open-chest": (tone) =>
    chest(
      tone,
      placed(32, 38, ingot(gold), 0.42, -12) + ball(68, 40, 11, jade) + ball(53, 42, 9, red) + ball(56, 27, 6, ivory),
    ) + sparkle(78, 22, 9),
  "gift-box": (tone) =>
    solid("M12 44L50 58V94L14 78Z", tone, cloud(22, 66, gold[1], 0.7) + cloud(42, 76, gold[1], 0.6)) +
    solid("M88 44L50 58V94L86 78Z", [tone[1], tone[2], tone[2], tone[3]]) +
    solid("M8 36L50 52L92 36V48L50 65L8 48Z", tone, flat("M50 52L92 36V48L50 65Z", tone[2], 0.6), 1.5) +
    solid("M8 36L50 22L92 36L50 52Z", tone, "", 1) +
    both(solid("M26 43L66 27L75 30L35 46V87L27 84Z", gold, "", 1)) +
    both(
      solid("M50 34C38 8 18 12 24 26Q30 36 50 34Z", gold, flat("M46 32C38 20 28 18 31 25Q34 31 46 32Z", gold[2]), 1.5),
    ) +
    ball(50, 33, 6, jade),
  // A merit plaque, as hung over a gate.
  fame: (tone) =>
    both(tassel(15, 64, 1.15)) +
    rod("M28 22L50 6L72 22", 2.5, red) +
    solid("M12 20H88Q88 26 96 28V62Q88 64 88 72H12Q12 64 4 62V28Q12 26 12 20Z", gold) +
    solid(box(13, 28, 74, 36), tone) +
    written("声", 34, 46, 32, "#ffe9a8", tone[3]) +
    written("望", 66, 46, 32, "#ffe9a8", tone[3]) +
    ball(50, 19, 5, jade),
  // The loops end 14 units from the middle, under the square painted after them, whose half width
  // is 18. All are drawn upright and then turned 45 degrees together.
  knot: (tone) =>
    both(tassel(43, 70, 1, 12, tone)) +
    rod("M50 14C42 2 58 2 50 14", 2.6, tone) +
    at(
      50,
      42,
      times(4, (i) => at(0, 0, rod("M-14 -14C-16 -32 -2 -32 -4 -14M4 -14C2 -32 16 -32 14 -14", 4.4, tone), 1, i * 90)) +
        solid(
          box(-18, -18, 36, 36, 5),
          tone,
          times(3, (i) => groove(`M${i * 9 - 9} -18v36M-18 ${i * 9 - 9}h36`, tone, 1.6)),
        ),
      1.1,
      45,
    ) +
    solid(oval(50, 42, 11) + oval(50, 42, 3.5), jade, "", 2),
  // The key is drawn upright and turned by -42 as a whole. The cord hangs outside that group: the
  // turn brings the ring's centre from (0, -38) to about (27, 22), near the cord's start at (26,
  // 26), so a new tilt means moving the cord too.
  key: (tone) =>
    rod("M26 26Q12 40 17 58", 2.4, red) +
    tassel(17, 56, 1.25) +
    at(
      52,
      50,
      solid("M-4 -20H4V26H17V33H10V39H17V52H-4Z", tone, "", 2) +
        solid(box(-9, -22, 18, 7), gold, "", 1.5) +
        solid(
          `M0 -56C10 -56 13 -50 13 -46C26 -44 24 -22 0 -22S-26 -44 -13 -46C-13 -50 -10 -56 0 -56Z${oval(0, -38, 7)}`,
          tone,
        ),
      1,
      -42,
    ),
  "jade-shard": (tone) =>
    solid(
      "M10 40Q18 8 56 8L52 22L60 30L52 42Q40 44 42 58L30 60L24 72L12 70Q6 56 10 40Z",
      tone,
      groove("M17 64Q10 22 50 15", tone) + cloud(31, 36, tone[0]),
    ) +
    solid(
      "M70 20Q98 40 90 68Q78 96 44 92Q32 90 26 82L36 78L41 68L52 67Q70 68 66 50L73 38L66 30Z",
      tone,
      groove("M36 84Q90 92 82 40", tone) + cloud(68, 74, tone[0]),
    ) +
    rod("M71 20Q98 40 90 68Q78 96 44 92", 3, gold) +
    sparkle(54, 54, 9),
  // The ring is flattened to fit the slanted plate: the plate is 92 by 52 and the oval 23 by 13,
  // the same ratio. The wooden sides share the plate's front edge, so both paths must move
  // together.
  compass: (tone) =>
    solid("M4 58L50 84L96 58V67L50 94L4 67Z", wood) +
    solid(
      "M4 58L50 32L96 58L50 84Z",
      tone,
      groove("M14 58L50 38L86 58L50 78Z", tone) +
        flat(oval(50, 58, 23, 13), straw[0], 0.8) +
        line(oval(50, 58, 23, 13), tone[3]),
      1.5,
    ) +
    solid(
      "M26 48Q38 42 52 44Q66 34 76 10L85 14Q76 44 64 56Q56 68 40 66Q24 62 26 48Z",
      ink,
      line("M31 50Q42 46 52 50Q44 58 33 54M60 42Q72 30 78 16", silver[1], 1.6),
    ) +
    ball(81, 12, 5, red),
} satisfies Record<string, Good>;
