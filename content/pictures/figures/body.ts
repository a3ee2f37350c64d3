// Limbs and the parts of clothes, on a canvas of 400 x 600. The head sits above (200, 190); the feet stand at 572.
import type { HeroLook } from "../heroes.ts";
import { type Brush, curve, gold, ink, lightOf, lines, mix, type Point, shadeOf } from "./brush.ts";
import { skins } from "./head.ts";

/** Where both arms go: elbow and hand, left side of the picture first. */
export interface Pose {
  left: { elbow: Point; hand: Point };
  right: { elbow: Point; hand: Point };
}

export interface Wearer {
  brush: Brush;
  look: HeroLook;
  pose: Pose;
  /** 1 for men, less for women. */
  wide: number;
}

const middle = 200;
const shoulderY = 226;

/** Mirrors a shape that is drawn for the right side of the picture. */
const flip = (body: string): string => `<g transform="translate(400 0) scale(-1 1)">${body}</g>`;
export const pair = (body: string): string => flip(body) + body;

const shoulder = (wide: number, side: -1 | 1): Point => [middle + side * 56 * wide, shoulderY];

/** Plates laced together; shown over a colour. */
export const scales = (d: string, opacity = 0.5): string => `<path d="${d}" fill="url(#plates)" opacity="${opacity}"/>`;

/** Woven clouds, shown over silk. */
export const brocade = (d: string, opacity = 0.55): string =>
  `<path d="${d}" fill="url(#clouds)" opacity="${opacity}"/>`;

function hand(brush: Brush, look: HeroLook, [x, y]: Point, side: -1 | 1): string {
  const skin = skins[look.skin];
  const s = look.sex === "f" ? 0.78 : 1;
  return `<g transform="translate(${x} ${y}) scale(${side * s} ${s})">${brush.part("M-12 -8Q-12 -14 0 -14Q13 -14 13 -3Q13 12 1 13Q-12 12 -12 -8Z", skin, { line: 2.4, depth: 4, over: lines("M-3 -4H12M-3 2H12M-2 8H9", shadeOf(skin, 0.4), 1.4) })}</g>`;
}

export const hands = (brush: Brush, look: HeroLook, pose: Pose): [string, string] => [
  hand(brush, look, pose.left.hand, -1),
  hand(brush, look, pose.right.hand, 1),
];

/** An arm in a narrow sleeve with a bracer. */
export function narrowSleeve({ brush, pose, wide }: Wearer, side: -1 | 1, colour: string, cuff: string): string {
  const { elbow, hand: end } = side < 0 ? pose.left : pose.right;
  const from = shoulder(wide, side);
  const at = (t: number): Point => [elbow[0] + (end[0] - elbow[0]) * t, elbow[1] + (end[1] - elbow[1]) * t];
  return `${brush.band([from, elbow, at(0.85)], [46 * wide, 40 * wide, 30 * wide], colour, {
    depth: 6,
    over: lines(
      curve([
        [from[0], from[1] + 20],
        [elbow[0] - 6, elbow[1] - 4],
      ]),
      shadeOf(colour, 0.5),
    ),
  })}
    ${brush.band([at(0.32), at(0.62), at(0.96)], [40 * wide, 37 * wide, 31 * wide], cuff, { depth: 5, over: lines(`M${at(0.5).join(" ")}L${at(0.9).join(" ")}`, lightOf(cuff), 2) })}`;
}

