// What heroes hold, and how they hold it. Weapons are drawn upright around the hand at (0, 0).
import type { HeroLook } from "../heroes.ts";
import type { Pose } from "./body.ts";
import { type Brush, gold, ink, lightOf, lines } from "./brush.ts";

const steel = "#dfe6ec";

const pole = (brush: Brush, top: number, foot: number, colour = "#7a2f22", width = 9): string =>
  `${brush.part(`M${-width / 2} ${top}H${width / 2}V${foot}H${-width / 2}Z`, colour, { line: 2.2, depth: 3 })}<path d="M${-width / 2} ${foot - 16}H${width / 2}V${foot}H${-width / 2}Z" fill="${gold}" stroke="${ink}" stroke-width="1.800"/>`;

const tassel = (brush: Brush, y: number): string =>
  brush.part(
    `M-7 ${y}H7Q20 ${y + 18} 13 ${y + 40}Q5 ${y + 28} 0 ${y + 42}Q-5 ${y + 28} -13 ${y + 40}Q-20 ${y + 18} -7 ${y}Z`,
    "#c8301f",
    { line: 2, depth: 4, over: lines(`M-3 ${y + 6}L-6 ${y + 32}M3 ${y + 6}L6 ${y + 32}`, "#ff9a7a", 1.4) },
  );

const socket = (y: number): string =>
  `<path d="M-8 ${y}H8L6 ${y + 14}H-6Z" fill="${gold}" stroke="${ink}" stroke-width="2"/>`;

/** A grip with guard and pommel, below a blade that starts at -12. */
const hilt = (width = 18): string =>
  `<path d="M-4 -12H4V26H-4Z" fill="#5a2a1c" stroke="${ink}" stroke-width="2"/><path d="M-4 -2H4M-4 6H4M-4 14H4" stroke="${gold}" stroke-width="1.600"/><path d="M${-width} -18Q0 -10 ${width} -18L${width - 3} -9Q0 -3 ${-width + 3} -9Z" fill="${gold}" stroke="${ink}" stroke-width="2"/><circle cy="29" r="6" fill="${gold}" stroke="${ink}" stroke-width="2"/>`;

const sword = (brush: Brush, length = 170): string =>
  `${brush.part(`M-7 -14L-6 ${-length + 18}L0 ${-length}L6 ${-length + 18}L7 -14Z`, steel, { line: 2.2, depth: 3, over: `<path d="M0 ${-length}V-14H8V${-length}Z" fill="#9aa8b6" opacity="0.7"/>` })}${hilt()}`;

const blade = (brush: Brush, length = 172): string =>
  `${brush.part(`M-7 -14Q-12 ${-length * 0.6} -2 ${-length}Q18 ${-length * 0.86} 17 ${-length * 0.6}Q12 -40 8 -14Z`, steel, { line: 2.4, depth: 4, over: `<path d="M-7 -14Q-12 ${-length * 0.6} -2 ${-length}L4 ${-length * 0.8}Q-2 ${-length * 0.5} 0 -14Z" fill="#93a2b2" opacity="0.75"/>` })}${hilt(15)}<path d="M0 34Q14 48 6 66Q0 54 -6 62Q-10 46 0 34Z" fill="#c8301f" stroke="${ink}" stroke-width="1.800"/>`;

const crescent = (brush: Brush, y: number, s: number): string =>
  brush.part(`M${6 * s} ${y - 34}Q${44 * s} ${y} ${6 * s} ${y + 34}Q${20 * s} ${y} ${6 * s} ${y - 34}Z`, steel, {
    line: 2.2,
    depth: 3,
  });

