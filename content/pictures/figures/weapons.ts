// Weapons, drawn upright with the grip at the origin.
import { at, mix } from "@tools/figures/svg.ts";
import type { Weapon as WeaponName } from "../../tables/heroes.ts";
import type { HeroLook } from "../heroes.ts";
import { type Brush, gold, ink, shadeOf, steel } from "./brush.ts";
import { beast, blossom } from "./headwear.ts";
import { band, oval, points, times, tufts } from "./shapes.ts";

/** How a weapon is held and used. */
export type Hold = "oneHand" | "heavy" | "pole" | "sweep" | "twin" | "bow" | "fan" | "play" | "fists";

/**
 * Returns markup in the weapon's own space, where up is negative y. Pieces are joined as strings
 * and later ones paint over earlier ones, so the order of the terms in the drawings below decides
 * what is hidden.
 */
type Draw = (b: Brush, look: HeroLook) => string;

/**
 * A weapon may fill both drawings, one or neither: the twin weapons give the same one twice, the
 * bow and zither only `other`, the fists none. A caller must check before drawing.
 */
export interface Weapon {
  /**
   * A new value also needs an entry in `posesOf`, or that record no longer compiles.
   */
  hold: Hold;
  /** From the grip to the tip, and to where the edge begins. */
  reach: [tip: number, edge: number];
  /** What the near hand holds, and the far one. */
  draw?: Draw;
  other?: Draw;
}

/** Rare heroes' blades take on the colour of their aura. */
const edge = (b: Brush, look: HeroLook, d: string, bevel: string): string =>
  b.metal(d, look.quality > 4 ? mix(steel, look.glow, 0.25) : steel, {
    depth: 4,
    shade: "#66789c",
    over: b.line(d, "#fff", 5, 0.8),
  }) + b.line(bevel, "#56668a", 1.6, 0.8);

/**
 * The fittings are placed from the two ends: for -180 and 150 the upper ring starts at -118, the
 * lower at 120, and the end spike reaches 172. On a shaft shorter than about 100 the rings would
 * meet.
 */
const shaft = (b: Brush, look: HeroLook, top: number, foot: number): string =>
  b.part(`M-5 ${top}H5V${foot}H-5Z`, shadeOf(look.cloth, 0.5), { depth: 3 }) +
  b.metal(
    `M-7 ${foot - 14}H7V${foot}L0 ${foot + 22}L-7 ${foot}ZM-6.500 ${top + 62}h13v7h-13ZM-6.500 ${foot - 30}h13v6h-13Z`,
    look.metal,
  );

const tassel = (b: Brush, y: number, colour: string): string =>
  at(0, y, b.part("M-7 0H7Q20 14 10 38L5 28L-4 46L-8 30L-24 40Q-20 14 -7 0Z", colour, { depth: 4 }));

/**
 * Reaches from 12 above `y` to 8 below, which hides the joint of shaft and blade. On the spear the
 * shaft ends at -220 and the blade at -226, and a socket at -220 covers the gap.
 */
const socket = (b: Brush, look: HeroLook, y: number): string =>
  at(0, y, b.metal("M-12 -12L0 -7L12 -12L7 8H-7Z", look.metal) + b.gem(0, -1, 3.6, look.jewel));

const hilt: Draw = (b, look) =>
  b.part("M-5 -18H5V26H-5Z", "#4a2430", { depth: 0 }) +
  b.metal(oval(0, 30, 8), look.metal) +
  b.metal("M-24 -32Q-12 -24 0 -34Q12 -24 24 -32Q20 -14 0 -13Q-20 -14 -24 -32Z", look.metal) +
  b.gem(0, -22, 4.5, look.jewel);

/**
 * The hilt comes last so that its guard covers the blade's root at -24 and its pommel the top of
 * the tassel at 34.
 */
const sword: Draw = (b, look) =>
  edge(b, look, "M-10 -24L-11 -162L0 -190L11 -162L10 -24Z", "M0 -30V-178") + tassel(b, 34, look.plume) + hilt(b, look);

const crescent = (b: Brush, look: HeroLook): string =>
  b.metal("M0 -16H24V-9H0ZM0 9H24V16H0Z", look.metal) +
  edge(b, look, "M42 -50Q10 -34 14 0Q10 34 42 50Q28 22 31 0Q28 -22 42 -50Z", "M22 -18V18");