/** A wide sleeve. It hangs from the forearm, and opens like a bell where the arm hangs itself. */
export function wideSleeve(
  { brush, pose, wide }: Wearer,
  side: -1 | 1,
  colour: string,
  edge: string,
  drop = 92,
): string {
  const { elbow, hand: end } = side < 0 ? pose.left : pose.right;
  const [fromX, fromY] = shoulder(wide, side);
  const along = (end[0] - elbow[0]) / Math.hypot(end[0] - elbow[0], end[1] - elbow[1]);
  const outwards = along * side > 0.5;
  const start = `M${fromX - side * 20} ${fromY - 20}`;
  const pit = `${fromX - side * 16} ${fromY + 66}`;
  const level = Math.abs(along);
  const low: Point = outwards
    ? [end[0] - side * 14, end[1] + drop]
    : [end[0] + side * (36 - 30 * level), end[1] + 30 + (drop - 30) * level];
  const top: Point = outwards ? [end[0] - side * 4, end[1] - 16] : [end[0] - side * 14, end[1] - 12];
  const d = outwards
    ? `${start}Q${fromX + side * 16} ${fromY - 16} ${elbow[0] + side * 4} ${elbow[1] - 22}Q${elbow[0] + side * 12} ${elbow[1] - 18} ${top[0]} ${top[1]}L${low[0]} ${low[1]}Q${elbow[0] - side * 24} ${low[1] + 4} ${fromX - side * 2} ${(elbow[1] + low[1]) / 2}Q${fromX - side * 12} ${elbow[1] + 10} ${pit}Z`
    : `${start}Q${fromX + side * 18} ${fromY - 18} ${elbow[0] + side * 18} ${elbow[1] - 16}Q${elbow[0] + side * 26} ${elbow[1] + 10} ${low[0] + side * 10 * level} ${low[1]}L${top[0]} ${top[1]}Q${elbow[0] - side * 10} ${elbow[1] - 4} ${pit}Z`;
  const folds = lines(
    `M${elbow[0]} ${elbow[1] - 6}Q${(elbow[0] + low[0]) / 2} ${(elbow[1] + low[1]) / 2} ${low[0]} ${low[1] - 24}M${elbow[0] - side * 6} ${elbow[1]}L${(top[0] + low[0]) / 2} ${(top[1] + low[1]) / 2}M${fromX} ${fromY + 8}Q${fromX + side * 12} ${fromY + 44} ${elbow[0]} ${elbow[1] - 10}`,
    shadeOf(colour, 0.55),
    1.8,
  );
  const cuff = `M${top[0]} ${top[1]}L${low[0]} ${low[1]}`;
  return brush.part(d, colour, {
    depth: 8,
    over: `${brocade(d)}${folds}<path d="${cuff}" stroke="${gold}" stroke-width="29" fill="none"/><path d="${cuff}" stroke="${edge}" stroke-width="25" fill="none"/>`,
  });
}

/** Stacked plates on the shoulder, with a golden boss. */
export function pauldron({ brush, wide }: Wearer, side: -1 | 1, colour: string): string {
  const [x, y] = shoulder(wide, side);
  const plate = (dy: number, w: number, fill: string): string =>
    brush.part(
      `M${-w} ${dy}Q${-w * 0.7} ${dy - 24} 4 ${dy - 24}Q${w} ${dy - 20} ${w + 5} ${dy + 8}Q${w * 0.4} ${dy - 2} ${-w} ${dy}Z`,
      fill,
      {
        depth: 5,
        over: `<path d="M${-w} ${dy}Q${w * 0.4} ${dy - 3} ${w + 5} ${dy + 7}" stroke="${gold}" stroke-width="5" fill="none"/>`,
      },
    );
  return `<g transform="translate(${x} ${y}) scale(${side * wide} ${wide})">${plate(36, 26, shadeOf(colour, 0.2))}${plate(20, 28, colour)}${plate(4, 29, lightOf(colour, 0.12))}
    ${brush.part("M-6 -18Q4 -28 16 -18Q20 -6 10 2Q0 2 -6 -6Z", gold, { line: 2, depth: 4, over: lines("M0 -12Q6 -16 11 -11M2 -4L9 -5", ink, 1.6) })}</g>`;
}

export function boots({ brush, wide }: Wearer, colour: string, cuff: string, stance = 1): string {
  const x = middle + 40 * wide * stance;
  const leg = brush.part(
    `M${x - 23} 430Q${x - 20} 480 ${x - 15} 540H${x + 17}Q${x + 24} 480 ${x + 24} 430Z`,
    shadeOf(cuff, 0.35),
    { depth: 6 },
  );
  const boot = brush.part(
    `M${x - 22} 478Q${x} 470 ${x + 25} 478L${x + 20} 544Q${x + 42} 552 ${x + 44} 568Q${x + 44} 574 ${x + 36} 574H${x - 18}Q${x - 22} 560 ${x - 17} 540Z`,
    colour,
    {
      depth: 7,
      over: `<path d="M${x - 26} 484Q${x} 476 ${x + 29} 484" stroke="${gold}" stroke-width="7" fill="none"/>${lines(`M${x - 14} 552Q${x + 8} 546 ${x + 22} 550M${x} 492V536`, lightOf(colour), 1.8)}<path d="M${x - 24} 572H${x + 48}" stroke="#17110f" stroke-width="7"/>`,
    },
  );
  return pair(leg + boot);
}

