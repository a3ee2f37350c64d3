// Heads: faces, beards, hair and what is worn on them. The origin is the middle of the face; `back` is the view from
// behind. Hair and plumes that swing take `sway`, in degrees.
import { at, darker, ink, lighter, mix, patch, shape, stroke } from "../../tools/figures/svg.ts";
import type { Look } from "./look.ts";

export type Face = "calm" | "blink" | "shout" | "hurt" | "dead";

export interface HeadView {
  /** How far the face is turned to the right: 0 from the front, 1 in the usual half profile. */
  turn: number;
  back: boolean;
  face: Face;
  sway: number;
}

const skull = "M-18.5 1C-19 -12 -11 -19 0 -19S19 -12 18.5 1C18.2 10 10 17 0 17S-18.2 10 -18.5 1Z";

function eye(x: number, width: number, look: Look, face: Face): string {
  const y = 3.2;
  const brow = look.woman ? 1.3 : look.beard === "bushy" || look.dress === "hide" ? 3.4 : 2.4;
  const lift = face === "shout" || face === "hurt" ? 1.2 : 0;
  const inner = x > 4 ? -1 : 1;
  const slant = (look.woman ? -0.5 : 0.9) + lift;
  const browLine = `M${x - width - 0.4} ${y - 7 - slant * inner}L${x + width + 0.4} ${y - 7 + slant * inner}`;
  const browed = stroke(browLine, darker(look.hair, 0.2), brow);
  if (face === "blink") return browed + stroke(`M${x - width} ${y}Q${x} ${y + 2.4} ${x + width} ${y}`, ink, 1.6);
  if (face === "hurt") {
    const [from, to] = inner > 0 ? [-width, width] : [width, -width];
    return browed + stroke(`M${x + from} ${y - 2.6}L${x + to} ${y}L${x + from} ${y + 2.6}`, ink, 1.6);
  }
  if (face === "dead") {
    return stroke(`M${x - 2.4} ${y - 2.4}L${x + 2.4} ${y + 2.4}M${x + 2.4} ${y - 2.4}L${x - 2.4} ${y + 2.4}`, ink, 1.6);
  }
  const height = look.woman ? 4.9 : 4.5;
  const lash = look.woman
    ? stroke(`M${x - width - 1.2} ${y - 2.4}Q${x} ${y - height - 2} ${x + width + 0.8} ${y - 2.6}`, ink, 1.8)
    : stroke(`M${x - width} ${y - height + 0.6}L${x + width} ${y - height + 0.6}`, ink, 1.3);
  return (
    `<ellipse cx="${x}" cy="${y}" rx="${width}" ry="${height}" fill="${ink}"/>` +
    `<ellipse cx="${x + 0.2}" cy="${y + 1.6}" rx="${width * 0.62}" ry="${height * 0.5}" fill="${look.woman ? "#8a4a2c" : "#6a3b22"}"/>` +
    `<circle cx="${x + width * 0.34}" cy="${y - 1.7}" r="${width * 0.5}" fill="#fff"/><circle cx="${x - width * 0.4}" cy="${y + 2.4}" r="${width * 0.24}" fill="#fff" opacity=".8"/>` +
    lash +
    browed
  );
}

