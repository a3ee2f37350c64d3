// What covers the trunk. The origin is between the hips, the belt is at y -18 and the neck at (5, -114).
import { at, mix, type Point } from "@tools/figures/svg.ts";
import type { HeroLook } from "../heroes.ts";
import { type Brush, ink, lightOf, shadeOf } from "./brush.ts";
import { skinShade } from "./face.ts";
import type { Wind } from "./hair.ts";
import { beast, blossom, ribbons } from "./headwear.ts";
import { robed } from "./limbs.ts";
import { band, curve, oval, points, stream, times, tufts, xy } from "./shapes.ts";

/**
 * The shoulders lie close to (-46, -98) and (44, -98) in all three, because body() roots the arms
 * at x -41 and 38, y -95. The lower edge ends beneath the belt, which hides the join with the legs
 * or skirt.
 */
const trunks = {
  man: "M-30 -6C-32 -40 -46 -66 -46 -98Q-30 -114 -10 -117H20Q38 -112 44 -98C53 -72 38 -42 32 -6Z",
  stout: "M-36 -4C-50 -36 -46 -66 -46 -98Q-30 -114 -10 -117H20Q38 -112 44 -98C50 -76 66 -34 40 -4Z",
  woman: "M-30 -6C-22 -36 -42 -66 -44 -98Q-28 -111 -8 -114H18Q36 -110 42 -98Q44 -88 49 -76C52 -58 26 -46 32 -6Z",
};

/**
 * Layered as cloth is worn: the pale undershirt, the strip behind the neck, then the lapel that
 * crosses from the right shoulder to the lower left and covers the ends of both.
 */
const collar = (b: Brush, colour: string): string =>
  b.part("M-14 -120L12 -88L26 -120Z", "#f8f2e6", { depth: 2 }) +
  b.part(band(points(-16, -118, 0, -96, 16, -80), [12]), shadeOf(colour, 0.15), { depth: 2 }) +
  b.part(band(points(27, -118, 14, -82, -22, -38), [11, 14, 13]), colour, { depth: 3 });

function cuirass(b: Brush, { plate, metal, jewel, quality }: HeroLook): string {
  const chest =
    "M-40 -102Q-14 -102 10 -92Q28 -102 42 -100Q52 -80 43 -62Q24 -54 11 -64Q-14 -50 -39 -64Q-45 -84 -40 -102Z";
  // The border and the seam down the middle go in as `over`, which is clipped to the plate, so
  // only the inner half of the border's width shows. The quick finish ignores `over`, and animated
  // figures have a plain plate here.
  return (
    b.metal(chest, plate, { depth: 7, over: b.line(`${chest}M10 -92V-64`, metal, 7) }) +
    (quality > 3
      ? b.metal(oval(11, -72, 15, 16), metal) + b.gem(11, -72, 8.5, jewel)
      : b.metal(oval(11, -74, 11), metal))
  );
}

/**
 * Each outfit paints the whole trunk shape first and lays its pieces on top, so the order of the
 * parts within a case is the order in which they cover each other.
 */