const shortHalberd: Draw = (b, look) =>
  shaft(b, look, -130, 34) +
  at(0, -106, crescent(b, look), 0, 0.9) +
  edge(b, look, "M0 -186L11 -148L4 -130H-4L-11 -148Z", "M0 -176V-134") +
  socket(b, look, -126);

const featherFan: Draw = (b, look) => {
  const colour = look.mood === "sly" ? "#3c3452" : "#fbfaf4";
  // Outer feathers shrink as they turn: at 42 degrees the scale is 1 - 42 / 190 = 0.78.
  const quill = (turn: number): string =>
    at(
      0,
      -22,
      b.part("M0 0C-15 -30 -17 -66 0 -92C17 -66 15 -30 0 0Z", colour, {
        depth: 4,
        line: 1.3,
        over: b.fill("M-20 -100H20V-66L0 -76L-20 -66Z", look.glow, 0.7) + b.line("M0 0V-84", shadeOf(colour), 1),
      }),
      turn,
      1 - Math.abs(turn) / 190,
    );
  // The outermost pairs come first, so the upright middle feather lies on top. `map` also passes
  // an index, which `quill` ignores; a second parameter there would receive it.
  return (
    [-42, 42, -28, 28, -14, 14, 0].map(quill).join("") +
    b.part("M-4 -20H4V24H-4Z", "#6a3424", { depth: 0 }) +
    b.metal("M-18 -40Q0 -50 18 -40Q14 -18 0 -14Q-14 -18 -18 -40Z", look.metal) +
    b.gem(0, -32, 5.5, look.jewel)
  );
};

const silkFan: Draw = (b, look) =>
  tassel(b, 14, look.plume) +
  b.part("M0 6L-66 -52Q0 -122 66 -52Z", look.trim, {
    over:
      b.line("M-66 -52Q0 -122 66 -52", look.cloth, 26) +
      b.line(
        times(7, (i) => `M0 6L${(i - 3) * 22} -100`),
        shadeOf(look.cloth),
        1.2,
        0.7,
      ),
  }) +
  blossom(b, -18, -48, 12, look.plume) +
  blossom(b, 20, -54, 9, look.plume) +
  b.line("M-66 -52L0 6L66 -52", gold, 3.4);

/**
 * Seven points and seven widths, so each width falls on its own point and the last, 0, makes a
 * tip. The outline is built once, when the module loads.
 */
const ribbon = band(
  points(0, -20, 12, -64, -16, -104, -4, -146, 40, -156, 62, -184, 108, -186),
  [4, 22, 6, 26, 6, 22, 0],
);

