// Hair and what is worn on it. The origin is the middle of the face; whatever hangs loose takes `sway`.
import { at, darker, ink, lighter, patch, shape, stroke } from "@tools/figures/svg.ts";
import type { HeadView } from "./heads.ts";
import type { Look } from "./look.ts";

/**
 * Draws hair and headgear as strings of SVG, in two layers that head in heads.ts puts around the
 * skull. headwear picks the pieces by look.head and returns a Worn; head then draws behind, the
 * skull with the face, the hairline unless covers is set, the beard, and over on top. A piece that
 * the skull should hide therefore belongs in behind, and one that lies on the forehead in over.
 * Nothing is kept between calls: turn and back choose the side that is seen, and sway turns what
 * hangs loose.
 */
export interface Worn {
  /** Behind the head. */
  behind?: string;
  over?: string;
  /** Hides the hair. */
  covers?: boolean;
}

/** Hair that frames the face. */
export function hairline({ hair, woman }: Look, { back, turn }: HeadView): string {
  const shine = stroke("M-12 -13Q-5 -18 4 -17.4", lighter(hair, 0.35), 1.8, 0.65);
  // The back of the hair reaches down to 17.6 and the skull ends at 17, so the whole skull
  // disappears beneath it. The turn plays no part here.
  if (back) {
    const strands = "M-12 -8Q-14 4 -10 13M-4 -12Q-5 4 -3 15M5 -12Q6 4 4 15M12 -8Q14 4 10 13";
    return (
      shape("M-19.4 6C-21 -12 -12 -20.6 0 -20.6S21 -12 19.4 6C17 15 9 17.6 0 17.6S-17 15 -19.4 6Z", hair) +
      stroke(strands, lighter(hair, 0.22), 1.4, 0.6) +
      shine
    );
  }
  // The fringe slides by 3 at a full turn, less than the 4.6 of the eyes below it.
  const x = turn * 3;
  // The outline goes over the crown from the left temple to the right and comes back along the
  // fringe, which leaves the face open. The middle points of the fringe take x, the outer ones
  // stay on the skull: the first tip of a woman's fringe moves from 13 to 16.
  const d = woman
    ? `M-19.4 7C-22 -12 -12 -21 0 -21S22 -13 19.2 5Q18.6 -2 ${13 + x} -6.4Q${9 + x} -4 ${3 + x} -9.6Q${-2 + x} -4.4 ${-9 + x} -6Q-15 -3.6 -15.4 3Q-15.6 9 -17.4 11Q-19 10 -19.4 7Z`
    : `M-19.6 5C-21.4 -12 -12 -20.8 0 -20.8S21 -13 19 2Q17.6 -3 ${14 + x} -8.6Q${2 + x} -13 ${-9 + x} -9.4Q-15 -6 -15.6 0Q-15.8 4 -17 7Q-19 7 -19.6 5Z`;
  return shape(d, hair) + shine;
}

const knot = (hair: string, wrap: string) =>
  shape("M-5 -18Q-7 -27 0 -27.6Q7 -27 5 -18Z", hair) +
  shape("M-6 -20.4Q0 -23 6 -20.4L5.6 -17Q0 -19.4 -5.6 -17Z", wrap, 1.2);

const smallCrown = (jewel: string) =>
  shape("M-8 -19L-9.4 -27L-4 -23.6L0 -31L4 -23.6L9.4 -27L8 -19Q0 -22.4 -8 -19Z", "#ecbc48", 1.3) +
  `<circle cx="0" cy="-23.4" r="1.7" fill="${jewel}"/>`;

/** A plume of horsehair that falls to the back. */
const plume = (colour: string, sway: number) =>
  at(
    -1,
    -26,
    shape("M1 3Q-2 -9 -13 -9Q-25 -8 -27 7Q-27.6 14 -32 18Q-20 18 -16.6 9Q-14 1 -8 1.6Q-3 2 1 3Z", colour) +
      stroke("M-3 -2Q-12 -5 -19 2Q-22 7 -25 13", lighter(colour, 0.4), 1.4, 0.7),
    sway,
  );