function garment(b: Brush, look: HeroLook, shape: string): string {
  const { cloth, trim, skin, metal, jewel, plate } = look;
  const shade = skinShade(skin);
  switch (look.outfit) {
    case "armour": {
      const scarf = look.cape ?? trim;
      // The scarf comes last because it hides the upper edges of the mail, the breastplate and the
      // half robe at the neck.
      return (
        b.part(shape, plate, { depth: 12, pattern: "scales" }) +
        cuirass(b, look) +
        (look.halfRobe
          ? b.part("M20 -118Q44 -112 47 -96C54 -70 40 -40 34 -12H-30Q4 -50 20 -118Z", cloth, { pattern: "clouds" }) +
            b.part(band(points(20, -116, 2, -62, -28, -16), [9]), trim, { depth: 2 })
          : "") +
        b.part("M-28 -120Q4 -108 32 -122Q40 -104 12 -92Q-26 -96 -28 -120Z", scarf, {
          depth: 5,
          over: b.line("M-20 -112Q6 -98 30 -112", shadeOf(scarf, 0.6)),
        })
      );
    }
    case "light":
      return (
        b.part(shape, cloth, { depth: 12, pattern: "clouds" }) +
        collar(b, trim) +
        b.part("M-36 -60Q-10 -52 10 -66Q26 -54 42 -60L33 -14H-31Z", plate, { pattern: "plates" }) +
        b.metal("M-37 -63Q-10 -55 10 -70Q26 -57 43 -63L41 -56Q26 -50 10 -61Q-10 -48 -35 -56Z", metal)
      );
    case "furs": {
      // Drawn inside the skin shape through `over`, so lines that reach too far are cut off at the
      // body's edge.
      const muscles = b.line(
        "M-34 -70Q-10 -56 10 -70Q26 -58 44 -70M10 -98V-28M-8 -48Q10 -42 28 -48M-6 -34Q10 -29 26 -34",
        mix(shade, ink, 0.3),
        2,
      );
      // The five teeth follow the cord: the middle one hangs at y -97, the lowest point of the
      // curve, and the outer ones at -104.2. They turn from 28 to -28 degrees, so they fan out
      // from the neck.
      return (
        b.part(shape, skin, { shade, depth: 12, over: look.sex === "f" ? "" : muscles }) +
        (look.sex === "f"
          ? b.part("M-39 -90Q-10 -94 12 -82Q30 -96 46 -88Q56 -66 38 -52Q4 -46 -32 -56Z", cloth, { pattern: "stripes" })
          : b.part(band(points(-34, -108, -6, -62, 32, -20), [28, 22, 16]), cloth, { pattern: "stripes" })) +
        b.line("M-16 -112Q10 -82 30 -112", ink, 2) +
        times(5, (i) =>
          at(
            -8 + i * 8.5,
            -97 - Math.abs(i - 2) ** 2 * 1.8,
            b.part("M-3 0H3Q4 9 0 14Z", "#fff4dc", { depth: 0, line: 1 }),
            (2 - i) * 14,
          ),
        )
      );
    }
    case "silk":
      // The patch of skin has a line width of 0, which also keeps it out of the thick outline
      // pass. The bodice is painted after it and covers its lower edge.
      return (
        b.part(shape, trim, { depth: 9 }) +
        b.part("M-22 -112L-6 -116H18L30 -110L28 -80H-10Z", skin, { shade, depth: 2, line: 0 }) +
        b.part("M-32 -80Q-8 -92 12 -82Q32 -94 48 -82C52 -58 28 -46 32 -10H-30Q-24 -40 -32 -80Z", cloth, {
          depth: 9,
          pattern: "clouds",
        }) +
        b.metal(band(points(-32, -81, -8, -87, 12, -83, 32, -88, 48, -82), [5]), metal) +
        b.part(band(points(-22, -113, -24, -84, -26, -44), [9, 10, 4]), lightOf(cloth, 0.3), { depth: 2 }) +
        b.line("M-8 -112Q10 -92 22 -112", metal, 2) +
        b.gem(10, -100, 3.6, jewel)
      );
    // Outfits without a case of their own get this crossed robe. Royal and taoist only add an
    // emblem to it, and a new outfit would fall through to the plain robe without an error.
    default:
      return (
        b.part(shape, cloth, { depth: 12, ...(look.quality > 3 && { pattern: "clouds" }) }) +
        collar(b, trim) +
        (look.outfit === "royal"
          ? b.metal(oval(12, -62, 19), metal) + at(12, -62, beast(b, metal, jewel), 0, 0.72)
          : "") +
        (look.outfit === "taoist"
          ? at(
              22,
              -58,
              b.part(oval(0, 0, 13), "#fff8e8", { depth: 0 }) +
                b.fill(
                  `M0 -13A13 13 0 0 1 0 13A6.500 6.500 0 0 1 0 0A6.500 6.500 0 0 0 0 -13Z${oval(0, -6.5, 2)}`,
                  ink,
                ),
            )
          : "")
      );
  }
}

export function trunk(b: Brush, look: HeroLook): string {
  // Sex is tested before the jaw, so the stout shape is used only for heroes who are not "f".
  const shape = trunks[look.sex === "f" ? "woman" : look.jaw === "round" ? "stout" : "man"];
  const neck = b.part("M-10 -140H20V-114Q6 -98 -11 -114Z", skinShade(look.skin), { depth: 2 });
  const fur = look.furCollar ? b.part(tufts(2, -116, 60, 24, 17), look.furCollar) : "";
  // The fur lies behind the neck, and the garment comes last so that its collar covers the foot of
  // the neck.
  return fur + neck + garment(b, look, shape);
}

