// Heads: faces and beards. The origin is the middle of the face.
import { at, darker, ink, lighter, mix, patch, shape, stroke } from "@tools/figures/svg.ts";
import type { HeroLook, Mood } from "../pictures/heroes.ts";
import { hairline, headwear } from "./hats.ts";
import type { Look } from "./look.ts";

/**
 * Draws a head as one string of SVG, from the hair behind it to the hat on top. head asks headwear
 * for the layers, then takes one of two ways: from behind just hair around the skull, from the
 * front ear, skull, shade, features, hairline and beard in that order. features moves eyes and
 * mouth across the fixed skull by turn, and eye, mouth and beard read face for the expression.
 * Later pieces cover earlier ones, so changing the order in head changes what hides what.
 */
export type Face = "calm" | "blink" | "shout" | "hurt" | "dead";

export interface HeadView {
  /** How far the face is turned to the right: 0 from the front, 1 in the usual half profile. */
  turn: number;
  /**
   * Wins over turn and face: head returns before features, ear or beard are drawn.
   */
  back: boolean;
  face: Face;
  /** Of hair, plumes and beards, in degrees. */
  sway: number;
}

const skull = "M-18.5 1C-19 -12 -11 -19 0 -19S19 -12 18.5 1C18.2 10 10 17 0 17S-18.2 10 -18.5 1Z";

/** How far the brows slope towards the nose, and how thick they are. */
const brows: Record<Mood, [slope: number, width: number]> = {
  calm: [0.5, 2.2],
  gentle: [-0.7, 1.9],
  proud: [1, 2.2],
  fierce: [1.8, 2.9],
  sly: [1.2, 1.9],
  wild: [2.1, 3.6],
};

function eye(x: number, width: number, look: Look, face: Face): string {
  const y = 3.2;
  // Tells on which side of the eye the nose lies. The left eye runs from -7 to -2.4 as turn goes
  // from 0 to 1, the right from 7.6 to 12.2, so 4 lies between them at any such turn.
  const inner = x > 4 ? -1 : 1;
  const [slope, thick] = brows[look.mood];
  // Positive values pull the end at the nose down into a frown. A fierce man who shouts gets 1.8 +
  // 1 = 2.8, a fierce woman 0.9 - 0.3 + 1 = 1.6.
  const slant = (look.woman ? slope * 0.5 - 0.3 : slope) + (face === "shout" || face === "hurt" ? 1 : 0);
  const brow = stroke(
    `M${x - width - 0.4} ${y - 7 - slant * inner}L${x + width + 0.4} ${y - 7 + slant * inner}`,
    darker(look.hair, 0.2),
    look.woman ? 1.3 : thick,
  );
  if (face === "blink") return brow + stroke(`M${x - width} ${y}Q${x} ${y + 2.4} ${x + width} ${y}`, ink, 1.6);
  if (face === "hurt") {
    // The tip of the wedge points to the nose for either eye.
    const [from, to] = inner > 0 ? [-width, width] : [width, -width];
    return brow + stroke(`M${x + from} ${y - 2.6}L${x + to} ${y}L${x + from} ${y + 2.6}`, ink, 1.6);
  }
  // Returns without the brow, unlike the other faces.
  if (face === "dead") {
    return stroke(`M${x - 2.4} ${y - 2.4}L${x + 2.4} ${y + 2.4}M${x + 2.4} ${y - 2.4}L${x - 2.4} ${y + 2.4}`, ink, 1.6);
  }
  // The sly look out of half-closed eyes.
  const height = look.woman ? 4.9 : look.mood === "sly" ? 3.5 : 4.5;
  const lash = look.woman
    ? stroke(`M${x - width - 1.2} ${y - 2.4}Q${x} ${y - height - 2} ${x + width + 0.8} ${y - 2.6}`, ink, 1.8)
    : stroke(`M${x - width - 0.3} ${y - height + 0.6}L${x + width + 0.3} ${y - height + 0.6}`, ink, 1.4);
  return (
    `<ellipse cx="${x}" cy="${y}" rx="${width}" ry="${height}" fill="${ink}"/>` +
    `<ellipse cx="${x + 0.2}" cy="${y + 1.6}" rx="${width * 0.62}" ry="${height * 0.5}" fill="#7a4226"/>` +
    `<circle cx="${x + width * 0.34}" cy="${y - 1.7}" r="${width * 0.5}" fill="#fff"/>` +
    `<circle cx="${x - width * 0.4}" cy="${y + 2.4}" r="${width * 0.24}" fill="#fff" opacity=".8"/>${lash}${brow}`
  );
}

function mouth(look: Look, face: Face, x: number): string {
  const line = darker(look.skin, 0.65);
  switch (face) {
    case "shout":
      return shape(`M${x - 3.4} 9.6Q${x} 8.6 ${x + 3.6} 9.4Q${x + 3} 14.6 ${x} 14.6T${x - 3.4} 9.6Z`, "#8c2420", 1.1);
    case "hurt":
      return stroke(`M${x - 3} 12.6Q${x - 1.4} 10.4 ${x} 12.2T${x + 3} 11.4`, line, 1.5);
    case "dead":
      return stroke(`M${x - 2} 12.4Q${x} 10.8 ${x + 2} 12.4`, line, 1.5);
    default:
      if (look.woman) return stroke(`M${x - 1.6} 11.3Q${x} 12.8 ${x + 1.6} 11.3`, "#b03a34", 1.5);
      return look.mood === "fierce" || look.mood === "wild"
        ? stroke(`M${x - 2.6} 12Q${x} 10.8 ${x + 2.6} 11.8`, line, 1.5)
        : stroke(`M${x - 2.4} 11.4Q${x} 12.4 ${x + 2.6} 11`, line, 1.4);
  }
}

