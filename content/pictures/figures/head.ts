// Faces. The middle between the eyes is (0, 0); a face is 66 wide, its chin lies at 48.
import type { HeroLook, Mood } from "../heroes.ts";
import { type Brush, both, gold, ink, lightOf, lines, mirror, mix, shadeOf } from "./brush.ts";

export const skins = { fair: "#fbe0c6", warm: "#f1c69c", tan: "#d99f6e", dark: "#b0764c", red: "#d07a58" };
export const hairs = { black: "#2b2730", brown: "#5d3a28", grey: "#9a9aa0", white: "#e9e8e4", red: "#9c3d22" };

interface Expression {
  /** Height of the inner and outer end of the brow, and its thickness. */
  brow: [inner: number, outer: number, thick: number];
  /** Height of the eye opening, and tilt of the eye in degrees. */
  eye: [open: number, tilt: number];
  mouth: string;
}

const expressions: Record<Mood, Expression> = {
  calm: { brow: [-11, -13, 3.4], eye: [1, -4], mouth: "M-7 28.500Q0 30.500 7 28.500" },
  gentle: { brow: [-13, -12, 3], eye: [1.1, -1], mouth: "M-7.500 27.500Q0 32.500 7.500 27.500" },
  proud: { brow: [-9, -15, 3.8], eye: [0.88, -8], mouth: "M-6 29Q2 30 8.500 26" },
  fierce: { brow: [-5.5, -16, 5], eye: [0.92, -11], mouth: "M-8 30.500Q0 26.500 8 30.500" },
  sly: { brow: [-8, -14, 3], eye: [0.66, -9], mouth: "M-5 29Q3 31 9.500 25.500" },
  wild: { brow: [-4.5, -18, 6.4], eye: [1.2, -10], mouth: "" },
};

const jaws = {
  m: "M-33 -14C-35 6 -33 22 -25 33C-18 42 -9 48 0 48C9 48 18 42 25 33C33 22 35 6 33 -14C33 -42 20 -54 0 -54C-20 -54 -33 -42 -33 -14Z",
  f: "M-31 -14C-33 8 -30 22 -21 33C-14 41 -6 46.500 0 46.500C6 46.500 14 41 21 33C30 22 33 8 31 -14C31 -42 20 -54 0 -54C-20 -54 -31 -42 -31 -14Z",
};

/** The right eye of the picture; the other one is its mirror. */
function eye(look: HeroLook, { eye: [open, tilt] }: Expression): string {
  const woman = look.sex === "f";
  const s = woman ? 1.2 : 1;
  const up = (woman ? -6.2 : -5.4) * open;
  const down = (woman ? 5 : 3.5) * open;
  const white = `M-8 2.500Q-3 ${up} 4 ${up + 0.8}Q8 ${up * 0.55} 9.500 -1Q6 ${down} 0 ${down}Q-5 ${down} -8 2.500Z`;
  const iris = woman ? "#5a3320" : "#3a2417";
  const id = `eye${look.id}`;
  return `<g transform="translate(15.5 3) rotate(${tilt}) scale(${s})"><clipPath id="${id}"><path d="${white}"/></clipPath>
    <path d="${white}" fill="#fffaf2"/><g clip-path="url(#${id})"><circle cx="0.8" cy="${woman ? -0.3 : -1}" r="${woman ? 5.2 : 4.7}" fill="${iris}"/><circle cx="0.8" cy="1.6" r="3" fill="${mix(iris, "#e89a4a", 0.45)}"/><circle cx="0.8" cy="-0.5" r="2.300" fill="#120a08"/>
    <path d="M-9 ${up - 1}H11V${up + 3.4}Q2 ${up + 1.6} -9 ${up + 7}Z" fill="#4a2a1c" opacity="0.28"/></g>
    <circle cx="-0.8" cy="-2.2" r="1.500" fill="#fff"/><circle cx="2.600" cy="1.400" r="0.700" fill="#fff" opacity="0.8"/>
    <path d="M-8.600 3Q-3.500 ${up - 0.6} 4 ${up}Q8.500 ${up * 0.5} 10.500 -2.200L12.500 ${woman ? -4.5 : -3}Q8.500 ${up * 0.9 - 0.6} 4 ${up - 1.6}Q-4 ${up - 2} -8.600 3Z" fill="${ink}" stroke="${ink}" stroke-width="${woman ? 1 : 0.7}" stroke-linejoin="round"/>
    ${woman ? `<path d="M9 -3L14 -7.500M7 -5.500L10.500 -9.500" stroke="${ink}" stroke-width="1.300" stroke-linecap="round"/><path d="M5 4.500Q9 3 11.500 -1" stroke="#c8402f" stroke-width="1.800" fill="none" opacity="0.7" stroke-linecap="round"/>` : `<path d="M-4 ${down + 0.6}Q2 ${down + 1} 7 ${down - 2}" stroke="${ink}" stroke-width="0.900" fill="none" opacity="0.7"/>`}
    <path d="M-5 ${up - 3}Q1 ${up - 5} 8 ${up - 1.6}" stroke="#6b3a28" stroke-width="0.900" fill="none" opacity="0.55"/></g>`;
}