export const weapons: Record<WeaponName, Weapon> = {
  sword: { hold: "oneHand", reach: [190, 60], draw: sword },
  twinSwords: { hold: "twin", reach: [190, 60], draw: sword, other: sword },
  blade: {
    hold: "oneHand",
    reach: [196, 60],
    // The gold rings follow the slant of the back edge, with centres at (-11, -76), (-13.5, -100)
    // and (-16, -124).
    draw: (b, look) =>
      edge(
        b,
        look,
        "M-9 -24Q-8 -100 -20 -146L-10 -152L-24 -198Q26 -170 26 -128Q20 -70 11 -24Z",
        "M0 -32Q6 -120 -4 -164",
      ) +
      (look.quality > 4 ? times(3, (i) => b.line(oval(-11 - i * 2.5, -76 - i * 24, 6.5), gold, 3)) : "") +
      tassel(b, 34, look.plume) +
      hilt(b, look),
  },
  glaive: {
    hold: "sweep",
    reach: [310, 170],
    // The `beast` piece comes last, at -182, over the 4 units between the shaft's top and the
    // blade's foot.
    draw: (b, look) =>
      shaft(b, look, -180, 150) +
      tassel(b, -168, "#d8302a") +
      edge(
        b,
        look,
        "M-9 -184L-11 -218L-32 -236L-12 -240Q-10 -280 -30 -316Q30 -292 38 -240Q38 -204 12 -184Z",
        "M8 -196Q28 -244 -8 -292",
      ) +
      b.fine(
        b.fill(
          band(points(0, -190, 8, -208, -1, -226, 9, -246, 0, -270), [9, 7, 0]),
          look.quality > 4 ? look.cloth : "#66789c",
        ),
      ) +
      at(1, -182, beast(b, look.metal, look.jewel), 0, 0.85),
  },
  spear: {
    hold: "pole",
    reach: [310, 210],
    draw: (b, look) =>
      shaft(b, look, -220, 150) +
      tassel(b, -216, look.plume) +
      edge(b, look, "M0 -314Q6 -280 18 -254L7 -240L12 -226H-12L-7 -240L-18 -254Q-6 -280 0 -314Z", "M0 -300V-228") +
      socket(b, look, -220),
  },
  serpentSpear: {
    hold: "pole",
    reach: [316, 200],
    draw: (b, look) =>
      shaft(b, look, -204, 150) +
      tassel(b, -198, "#d8302a") +
      edge(
        b,
        look,
        "M-9 -208Q-24 -226 -9 -244Q0 -256 -12 -272Q-20 -290 -14 -318L0 -296L16 -314Q6 -290 12 -274Q22 -256 11 -240Q0 -226 9 -208Z",
        "M0 -212Q-12 -226 1 -242Q11 -256 0 -272V-290",
      ) +
      socket(b, look, -202),
  },
  halberd: {
    hold: "sweep",
    reach: [316, 170],
    // A proud hero gets a second crescent, mirrored by the x scale of -1. The gem follows both so
    // that it covers the middle, where their struts meet.
    draw: (b, look) =>
      shaft(b, look, -250, 150) +
      tassel(b, -172, look.plume) +
      at(0, -218, crescent(b, look) + (look.mood === "proud" ? at(0, 0, crescent(b, look), 0, [-1, 1]) : "")) +
      edge(b, look, "M0 -320L14 -272L5 -250H-5L-14 -272Z", "M0 -306V-254") +
      socket(b, look, -246) +
      b.gem(0, -218, 7, look.jewel),
  },
  twinHalberds: { hold: "twin", reach: [186, 70], draw: shortHalberd, other: shortHalberd },
  axe: {
    hold: "heavy",
    reach: [215, 110],
    draw: (b, look) =>
      shaft(b, look, -196, 56) +
      edge(
        b,
        look,
        "M0 -178Q30 -180 44 -214Q92 -160 48 -98Q34 -134 0 -136L-20 -142L-42 -158L-20 -172Z",
        "M46 -192Q70 -158 48 -120",
      ) +
      b.metal("M-7 -194L0 -222L7 -194Z", look.metal) +
      at(4, -157, beast(b, look.metal, look.jewel)),
  },
  hammer: {
    hold: "heavy",
    reach: [205, 115],
    // The spikes are a ring of tufts behind the head. Their notches lie at 0.68 of the radius,
    // about 37 across, inside the oval's 41, so only the points show. The shaft's top at -120 is
    // hidden too, as the oval reaches down to -113.
    draw: (b, look) =>
      shaft(b, look, -120, 46) +
      b.metal(tufts(0, -156, 54, 56, 10, 0.32), steel) +
      b.metal(oval(0, -156, 41, 43), mix(look.plate, "#555a6a", 0.6), {
        depth: 12,
        over: b.line(oval(0, -156, 22, 43), look.metal, 4),
      }) +
      at(2, -156, beast(b, look.metal, look.jewel)),
  },
  bow: {
    hold: "bow",
    reach: [0, 0],
    // Only the upper half is drawn; a y scale of -1 gives the lower one. `bowstring` ties its ends
    // at (-23, -114) and (-23, 114), close to the limb's point (-24, -112), so a change to this
    // curve must be carried over there.
    other: (b, look) =>
      [1, -1]
        .map((side) =>
          at(
            0,
            0,
            b.part(
              band(points(0, 0, 10, -36, -2, -78, -24, -112, -18, -136), [11, 16, 11, 4]),
              shadeOf(look.cloth, 0.2),
              { depth: 4 },
            ) +
              b.metal("M2 -14Q26 -26 28 -60Q18 -50 12 -52L14 -72Q-2 -46 -6 -14Z", look.metal) +
              b.gem(-23, -114, 5, look.jewel),
            0,
            [1, side],
          ),
        )
        .join(""),
  },
  fan: { hold: "fan", reach: [112, 40], draw: (b, look) => (look.sex === "f" ? silkFan : featherFan)(b, look) },
  staff: {
    hold: "fan",
    reach: [230, 150],
    draw: (b, look) =>
      b.part(
        band(points(0, 150, 2, 40, -2, -60, 3, -140, -20, -180, -10, -220, 24, -220, 30, -192), [8, 10, 11, 15, 5]),
        "#8a5630",
        { depth: 4 },
      ) +
      b.fill(oval(5, -190, 25), look.glow, 0.35) +
      b.gem(5, -190, 14, look.glow) +
      b.line("M0 -142L20 -124", "#d8302a", 3) +
      b.part(oval(24, -94, 14), "#f0a838", { depth: 4 }) +
      b.part(oval(22, -114, 9), "#f0a838", { depth: 2 }) +
      tassel(b, -146, look.plume),
  },
  scroll: {
    hold: "fan",
    reach: [70, 20],
    // The roller is painted last to cover the sheet's left edge at x -4.
    draw: (b, look) =>
      b.part("M-4 -68Q28 -78 60 -64V14Q28 2 -4 12Z", "#ecd094", { depth: 4 }) +
      b.line(
        times(5, (i) => `M${10 + i * 10} -70V6`),
        "#8a5a28",
        1.3,
      ) +
      b.fine(
        b.line(
          times(5, (i) => times(4, (j) => `M${13 + i * 10} ${-54 + j * 12}h4l-3 5`)),
          ink,
          1.2,
          0.75,
        ),
      ) +
      b.line("M0 -60Q28 -69 60 -56M0 2Q28 -6 60 5", look.cloth, 2.4) +
      b.part("M-11 -72Q0 -78 9 -72V18Q0 23 -11 18Z", "#c8964c", { depth: 4 }),
  },
  zither: {
    hold: "play",
    reach: [0, 0],
    // The strings spread from 4.5 apart at the left to 7 at the right, where the last one ends at
    // -1 + 4 * 7 = 27, still on the board.
    other: (b, look) =>
      at(-124, 22, tassel(b, 0, look.plume)) +
      b.part("M-130 4Q-138 20 -128 38L56 46Q72 20 58 -6Z", "#5a2420", { depth: 4 }) +
      b.part("M-130 2Q-136 14 -128 28L56 34Q70 14 58 -8Z", "#a8502c", { depth: 3, pattern: "clouds" }) +
      b.metal("M42 -8H50V34H42ZM-122 2H-115V29H-122Z", look.metal) +
      b.line(
        times(5, (i) => `M-118 ${6 + i * 4.5}L46 ${-1 + i * 7}`),
        "#fff4d0",
        1.1,
      ),
  },
  whip: {
    hold: "oneHand",
    reach: [180, 60],
    // `+` binds tighter than `?:`, so the hilt belongs only to the second form; the ribbon has its
    // own grip. The links are 20 high and 19 apart, so they overlap by 1, and they narrow to 0.65
    // at the eighth.
    draw: (b, look) =>
      look.sex === "f"
        ? b.fill(ribbon, look.plume, 0.9) +
          b.line(ribbon, "#ffe6ee", 2) +
          b.metal("M-4 -24H4V22H-4Z", gold) +
          blossom(b, 0, -28, 13, "#fff6f0")
        : times(8, (i) =>
            at(0, -34 - i * 19, b.metal("M-9 0L-13 -10L-8 -20H8L13 -10L9 0Z", "#9aa4b8"), 0, [1 - i * 0.05, 1]),
          ) + hilt(b, look),
  },
  fists: { hold: "fists", reach: [40, 10] },
};

/** The string of a bow that is held at `grip`, with an arrow on it while the hand at `pulled` draws it. */
export function bowstring(b: Brush, pulled?: number): string {
  if (pulled === undefined) return b.line("M-23 -114V114", "#fff4d8", 2);
  // `pulled` is the hand's distance to the left of the grip. At 60 the string bends to (-60, 0)
  // and the arrow runs from there to its fixed tip at 68. Below 23 the string would bend towards
  // the grip instead.
  return (
    b.line(`M-23 -114L${-pulled} 0L-23 114`, "#fff4d8", 2) +
    b.part(`M${-pulled} -2.500H44V2.500H${-pulled}Z`, "#d8a860", { depth: 0, line: 1 }) +
    b.metal("M38 -10L68 0L38 10L43 0Z", steel)
  );
}