export function belt(b: Brush, look: HeroLook, wind: Wind): string {
  const { trim, metal, jewel, quality, cape } = look;
  // Silk takes the colour of the plume and other robes the trim. A fighter's sash matches his
  // cape, or the trim if he has none.
  const sash = look.outfit === "silk" ? look.plume : robed(look) ? trim : (cape ?? trim);
  // The same factor of 1.25 for a round jaw stands in gown(). Both must change together, or belt
  // and robe would differ in width at the waist.
  const wide = look.jaw === "round" ? 1.25 : 1;
  const strap = b.part("M-32 -34Q2 -26 34 -34L37 -8Q2 2 -35 -8Z", sash, { depth: 4 });
  // The ribbons are painted before the strap, so their upper ends disappear behind it. They feel
  // only a fifth of the wind, less 0.1: a force of 1 becomes 0.1 and a calm becomes -0.1, a slight
  // drift the other way.
  if (robed(look))
    return (
      ribbons(
        b,
        sash,
        [12, -12],
        { force: wind.force * 0.2 - 0.1, phase: wind.phase },
        b.finish === "quick" ? 70 : 115,
        11,
      ) +
      at(0, 0, strap + b.line("M-33 -20Q2 -12 35 -20", metal, 4), 0, [wide, 1]) +
      (look.outfit === "silk"
        ? blossom(b, 12, -18, 12, lightOf(sash, 0.5))
        : b.metal(oval(12, -16, 11, 10), metal) + b.gem(12, -16, 6, jewel))
    );
  // Only the strap, the leather and the studs are widened. The buckle stays outside that group, so
  // the factor of 1.25 doesn't stretch it.
  return (
    at(
      0,
      0,
      strap +
        b.part("M-34 -24Q2 -16 36 -24L37 -11Q2 -3 -35 -11Z", "#3a2630", { depth: 0 }) +
        b.fine(times(6, (i) => b.fill(oval(-27 + i * 11.5, -15, 2.4), metal))),
      0,
      [wide, 1],
    ) + (quality > 3 ? at(11, -15, beast(b, metal, jewel), 0, 0.85) : b.metal("M0 -26H22V-4H0Z", metal))
  );
}

/** The skirt of a fighter: a guard on each thigh, turned as the thigh is, and an apron between them. */
export function tassets(b: Brush, look: HeroLook, thighs: [number, number], { force, phase }: Wind): string {
  const { outfit, plate, metal, cloth, trim } = look;
  // One drawing serves both thighs: `side` is 1 for the near one and -1 for the far one, which is
  // mirrored.
  const guard = (turn: number, side: number): string => {
    // The lowest point of the hem sways between 110 and 118 with the phase of the wind.
    const under = b.part(`M-20 -8H16L24 104Q4 ${114 + Math.sin(phase) * 4} -14 106Q-28 114 -42 100Z`, cloth, {
      depth: 9,
      over: b.line("M-14 106L-8 40M24 98Q4 108 -14 100Q-28 108 -42 94", trim, 4),
    });
    const panel = "M-19 -10H16L22 70Q4 76 -6 86Q-18 74 -35 70Z";
    const top =
      outfit === "armour"
        ? b.part(panel, plate, { depth: 9, pattern: "scales" }) +
          b.metal("M22 64Q4 70 -6 79Q-18 68 -34 64L-36 73Q-18 78 -6 90Q4 80 23 73Z", metal)
        : outfit === "furs"
          ? b.part("M-20 -10H18L24 58L12 52L4 72L-6 58L-18 74L-22 56L-36 62Z", cloth, { pattern: "stripes" })
          : b.part("M-19 -10H16L18 36Q-4 48 -28 36Z", plate, { pattern: "plates" }) +
            b.line("M18 36Q-4 48 -28 36", metal, 5);
    // Gives x -16 for the near side and 18 for the far one, close to the hips from which body()
    // draws the legs. The guard follows only 0.8 of the thigh's turn, so a thigh at 30 degrees
    // moves it by 24. Furs have no cloth below the guard.
    return at(-side * 17 + 1, -4, (outfit === "furs" ? "" : under) + top, turn * 0.8, [side, 1]);
  };
  // One line carries both parts of the apron. The cloth uses all points but the last and the metal
  // tip the last three, so they share two points and no gap opens when the wind bends the line.
  const line = stream([10, -8], 180, 180 + force * 30, outfit === "furs" ? 84 : 122, 9, phase);
  const colour = outfit === "armour" && !look.halfRobe ? (look.cape ?? trim) : outfit === "furs" ? trim : cloth;
  const apron = `${band(line.slice(0, -1), [28, 32, 34])}`;
  // The far guard is painted before the near one, as the legs are, and the apron covers the inner
  // edges of both. The metal tip goes below the cloth, which hides its upper end.
  return (
    guard(thighs[1], -1) +
    guard(thighs[0], 1) +
    b.part(band(line.slice(-3), [30, 34, 0]), metal, { depth: 2 }) +
    b.part(apron, colour, { depth: 6, pattern: "clouds", over: b.line(apron, metal, 6) })
  );
}

