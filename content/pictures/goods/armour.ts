// What is worn: hats, armour, belts and shoes.
import type { Material } from "../icons.ts";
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
  gold,
  groove,
  ink,
  iron,
  ivory,
  jade,
  leather,
  line,
  oval,
  red,
  rod,
  scales,
  silver,
  solid,
  straw,
  tassel,
  times,
} from "./paint.ts";

/** Common soldiers' gear has no gold. */
const trimOf = (tone: Material): Material => (tone === leather ? bronze : tone === iron ? silver : gold);
/**
 * True for leather and iron, the two tones trimOf() does not send to gold. Materials are compared
 * as objects, so a copied array with the same colours would count as fine gear.
 */
const isPlain = (tone: Material): boolean => trimOf(tone) !== gold;
/**
 * Picks a cloth that differs from the metal: red armour gets ink, silver and iron get blue, and
 * the rest, gold or jade for instance, get red.
 */
const clothOf = (tone: Material): Material => (tone === red ? ink : tone === silver || tone === iron ? blue : red);

/**
 * Parts are painted from back to front, since later SVG covers earlier. The ornament goes in after
 * the dome and before the brow band, so the band and the buckle or mask can hide its roots. The
 * cheek guard is drawn once at x 8 to 42 and mirrored about x 50 to 58 to 92.
 */
function helmet(tone: Material, ornament: string): string {
  const trim = trimOf(tone);
  return (
    solid("M26 56H74V84Q50 92 26 84Z", ink) +
    both(
      solid("M22 54H36Q32 76 42 93Q20 96 8 84Q20 74 22 54Z", tone, scales(tone, 6)) +
        rod("M36 60Q32 76 42 93Q20 96 8 84", 2, trim),
    ) +
    solid(
      "M50 4C66 -2 84 8 86 26L76 20L76 30Q66 14 52 18Z",
      clothOf(tone),
      line("M54 8Q70 6 78 20", clothOf(tone)[2]),
      2,
    ) +
    solid("M50 3L54 14V26H46V14Z", trim, "", 1) +
    solid(
      "M20 58C18 12 82 12 80 58Z",
      tone,
      groove("M50 22V56M42 24Q30 36 33 56M58 24Q70 36 67 56", tone) + line("M26 44q2 -9 9 -14", "#fff", 2.4, 0.7),
      5,
    ) +
    ornament +
    solid("M18 52Q36 46 50 54Q64 46 82 52V61Q62 55 50 66Q38 55 18 61Z", trim, "", 1.5) +
    (isPlain(tone) ? ball(50, 56, 3.6, trim) : beastMask(50, 48, 0.85))
  );
}

/**
 * One boot with its toe to the right, in a full square; the boots entry scales and places it
 * twice. Plain tones get crossed laces, others a scaled shin plate with a stud. The cuff and sole
 * come last to cover the ends of the leg.
 */
const boot = (tone: Material): string =>
  solid(
    "M24 8H58L56 52Q58 62 74 64Q82 62 84 54Q96 68 84 82H22Q18 66 26 54Z",
    tone,
    cloud(70, 74, trimOf(tone)[0], 0.7) + groove("M26 58Q40 66 56 56", tone),
    4,
  ) +
  (isPlain(tone)
    ? rod("M26 30l30 6M27 46l28 -8", 2, trimOf(tone))
    : solid("M30 20H57L55 48L42 54L31 46Z", tone, scales(tone, 6), 1) + ball(43, 34, 4.4, clothOf(tone))) +
  solid("M21 6H61V16L42 24L21 16Z", trimOf(tone), "", 1.5) +
  solid("M20 80H86Q84 89 74 89H21Z", ivory, "", 1.5);

/**
 * The gold rod repeats the first curves of the outline, so a change to the opening of the shoe
 * must be made in both paths.
 */
const shoe = (tone: Material): string =>
  solid(
    "M8 44Q30 54 48 46Q60 52 70 50Q68 30 82 30Q98 34 90 56L84 70H10Z",
    tone,
    cloud(44, 61, gold[0]) + line("M82 38q6 4 0 10", gold[0], 2),
    3,
  ) +
  rod("M8 44Q30 54 48 46Q60 52 70 50", 2.4, gold) +
  solid("M8 68H86Q84 77 74 77H9Z", ivory, "", 1.5);

/**
 * Fourteen woven rows run from y 10 to y 88 (10 + 13 * 6). Each is a full 44 wide, wider than the
 * sole, and relies on solid() clipping its pattern to the outline.
 */
const sandal = (tone: Material): string =>
  solid(
    "M50 6C72 6 72 34 66 52C64 66 70 94 50 94S36 66 34 52C28 34 28 6 50 6Z",
    tone,
    times(14, (i) => groove(`M28 ${10 + i * 6}q22 4 44 0`, tone, 1)),
  ) + rod("M33 48Q38 30 50 20Q62 30 67 48M35 70Q50 60 65 70", 3.4, leather);

