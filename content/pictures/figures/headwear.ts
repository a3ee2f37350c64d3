// Hats, helmets and hairstyles, in the coordinates of the face. The middle of the forehead is at (15, -28).
import { at, type Point } from "@tools/figures/svg.ts";
import type { Headwear, HeroLook } from "../heroes.ts";
import { type Brush, gold, ink, lightOf, shadeOf } from "./brush.ts";
import { skinShade } from "./face.ts";
import { bun, feather, mane, spikes, tail, type Wind } from "./hair.ts";
import { band, oval, points, stream, times, tufts } from "./shapes.ts";

/** `back` goes behind the whole figure, `front` over the face and the hair. */
type Worn = (b: Brush, look: HeroLook, wind: Wind) => { back?: string; front: string };

/**
 * Shared by the cloth wrap, the headband and the feathers, so that the three sit at the same
 * height on the brow.
 */
const browBand = "M-51 -10Q-4 -30 46 -19L46 -33Q-4 -45 -51 -25Z";

/**
 * Draws two streamers from one point. The second starts 25 degrees further round, is 14 shorter
 * and darker, and runs 1.4 ahead in the wave, so both stay visible. At full force the first one's
 * end angle goes from -165 to -85.
 */
export const ribbons = (
  b: Brush,
  colour: string,
  from: Point,
  { force, phase }: Wind,
  length = 95,
  width = 12,
): string =>
  times(2, (i) =>
    b.part(
      band(stream(from, -120 - i * 25, -165 + force * 80 - i * 14, length - i * 14, 34, phase + i * 1.4), [
        width * 0.6,
        width,
        width * 1.1,
        1,
      ]),
      i ? shadeOf(colour, 0.15) : colour,
      { depth: 3 },
    ),
  );

/**
 * Five petals at steps of 72 degrees close the circle. They are drawn about 13 long and scaled to
 * `r`, so a radius of 17 gives a factor of about 1.3. The x position doubles as the angle, which
 * keeps blossoms at different places from looking like copies.
 */
export const blossom = (b: Brush, x: number, y: number, r: number, colour: string): string =>
  at(
    x,
    y,
    times(5, (i) =>
      at(0, 0, b.part("M0 0C-9 -5 -7 -14 0 -13C7 -14 9 -5 0 0Z", colour, { depth: 0, line: 1 }), i * 72),
    ) + b.fill(oval(0, 0, 3.4), "#ffd84a"),
    x,
    r / 13,
  );

/** The beast's face of belts, shoulders and helmets, 40 wide. */
export const beast = (b: Brush, metal: string, eyes: string): string =>
  b.metal("M0 -15L9 -18L19 -22L18 -10Q24 0 17 9L11 18L0 21L-11 18L-17 9Q-24 0 -18 -10L-19 -22L-9 -18Z", metal, {
    depth: 3,
  }) +
  b.fill("M-16 -8L-3 -1L-12 1ZM16 -8L3 -1L12 1Z", eyes) +
  b.fill("M-11 9Q0 5 11 9L8 16H-8Z", ink) +
  b.fine(
    b.line("M-17 -9L-3 -2L-4 4H4L3 -2L17 -9M0 -13V-6M-5 -11H5", shadeOf(metal, 0.75), 1.5) +
      b.fill("M-9 8L-6 15L-4 7ZM9 8L6 15L4 7Z", "#fff"),
  );

/**
 * Drawn for the near side, with its root at the origin and its tips to the upper left. Callers
 * mirror it with a negative x scale for the far side.
 */
const wing = (b: Brush, colour: string): string =>
  b.metal("M6 8Q-16 10 -26 -6L-17 -6Q-32 -14 -35 -28L-23 -22Q-34 -36 -31 -54Q-20 -30 -4 -20Q10 -10 6 8Z", colour, {
    depth: 3,
  }) + b.fine(b.line("M0 2Q-10 0 -17 -6M0 -4Q-14 -12 -23 -22", shadeOf(colour, 0.6), 1.2));