function features(look: Look, { turn, face }: HeadView): string {
  const shift = turn * 4.6;
  const mouthX = shift + 0.6;
  const mouths: Record<Face, string> = {
    calm: look.woman
      ? stroke(`M${mouthX - 1.6} 11.3Q${mouthX} 12.8 ${mouthX + 1.6} 11.3`, "#b03a34", 1.5)
      : stroke(`M${mouthX - 2.4} 11.4Q${mouthX} 12.4 ${mouthX + 2.6} 11`, darker(look.skin, 0.65), 1.4),
    blink: stroke(`M${mouthX - 2} 11.4Q${mouthX} 12.6 ${mouthX + 2} 11.4`, darker(look.skin, 0.65), 1.4),
    shout: shape(
      `M${mouthX - 3.4} 9.6Q${mouthX} 8.6 ${mouthX + 3.6} 9.4Q${mouthX + 3} 14.6 ${mouthX} 14.6T${mouthX - 3.4} 9.6Z`,
      "#8c2420",
      1.1,
    ),
    hurt: stroke(
      `M${mouthX - 3} 12.6Q${mouthX - 1.4} 10.4 ${mouthX} 12.2T${mouthX + 3} 11.4`,
      darker(look.skin, 0.65),
      1.5,
    ),
    dead: stroke(`M${mouthX - 2} 12.4Q${mouthX} 10.8 ${mouthX + 2} 12.4`, darker(look.skin, 0.65), 1.5),
  };
  const cheeks = look.woman
    ? `<ellipse cx="${shift - 10}" cy="9" rx="3.2" ry="1.9" fill="#ff8f7d" opacity=".5"/><ellipse cx="${shift + 10.6}" cy="9" rx="2.6" ry="1.9" fill="#ff8f7d" opacity=".5"/>`
    : "";
  const size = look.woman ? 3.6 : 3.1;
  return (
    cheeks + eye(shift - 7, size, look, face) + eye(shift + 7.6, size * (1 - 0.14 * turn), look, face) + mouths[face]
  );
}

function beard(look: Look, { turn, sway, face }: HeadView): string {
  const x = turn * 4.6 + 0.6;
  const fill = look.hair;
  const shine = lighter(look.hair, 0.28);
  const open = face === "shout" ? 1.5 : 0;
  const moustache = shape(
    `M${x} ${9.2 - open}Q${x - 4} ${7.6 - open} ${x - 8} ${13 + open}Q${x - 4} ${11.6} ${x} ${10.8 - open}Q${x + 4} ${11.6} ${x + 7.4} ${13 + open}Q${x + 4} ${7.6 - open} ${x} ${9.2 - open}Z`,
    fill,
    0.9,
  );
  switch (look.beard) {
    case "none":
      return "";
    case "moustache":
      return moustache;
    case "goatee":
      return moustache + at(x, 14.5, shape("M-2.6 0Q0 -1.4 2.6 0Q2.4 7 0.4 11Q-2.2 7 -2.6 0Z", fill, 1), sway * 0.6);
    case "long":
      return (
        at(
          x,
          13,
          shape(
            "M-12.6 -5Q-9 1 -4 0Q0 -1.4 4 0Q9 1 11.4 -5Q12 9 6 18Q4 27 0.6 31Q-3.6 26 -5.4 18Q-12.6 9 -12.6 -5Z",
            fill,
          ) + stroke("M-5 4Q-4 14 -1.4 24M0.4 4Q1 14 0.8 26M5 4Q4.6 12 3 20", shine, 1, 0.7),
          sway * 0.7,
        ) + moustache
      );
    case "full":
      return (
        at(
          x,
          12,
          shape(
            "M-15.6 -9Q-14 -1 -6 -1Q0 -2.4 6 -1Q12 -1 13 -9Q15 4 7.4 10Q3 15 0 15.4Q-4.4 15 -8.4 10Q-16.6 4 -15.6 -9Z",
            fill,
          ) + stroke("M-6 3Q-4 9 -2 11M1 3Q1.4 8 1 12M6.4 2.4Q6 6 4 9", shine, 1, 0.6),
          sway * 0.35,
        ) + moustache
      );
    case "bushy":
      return (
        at(
          x,
          11,
          shape(
            "M-18 -12L-15 -3L-19.6 1L-14 4L-15.6 10L-9.6 10L-8.6 16L-3.4 13L0 18.4L3 13L8.2 16L8.8 10L14 9.4L12.6 4L17 0.6L13.4 -3L15 -12Q10 -1 5 -1.6Q0 -2.6 -6 -1.4Q-13 -2 -18 -12Z",
            fill,
          ) + stroke("M-9 3L-6 8M-3 4L-2 10M4 3.6L4 9M10 2L8 7", shine, 1.1, 0.6),
          sway * 0.3,
        ) + moustache
      );
  }
}