/**
 * The far half of the loop is painted first, in a material made of the tone's shade and edge
 * colours, so that it looks dark and lies behind. The pattern goes on the near half alone.
 */
const beltLoop = (tone: Material, pattern: string): string =>
  solid("M6 36Q50 8 94 36V52Q50 28 6 52Z", [tone[2], tone[2], tone[3], tone[3]], "", 1) +
  solid("M5 35Q50 58 95 35V55Q50 80 5 55Z", tone, pattern, 3);

/**
 * The pattern belongs to the body and is clipped to it, so it stays off the sleeves and lies under
 * collar and sash. The second collar band crosses over the first, and the sash, at y 46 to 54, is
 * painted last to cover where that band ends.
 */
const robe = (tone: Material, hem: Material, pattern: string): string =>
  both(solid("M36 12L18 20L3 58Q10 70 26 70L34 44Z", tone, line("M3 56Q12 67 27 66", hem[1], 6))) +
  solid(
    "M36 11H64L69 50L78 92Q50 99 22 92L31 50Z",
    tone,
    line("M22 90Q50 97 78 90", hem[1], 6) + line("M40 58L36 88M62 58L66 88", tone[2]) + pattern,
    4,
  ) +
  solid("M40 9H60L50 26Z", ink, "", 1) +
  rod("M39 10L52 30", 4.4, hem) +
  rod("M61 10L38 46", 4.4, hem) +
  solid(box(30, 46, 40, 8), hem, "", 1.5);

/**
 * The keys are the kinds that good() looks up. With satisfies they stay literal, which GoodName
 * and the call to armour.lamellar depend on. This group is spread last into the drawings, so a key
 * repeated from another group would replace that drawing.
 */