/**
 * Built from the back: neck guard and its rim, dome, brow band, front plate, gem. Each part covers
 * the edge of the one before, so a new order would bare the seams.
 */
function helmet(b: Brush, look: HeroLook): string {
  const { plate, metal, jewel } = look;
  return (
    b.part("M-50 -22L-27 -24Q-30 10 -22 34Q-44 48 -68 36Q-54 14 -50 -22Z", plate, { pattern: "plates", depth: 5 }) +
    b.metal(band(points(-68, 36, -46, 42, -22, 34), [6]), metal) +
    b.metal("M-53 -18C-58 -62 -24 -76 0 -76C26 -76 50 -60 47 -22Z", plate, {
      depth: 9,
      over: b.line("M0 -76Q-24 -60 -26 -28M2 -76Q16 -60 15 -34", metal, 3.4),
    }) +
    b.metal("M-54 -12Q-24 -28 -2 -24L15 -14L28 -24Q40 -25 49 -18L49 -30Q32 -37 15 -30Q-20 -42 -54 -24Z", metal) +
    b.metal("M15 -62Q19 -48 29 -44Q28 -30 15 -22Q0 -30 -1 -44Q10 -48 15 -62Z", metal) +
    b.gem(14.5, -37, 5, jewel)
  );
}

/**
 * Belongs to the far side of the head. Callers put it into `back`, so the face hides its inner
 * edge, and its darker plate sets it behind.
 */
const cheekGuard = (b: Brush, { plate }: HeroLook): string =>
  b.part("M40 -24L49 -22Q50 10 58 28Q46 38 30 36Z", shadeOf(plate, 0.3), { depth: 2 });

/**
 * Its foot ends at y -73, below the top of the dome at -76, so it has to be drawn before helmet(),
 * which covers the joint.
 */
const spike = (b: Brush, { metal }: HeroLook): string =>
  b.metal("M-11 -73Q-4 -80 -4 -86L-1 -100L3 -86Q3 -80 10 -73Z", metal);

/**
 * Sized for the bun that the crown draws at (-4, -70): the ring and the points go over it and
 * leave its upper part to show between them.
 */
const coronet = (b: Brush, { metal, jewel }: HeroLook): string =>
  b.metal(band(points(-38, -70, 0, -72, 36, -75), [7, 4, 2]), metal) +
  b.metal("M-19 -58L-24 -84Q-14 -82 -10 -78Q-6 -94 5 -101Q13 -92 14 -79L23 -86L20 -60Q0 -66 -19 -58Z", metal, {
    depth: 4,
  }) +
  b.gem(4, -75, 5.5, jewel);

/**
 * The pendant is turned back by the angle of the pin, so it hangs straight down whatever `turn`
 * is: a pin at 14 degrees gives its chain -14.
 */
const hairpin = (b: Brush, { jewel }: HeroLook, x: number, y: number, turn: number): string =>
  at(
    x,
    y,
    b.metal("M0 -2L-34 -3L-42 -9L-46 0L-42 7L-34 3L0 2Z", gold) +
      at(-41, 0, b.line("M0 0V30", gold, 1.4) + b.gem(0, 18, 2.6, "#fff4e8") + b.gem(0, 30, 4, jewel), -turn),
    turn,
  );

/**
 * The colour comes apart from the look because it is the hat's, while metal and jewel are the
 * hero's. The clasp goes over the foot of the knot, then the band and the plate over the lower
 * edge of the cloth.
 */
const wrap = (b: Brush, colour: string, { metal, jewel }: HeroLook): string =>
  b.part(
    "M-52 -14C-60 -46 -46 -62 -26 -68C-44 -86 -22 -102 -8 -96C12 -106 30 -88 14 -70C36 -64 50 -48 46 -22Z",
    colour,
    {
      depth: 10,
      over: b.line(
        "M-8 -96Q-12 -82 -8 -70M-18 -66Q-36 -52 -38 -30M-2 -64Q-10 -52 -10 -38M12 -66Q28 -56 32 -38",
        shadeOf(colour, 0.6),
        1.8,
      ),
    },
  ) +
  b.metal("M-28 -65Q-6 -60 17 -67L15 -74Q-6 -68 -28 -72Z", metal) +
  b.part(browBand, shadeOf(colour, 0.2), { depth: 3 }) +
  b.metal("M15 -50L22 -41L32 -38L26 -28L15 -22L2 -29L-5 -38L7 -41Z", metal) +
  b.gem(14, -35, 5, jewel);