const draw: Record<HeroLook["weapon"], (brush: Brush, look: HeroLook) => string> = {
  sword: (brush) => sword(brush),
  twinSwords: (brush) => sword(brush, 158),
  blade: (brush) => blade(brush),
  spear: (brush) =>
    `${pole(brush, -210, 290)}${tassel(brush, -206)}${brush.part("M0 -274Q14 -236 8 -208H-8Q-14 -236 0 -274Z", steel, { line: 2.2, depth: 3, over: '<path d="M0 -274V-208H14V-274Z" fill="#93a2b2" opacity="0.7"/>' })}${socket(-210)}`,
  serpentSpear: (brush) =>
    `${pole(brush, -190, 290, "#2b2430", 11)}${tassel(brush, -188)}${brush.part("M-8 -190Q-20 -206 -8 -220Q8 -234 -6 -250Q-14 -264 -2 -284L2 -284Q12 -262 18 -250Q26 -232 12 -218Q2 -206 10 -190Z", steel, { line: 2.4, depth: 4 })}${socket(-194)}`,
  halberd: (brush) =>
    `${pole(brush, -200, 290, "#8a6a2a")}${brush.part("M0 -280Q13 -244 7 -204H-7Q-13 -244 0 -280Z", steel, { line: 2.2, depth: 3 })}${crescent(brush, -206, 1)}<path d="M4 -226H18M4 -186H18" stroke="${gold}" stroke-width="5"/><path d="M4 -226H18M4 -186H18" stroke="${ink}" stroke-width="1.400"/>${tassel(brush, -172)}${socket(-178)}`,
  twinHalberds: (brush) =>
    `${pole(brush, -96, 60, "#5a2a1c", 8)}${brush.part("M0 -160Q11 -130 6 -98H-6Q-11 -130 0 -160Z", steel, { line: 2.2, depth: 3 })}${crescent(brush, -100, 0.9)}${socket(-88)}`,
  glaive: (brush) =>
    `${pole(brush, -150, 290, "#2f5a44", 10)}${brush.part("M-9 -150Q-14 -190 -10 -222Q-4 -262 22 -284Q20 -262 30 -244Q36 -206 22 -176Q16 -160 9 -150Z", steel, { line: 2.6, depth: 5, over: `<path d="M-9 -150Q-14 -190 -10 -222Q-4 -262 22 -284Q4 -240 4 -206Q2 -170 4 -150Z" fill="#8fa0b0" opacity="0.75"/>${lines("M10 -172Q20 -196 12 -220Q8 -236 18 -250", gold, 3, 1)}` })}${tassel(brush, -140)}${brush.part("M-12 -148Q0 -164 12 -148L8 -132H-8Z", gold, { line: 2, depth: 3 })}`,
  axe: (brush) =>
    `${pole(brush, -176, 96, "#5a3420", 11)}${brush.part("M4 -166L16 -164Q40 -184 54 -176Q66 -140 54 -104Q40 -96 16 -116L4 -114Z", steel, { line: 2.6, depth: 5, over: lines("M50 -172Q60 -140 50 -108", "#8fa0b0", 5, 0.8) })}${brush.part("M-4 -160L-24 -150L-24 -130L-4 -120Z", steel, { line: 2.2, depth: 3 })}${socket(-116)}`,
  hammer: (brush) =>
    `${pole(brush, -140, 96, "#4a2c1c", 12)}${brush.part("M0 -206Q38 -206 40 -168Q38 -130 0 -130Q-38 -130 -40 -168Q-38 -206 0 -206Z", "#8a929c", { line: 2.8, depth: 7, over: lines("M-34 -150Q0 -136 34 -150M-34 -186Q0 -200 34 -186M-12 -204Q-20 -168 -12 -132M12 -204Q20 -168 12 -132", ink, 2, 0.5) })}${[-40, 40].map((x) => `<circle cx="${x * 0.72}" cy="-168" r="5" fill="${gold}" stroke="${ink}" stroke-width="1.600"/>`).join("")}${socket(-134)}`,
  bow: (brush) =>
    `<path d="M26 -142V142" stroke="#f4ead0" stroke-width="2"/>${brush.part("M26 -146Q30 -136 22 -130Q2 -96 -8 -50Q-12 -22 -4 0Q-12 22 -8 50Q2 96 22 130Q30 136 26 146Q10 138 0 110Q-24 60 -16 0Q-24 -60 0 -110Q10 -138 26 -146Z", "#9a4a24", { line: 2.4, depth: 4, over: lines("M-14 -40H0M-14 40H0M2 -100L12 -94M2 100L12 94", gold, 5, 1) })}`,
  fan: (brush, look) =>
    look.sex === "f"
      ? `<path d="M0 8V44" stroke="${ink}" stroke-width="7" stroke-linecap="round"/><path d="M0 8V44" stroke="${gold}" stroke-width="4" stroke-linecap="round"/>${brush.part(
          "M0 6Q-44 0 -42 -40Q-36 -76 0 -78Q36 -76 42 -40Q44 0 0 6Z",
          "#fff4e6",
          {
            line: 2.4,
            depth: 6,
            over: `<path d="M-30 -20Q-8 -34 4 -24Q20 -42 30 -50" stroke="#6b3a28" stroke-width="2.600" fill="none"/>${[
              [-18, -30],
              [4, -28],
              [18, -44],
              [28, -52],
              [-6, -36],
            ]
              .map(
                ([x, y]) =>
                  `<circle cx="${x}" cy="${y}" r="4.600" fill="#e8607a"/><circle cx="${x}" cy="${y}" r="1.600" fill="#ffe08a"/>`,
              )
              .join("")}`,
          },
        )}`
      : `<path d="M0 4V40" stroke="${ink}" stroke-width="8" stroke-linecap="round"/><path d="M0 4V40" stroke="#8a5a34" stroke-width="5" stroke-linecap="round"/>${[-48, -32, -16, 16, 32, 48, 0].map((turn) => `<g transform="rotate(${turn})">${brush.part("M0 0Q-17 -40 -11 -72Q-5 -92 0 -98Q5 -92 11 -72Q17 -40 0 0Z", "#f7f4ea", { line: 1.8, depth: 4, over: `<path d="M-14 -100H14V-74Q0 -66 -14 -74Z" fill="${lightOf(look.trim, 0.1)}" opacity="0.75"/>${lines("M0 -6V-90", "#a8a090", 1.4)}` })}</g>`).join("")}${brush.part("M-12 -4Q0 -18 12 -4L7 10H-7Z", gold, { line: 2, depth: 3 })}`,
  staff: (brush) =>
    `${pole(brush, -190, 290, "#7a5230", 9)}${brush.part("M-4 -184Q-30 -200 -22 -228Q-12 -252 10 -246Q28 -236 22 -216Q14 -202 4 -210Q10 -214 10 -222Q8 -232 -4 -230Q-14 -222 -8 -206Q-2 -196 5 -184Z", "#8a5e38", { line: 2.4, depth: 4 })}<circle cx="2" cy="-220" r="7.500" fill="#7fe0c8" stroke="${ink}" stroke-width="1.800"/><circle cx="0" cy="-223" r="2.400" fill="#fff"/><path d="M6 -180Q20 -166 14 -140" stroke="#c8301f" stroke-width="3.600" fill="none"/>`,
  scroll: (brush) =>
    `<g transform="rotate(-14)">${brush.part("M-38 -30H38V22Q0 30 -38 22Z", "#e3c48a", { line: 2.4, depth: 5, over: `${lines("M-28 -32V26M-18 -32V26M-8 -32V26M2 -32V26M12 -32V26M22 -32V26M32 -32V26", "#8a5e2c", 1.4)}${lines("M-38 -18H38M-38 10H38", "#a33a26", 2.2, 0.9)}` })}${[-40, 40].map((x) => `<rect x="${x - 7}" y="-38" width="14" height="70" rx="6" fill="#8a5230" stroke="${ink}" stroke-width="2.200"/><rect x="${x - 4}" y="-32" width="3" height="58" rx="1.500" fill="#fff" opacity="0.35"/>`).join("")}</g>`,
  zither: (brush) =>
    `${brush.part("M-22 -150Q0 -166 22 -150L25 150Q0 164 -25 150Z", "#7a3522", { line: 2.6, depth: 6, over: `${lines("M-11 -140L-13 140M-6 -142L-7 142M0 -144V144M6 -142L7 142M11 -140L13 140", "#ffe9b8", 1.2, 0.95)}${[-100, -60, -20, 20, 60, 100].map((y) => `<circle cx="-17" cy="${y}" r="2.600" fill="${gold}"/>`).join("")}` })}<path d="M-24 -128Q0 -118 24 -128M-26 126Q0 136 26 126" stroke="${gold}" stroke-width="5" fill="none"/>`,
  whip: (brush, look) =>
    look.sex === "f"
      ? brush.band(
          [
            [0, 0],
            [-34, -70],
            [-10, -130],
            [-58, -180],
            [-30, -236],
          ],
          [12, 22, 17, 20, 8],
          "#ff9ab8",
          { line: 2.2, depth: 5 },
        )
      : `${brush.part("M-7 -14L-6 -150Q0 -164 6 -150L7 -14Z", "#b08a4a", { line: 2.4, depth: 4, over: lines("M-8 -34H8M-8 -54H8M-8 -74H8M-8 -94H8M-8 -114H8M-8 -134H8", ink, 3, 0.7) })}${hilt(14)}`,
  fists: () => "",
};

