// The holes of the three regions, their holders' flags, and the mines' buttons.
import { good } from "../goods/index.ts";
import { colours, flag, lantern } from "../props/index.ts";
import {
  at,
  box,
  darker,
  dot,
  fill,
  haze,
  lighter,
  line,
  oval,
  pole,
  propDefs,
  solid,
  sparkle,
  times,
} from "../props/paint.ts";
import * as tokens from "../props/tokens.ts";
import { type Picture, svg } from "../style.ts";
import { badge, edged } from "../ui/badge.ts";

/** Iron, copper and gold. */
const ores = ["#a9bccc", "#e2803f", "#ffd04a"];
const stone = "#8c7c6a";

/**
 * The lighter facet reuses the upper corners of the outline, so a change to the one must be made
 * in the other.
 */
const lump = (ore: string): string =>
  solid("M-11 4L-9-6-1-11 9-7 12 3 2 7Z", ore) + fill("M-9-6L-1-11 9-7 0-2Z", lighter(ore, 0.5));

/**
 * Upper lumps come first because later ones are painted over them. The heap rests near y 0 and
 * grows upwards, so callers place it by its foot.
 */
const lumps = [
  [0, -22],
  [-10, -11],
  [10, -12],
  [-19, 0],
  [19, 0],
  [0, 1],
];
/**
 * The turn runs from -50 to 75 degrees in steps of 25, which makes one shape look like six
 * different lumps.
 */
const heap = (ore: string): string =>
  lumps.map(([x, y], i) => at(x, y, lump(ore), 1, i * 25 - 50)).join("") + sparkle(9, -25, 7);

/**
 * The heap is painted before the box, whose front then hides the lower lumps and makes the ore
 * seem to lie inside.
 */
const cart = (ore: string): string =>
  `${at(0, -28, heap(ore), 0.85)}${solid("M-28-30H28L22-6H-22Z", colours.wood)}${line("M-26-22H26M-24-14H24", darker(colours.wood, 0.5))}
    ${[-13, 13].map((x) => oval(x, -5, 8, 8, colours.iron) + dot(x, -5, 2.4, colours.gold)).join("")}`;

/** A timbered mouth in a rock, on a ledge. */
function hole(ore: string, i: number): Picture {
  const ledge = `${haze(0, 14, 120, 26, "#140c14", 0.7)}${solid("M-114-4L-98 18-40 28 50 27 100 17 114-6Z", darker(stone))}${solid("M-114-4Q-90-30 0-30T114-6Q80 14 0 14T-114-4Z", "#bfa070")}`;
  const rock = `${solid("M-98-12L-88-64-62-106-20-132 28-128 68-100 90-58 98-12Z", stone)}${fill("M28-128L68-100 90-58 98-12H58L54-84Z", darker(stone), 0.6)}
    ${fill("M-62-106L-20-132 28-128 44-116 8-114-24-118-46-100Z", "#8fa858")}${line("M-78-62l14 8-2 18M62-88l8 22-6 14M-52-96l8 8", darker(stone, 0.6), 1.3)}`;
  // The same lump at 0.62 of its size, set at five spots on the rock face, shows which ore the
  // mine holds.
  const veins = [
    [-70, -74],
    [-78, -36],
    [74, -60],
    [46, -104],
    [-12, -110],
  ].map(([x, y], k) => at(x, y, lump(ore), 0.62, k * 50));
  // Sleepers widen and sink towards the viewer: the first spans -14 to 14 at y -22, the last -29
  // to 29 at y 5. The rails spread with them from 8 to 22 on either side. Posts and beam come last
  // to cover the raw edges of the opening.
  const mouth = `${fill("M-42-10V-84H42V-10Z", "#17100e")}${haze(0, -34, 36, 34, ore, 0.55)}
    ${times(4, (k) => line(`M${-14 - k * 5} ${-22 + k * 9}H${14 + k * 5}`, colours.darkWood, 3.4))}${line("M-8-28L-22 11M8-28L22 11", colours.steel, 2)}
    ${box(-50, -88, 12, 82, colours.wood, "round")}${box(38, -88, 12, 82, colours.wood, "round")}${pole("M-40-66L-24-84M40-66L24-84", colours.wood, 5)}${box(-60, -97, 120, 14, colours.wood, "down")}`;
  const yard = at(-56, -84, lantern(8).svg, 0.42) + at(-76, 4, cart(ore), 0.95) + at(76, 0, heap(ore), 0.9);
  return {
    name: `hole_${i + 1}`,
    svg: svg(240, 180, at(120, 146, ledge + rock + veins.join("") + mouth + yard), propDefs),
  };
}

/**
 * Bodies are drawn for a square of 64 units around the origin, so a size of 48 scales them by
 * 0.75.
 */
const token = (name: string, size: number, body: string): Picture => ({
  name,
  svg: svg(size, size, edged(at(size / 2, size / 2, body, size / 64)), propDefs),
});

const pennant = (name: string, character: string, colour: string): Picture => ({
  name,
  svg: svg(70, 120, at(12, 116, flag(character, colour).svg, 0.52), propDefs),
});

/**
 * map passes the index as the second argument, so the order of ores decides which ore gets hole_1
 * or ore_1. The shield is drawn text: replace swaps the first matching character and would leave
 * the shield unchanged if that character were not in it.
 */
export default [
  ...ores.map(hole),
  ...ores.map((ore, i) => token(`ore_${i + 1}`, 48, at(0, 14, heap(ore), 0.95))),
  pennant("flag_own", "我", colours.red),
  pennant("flag_other", "占", colours.blue),
  token("shield", 110, tokens.shield.replace("战", "护")),
  { name: "stone", svg: svg(52, 52, good("crystals_blue", 0, 0, 52)) },
  badge("own", tokens.pick, "amber"),
  badge("praise", tokens.pennant("望"), "jade"),
] satisfies Picture[];