/** Petals of silk that fall from a lady's sash. */
function overskirt(b: Brush, { plume, cloth, metal }: HeroLook, length: number, force: number): string {
  const petal = "M-12 0H12Q30 56 0 92Q-30 56 -12 0Z";
  // Each entry is x and a turn in degrees. The middle petal stands last because it overlaps the
  // two at the sides, and it alone has the colour of the plume.
  return [
    [-14, 20],
    [22, -13],
    [4, 3],
  ]
    .map(([x, turn], i) =>
      at(
        x!,
        -10,
        b.part(petal, i < 2 ? lightOf(cloth, 0.35) : plume, { depth: 4, over: b.line(petal, metal, 5) }),
        turn! + force * 8,
        [1, length],
      ),
    )
    .join("");
}

/** A robe from the belt down to the ground at `floor`, wide enough for both feet. */
export function gown(
  b: Brush,
  look: HeroLook,
  left: number,
  right: number,
  floor: number,
  { force, phase }: Wind,
): string {
  const { cloth, trim, metal, bulk } = look;
  // body() doesn't stretch the gown by the hero's bulk as it does trunk and belt, so the bulk is
  // applied here. With a bulk of 1.2 and a round jaw, half the waist is 33 * 1.2 * 1.25 = 49.5.
  const waist = 33 * bulk * (look.jaw === "round" ? 1.25 : 1);
  const wave = Math.sin(phase) * 5;
  // The robe reaches past the rear foot or the waist, whichever is further left, and the wind
  // drags it on. For a foot at -40, a waist of 33, a force of 0.5 and a floor of 190, a man's hem
  // ends at -40 - 22 - 30.4 = -92.4.
  const back = Math.min(left, -waist) - 22 - force * floor * (look.sex === "f" ? 0.52 : 0.32);
  const front = Math.max(right, waist) + (look.sex === "f" ? 36 : 24);
  // Listed from front to back, because the outline comes down the right side and returns up the
  // left. The last point rises by 26 times the force, so wind lifts the trailing corner.
  const hem: Point[] = points(
    front,
    floor - 12,
    front * 0.5,
    floor - 2 + wave / 2,
    0,
    floor - 6,
    back * 0.45,
    floor - wave / 2,
    back * 0.8,
    floor - 12,
    back,
    floor - 26 * force - 8 + wave,
  );
  const whole = `M${-waist} -14H${waist}Q${waist + 16} ${floor * 0.4} ${xy(hem[0]!)}${curve(hem, "L")}Q${-waist - 18} ${floor * 0.62} ${-waist} -14Z`;
  // The two end points are skipped, since a fold there would lie on the outline. The other four
  // get one each, starting at x 16, 3, -10 and -23 below the belt.
  const folds = hem
    .slice(1, -1)
    .map(([x, y], i) =>
      b.fill(
        `M${16 - i * 13} 0Q${x * 0.3} ${y * 0.6} ${x - 9} ${y + 6}h20Q${x * 0.3 + 6} ${y * 0.6} ${16 - i * 13} 0Z`,
        shadeOf(cloth, 0.6),
        0.4,
      ),
    )
    .join("");
  // Every second blossom sits 22 higher, so they don't form a straight row.
  const blossoms =
    look.outfit === "silk" ? hem.map(([x, y], i) => blossom(b, x * 0.85, y - 34 - (i % 2) * 22, 8, trim)).join("") : "";
  const opening = `M2 -10H20Q${front * 0.5} ${floor * 0.5} ${front * 0.66} ${floor - 5}Q14 ${floor + 3} ${-22 - force * 22} ${floor - 3}Q0 ${floor * 0.55} 2 -10Z`;
  const inner = look.outfit === "silk" ? trim : mix(trim, "#f8f2e6", 0.6);
  const panel = band(stream([11, -10], 180, 180 + force * 16, floor * 0.72, 5, phase), [18, 26, 32]);
  return (
    b.part(whole, cloth, {
      depth: 16,
      over:
        folds + blossoms + b.line(curve(hem), trim, 24) + b.line(curve(hem.map(([x, y]) => [x, y - 15])), metal, 2.4),
      ...(look.quality > 3 && { pattern: "clouds" }),
    }) +
    b.part(opening, inner, {
      over:
        b.line(opening, look.outfit === "silk" ? metal : trim, look.outfit === "silk" ? 4 : 12) +
        b.line(`M8 30L-6 ${floor}M15 30L22 ${floor}`, shadeOf(inner), 1.4, 0.7),
    }) +
    (look.outfit === "silk"
      ? overskirt(b, look, floor / 190, force)
      : b.part(panel, look.cape ?? shadeOf(trim, 0.25), { depth: 4, pattern: "clouds", over: b.line(panel, metal, 5) }))
  );
}