/**
 * The record type demands an entry for each kind of headwear, and head() calls the one named by
 * `look.head`. Inside an entry, names such as `helmet` and `tail` mean the functions, not the keys
 * beside them.
 */
export const headwear: Record<Headwear, Worn> = {
  // Only heroes with a fringe get long hair under the crown. The coronet follows the bun so that
  // it encloses it.
  crown: (b, look, wind) => ({
    back: ribbons(b, look.trim, [-22, -66], wind, 120, 9) + (look.fringe ? mane(b, look, wind, 150) : ""),
    front: bun(b, look, -4, -70, 19) + coronet(b, look),
  }),
  // The strings hang at both ends of the board and leave the middle of the face free. Each runs
  // from y -76 to -32 with beads at -66, -55, -44 and -33, pale and jewel-coloured in turn.
  beads: (b, look, wind) => ({
    back: ribbons(b, look.cape ?? look.trim, [-40, -50], wind, 130, 8),
    front:
      b.part("M-40 -44L-30 -82H26L38 -46Q0 -58 -40 -44Z", "#2a2234") +
      b.metal("M-43 -38Q0 -53 41 -40L38 -51Q0 -63 -40 -49Z", gold) +
      b.gem(12, -66, 7, look.jewel) +
      b.part("M-62 -76L-44 -90L66 -99L58 -84Z", "#2a2234", { depth: 2 }) +
      b.metal("M-62 -76L58 -84L66 -99V-93L59 -78L-62 -70Z", gold) +
      [-60, -52, 38, 47, 56, 64]
        .map(
          (x) =>
            b.line(`M${x} -76v44`, gold, 1.2) +
            times(4, (i) => b.fill(oval(x, -66 + i * 11, 3.2), i % 2 ? look.jewel : "#fff0c8")),
        )
        .join(""),
  }),
  // A quality above 3 earns a plume of 135 instead of 80.
  helmet: (b, look, wind) => ({
    back: tail(b, look.plume, [-2, -84], -40, look.quality > 3 ? 135 : 80, wind, 24) + cheekGuard(b, look),
    front: spike(b, look) + helmet(b, look),
  }),
  // The far wing is mirrored, narrowed to 0.6 and put behind the head; the near one goes over the
  // finished helmet, with a gem on its root.
  winged: (b, look, wind) => ({
    back:
      tail(b, look.plume, [-2, -84], -48, 155, wind, 27) +
      cheekGuard(b, look) +
      at(42, -26, wing(b, look.metal), 6, [-0.6, 0.95]),
    front: spike(b, look) + helmet(b, look) + at(-36, -18, wing(b, look.metal)) + b.gem(-37, -17, 4.5, look.jewel),
  }),
  // One horn serves both sides, mirrored for the far one. The metal socket comes last to cover the
  // near horn's foot. Nothing here waves, so the wind is not taken.
  horned: (b, look) => {
    const horn = b.metal("M0 10C-34 8 -48 -24 -30 -62C-30 -30 -18 -16 4 -12Z", "#f2e4c4", { depth: 5 });
    return {
      back: cheekGuard(b, look) + at(36, -46, horn, 0, [-0.75, 0.95]),
      front: helmet(b, look) + at(-32, -42, horn) + b.metal(oval(-30, -42, 7, 12), look.metal),
    };
  },
  // The tufts in the plume colour form a mane around the helmet and cover the root of the tail.
  // The beast's face is 40 wide and grows to 62 on the brow.
  lion: (b, look, wind) => ({
    back: tail(b, look.plume, [-30, -40], -110, 150, wind, 34) + b.part(tufts(-8, -24, 70, 70, 15), look.plume),
    front: helmet(b, look) + at(13, -52, beast(b, look.metal, look.jewel), 3, 1.55),
  }),
  pheasant: (b, look, wind) => {
    // Between -5 and 5. One feather adds it and the other subtracts it, so they swing against each
    // other, and the first one's tip moves twice as far: at 5 the tips stand at y -46 and -79.
    const sway = Math.sin(wind.phase) * 5;
    return {
      back:
        feather(
          b,
          look.plume,
          points(-4, -76, -26, -122, -74, -142 + sway, -118, -116 + sway, -138, -56 + sway * 2),
          13,
        ) +
        feather(b, look.plume, points(10, -76, 30, -124, 72, -144 - sway, 116, -124 - sway, 136, -74 - sway), 12) +
        tail(b, look.hair, [-20, -62], -85, 160, wind, 32),
      front:
        at(-30, -36, wing(b, gold), -8, 0.7) +
        at(38, -38, wing(b, gold), 8, [-0.45, 0.65]) +
        b.metal(
          "M-30 -38L-28 -72L-14 -60L-6 -86L4 -70L14 -98L23 -70L32 -82L33 -60L42 -68L40 -38L15 -28Q-8 -44 -30 -38Z",
          gold,
          { depth: 4 },
        ) +
        b.gem(14, -52, 8, look.jewel),
    };
  },
  // The loose end of the cloth is a little darker than the wrap and lifts from an end angle of
  // -170 to -110 as the wind grows.
  cloth: (b, look, wind) => ({
    back:
      b.part(
        band(stream([-34, -40], -155, -170 + wind.force * 60, 115, 14, wind.phase), [30, 46, 44, 8]),
        shadeOf(look.hat, 0.12),
      ) + ribbons(b, look.trim, [-24, -72], wind, 85, 8),
    front: wrap(b, look.hat, look),
  }),
  // Cloth, ribbons and gem have fixed colours, so the turban looks the same on each wearer. Long
  // hair is added for the "taoist" outfit alone.
  turban: (b, look, wind) => ({
    back: ribbons(b, "#f4c428", [-48, -24], wind, 110, 19) + (look.outfit === "taoist" ? mane(b, look, wind) : ""),
    front:
      b.part("M-53 -12C-64 -56 -30 -76 0 -74C32 -74 54 -54 47 -20Q0 -34 -53 -12Z", "#f4c428", {
        depth: 9,
        shade: "#c07818",
        over: b.line("M-52 -26Q0 -36 36 -62M-52 -42Q-14 -48 14 -72M10 -44Q30 -42 48 -32", "#9a5410", 2),
      }) +
      b.part("M8 -46L-4 -70L12 -62L22 -82L27 -60L40 -62L22 -42Z", "#ffd84a", { depth: 3 }) +
      b.gem(15, -40, 6.5, "#d83020"),
  }),
  // The ribs are lighter than the hat and run from the brow to the top. The band follows the hat
  // so that it covers their lower ends.
  scholar: (b, look, wind) => ({
    back: ribbons(b, look.hat, [-40, -44], wind, 125, 11) + (look.fringe ? mane(b, look, wind, 140) : ""),
    front:
      b.part("M-46 -32L-50 -74Q-44 -96 -18 -100Q14 -110 36 -96Q46 -86 42 -66L41 -36Z", look.hat, {
        depth: 11,
        over: b.line(
          "M-28 -36Q-36 -80 -22 -100M-10 -38Q-16 -84 -4 -104M10 -38Q6 -84 13 -104M28 -38Q28 -80 28 -100",
          lightOf(look.hat, 0.55),
          2,
        ),
      }) +
      b.part("M-49 -26Q-4 -44 44 -31L43 -44Q-4 -57 -49 -39Z", lightOf(look.hat, 0.75), { depth: 3 }) +
      b.gem(14, -43, 6, look.jewel),
  }),
  // The cap keeps its dark colours on each hero; only trim, metal and jewel vary. The tall part
  // comes before the lower cap, which hides its foot.
  official: (b, look, wind) => ({
    back: b.part("M-48 -30L-52 -88Q-36 -98 -16 -92V-40Z", "#241e30") + ribbons(b, look.trim, [-46, -30], wind, 90, 7),
    front:
      b.part("M-24 -52L-16 -88L34 -106L38 -96L30 -52Z", "#342c44", {
        over: b.line("M-2 -56L4 -94M12 -56L18 -100M23 -56L29 -102", look.metal, 2),
      }) +
      b.part("M-51 -16Q-56 -52 -34 -60Q6 -70 38 -58Q48 -46 46 -24Q0 -38 -51 -16Z", "#2c2638") +
      b.metal("M-51 -14Q0 -36 46 -22V-28Q0 -42 -51 -21Z", look.metal) +
      b.metal("M5 -36V-52L15 -60L24 -52V-35Z", look.metal) +
      b.gem(14.5, -45, 4.5, look.jewel),
  }),
  // The spikes follow the ribbons and cover the place where they are tied.
  band: (b, look, wind) => ({
    back: ribbons(b, look.plume, [-48, -18], wind, 125, 14) + spikes(b, look),
    front:
      b.part(browBand, look.plume, { depth: 3 }) +
      b.metal("M-2 -39L30 -38L29 -22L15 -18L-1 -23Z", look.metal) +
      b.gem(14, -30, 4.5, look.jewel),
  }),
  // The petals are listed from the outside in, so the middle one lies on top. Its turn of 0 counts
  // as false, which gives it the jewel colour while the others are metal.
  lotus: (b, look, wind) => ({
    back: mane(b, look, wind, 150) + ribbons(b, look.trim, [-20, -68], wind, 130, 8),
    front:
      b.metal(band(points(-44, -66, 0, -70, 42, -76), [7, 4, 2]), look.metal) +
      [-48, 48, -24, 24, 0]
        .map((turn) =>
          at(0, -58, b.metal("M0 0C-16 -10 -12 -30 0 -42C12 -30 16 -10 0 0Z", turn ? look.metal : look.jewel), turn),
        )
        .join(""),
  }),
  // The feathers fan out around (0, -36). The remainder by 3 cycles the colours through trim,
  // plume, pale, trim, plume, and the mixed order of the turns keeps the overlaps irregular.
  feathers: (b, look) => ({
    back:
      spikes(b, look) +
      [-72, 34, -48, 10, -20]
        .map((turn, i) =>
          at(
            0,
            -36,
            feather(b, [look.trim, look.plume, "#f8f0dc"][i % 3]!, points(0, 0, 3, -30, 1, -58, -8, -86), 22),
            turn,
          ),
        )
        .join(""),
    front:
      b.part(browBand, look.plume, {
        depth: 3,
        over: b.line("M-50 -16l9-12 8 7 9-13 8 9 9-12 8 11 9-11 8 11 9-10 8 10 9-7", "#ffe9b0", 2),
      }) + at(14, -36, beast(b, gold, look.jewel), 0, 0.7),
  }),
  // The straws radiate from the tip at (-6, -86), where the gem covers their meeting point. The
  // hair is 110 long instead of the usual 170.
  straw: (b, look, wind) => ({
    back: mane(b, look, wind, 110),
    front:
      b.part("M-84 -10Q-40 -44 -6 -86Q36 -52 82 -28Q10 -42 -84 -10Z", "#d8b064", {
        depth: 8,
        over: b.line(
          "M-6 -86L-54 -18M-6 -86L-22 -26M-6 -86L14 -32M-6 -86L48 -32M-50 -38Q0 -54 48 -48",
          "#7a5420",
          1.4,
          0.8,
        ),
      }) + b.gem(-6, -86, 5, look.jewel),
  }),
  // Uses the same shade as the face so that skull and forehead match. head() leaves out the scalp
  // for this entry, so the skin here takes its place.
  bald: (b, look) => ({
    front:
      b.part("M-42 -22C-46 -78 44 -80 42 -26Z", look.skin, { shade: skinShade(look.skin) }) +
      b.metal("M-43 -16Q-4 -32 43 -22L42 -30Q-4 -41 -42 -25Z", look.metal) +
      b.gem(14, -31, 5.5, look.jewel) +
      b.fill(oval(12, -52, 11, 3.4), "#fff", 0.5),
  }),
  // The tie goes over the lower edge of the bun, which reaches down to y -62.
  knot: (b, look, wind) => ({
    back: ribbons(b, look.plume, [-16, -68], wind, 90, 11),
    front:
      bun(b, look, -4, -78, 19, 16) + b.part("M-22 -60Q-2 -68 16 -63L14 -72Q-4 -76 -21 -69Z", look.plume, { depth: 2 }),
  }),
  // `front` has to be given even when empty, because the type requires it. Heroes with a bulk
  // above 1.1 get spikes over the mane.
  loose: (b, look, wind) => ({ back: mane(b, look, wind) + (look.bulk > 1.1 ? spikes(b, look) : ""), front: "" }),
  // The pins come before the two buns, which hide their inner ends. The second pin is mirrored as
  // a whole, so it starts at x 20 and points right, while its pendant still hangs down.
  pinned: (b, look, wind) => ({
    back:
      mane(b, look, wind, 185) +
      hairpin(b, look, -26, -62, 14) +
      at(0, 0, hairpin(b, look, -20, -66, 20), 0, [-1, 1]) +
      bun(b, look, -26, -72, 24, 20) +
      bun(b, look, 8, -80, 22, 23),
    front:
      b.metal("M-8 -56L-12 -72L0 -66L4 -80L12 -68L20 -84L24 -66L34 -70L30 -52Q12 -62 -8 -56Z", look.metal) +
      b.gem(14, -62, 4, look.jewel) +
      blossom(b, -38, -46, 17, look.plume) +
      blossom(b, -50, -26, 10, "#fff6f0"),
  }),
  // Each loop is one band that rises to y -52 and comes back down beside its start, leaving a hole
  // in the middle. Turns of -24 and 20 spread the two apart.
  loops: (b, look, wind) => ({
    back:
      mane(b, look, wind, 185) +
      [-24, 20]
        .map((turn) =>
          at(
            -2,
            -54,
            b.part(band(points(-4, 0, -17, -28, 0, -52, 17, -28, 4, 0), [12, 15, 12]), look.hair, { depth: 4 }),
            turn,
          ),
        )
        .join("") +
      hairpin(b, look, -28, -54, 10),
    front:
      b.metal("M-20 -56L-18 -70L-8 -66L0 -82L8 -67L19 -72L22 -58Q0 -66 -20 -56Z", look.metal) +
      b.gem(0, -67, 4.5, look.jewel) +
      blossom(b, -38, -42, 18, look.plume) +
      blossom(b, 36, -54, 10, "#fff6f0"),
  }),
  // The far bun goes behind the head and the near one in front, each with a blossom at its edge.
  rings: (b, look, wind) => ({
    back:
      tail(b, look.hair, [-46, -46], -150, 140, wind, 22) +
      bun(b, look, 36, -58, 18) +
      ribbons(b, look.plume, [-50, -44], wind, 100, 9),
    front: bun(b, look, -42, -56, 22) + blossom(b, -30, -44, 13, look.plume) + blossom(b, 34, -47, 9, look.plume),
  }),
  // The clasp sits close to the root of the ponytail and is tilted by -28 to lean back with it.
  tail: (b, look, wind) => ({
    back: tail(b, look.hair, [-20, -68], -55, 170, wind, 32) + ribbons(b, look.plume, [-22, -66], wind, 90, 10),
    front: at(
      -18,
      -62,
      b.metal("M-13 4L-12 -14L0 -20L12 -14L13 4Q0 -2 -13 4Z", look.metal) + b.gem(0, -8, 4, look.jewel),
      -28,
    ),
  }),
};
