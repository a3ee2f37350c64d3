// Faces, seen three-quarters and looking right. The origin is between the ears at eye level; the chin is at (14, 50).
import { at, mix } from "@tools/figures/svg.ts";
import type { HeroLook, Jaw, Mood } from "../heroes.ts";
import { type Brush, ink, lightOf } from "./brush.ts";
import { band, oval, points } from "./shapes.ts";

/** What a moment of a fight does to a face; "calm" leaves the hero's own mood. */
export type Expression = "calm" | "blink" | "shout" | "hurt" | "dead";

/**
 * Blends the hero's own skin with a red, so that shadows stay warm on each skin colour. The face,
 * the ear, the lower lip and the bald skull in headwear.ts share it; a different tone in one of
 * them would show as a seam.
 */
export const skinShade = (skin: string): string => mix(skin, "#b8383c", 0.28);

/**
 * Common start of the jaw outlines: from the near temple over the skull to the far cheek. It stops
 * in the middle of a cubic curve with two control points given, so each jaw has to begin with the
 * coordinate pair that ends the curve, such as "41 11".
 */
const brow = "M-40 -20C-42 -62 42 -62 42 -18C43 -8 40 -2 ";
const jaws: Record<Jaw, string> = {
  soft: `${brow}41 11C41 26 28 40 16 47Q13 48 10 47C-6 43 -28 35 -37 14Z`,
  fine: `${brow}41 10C39 26 30 41 18 51Q14 52 9 50C-8 45 -27 35 -36 16Z`,
  square: `${brow}43 10L40 33Q35 47 26 55L6 56Q-16 50 -31 37L-38 14Z`,
  round: `${brow}46 13C54 40 36 58 12 58C-20 58 -44 44 -40 12Z`,
  gaunt: `${brow}43 11Q35 22 35 33L22 56Q15 58 8 55L-26 34L-37 14Z`,
};

type Mouth = "set" | "smile" | "smirk" | "teeth" | "roar";

/**
 * The numbers that set one mood apart from another. Heights follow SVG, where y grows downwards,
 * so a brow at -15 lies above one at -9.
 */
interface Features {
  /** Height of the eye, and how much higher its outer corner lies. */
  open: number;
  slant: number;
  /**
   * Radius of the iris before eye() enlarges it for women and for the quick finish.
   */
  iris: number;
  /** Heights of the inner end, the arch and the outer end of a brow. */
  brows: [number, number, number];
  mouth: Mouth;
}

/**
 * An inner brow end lower than -5, as in stern, fierce and wild, also gives men the frown lines in
 * face().
 */
const moods: Record<Mood, Features> = {
  calm: { open: 7.6, slant: 3, iris: 6.2, brows: [-9, -15, -16], mouth: "set" },
  gentle: { open: 8.4, slant: 0, iris: 6.8, brows: [-14, -18, -12], mouth: "smile" },
  proud: { open: 6.4, slant: 5, iris: 5.6, brows: [-6, -15, -20], mouth: "smirk" },
  stern: { open: 3.8, slant: 7, iris: 5, brows: [-3, -13, -19], mouth: "set" },
  fierce: { open: 8, slant: 6, iris: 4.8, brows: [-2, -13, -21], mouth: "teeth" },
  sly: { open: 4.4, slant: 4.5, iris: 5, brows: [-7, -17, -14], mouth: "smirk" },
  wild: { open: 11.5, slant: 6, iris: 4.2, brows: [-4, -17, -23], mouth: "roar" },
  merry: { open: 10, slant: 2, iris: 6.4, brows: [-11, -19, -17], mouth: "teeth" },
};