/** Hair that frames the face; helmets leave only the temples free. */
function hairline(look: Look, { back, turn }: HeadView): string {
  if (back)
    return shape("M-19.4 6C-21 -12 -12 -20.6 0 -20.6S21 -12 19.4 6C17 15 9 17.6 0 17.6S-17 15 -19.4 6Z", look.hair);
  const x = turn * 3;
  const d = look.woman
    ? `M-19.4 7C-22 -12 -12 -21 0 -21S22 -13 19.2 5Q18.6 -2 ${13 + x} -6.4Q${9 + x} -4 ${3 + x} -9.6Q${-2 + x} -4.4 ${-9 + x} -6Q-15 -3.6 -15.4 3Q-15.6 9 -17.4 11Q-19 10 -19.4 7Z`
    : `M-19.6 5C-21.4 -12 -12 -20.8 0 -20.8S21 -13 19 2Q17.6 -3 ${14 + x} -8.6Q${2 + x} -13 ${-9 + x} -9.4Q-15 -6 -15.6 0Q-15.8 4 -17 7Q-19 7 -19.6 5Z`;
  return shape(d, look.hair) + stroke("M-12 -13Q-5 -18 4 -17.4", lighter(look.hair, 0.35), 1.8, 0.65);
}

const knot = (look: Look, wrap: string) =>
  shape("M-5 -18Q-7 -27 0 -27.6Q7 -27 5 -18Z", look.hair) +
  shape("M-6 -20.4Q0 -23 6 -20.4L5.6 -17Q0 -19.4 -5.6 -17Z", wrap, 1.2);

/** A plume of horsehair that falls to the back. */
const plume = (colour: string, sway: number, long: boolean) =>
  at(
    -1,
    -26,
    long
      ? shape("M1 3Q-2 -9 -13 -9Q-25 -8 -27 7Q-27.6 14 -32 18Q-20 18 -16.6 9Q-14 1 -8 1.6Q-3 2 1 3Z", colour) +
          stroke("M-3 -2Q-12 -5 -19 2Q-22 7 -25 13", lighter(colour, 0.4), 1.4, 0.7)
      : shape("M2 3Q3 -7 -4 -11Q-13 -14 -18 -6Q-13 -7 -10 -2Q-7 3 2 3Z", colour),
    sway,
  );

function helmetDome(look: Look, back: boolean, turn: number): string {
  const x = turn * 2;
  const dark = darker(look.metal, 0.25);
  const guards = back
    ? shape("M-20.6 -3Q0 3 20.6 -3L20 12Q0 20 -20 12Z", dark)
    : shape("M-20.8 -5L-13.4 -4Q-14.6 6 -16 13.6Q-20.6 9 -20.8 -5Z", dark) +
      shape("M20.8 -5L16.4 -4Q16.8 5 16.6 11Q20 7 20.8 -5Z", dark);
  return (
    guards +
    shape("M-21 -3C-21.6 -18 -11 -25.6 0 -25.6S21.6 -18 21 -3Q10 -8.4 0 -8.4T-21 -3Z", look.metal) +
    patch("M-20.6 -4Q-21 -17 -10 -22.6Q-15 -14 -14.6 -6.4Q-18.4 -5 -20.6 -4Z", darker(look.metal, 0.5), 0.35) +
    patch("M4 -23.4Q15 -20.6 17.4 -9.4Q12 -10.6 8 -10.8Q8.6 -18 4 -23.4Z", lighter(look.metal, 0.5), 0.7) +
    shape("M-21.6 -2.4Q-10 -9.6 0 -9.6T21.6 -2.4L21 -6.8Q10 -13.4 0 -13.4T-21 -6.8Z", look.trim, 1.3) +
    (back ? "" : shape(`M${x - 3.6} -12.6L${x} -19L${x + 3.6} -12.6L${x} -8.4Z`, lighter(look.trim, 0.25), 1.1)) +
    shape("M-3.4 -25Q0 -31 3.4 -25Z", look.trim, 1.3)
  );
}