function brow(look: HeroLook, { brow }: Expression, colour: string): string {
  // Brows of women are thin arches, whatever they feel.
  const [inner, outer, t] = look.sex === "f" ? [Math.max(brow[0], -11), Math.min(brow[1], -14.5), brow[2] * 0.5] : brow;
  const bushy = look.age === "old" ? `L33 ${outer + 5}L29 ${outer + 2}` : "";
  return `<path d="M5 ${inner + t * 0.5}Q4 ${inner - t * 0.7} 8 ${inner - t}Q18 ${outer - t * 1.2} 29 ${outer + 1}${bushy}Q18 ${outer + t * 0.7} 5 ${inner + t * 0.5}Z" fill="${colour}" stroke="${mix(colour, ink, 0.5)}" stroke-width="0.700"/>`;
}

function mouth(look: HeroLook, { mouth: line }: Expression): string {
  if (look.sex === "f") {
    return `<path d="M-7 27Q-3 25.800 0 27.400Q3 25.800 7 27Q3.500 32.800 0 32.800Q-3.500 32.800 -7 27Z" fill="#d23b45"/><path d="M-8 26.500Q-3 29.600 0 29.400Q3 29.600 8 26.500" stroke="#7a1a20" stroke-width="1" fill="none" stroke-linecap="round"/><path d="M-2 31H2" stroke="#ffb0b0" stroke-width="1" stroke-linecap="round"/>`;
  }
  if (!line) {
    return `<path d="M-11 26Q0 22.500 11 26Q10 37 0 37Q-10 37 -11 26Z" fill="#6b1a18" stroke="${ink}" stroke-width="1.600"/><path d="M-9 26.500Q0 24 9 26.500L8 29.500Q0 27.500 -8 29.500Z" fill="#fff8ec"/><path d="M-6 35Q0 31.500 6 35Q0 38 -6 35Z" fill="#c8504a"/>`;
  }
  return `<path d="${line}" stroke="#6b2a20" stroke-width="2.200" fill="none" stroke-linecap="round"/><path d="M-4 33.500Q0 34.800 4 33.500" stroke="#a85a44" stroke-width="1.400" fill="none" stroke-linecap="round" opacity="0.7"/>`;
}

/** Strands from the chin, drawn from their outline and a few lines. */
function beard(brush: Brush, look: HeroLook, colour: string): string {
  const light = lightOf(colour, look.hair === "white" ? 0.7 : 0.28);
  const whiskers = both(
    `<path d="M1.500 22Q9 20 16 27Q21 32 20 40Q15 33 9 29Q4 26 1.500 22Z" fill="${colour}" stroke="${ink}" stroke-width="1"/>`,
  );
  const under = `<path d="M-4 34Q0 32 4 34L2 39H-2Z" fill="${colour}"/>`;
  switch (look.beard) {
    case "none":
      return "";
    case "moustache":
      return whiskers + under;
    case "goatee":
      return `${both(`<path d="M2 22.500Q10 22 17 33Q18 39 16 46Q14 36 2 24.500Z" fill="${colour}" stroke="${ink}" stroke-width="0.800"/>`)}${brush.part("M-7 41Q0 37 7 41Q9 55 3 76Q1 84 -2 88Q-2 70 -6 58Q-9 48 -7 41Z", colour, { line: 1.4, depth: 4, over: lines("M-3 44Q-1 60 0 80M3 44Q3 58 0 74", light, 1) })}`;
    case "short":
      return `${brush.part("M-31 6Q-30 24 -22 36Q-10 51 0 53Q10 51 22 36Q30 24 31 6Q28 20 21 27Q14 33 9 34Q4 32 0 35Q-4 32 -9 34Q-14 33 -21 27Q-28 20 -31 6Z", colour, { line: 1.4, depth: 4, over: lines("M-18 32L-14 42M-8 37L-6 47M18 32L14 42M8 37L6 47M0 37V49", light, 1) })}${whiskers}`;
    case "full":
      return `${brush.part("M-33 2Q-34 26 -29 44Q-22 66 -8 78L0 84L8 78Q22 66 29 44Q34 26 33 2Q29 20 21 27Q14 33 10 35Q5 33 0 36Q-5 33 -10 35Q-14 33 -21 27Q-29 20 -33 2Z", colour, { line: 1.8, depth: 6, over: lines("M-24 32Q-20 52 -8 70M-14 38Q-10 56 -2 74M24 32Q20 52 8 70M14 38Q10 56 2 74M0 40V76", light, 1.2) })}${whiskers}`;
    case "wild": {
      const spikes =
        "M-34 0L-41 12L-35 14L-45 30L-36 29L-43 50L-31 44L-33 66L-21 56L-17 78L-7 64L0 84L7 64L17 78L21 56L33 66L31 44L43 50L36 29L45 30L35 14L41 12L34 0Q29 18 22 24Q16 30 13 26Q6 21 0 24Q-6 21 -13 26Q-16 30 -22 24Q-29 18 -34 0Z";
      return brush.part(spikes, colour, {
        line: 2,
        depth: 6,
        over: lines(
          "M-30 24L-34 38M-24 34L-24 52M-12 42L-12 62M30 24L34 38M24 34L24 52M12 42L12 62M0 44V70",
          light,
          1.3,
        ),
      });
    }
    case "long":
      return `${both(`<path d="M1.500 22Q12 21 19 33Q23 44 21 60Q17 44 9 31Q4 26 1.500 22Z" fill="${colour}" stroke="${ink}" stroke-width="1"/>`)}${brush.part("M-31 8Q-30 28 -27 50Q-26 84 -15 116Q-7 138 4 156Q4 140 10 122Q22 90 26 54Q30 28 31 8Q27 22 20 29Q13 36 9 37Q4 34 0 37Q-4 34 -9 37Q-13 36 -20 29Q-27 22 -31 8Z", colour, { line: 1.8, depth: 7, over: lines("M-22 34Q-20 76 -8 112M-14 40Q-12 84 0 130M-5 42Q-4 84 4 140M6 42Q8 80 4 118M15 40Q16 74 8 104M22 32Q22 56 16 80", light, 1.2) })}`;
  }
}