/** The near eye, with its inner corner to the right. `gaze` moves the iris. */
function eye(b: Brush, look: HeroLook, features: Features, expression: Expression, gaze: number): string {
  const woman = look.sex === "f";
  const bold = b.finish === "quick" ? 1.25 : 1;
  // Closed and hurt eyes return here, before the mood is looked at, so they are the same for every
  // hero.
  if (expression === "blink" || expression === "dead") return b.line("M11 3Q0 9 -13 1", ink, 3.4);
  if (expression === "hurt") return b.line("M-11 -5L10 3L-11 7", ink, 3.6);
  // The floor of 4 keeps narrow eyes readable: a stern old man would get 3.8 - 1.5 = 2.3 and gets
  // 4. It applies before the factor for the quick finish, which makes that 5.
  const open = Math.max(4, features.open + (woman ? 4 : 0) - (look.age === "old" ? 1.5 : 0)) * bold;
  const iris = (features.iris + (woman ? 1.4 : 0)) * bold;
  // The inner corner is fixed at y 4 and only the outer one moves: a slant of 7 puts it at -5.
  const outer = 2 - features.slant;
  // An open path from the inner to the outer corner. The white and the lash both continue it, so
  // it must keep its starting M, end at the outer corner and stay without a Z.
  const lid = `M11 4C8 ${4 - open * 1.05} -6 ${outer - open * 0.95} -13 ${outer}`;
  const white = `${lid}C-10 ${3 + open * 0.5} 3 ${4 + open * 0.52} 11 4Z`;
  const y = 1.2 - open * 0.13;
  // Painted from the back: dark iris, lighter lower part, pupil, shadow of the lid, highlight. The
  // highlight comes last so that the lid's shadow does not dull it.
  const ball =
    b.fill(oval(gaze, y, iris, iris * 1.15), mix(look.iris, ink, 0.55)) +
    b.fill(oval(gaze, y + iris * 0.35, iris * 0.78, iris * 0.7), look.iris) +
    b.fill(oval(gaze, y, iris * 0.42, iris * 0.55), ink) +
    b.line(lid, "#40204a", 7, 0.28) +
    b.fill(oval(gaze + iris * 0.42, y - iris * 0.2, iris * 0.3), "#fff");
  const wing = woman ? 19 : 16;
  // Follows the lid, runs out past the corner to the wing and returns along a higher curve, which
  // makes the lash thickest in the middle.
  const lash = `${lid}L${-wing} ${outer - (woman ? 5 : 2.5)}L-13 ${outer - 4}C-6 ${outer - open * 0.95 - 4.5 * bold} 9 ${1 - open * 1.05} 12 4Z`;
  return (
    (woman ? b.fill(oval(-6, outer - 5, 12, 7), "#f0507a", 0.25) : "") +
    b.fill(white, "#fffdf8") +
    b.inside(white, ball) +
    b.fill(lash, ink) +
    b.line(`M-13 ${outer}C-11 ${2 + open * 0.36} -5 ${3.6 + open * 0.4} 2 ${4 + open * 0.36}`, "#4a2028", 1.1, 0.8) +
    b.fine(
      look.age !== "old" && look.jaw !== "gaunt"
        ? ""
        : b.line(`M7 ${8 + open * 0.3}Q-2 ${11 + open * 0.4} -10 9`, "#7a3a34", 1, 0.5),
    )
  );
}

/**
 * Spreads the three heights over fixed x positions and draws a tapering band through them. Women
 * get a thinner brow with its heights flattened and raised: an inner end of -3 becomes -8.8.
 */
function eyebrow(b: Brush, look: HeroLook, [inner, arch, outer]: Features["brows"]): string {
  const colour = look.age === "old" ? look.hair : mix(look.hair, ink, 0.5);
  if (look.sex === "f")
    return b.fill(band(points(10, inner * 0.6 - 7, -3, arch * 0.5 - 8, -15, outer * 0.6 - 5), [1.6, 2.4, 0.4]), colour);
  // Youth is tested first, so a young hero keeps thin brows however bulky he is.
  const width = look.age === "young" ? 4.6 : look.bulk > 1.1 ? 9 : 6;
  const line = points(13, inner, -3, arch, -19, outer);
  // Bends the end of an old man's brow down: an outer height of -19 adds a point at (-26, -8).
  if (look.age === "old") line.push([-26, outer + 11]);
  return b.part(band(line, [width * 0.6, width * 1.1, 0.5]), colour, { depth: 0, line: 0.6 });
}

export function mouth(b: Brush, look: HeroLook, expression: Expression): string {
  // A shout replaces the mood's mouth, but hurt and dead return below before this value matters.
  const kind = expression === "shout" ? "roar" : moods[look.mood].mouth;
  const dark = "#5a1a22";
  if (expression === "hurt" || expression === "dead") return b.fill("M4 39Q13 25 23 38Q13 36 4 39Z", dark);
  // Women have two shapes, one for roar and teeth and one for the rest, so set, smile and smirk
  // look alike here.
  if (look.sex === "f") {
    if (kind === "roar" || kind === "teeth")
      return (
        b.fill("M5 29.500Q14 32 22 29Q20 38 14 38Q8 37 5 29.500Z", "#c03048") +
        b.fill(oval(14, 35.6, 4, 2.2), "#ff8a94")
      );
    return (
      b.fill("M7 32Q12 29 14 30.500Q17 28.600 21 31Q18 37 14 36.600Q10 36.600 7 32Z", "#e8485e") +
      b.line("M5.500 31Q14 35 22 30.400", dark, 1.1)
    );
  }
  const lip = b.fine(b.line("M9 40.500Q14 42 19 40", skinShade(look.skin), 2));
  const roar = "M0 31Q14 27 27 30Q27 47 15 48Q2 47 0 31Z";
  // The whole table is built on each call before `kind` picks an entry, so the brush is also
  // called for the mouths that are not used.
  return {
    set: b.line("M3 35Q14 32.500 23 34.400", dark, 2) + lip,
    smile: b.line("M2 31.500Q13 38.500 24 32", dark, 2) + lip,
    smirk: b.line("M-1 30Q10 37.500 23 33.500M-2.500 31.500L0.500 28.500", dark, 1.9) + lip,
    teeth:
      b.part("M-1 30Q13 33 26 30Q23 41 14 41Q3 40 -1 30Z", "#fffaf0", { depth: 0, shade: "#e8d8d0" }) +
      b.fine(b.line("M3 34.500Q13 37.500 23 34.600", dark, 0.8, 0.5)),
    roar:
      b.part(roar, "#6a1420", { depth: 0 }) +
      b.fill("M2 31.500Q14 28 25.500 31L25 35Q14 32.500 3 36Z", "#fff") +
      b.fill(oval(14, 43.5, 7, 3.4), "#e8606a"),
  }[kind];
}