function helmet({ metal, trim }: Look, { back, turn }: HeadView): string {
  const x = turn * 2;
  const side = darker(metal, 0.25);
  // From behind one plate hangs down over the neck. From the front there are two, with the face
  // free between them, and the left one is broader, 7.4 against 4.4 at the top, as suits a head
  // turned to the right.
  const guards = back
    ? shape("M-20.6 -3Q0 3 20.6 -3L20 12Q0 20 -20 12Z", side) + stroke("M-20 3Q0 9 20 3M-20 8Q0 14 20 8", ink, 1, 0.5)
    : shape("M-20.8 -5L-13.4 -4Q-14.6 6 -16 13.6Q-20.6 9 -20.8 -5Z", side) +
      shape("M20.8 -5L16.4 -4Q16.8 5 16.6 11Q20 7 20.8 -5Z", side);
  const rim = back
    ? "M-21.6 -2.4Q0 5 21.6 -2.4L21 -6.8Q0 0 -21 -6.8Z"
    : "M-21.6 -2.4Q-10 -9.6 0 -9.6T21.6 -2.4L21 -6.8Q10 -13.4 0 -13.4T-21 -6.8Z";
  // The lower edge makes the difference: in front it arches up to -8.4 to clear the brows, behind
  // it sags to about 0.5.
  const dome = back
    ? "M-21 -3C-21.6 -18 -11 -25.6 0 -25.6S21.6 -18 21 -3Q0 4 -21 -3Z"
    : "M-21 -3C-21.6 -18 -11 -25.6 0 -25.6S21.6 -18 21 -3Q10 -8.4 0 -8.4T-21 -3Z";
  return (
    guards +
    shape(dome, metal) +
    patch("M-20.6 -4Q-21 -17 -10 -22.6Q-15 -14 -14.6 -6.4Q-18.4 -5 -20.6 -4Z", darker(metal, 0.5), 0.35) +
    patch("M4 -23.4Q15 -20.6 17.4 -9.4Q12 -10.6 8 -10.8Q8.6 -18 4 -23.4Z", lighter(metal, 0.5), 0.7) +
    shape(rim, trim, 1.3) +
    (back ? "" : shape(`M${x - 3.6} -12.6L${x} -19L${x + 3.6} -12.6L${x} -8.4Z`, lighter(trim, 0.25), 1.1)) +
    shape("M-3.4 -25Q0 -31 3.4 -25Z", trim, 1.3)
  );
}

/** A tail feather of a pheasant, as long as the general's fame. */
const pheasant = (sway: number, turn: number) =>
  at(
    0,
    -24,
    stroke("M0 0Q6 -18 -6 -27Q-22 -35 -37 -22", ink, 4.6) +
      stroke("M0 0Q6 -18 -6 -27Q-22 -35 -37 -22", "#b8322a", 2.6) +
      stroke("M-10 -28.6Q-22 -33.6 -36 -23", "#f2d9a0", 1.2),
    turn + sway * 0.7,
  );

/**
 * Turns about its root at the left of the head, so the root stays put while the tips, some 39
 * away, move by about 7 at a sway of 10 degrees.
 */
const longHair = (hair: string, sway: number) =>
  at(
    -12,
    -6,
    shape("M2 -6Q-12 2 -10 18Q-9 28 -15 36Q-2 34 2 22Q6 12 10 2Z", hair) +
      stroke("M-3 4Q-5 18 -8 30", lighter(hair, 0.3), 1.4, 0.6),
    sway,
  );

const ribbon = (colour: string, sway: number) =>
  at(-14, -9, shape("M4 -3Q-8 -2 -16 7Q-9 6 -6 9Q-1 4 5 4Z", darker(colour, 0.15)), sway);

/**
 * There is no default case, so a new kind of head needs a case of its own here: without one the
 * function returns nothing and head fails when it takes the result apart.
 */