/** Lines and marks that tell age and sex. */
function marks(look: HeroLook, skin: string): string {
  const soft = shadeOf(skin, 0.3);
  const old =
    look.age === "old"
      ? lines(
          "M-27 8Q-29 12 -27 16M27 8Q29 12 27 16M-14 -27Q0 -30 14 -27M-11 -22Q0 -24.500 11 -22M-13 17Q-17 23 -17 28M13 17Q17 23 17 28",
          soft,
          1.3,
          0.8,
        )
      : "";
  if (look.sex === "f") {
    return `${old}<g fill="#f07a6a" opacity="0.32"><ellipse cx="-19" cy="16" rx="8" ry="5"/><ellipse cx="19" cy="16" rx="8" ry="5"/></g><path d="M0 -26Q3.500 -21 0 -15.500Q-3.500 -21 0 -26Z" fill="#d23b45"/><circle cx="-4.500" cy="-20" r="1.100" fill="#d23b45"/><circle cx="4.500" cy="-20" r="1.100" fill="#d23b45"/>`;
  }
  return (
    old + (look.mood === "fierce" || look.mood === "wild" ? lines("M-2.500 -12V-5M2.500 -12V-5", soft, 1.3, 0.8) : "")
  );
}

const signs = {
  eyepatch: `<path d="M-38 -26L38 8" stroke="${ink}" stroke-width="4"/><path d="M3 -10Q16 -15 29 -6Q31 10 18 15Q5 12 3 -10Z" fill="#2b2226" stroke="${ink}" stroke-width="2"/><path d="M6 -7Q16 -11 26 -4" stroke="${gold}" stroke-width="1.600" fill="none"/>`,
  scar: `<path d="M-24 -18L-12 14M-24 -8L-18 -11M-21 1L-15 -2M-17 9L-11 6" stroke="#8a3a2c" stroke-width="2" stroke-linecap="round" opacity="0.85"/>`,
};

/** The bare head with its face; hair and hats come on top. */
export function face(brush: Brush, look: HeroLook): string {
  const skin = skins[look.skin];
  const soft = shadeOf(skin, 0.34);
  const expression = expressions[look.mood];
  const browColour =
    look.hair === "white" || look.hair === "grey"
      ? mix(hairs[look.hair], "#777777", 0.2)
      : mix(hairs[look.hair], ink, 0.35);
  const ear = both(
    brush.part("M31 -4Q40 -9 40 3Q39 15 31 17Z", skin, {
      line: 2,
      depth: 3,
      over: lines("M34 0Q38 2 34 10", soft, 1.2),
    }),
  );
  const nose =
    look.sex === "f"
      ? `<path d="M-0.500 17Q1.500 18.500 3 16.500" stroke="${soft}" stroke-width="1.500" fill="none" stroke-linecap="round"/>`
      : `<path d="M3 2Q4 10 6.500 15Q4 19.500 -2 18.500Q3 16.500 2.500 12Z" fill="${soft}" opacity="0.6"/><path d="M-5 17.500Q-1 20.500 5.500 18" stroke="${shadeOf(skin, 0.5)}" stroke-width="1.500" fill="none" stroke-linecap="round"/>`;
  const shape = jaws[look.sex];
  const over = `<path d="M-40 -60H40V-18Q0 -30 -40 -18Z" fill="${soft}" opacity="0.35"/>`;
  return `${ear}${brush.part(shape, skin, { line: 2.4, depth: 6, over })}${marks(look, skin)}${nose}${mouth(look, expression)}
    ${eye(look, expression)}${mirror(eye({ ...look, id: -look.id }, expression))}${both(brow(look, expression, browColour))}${look.sign ? signs[look.sign] : ""}${beard(brush, look, hairs[look.hair])}`;
}