interface Worn {
  /** Behind the head. */
  behind?: string;
  over?: string;
  /** Helmets and hoods hide the hair. */
  hides?: boolean;
}

function hat(look: Look, view: HeadView): Worn {
  const { sway, back, turn } = view;
  const { hair, trim, cloth } = look;
  const tail = (d: string, share = 1) => at(-12, -6, shape(d, hair), sway * share);
  switch (look.hat) {
    case "none":
      return {};
    case "bald":
      return { hides: true };
    case "topknot":
      return { over: knot(look, trim) };
    case "crown":
      return {
        over:
          knot(look, trim) +
          shape("M-8 -19L-9.4 -27L-4 -23.6L0 -31L4 -23.6L9.4 -27L8 -19Q0 -22.4 -8 -19Z", trim, 1.3) +
          `<circle cx="0" cy="-23.4" r="1.7" fill="#d8362a"/>`,
      };
    case "helmet":
      return { hides: true, over: helmetDome(look, back, turn) + plume(trim, sway, false) };
    case "plumedHelmet":
      return { hides: true, behind: plume(look.cape ?? "#c8342a", sway, true), over: helmetDome(look, back, turn) };
    case "feathers": {
      const feather = (turnBy: number) =>
        at(
          0,
          -22,
          stroke("M0 0Q6 -20 -6 -31Q-22 -41 -38 -27", ink, 4.6) +
            stroke("M0 0Q6 -20 -6 -31Q-22 -41 -38 -27", "#c8342a", 2.6) +
            stroke("M-9 -32.6Q-22 -40 -37 -28", "#f2d9a0", 1.2),
          turnBy + sway * 0.8,
        );
      return { hides: true, behind: feather(-4) + feather(24), over: helmetDome(look, back, turn) };
    }
    case "wings": {
      const wing = "M0 0Q-4 -10 -13 -14Q-10 -9 -12 -8Q-8 -6 -9 -3Q-4 -2 0 0Z";
      return {
        hides: true,
        behind: plume(trim, sway, false),
        over:
          helmetDome(look, back, turn) +
          at(-15, -12, shape(wing, trim, 1.3)) +
          at(17, -12, shape(wing, trim, 1.3), 0, [-0.8, 1]),
      };
    }
    case "horns": {
      const horn = "M0 0Q-3 -9 -13 -12Q-16 -18 -12 -23Q-6 -16 2 -12Q7 -7 6 0Z";
      return { over: at(-11, -14, shape(horn, "#eadfc4", 1.4)) + at(12, -14, shape(horn, "#eadfc4", 1.4), 0, [-1, 1]) };
    }
    case "scarf":
      return {
        behind: at(-15, -8, shape("M4 -3Q-8 -2 -16 7Q-9 6 -6 9Q-1 4 5 4Z", darker(trim, 0.2)), sway),
        over:
          shape("M-20.4 -3C-21 -17 -11 -23.6 0 -23.6S21 -17 20.4 -3Q10 -10 0 -10T-20.4 -3Z", trim) +
          stroke("M-18 -9Q-8 -16 2 -15M-12 -17Q-4 -20 5 -19", darker(trim, 0.35), 1.2, 0.8),
      };
    case "hat":
      return {
        over:
          shape("M-14 -12Q-14.4 -29 0 -30Q14.4 -29 14 -12Q0 -18 -14 -12Z", cloth) +
          shape("M-17 -8.6Q0 -18.6 17 -8.6L16 -13.6Q0 -23 -16 -13.6Z", trim, 1.3) +
          stroke("M-6 -19.6V-28M0 -20.6V-29.4M6 -19.6V-28", darker(cloth, 0.35), 1.2, 0.8) +
          at(-13, -10, shape("M2 0Q-7 6 -9 16L-4.4 16.4Q-3 8 3 3Z", trim, 1.2), sway),
      };
    case "beads": {
      const string = (x: number) =>
        `${stroke(`M${x} -18V-9`, "#f6e7b6", 1.6)}<circle cx="${x}" cy="-8" r="1.5" fill="#d8362a"/>`;
      return {
        over:
          shape("M-10 -17Q-10 -25 0 -25T10 -17Q0 -20 -10 -17Z", cloth) +
          shape("M-21 -22L15 -27L22 -23L-14 -18Z", darker(cloth, 0.35), 1.4) +
          (back ? "" : [4, 9, 14, 19].map(string).join("")),
      };
    }
    case "buns": {
      const bun =
        `<circle r="7" fill="${hair}" stroke="${ink}" stroke-width="1.7"/>` +
        stroke("M-3.4 -2Q0 -5 3.4 -2", lighter(hair, 0.35), 1.5, 0.7);
      const bow = shape("M0 0L-6 -3.4V3.4ZM0 0L6 -3.4V3.4Z", trim, 1.1);
      return { behind: at(-14, -18, bun) + at(14, -18.6, bun), over: at(-11, -13, bow, -28) + at(12.6, -13, bow, 28) };
    }
    case "pins": {
      const pin = `<circle r="2.6" fill="${trim}" stroke="${ink}" stroke-width="1.1"/>`;
      return {
        behind: tail("M2 -4Q-13 2 -11 19Q-10 30 -15 38Q-2 34 2 22Q5 10 9 2Z"),
        over:
          shape("M-9 -18Q-12 -30 0 -30.4Q12 -30 9 -18Q0 -22 -9 -18Z", hair) +
          stroke("M-15 -22L14 -27", trim, 2.2) +
          at(14, -27, pin) +
          at(-8, -16.6, pin) +
          stroke("M14 -25V-18", "#f6e7b6", 1.4),
      };
    }
    case "longHair":
      return {
        behind: tail("M2 -6Q-12 2 -10 18Q-9 28 -15 36Q-2 34 2 22Q6 12 10 2Z"),
        over: knot(look, trim),
      };
    case "wild":
      return {
        behind: shape(
          "M-17 6L-27 9L-22 0L-29 -5L-21 -9L-24 -18L-14 -17L-13 -27L-4 -21L3 -29L8 -20L18 -24L17 -14L26 -12L20 -4L26 3L17 6Z",
          hair,
        ),
        over: shape("M-20 -6Q0 -15 20 -6L19.4 -10.6Q0 -19.4 -19.4 -10.6Z", trim, 1.2),
      };
  }
}

export function head(look: Look, view: HeadView): string {
  const worn = hat(look, view);
  const face = view.back ? "" : features(look, view) + (worn.hides ? "" : hairline(look, view));
  const ear = view.back
    ? ""
    : shape("M-17.6 1Q-21.6 -1 -21 4Q-20 8.6 -16.8 7.6Z", mix(look.skin, "#c86a4a", 0.15), 1.3);
  const bare = view.back ? (worn.hides && look.hat !== "bald" ? shape(skull, look.hair) : "") : "";
  return (
    (worn.behind ?? "") +
    (worn.hides ? "" : ear) +
    shape(skull, look.skin) +
    (view.back
      ? ""
      : patch("M-17.4 3C-16 11 -9 16 0 16Q7 16 12 12Q4 14 -3 11.6T-13 0Q-16 -2 -17.4 3Z", "#c0563a", 0.2)) +
    (view.back ? bare + (worn.hides ? "" : hairline(look, view)) : beardLast(face, beard(look, view), look)) +
    (worn.over ?? "")
  );
}

/** A great beard covers the mouth, so that it is drawn under the moustache but over the face. */
const beardLast = (face: string, hairs: string, look: Look) => (look.beard === "none" ? face : face + hairs);