/** A cape from the shoulders, blown to the left; `length` is measured down from the hips. */
export function cape(b: Brush, colour: string, length: number, { force, phase }: Wind): string {
  // At full force the cape reaches 195 to the left on a portrait, but only 165 on an animation
  // frame.
  const reach = 70 + force * (b.finish === "quick" ? 95 : 125);
  const wave = (i: number): number => Math.sin(phase + i * 1.7) * 9;
  // Five tips from the far left to the right; the negative last factor puts that one beyond the
  // middle. Wind raises the outer tips most: with a length of 160 and a force of 0.5, the first
  // drops from 120 to 52 before the wave is added, while the fourth stays at 160.
  const tips: Point[] = [0, 1, 2, 3, 4].map((i) => [
    -reach * [1, 0.92, 0.62, 0.2, -0.32][i]! + wave(i) / 2,
    length * [0.75 - force * 0.85, 0.95 - force * 0.55, 1 - force * 0.22, 1, 0.86][i]! + wave(i),
  ]);
  // The slice shifts the index, so tips[i] is the tip before `tip`. The control point lies 20
  // above the middle between the two, which draws the hem up between them.
  const scallops = tips
    .slice(1)
    .map((tip, i) => `Q${xy([(tip[0] + tips[i]![0]) / 2 + 16, (tip[1] + tips[i]![1]) / 2 - 20])} ${xy(tip)}`)
    .join("");
  const shape = `M36 -110L-34 -116C${-reach * 0.55} -112 ${-reach * 0.5} ${tips[0]![1] - 30} ${xy(tips[0]!)}${scallops}Q50 0 36 -110Z`;
  const folds = tips
    .slice(1, 4)
    .map(([x, y]) =>
      b.fill(
        `M-24 -100Q${x * 0.5} ${y * 0.4} ${x} ${y}l44 -4Q${x * 0.3} ${y * 0.3} -24 -100Z`,
        shadeOf(colour, 0.7),
        0.5,
      ),
    )
    .join("");
  // The same scallops are traced again for the golden hem, so it follows the edge in any wind.
  // They hold no starting point, hence the move to the first tip.
  return b.part(shape, colour, { depth: 9, over: folds + b.line(`M${xy(tips[0]!)}${scallops}`, "#f0c868", 7) });
}

/** The long silk stole that floats around a lady or an immortal. */
export function stole(b: Brush, colour: string, { phase }: Wind): string {
  const wave = Math.sin(phase) * 7;
  // Pulls the low ends up on animation frames, where they would otherwise hang far below the
  // shorter legs.
  const low = b.finish === "quick" ? 0.6 : 1;
  const line = points(
    -150,
    150 * low + wave,
    -112,
    112 * low,
    -138,
    44 - wave,
    -84,
    -14,
    -108,
    -110,
    -72,
    -196 + wave,
    10,
    -226,
    92,
    -184 - wave,
    106,
    -100,
    80,
    -20,
    128,
    40 + wave,
    104,
    104 * low,
    142,
    150 * low - wave,
  );
  // Thirteen widths for the thirteen points of the line. The narrow values of 5 and 6 look like
  // twists in the silk, so adding a point calls for a width at the same place.
  const shape = band(line, [0, 34, 5, 26, 30, 5, 24, 28, 5, 30, 6, 32, 0]);
  return (
    b.fill(shape, colour, 0.72) +
    b.line(shape, lightOf(colour, 0.7), b.finish === "quick" ? 3 : 1.4) +
    b.fine(b.line(curve(line), "#fff", 1, 0.5))
  );
}