/** A cloak in the wind. */
export function cape({ brush, wide: w }: Wearer, colour: string): string {
  const at = (x: number): number => Math.round(200 + x * w);
  return brush.part(
    `M${at(-58)} 210Q${at(-112)} 330 ${at(-116)} 500Q${at(-92)} 492 ${at(-74)} 520Q${at(-30)} 500 ${at(6)} 530Q${at(50)} 500 ${at(92)} 524Q${at(126)} 486 ${at(172)} 492Q${at(150)} 430 ${at(140)} 380Q${at(124)} 290 ${at(58)} 210Z`,
    colour,
    {
      depth: 10,
      over: lines(
        `M${at(-70)} 250Q${at(-94)} 380 ${at(-90)} 490M${at(-50)} 300Q${at(-66)} 420 ${at(-50)} 506M${at(70)} 240Q${at(120)} 380 ${at(136)} 486M${at(54)} 290Q${at(96)} 420 ${at(98)} 514M${at(40)} 330Q${at(66)} 430 ${at(56)} 506`,
        shadeOf(colour, 0.6),
        3,
        0.5,
      ),
    },
  );
}

/** Generals love red cloaks; who wears red already takes a darker or paler one. */
export function cloak({ cloth, trim }: HeroLook): string {
  const [r, g, b] = [1, 3, 5].map((at) => Number.parseInt(cloth.slice(at, at + 2), 16)) as [number, number, number];
  return r - Math.max(g, b) > 50 ? mix(trim, "#3a2a3a", 0.55) : "#a8301f";
}

export function neck({ brush, look }: Wearer): string {
  const skin = skins[look.skin];
  const w = look.sex === "f" ? 14 : 22;
  return brush.part(
    `M${200 - w} 160V${look.sex === "f" ? 206 : 200}Q200 226 ${200 + w} ${look.sex === "f" ? 206 : 200}V160Z`,
    mix(skin, shadeOf(skin), 0.35),
    { line: 2.2, depth: 4 },
  );
}

/** Two lapels that cross on the chest. */
export function lapels({ brush, wide }: Wearer, colour: string, low = 318): string {
  const w = wide;
  const lapel = (side: -1 | 1): string =>
    brush.part(
      `M${200 + side * 25 * w} 192L${200 + side * 40 * w} 200Q${200 + side * 20 * w} 250 ${200 - side * 34 * w} ${low}L${200 - side * 48 * w} ${low - 12}Q${200 + side * 4 * w} 246 ${200 + side * 25 * w} 192Z`,
      colour,
      { line: 2.2, depth: 3 },
    );
  return lapel(-1) + lapel(1);
}

export function belt({ brush, wide }: Wearer, colour: string, y = 318, buckle = true): string {
  const w = 52 * wide;
  return `${brush.part(`M${200 - w} ${y - 10}Q200 ${y + 2} ${200 + w} ${y - 10}L${200 + w + 2} ${y + 13}Q200 ${y + 26} ${200 - w - 2} ${y + 13}Z`, colour, { line: 2.4, depth: 4, over: lines(`M${200 - w} ${y - 5}Q200 ${y + 7} ${200 + w} ${y - 5}M${200 - w} ${y + 9}Q200 ${y + 21} ${200 + w} ${y + 9}`, gold, 1.8, 0.9) })}
    ${buckle ? `${brush.part(`M186 ${y - 6}Q200 ${y - 14} 214 ${y - 6}Q222 ${y + 8} 212 ${y + 20}Q200 ${y + 28} 188 ${y + 20}Q178 ${y + 8} 186 ${y - 6}Z`, gold, { line: 2.2, depth: 4 })}<circle cx="200" cy="${y + 7}" r="6" fill="#2f9a8a" stroke="${ink}" stroke-width="1.600"/><circle cx="198" cy="${y + 5}" r="1.800" fill="#fff" opacity="0.8"/>` : ""}`;
}