const cheek = (x: number, width: number) =>
  `<ellipse cx="${x}" cy="9" rx="${width}" ry="1.9" fill="#ff8f7d" opacity=".5"/>`;

function features(look: Look, { turn, face }: HeadView): string {
  const shift = turn * 4.6;
  const size = look.woman ? 3.6 : 3.1;
  // At a full turn the farther eye is 14 percent narrower, 2.67 instead of 3.1 for a man. The
  // mouth's centre, shift + 0.6, is also that of the beard, so the two must move together.
  return (
    (look.woman ? cheek(shift - 10, 3.2) + cheek(shift + 10.6, 2.6) : "") +
    eye(shift - 7, size, look, face) +
    eye(shift + 7.6, size * (1 - 0.14 * turn), look, face) +
    mouth(look, face, shift + 0.6)
  );
}

/** Beards hang from the chin: outline, and the strands that shine. */
const chins: Record<
  Exclude<HeroLook["beard"], "none" | "moustache">,
  [y: number, d: string, strands: string, swing: number]
> = {
  goatee: [14.5, "M-2.6 0Q0 -1.4 2.6 0Q2.4 7 0.4 11Q-2.2 7 -2.6 0Z", "M0 2V7", 0.6],
  short: [
    12,
    "M-15.4 -9Q-14 -0.6 -6 0Q0 -1.6 6 0Q11.6 -0.6 12.6 -9Q13.6 1 8 5.6Q4 8.4 0 8.4T-9 5.6Q-16 1 -15.4 -9Z",
    "M-7 2.6L-6 5M0 3V6M6 2.6L5.4 5",
    0.15,
  ],
  full: [
    12,
    "M-15.6 -9Q-14 -1 -6 -1Q0 -2.4 6 -1Q12 -1 13 -9Q15 4 7.4 10Q3 15 0 15.4Q-4.4 15 -8.4 10Q-16.6 4 -15.6 -9Z",
    "M-6 3Q-4 9 -2 11M1 3Q1.4 8 1 12M6.4 2.4Q6 6 4 9",
    0.35,
  ],
  long: [
    13,
    "M-12.6 -5Q-9 1 -4 0Q0 -1.4 4 0Q9 1 11.4 -5Q12 9 6 18Q4 27 0.6 31Q-3.6 26 -5.4 18Q-12.6 9 -12.6 -5Z",
    "M-5 4Q-4 14 -1.4 24M0.4 4Q1 14 0.8 26M5 4Q4.6 12 3 20",
    0.7,
  ],
  wild: [
    11,
    "M-18 -12L-15 -3L-19.6 1L-14 4L-15.6 10L-9.6 10L-8.6 16L-3.4 13L0 18.4L3 13L8.2 16L8.8 10L14 9.4L12.6 4L17 0.6L13.4 -3L15 -12Q10 -1 5 -1.6Q0 -2.6 -6 -1.4Q-13 -2 -18 -12Z",
    "M-9 3L-6 8M-3 4L-2 10M4 3.6L4 9M10 2L8 7",
    0.3,
  ],
};

function beard({ beard: kind, hair }: Look, { turn, sway, face }: HeadView): string {
  if (kind === "none") return "";
  const x = turn * 4.6 + 0.6;
  // A shout lifts the middle of the moustache by 1.5 and drops its ends as far, to 14.5, which
  // makes room for the open mouth.
  const open = face === "shout" ? 1.5 : 0;
  const moustache = shape(
    `M${x} ${9.2 - open}Q${x - 4} ${7.6 - open} ${x - 8} ${13 + open}Q${x - 4} 11.6 ${x} ${10.8 - open}Q${x + 4} 11.6 ${x + 7.4} ${13 + open}Q${x + 4} ${7.6 - open} ${x} ${9.2 - open}Z`,
    hair,
    0.9,
  );
  if (kind === "moustache") return moustache;
  // The two kinds without an entry in chins have returned by now. swing is the share of the sway:
  // at 10 degrees a long beard turns by 7, a short one by 1.5.
  const [y, d, strands, swing] = chins[kind];
  return at(x, y, shape(d, hair) + stroke(strands, lighter(hair, 0.28), 1, 0.65), sway * swing) + moustache;
}

export function head(look: Look, view: HeadView): string {
  const { behind = "", over = "", covers = false } = headwear(look, view);
  if (view.back) return behind + shape(skull, look.hair) + (covers ? "" : hairline(look, view)) + over;
  // Goes before the skull, which covers its inner edge. There is one ear, at the left, whatever
  // the turn.
  const ear = covers ? "" : shape("M-17.6 1Q-21.6 -1 -21 4Q-20 8.6 -16.8 7.6Z", mix(look.skin, "#c86a4a", 0.15), 1.3);
  const shadow = patch("M-17.4 3C-16 11 -9 16 0 16Q7 16 12 12Q4 14 -3 11.6T-13 0Q-16 -2 -17.4 3Z", "#c0563a", 0.2);
  const hair = covers ? "" : hairline(look, view);
  return behind + ear + shape(skull, look.skin) + shadow + features(look, view) + hair + beard(look, view) + over;
}