export function headwear(look: Look, view: HeadView): Worn {
  const { sway, back } = view;
  const { hair, trim, cloth, woman } = look;
  switch (look.head) {
    case "loose":
      // A wild man gets a ragged mane that does not take the sway. Everybody else, a wild woman
      // included, gets long hair that does, and a knot.
      return woman || look.mood !== "wild"
        ? { behind: longHair(hair, sway), over: knot(hair, trim) }
        : {
            behind: shape(
              "M-17 6L-27 9L-22 0L-29 -5L-21 -9L-24 -18L-14 -17L-13 -27L-4 -21L3 -29L8 -20L18 -24L17 -14L26 -12L20 -4L26 3L17 6Z",
              hair,
            ),
          };
    case "crown":
      return { over: knot(hair, trim) + smallCrown(trim) };
    case "beads": {
      const string = (x: number) =>
        `${stroke(`M${x} -18V-9`, "#f6e7b6", 1.6)}<circle cx="${x}" cy="-8" r="1.5" fill="#d8362a"/>`;
      return {
        over:
          shape("M-10 -17Q-10 -25 0 -25T10 -17Q0 -20 -10 -17Z", trim) +
          shape("M-21 -22L15 -27L22 -23L-14 -18Z", darker(cloth, 0.45), 1.4) +
          (back ? "" : [4, 9, 14, 19].map(string).join("")),
      };
    }
    case "helmet":
      // With covers set, head leaves out the ear and the hairline. The plume takes the trim's
      // colour for a calm mood and a fixed red for the others.
      return { covers: true, behind: plume(look.mood === "calm" ? trim : "#c8342a", sway), over: helmet(look, view) };
    case "horned": {
      // One horn serves for both sides: the right one is mirrored by the scale of -1. The left is
      // drawn before the helmet and stands behind the dome, the right after it and in front.
      const horn = "M0 0Q-3 -7 -11 -9Q-15 -14 -12 -20Q-6 -13 2 -10Q7 -6 6 0Z";
      return {
        covers: true,
        behind: plume(trim, sway),
        over:
          at(-13, -16, shape(horn, "#efe4c8", 1.4)) +
          helmet(look, view) +
          at(14, -16, shape(horn, "#efe4c8", 1.4), 0, [-1, 1]),
      };
    }
    // Both feathers turn by 0.7 of the sway, so the gap of 26 degrees between them stays: at a
    // sway of 10 they stand at 3 and 29.
    case "pheasant":
      return {
        behind: longHair(hair, sway) + pheasant(sway, -4) + pheasant(sway, 22),
        over: knot(hair, trim) + smallCrown(trim),
      };
    case "cloth":
      return {
        behind: ribbon(cloth, sway),
        over:
          shape("M-20 -7C-20 -18 -13 -26 1 -27Q16 -26 20 -7Q10 -13 0 -13T-20 -7Z", cloth) +
          shape("M-20.4 -5Q-10 -12 0 -12T20.4 -5L20 -10Q10 -16.6 0 -16.6T-20 -10Z", trim, 1.3) +
          stroke("M-10 -18Q-4 -23 3 -23.6M8 -17Q9 -21 7 -24", darker(cloth, 0.4), 1.3, 0.8),
      };
    case "scholar":
      return {
        behind: at(-13, -10, shape("M2 0Q-7 6 -9 17L-3 17.6Q-2 8 5 3Z", trim, 1.3), sway),
        over:
          shape("M-14 -12Q-14.4 -29 0 -30Q14.4 -29 14 -12Q0 -18 -14 -12Z", lighter(cloth, 0.15)) +
          shape("M-17 -8.6Q0 -18.6 17 -8.6L16 -13.6Q0 -23 -16 -13.6Z", trim, 1.3) +
          stroke("M-6 -19.6V-28M0 -20.6V-29.4M6 -19.6V-28", darker(cloth, 0.35), 1.2, 0.8),
      };
    case "official":
      return {
        over:
          shape("M-15 -11Q-16 -22 -9 -23L-7 -31Q0 -34 8 -31L9 -23Q16 -22 15 -11Q0 -17 -15 -11Z", "#3a3038") +
          stroke("M-9 -23Q0 -26 9 -23", "#6a5c68", 1.4) +
          shape("M-16.6 -9.6Q0 -18 16.6 -9.6L16 -13Q0 -21.4 -16 -13Z", trim, 1.2) +
          stroke("M-14 -19L-23 -22M14 -19L23 -22", ink, 2.6),
      };
    case "band":
      return {
        behind:
          ribbon(trim, sway) +
          shape("M-18 -2L-25 -4L-20 -10L-24 -17L-15 -17L-13 -25L-5 -21L2 -28L7 -20L16 -23L17 -14L24 -12L19 -4Z", hair),
        over: shape("M-20 -5Q0 -15 20 -5L19.4 -9.8Q0 -19.6 -19.4 -9.8Z", trim, 1.3),
      };
    case "turban":
      return {
        behind: ribbon("#e0b030", sway),
        over:
          shape("M-20.4 -3C-21 -17 -11 -23.6 0 -23.6S21 -17 20.4 -3Q10 -10 0 -10T-20.4 -3Z", "#ecbc38") +
          stroke("M-18 -9Q-8 -16 2 -15M-12 -17Q-4 -20 5 -19M10 -12Q14 -15 14 -18", "#a8761c", 1.3, 0.8) +
          shape("M-4 -20Q-6 -27 1 -27Q7 -26 4 -20Z", "#f4d060", 1.3),
      };
    case "lotus":
      return {
        over:
          knot(hair, trim) +
          shape(
            "M-9 -19Q-14 -27 -10 -30Q-6 -29 -4 -25Q-4 -32 0 -35Q4 -32 4 -25Q6 -29 10 -30Q14 -27 9 -19Q0 -23 -9 -19Z",
            trim,
            1.4,
          ) +
          stroke("M0 -32V-23M-10 -27L-6 -22M10 -27L6 -22", darker(trim, 0.35), 1.1, 0.7) +
          stroke("M-14 -23L14 -25", "#e8c860", 1.8),
      };
    case "feathers": {
      const feather = (x: number, turn: number, colour: string) =>
        at(
          x,
          -15,
          shape("M-2.4 0Q-5 -13 0 -21Q5 -13 2.4 0Z", colour, 1.3) + stroke("M0 -2V-16", darker(colour, 0.35), 1),
          turn + sway * 0.2,
        );
      // The feathers are listed from left to right, so each covers part of the one before. The
      // beads follow the arch of the band: they lie at -9.6 where x is 12 to either side, and at
      // -11.2 where it is 4.
      return {
        behind:
          feather(-10, -40, trim) +
          feather(-5, -20, "#e8dcc0") +
          feather(0, 0, "#d24a34") +
          feather(5, 20, "#e8dcc0") +
          feather(10, 40, trim),
        over:
          shape("M-20 -5Q0 -15 20 -5L19.4 -10Q0 -20 -19.4 -10Z", cloth, 1.3) +
          [-12, -4, 4, 12]
            .map((x) => `<circle cx="${x}" cy="${-12 + Math.abs(x) * 0.2}" r="1.5" fill="#f4e2b0"/>`)
            .join(""),
      };
    }
    case "pinned": {
      const pearl = `<circle r="2.6" fill="${trim}" stroke="${ink}" stroke-width="1.1"/>`;
      return {
        behind: longHair(hair, sway),
        over:
          shape("M-9 -18Q-12 -30 0 -30.4Q12 -30 9 -18Q0 -22 -9 -18Z", hair) +
          stroke("M-4 -27Q0 -29 5 -27", lighter(hair, 0.35), 1.4, 0.7) +
          stroke("M-15 -22L14 -27", "#e8c050", 2.2) +
          at(14, -27, pearl) +
          at(-8, -16.6, pearl) +
          stroke("M14 -25V-18", "#f6e7b6", 1.4),
      };
    }
    case "rings": {
      // A wide ink circle under a narrower one in the hair's colour: 6.6 against 3.6 leaves an
      // outline of 1.5 on both edges.
      const ring =
        `<circle r="6.4" fill="none" stroke="${ink}" stroke-width="6.6"/><circle r="6.4" fill="none" stroke="${hair}" stroke-width="3.6"/>` +
        stroke("M-4.6 -4.4Q0 -8 4.6 -4.4", lighter(hair, 0.35), 1.2, 0.7);
      const flower = `<circle r="3" fill="${trim}" stroke="${ink}" stroke-width="1.1"/><circle r="1.1" fill="#e8b030"/>`;
      return {
        behind: longHair(hair, sway) + at(-10, -24, ring) + at(10, -25, ring),
        over: at(-11, -14, flower) + at(12, -14.6, flower),
      };
    }
    case "tail":
      return {
        behind: at(
          -8,
          -20,
          shape("M4 3Q-4 -8 -16 -4Q-25 0 -23 13Q-22 21 -27 27Q-14 25 -11 14Q-9 5 -2 6Z", hair) +
            stroke("M-4 -1Q-14 -2 -17 8Q-18 15 -20 20", lighter(hair, 0.3), 1.3, 0.6),
          sway * 0.8,
        ),
        over:
          shape("M-12 -20Q-8 -25 -2 -22L-4 -17Q-8 -19 -11 -16Z", trim, 1.2) + stroke(`M-19 -8Q0 -17 19 -8`, trim, 2.2),
      };
  }
}
