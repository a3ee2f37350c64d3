// Pictures of rankings, fight records and reward bars. They are loose, since many features show them.
import { good, goodPicture } from "../goods/index.ts";
import { type MaterialName, materials, thing } from "../icons.ts";
import * as tokens from "../props/tokens.ts";
import { linear, radial, type Sprite, spiral, svg } from "../style.ts";
import { badge } from "../ui/badge.ts";
import { seal } from "../ui/marks.ts";

/**
 * Small SVG pictures are built as strings and given paths in one Ranks folder. Medals and podium
 * steps both come from the same list of places, so their order is the ranking and their index plus
 * one the file number. Colours come from the shared materials table, and gradients are handed to
 * svg as definitions which the bodies refer to by id.
 */
const sprite = (name: string, drawing: string): Sprite => ({ path: `sprites/Ranks/${name}.png`, svg: drawing });

/**
 * The id is the same for every metal, so one picture can hold just one of them; each medal and
 * step passes its own.
 */
const metal = (name: MaterialName): string => {
  const [light, middle, shade] = materials[name];
  return linear("metal", [
    [0, light],
    [0.5, middle],
    [1, shade],
  ]);
};

/**
 * The heights are limited by the 136 tall picture: a step's upper face begins 20 above its front,
 * so 112 starts it at 2, and more than 114 would cut it off.
 */
const places = [
  { material: "gold", silk: "#c8322a", numeral: "壹", height: 112 },
  { material: "silver", silk: "#2f66b0", numeral: "贰", height: 86 },
  { material: "bronze", silk: "#2f7d4c", numeral: "叁", height: 68 },
] as const;

const medals = places.map(({ material, silk }, i) => {
  const edge = materials[material][3];
  // Twelve petals, 30 degrees apart. Their centres lie 21 from the medal's, equal to the disc's
  // radius, so the disc hides their inner halves and a scalloped rim is left.
  const petals = Array.from(
    { length: 12 },
    (_, n) => `<circle cx="32" cy="9" r="6" transform="rotate(${n * 30} 32 30)"/>`,
  ).join("");
  // Ribbon, petals, disc and numeral, from back to front. The numeral's stroke is painted before
  // its fill, so the thick outline does not eat into the figure.
  const body = `<path d="M20 40L10 68L21 64L27 71L32 48L37 71L43 64L54 68L44 40Z" fill="${silk}" stroke="#1d120a" stroke-width="1.500" stroke-linejoin="round"/>
    <g fill="${materials[material][1]}" stroke="${edge}" stroke-width="1.500">${petals}</g>
    <circle cx="32" cy="30" r="21" fill="url(#metal)" stroke="${edge}" stroke-width="1.500"/>
    <circle cx="32" cy="30" r="17" fill="${silk}" stroke="${edge}"/><path d="M16 27A16 16 0 0 1 48 27Q32 21 16 27Z" fill="#fff" opacity="0.2"/>
    <text x="32" y="40" font-family="Noto Serif SC" font-weight="900" font-size="28" text-anchor="middle" fill="#fff8e4" stroke="#1d120a" stroke-width="2.500" paint-order="stroke">${i + 1}</text>`;
  return sprite(`medal_${i + 1}`, svg(64, 72, body, metal(material)));
});

/** A step of the podium, 196 x 136, standing on its lower edge. */
const steps = places.map(({ material, silk, numeral, height }, i) => {
  // Measured up from 134, so all steps share a foot: the tops lie at 22, 48 and 66.
  const top = 134 - height;
  const edge = materials[material][3];
  // The 2 moves the centre down a little, below the metal edge. For gold it is 22 + 56 + 2 = 80.
  const middle = top + height / 2 + 2;
  // The curls at 38 and 158 lie 60 from the middle at 98, and side turns one against the other.
  const cloud = (x: number, side: 1 | -1): string =>
    `<path d="${spiral(x, middle, 13, 1.6, side)}" fill="none" stroke="${materials[material][1]}" stroke-width="2.500" stroke-linecap="round" opacity="0.8"/>`;
  // The numeral grows with the step, at 0.62 of its height; 0.2 of the height lowers the baseline
  // so that the figure sits around the middle.
  const body = `<path d="M20 ${top - 20}H176L192 ${top}H4Z" fill="${silk}" stroke="${edge}" stroke-width="1.500"/><path d="M20 ${top - 20}H176L192 ${top}H4Z" fill="#fff" opacity="0.18"/>
    <rect x="8" y="${top}" width="180" height="${height}" fill="${silk}" stroke="#1d120a" stroke-width="1.500"/><rect x="8" y="${top}" width="180" height="${height}" fill="url(#shade)"/>
    ${cloud(38, 1)}${cloud(158, -1)}
    <rect x="2" y="${top - 2}" width="192" height="11" rx="3" fill="url(#metal)" stroke="${edge}" stroke-width="1.500"/>
    <rect x="2" y="125" width="192" height="10" rx="3" fill="url(#metal)" stroke="${edge}" stroke-width="1.500"/>
    <text x="98" y="${middle + height * 0.2}" font-family="Ma Shan Zheng" font-size="${height * 0.62}" text-anchor="middle" fill="url(#metal)" stroke="#1d120a" stroke-width="4" stroke-linejoin="round" paint-order="stroke">${numeral}</text>`;
  const shade = linear("shade", [
    [0, "#000000", 0.1],
    [1, "#000000", 0.6],
  ]);
  // Both gradients are needed: the body refers to metal and to shade.
  return sprite(`step_${i + 1}`, svg(196, 136, body, metal(material) + shade));
});

const ground = radial("ground", [
  [0, "#5d7d8c"],
  [1, "#1a2530"],
]);

/** The round buttons of the contests' screens. */
const buttons = [badge("reward", tokens.gift(), "amber"), badge("record", tokens.book("战"), "violet")].map((it) =>
  sprite(it.name, it.svg),
);

/**
 * Goods keep an even margin: the attempt picture is 4 + 112 + 4 = 120, the heart 2 + 28 + 2 = 32.
 */
export default [
  ...buttons,
  ...medals,
  ...steps,
  sprite("head", svg(72, 72, '<circle cx="36" cy="36" r="33" fill="url(#ground)"/>', ground)),
  sprite("like", svg(32, 32, thing("hearts", 2, 2, 28, "red"))),
  sprite("won", seal("won", "胜", "#b8281e", 60).svg),
  sprite("lost", seal("lost", "负", "#4b5560", 60).svg),
  sprite("drawn", seal("drawn", "平", "#2f66b0", 60).svg),
  sprite("chest", goodPicture("chest_red", 80)),
  sprite("chest_open", goodPicture("open-chest_red", 80)),
  sprite("attempt", svg(120, 120, good("sword_red", 4, 4, 112))),
] satisfies Sprite[];