type Hold = "pole" | "raised" | "low" | "twin" | "chest" | "front" | "akimbo";

const holds: Record<HeroLook["weapon"], Hold> = {
  sword: "low",
  blade: "raised",
  twinSwords: "twin",
  twinHalberds: "twin",
  spear: "pole",
  serpentSpear: "pole",
  halberd: "pole",
  glaive: "pole",
  staff: "pole",
  bow: "pole",
  axe: "raised",
  hammer: "raised",
  fan: "chest",
  scroll: "chest",
  zither: "front",
  whip: "raised",
  fists: "akimbo",
};

const rest = { elbow: [300, 306], hand: [262, 344] } as const;
const hanging = { elbow: [286, 306], hand: [292, 372] } as const;

const poses: Record<Hold, Pose & { turn: number; second?: number }> = {
  pole: { left: { elbow: [112, 302], hand: [76, 286] }, right: rest, turn: 2 },
  raised: { left: { elbow: [106, 298], hand: [74, 262] }, right: rest, turn: -14 },
  low: { left: { elbow: [108, 300], hand: [92, 362] }, right: rest, turn: 198 },
  twin: {
    left: { elbow: [108, 300], hand: [78, 340] },
    right: { elbow: [292, 300], hand: [322, 340] },
    turn: -20,
    second: 20,
  },
  chest: { left: { elbow: [112, 310], hand: [146, 282] }, right: hanging, turn: -16 },
  front: { left: { elbow: [116, 312], hand: [146, 352] }, right: { elbow: [284, 306], hand: [252, 318] }, turn: 62 },
  akimbo: { left: { elbow: [98, 296], hand: [134, 340] }, right: { elbow: [302, 296], hand: [266, 340] }, turn: 0 },
};

export interface Armed {
  pose: Pose;
  left: string;
  right: string;
}

export function arm(brush: Brush, look: HeroLook): Armed {
  const { turn, second, ...pose } = poses[holds[look.weapon]];
  const narrow = look.sex === "f" ? 0.8 : 1;
  const inwards = ([x, y]: readonly [number, number]): [number, number] => [200 + (x - 200) * narrow, y];
  const fitted: Pose = {
    left: { elbow: inwards(pose.left.elbow), hand: inwards(pose.left.hand) },
    right: { elbow: inwards(pose.right.elbow), hand: inwards(pose.right.hand) },
  };
  const held = ([x, y]: readonly [number, number], angle: number, side = 1): string =>
    `<g transform="translate(${x} ${y}) rotate(${angle}) scale(${side} 1)">${draw[look.weapon](brush, look)}</g>`;
  return {
    pose: fitted,
    left: held(
      fitted.left.hand,
      turn,
      holds[look.weapon] === "pole" || second !== undefined || look.weapon === "axe" ? -1 : 1,
    ),
    right: second === undefined ? "" : held(fitted.right.hand, second),
  };
}