export const armour = {
  headscarf: (tone) =>
    solid("M72 58Q92 62 95 86L84 82L80 94Q78 74 68 66Z", tone) +
    solid("M36 32C26 4 72 2 64 32Z", tone, line("M46 12l1 18M56 13l-2 17", tone[2])) +
    solid(
      "M12 68C8 18 90 18 84 68Q48 84 12 68Z",
      tone,
      line("M42 32Q26 44 24 62M56 32Q70 44 72 62M49 34v28", tone[2]),
      6,
    ) +
    rod("M36 31Q50 36 64 31", 3, straw) +
    solid("M11 58Q48 72 85 58V71Q48 86 11 71Z", straw, "", 2),
  // The name inside the arrow is the function above, not this entry. Leather and iron pass an
  // empty ornament; other tones get gold wings, drawn on the left and mirrored.
  helmet: (tone) =>
    helmet(
      tone,
      isPlain(tone)
        ? ""
        : both(
            solid(
              "M24 58Q6 54 4 28Q10 36 14 35Q15 42 20 42Q21 48 28 48Z",
              gold,
              groove("M9 40Q13 52 24 54", gold, 1),
              1.5,
            ),
          ),
    ),
  "horned-helmet": (tone) =>
    helmet(
      tone,
      both(solid("M28 48C2 48 0 20 14 4C12 22 20 32 34 34Z", ivory, groove("M6 28l9 -3M11 40l9 -8", ivory), 3)),
    ),
  "scholar-cap": (tone) =>
    both(solid("M22 62Q6 72 8 95L16 89L22 94Q20 78 32 68Z", ivory, "", 2)) +
    solid(
      "M20 66L16 26Q30 4 50 6Q70 4 84 26L80 66Z",
      tone,
      times(5, (i) => line(`M${30 + i * 10} 66L${26 + i * 12} 24Q${28 + i * 11} 10 ${36 + i * 7} 6`, gold[1], 1.6)),
      6,
    ) +
    solid("M16 58Q50 66 84 58V73Q50 82 16 73Z", gold, "", 2) +
    solid(box(40, 56, 20, 22, 5), tone === jade ? red : jade),
  // Eight bead strings hang from y 29, the lower edge of the board, at x 9 to 90.9 (9 + 7 * 11.7).
  // Each has an ivory, a red and a jade bead at y 35, 43.5 and 52. They are painted last, to fall
  // in front of the cap.
  crown: (tone) =>
    rod("M10 66H90", 3.4, jade) +
    solid("M32 30H68L73 82Q50 92 27 82Z", ink, cloud(50, 60, tone[1], 1.2)) +
    solid("M26 73Q50 82 74 73V85Q50 95 26 85Z", tone, "", 2) +
    ball(50, 83, 5, red) +
    solid("M22 8H78L95 24H5Z", ink, line("M26 12H74L84 21H16Z", red[1], 1.4), 1) +
    solid(box(4, 23, 92, 6), tone, "", 1) +
    times(
      8,
      (i) =>
        line(`M${9 + i * 11.7} 29v24`, gold[1], 1) +
        times(3, (k) => ball(9 + i * 11.7, 35 + k * 8.5, 2.9, [ivory, red, jade][k]!)),
    ),
  tunic: (tone) =>
    robe(
      tone,
      leather,
      flat(box(54, 66, 13, 13, 1), blue[2], 0.7) + line("M53 69h3M53 75h3M65 69h3M65 75h3", ivory[0], 1),
    ),
  // A jade robe swaps its ivory hem for gold and its jade clasp for red, so that both stand out.
  // The tassel hangs from y 54, the bottom of the sash, and the clasp is painted over its top.
  robe: (tone) =>
    robe(
      tone,
      tone === jade ? gold : ivory,
      cloud(38, 78, gold[0], 0.8) + cloud(63, 74, gold[0], 0.8) + cloud(59, 36, gold[0], 0.6),
    ) +
    tassel(50, 54, 1) +
    ball(50, 50, 5.5, tone === jade ? red : jade),
  // Skirts, body, shoulders, collar and belt overlap in that order. Iron counts as plain, so it
  // has a simple buckle and no shoulder masks, yet it keeps the chest disc, which leather alone
  // lacks.
  lamellar: (tone) => {
    const [trim, cloth] = [trimOf(tone), clothOf(tone)];
    return (
      solid("M34 60H66L62 96H38Z", cloth) +
      both(
        solid("M29 60H48L44 91L17 85Z", tone, scales(tone)) +
          rod("M44 91L17 85", 2.4, trim) +
          solid("M10 34L26 30L28 54L8 54Z", cloth),
      ) +
      solid("M28 14H72L76 36L69 62H31L24 36Z", tone, scales(tone), 5) +
      both(
        solid("M32 13Q8 12 3 44L24 46Z", tone, scales(tone, 6)) +
          rod("M3 44L24 46L32 14", 2.2, trim) +
          (isPlain(tone) ? "" : beastMask(17, 23, 0.7)),
      ) +
      solid("M34 8Q50 14 66 8L68 16Q50 32 32 16Z", cloth, "", 2) +
      (tone === leather ? "" : ball(50, 40, 11, trim) + ball(50, 40, 7, silver)) +
      solid(box(28, 56, 44, 9), cloth, "", 1.5) +
      (isPlain(tone) ? solid(box(44, 55, 12, 11), trim, "", 1) : beastMask(50, 63, 0.75))
    );
  },
  rope: (tone) => {
    const d = "M50 56C0 58 -4 22 50 22S100 58 50 56M50 56Q36 70 30 90M50 56Q62 68 72 86";
    // The twist is a dashed stroke on the same path and of the same width as the rod. It is
    // written out because line() sets round caps: at width 8 they would add 4 to both ends of a
    // dash and close the 4.5 gaps. The knot comes last to hide the crossing.
    return `${rod(d, 8, tone)}<path d="${d}" fill="none" stroke="${tone[2]}" stroke-width="8" stroke-dasharray="1.300 4.500"/>${solid(oval(50, 57, 11, 9), tone, groove("M44 50q-2 8 2 15M54 49q-2 8 2 15", tone))}`;
  },
  // Pendants come first because the strap must hide their tops: at x 50 it covers y 46.5 to 67.5,
  // and they start at 60. In the plain buckle the second box is a hole, since solid() fills by the
  // even-odd rule.
  belt: (tone) => {
    const trim = trimOf(tone);
    return (
      (isPlain(tone)
        ? solid("M58 60H72L76 86L68 92L61 86Z", tone)
        : solid("M36 60H64L68 86L50 97L32 86Z", clothOf(tone), line("M39 64L36 84L50 92L64 84L61 64", gold[1], 1.6)) +
          both(tassel(20, 62, 1.05))) +
      beltLoop(tone, line("M5 38Q50 61 95 38M5 52Q50 77 95 52", trim[1], 1.8)) +
      both(ball(13, 49, 3.2, trim) + ball(26, 54, 3.6, isPlain(tone) ? trim : jade)) +
      (isPlain(tone)
        ? solid(box(37, 43, 26, 27, 5) + box(43, 49, 14, 15), trim, "", 1.5) + rod("M44 56.500H62", 2, trim)
        : beastMask(50, 56, 1.4))
    );
  },
  // The first boot is the far one, smaller and higher, and the second overlaps it. Scaling comes
  // before the shift: a sole at y 89 lands at 78 for the far boot and 95 for the near one.
  boots: (tone) => at(16, 0, boot(tone), 0.88) + at(-12, 10, boot(tone), 0.96),
  shoes: (tone) => at(12, -10, shoe(tone), 0.9) + at(-2, 20, shoe(tone), 0.96),
  // The turn is about the corner of the sandal's square, not its middle, so the offsets make up
  // for the swing. The middles end near (30, 51) and (69, 50); a new angle needs new offsets.
  sandals: (tone) => at(-26, 14, sandal(tone), 0.95, -12) + at(32, -6, sandal(tone), 0.95, 12),
} satisfies Record<string, Good>;