/**
 * Uses the coordinates of the face, not of an eye: the gem of the patch sits at (-8, 3), where
 * face() puts the near eye.
 */
function mark(b: Brush, { sign }: HeroLook): string {
  if (sign === "eyepatch")
    return (
      b.line("M-38 8L-8 0L36 -26", ink, 3.4) +
      b.part("M-23 -5L6 -8Q8 14 -7 16Q-22 14 -23 -5Z", "#2c2838") +
      b.gem(-8, 3, 3.4, "#e0b04a")
    );
  if (sign === "scar") return b.line("M-21 13L-6 30M-19 23L-12 17M-14 28L-7 22M24 -20L31 -9", "#8a2a2a", 2, 0.85);
  if (sign === "paint") return b.fill("M-28 13L-2 16L-27 19ZM-25 22L-4 22L-22 28ZM41 13L27 16L40 19Z", "#e82a20");
  if (sign === "flower")
    return b.fill(
      "M14 -25Q18 -19 14 -14Q10 -19 14 -25M13 -14Q7 -15 7 -20Q12 -19 13 -14M15 -14Q20 -15 20 -20Q16 -19 15 -14",
      "#e02848",
    );
  return "";
}

/** Everything but the mouth, which goes on top of the beard. */
export function face(b: Brush, look: HeroLook, expression: Expression): string {
  const { skin, age, sex, jaw } = look;
  const shade = skinShade(skin);
  const deep = mix(skin, "#5a1420", 0.6);
  // A shout borrows the fierce eyes and brows, except for wild, whose eyes are already wider open
  // (11.5 against 8).
  const features = moods[expression === "shout" && look.mood !== "wild" ? "fierce" : look.mood];
  const shadows =
    b.fill("M-44 -60H46V-14Q20 -28 -18 -18L-26 10L-44 20Z", shade, 0.85) +
    (sex === "f" ? "" : b.fill(`M12 -2Q2 -9 -22 -12L-20 -2Q0 -6 8 8L9 22L17 25L14 18Z`, shade, 0.55)) +
    (jaw === "gaunt" || jaw === "square" ? b.fill("M-34 12Q-14 22 -8 44L-34 40Z", shade, 0.6) : "");
  const blush =
    sex === "f" || jaw === "round" ? b.fill(oval(-13, 20, 11, 5.5) + oval(33, 19, 6, 5), "#ff5a70", 0.17) : "";
  // Bulky men get a broader nose: its tip moves from x 23 to 26 and the near nostril from 10 to 7.
  const wide = look.bulk > 1.1 ? 3 : 0;
  const nose =
    sex === "f"
      ? b.line("M18 17L19.500 21L16.500 22.600", deep, 1.2, 0.8)
      : b.line(`M17 4Q18 12 ${23 + wide} 20Q${23 + wide} 24 17 25M${10 - wide} 23.500l3 0.600`, deep, 1.6) +
        b.fine(b.line("M16.600 10L19.500 19", lightOf(skin, 0.7), 1.8, 0.8));
  // Stays empty for most looks, and the `lines &&` below then skips the stroke. The frown depends
  // on the features after the shout swap, so a gentle man frowns while shouting.
  const lines =
    (age === "old" ? "M-12 -23Q10 -27 30 -23M4 22Q-4 27 -6 36M28 22Q33 27 32 34M-24 5l-5 2M-23 9l-4 4" : "") +
    (sex === "m" && features.brows[0] > -5 ? "M10 -13L12 -5M18 -13L16.600 -6" : "");
  const side = (gaze: number): string => eye(b, look, features, expression, gaze) + eyebrow(b, look, features.brows);
  // The far eye is the near one mirrored and narrowed to 0.7, which turns its inner corner to the
  // nose. The mark comes last so that a patch covers the finished eye.
  return (
    b.part(jaws[jaw], skin, { shade, over: shadows, depth: 5 }) +
    blush +
    b.fine(lines && b.line(lines, deep, 1.1, 0.6)) +
    nose +
    at(-8, 3, side(0.5)) +
    at(29.5, 3, side(0.5), 0, [-0.7, 0.97]) +
    mark(b, look)
  );
}

/**
 * The earring hangs only on women, its gem in the hero's jewel colour.
 */
export function ear(b: Brush, { skin, sex, jewel }: HeroLook): string {
  const shade = skinShade(skin);
  return (
    b.part("M-34 2C-42 -10 -51 -2 -47 10Q-43 22 -34 20Z", skin, { shade, depth: 2 }) +
    b.line("M-39 5Q-45 1 -42 12", shade, 2) +
    (sex === "f" ? b.line("M-40 20V30", "#e0a830", 1.6) + b.gem(-40, 33, 3.6, jewel) : "")
  );
}
