// The pictures of things. A picture's name is its recipe: `<good>_<material>` or `<good>--<detail>_<material>`.
import { type MaterialName, materials, thing } from "../icons.ts";
import { svg } from "../style.ts";
import { armour } from "./armour.ts";
import { arms } from "./arms.ts";
import { food } from "./food.ts";
import { at, flat, type Good, glow, gold, oval, placed, red, rod, sparkle, times } from "./paint.ts";
import { papers } from "./papers.ts";
import { treasures } from "./treasures.ts";
import { wealth } from "./wealth.ts";

const drawings = { ...wealth, ...papers, ...treasures, ...food, ...arms, ...armour };

const drawingOf = (name: string): Good | undefined => (drawings as Record<string, Good>)[name];

/** Emblems that have a colour of their own. */
const emblemTones: Record<string, MaterialName> = {
  book: "blue",
  fan: "blue",
  glaive: "jade",
  gourd: "orange",
  grain: "straw",
  hammer: "ink",
  horse: "ivory",
  "jade-disc": "jade",
  lamellar: "straw",
  peach: "pink",
  seal: "jade",
  shield: "ink",
  "wine-cup": "jade",
  "wine-jar": "ink",
  zither: "wood",
};

/** A skill is a medal in the colour of its grade; its detail names a good or, failing that, an icon of the set. */
const skill: Good = (tone, emblem) => {
  const drawing = drawingOf(emblem);
  return (
    flat(oval(50, 50, 45), tone[2]) +
    times(12, (i) => at(50, 50, flat("M0 0L-5 -44H5Z", tone[1], 0.45), 1, i * 30)) +
    glow(50, 50, 40, tone[1], 0.9) +
    rod(oval(50, 50, 45), 3.4, tone === materials.iron ? materials.bronze : gold) +
    (drawing
      ? placed(50, 50, drawing(materials[emblemTones[emblem] ?? (tone === red ? "gold" : "red")], ""), 0.8)
      : thing(emblem, 18, 18, 64, "ivory", "emblem"))
  );
};

const goods = {
  ...drawings,
  skill,
  "golden-armour": ((tone) =>
    glow(50, 50, 50, tone[0]) +
    placed(50, 50, armour.lamellar(tone), 0.9) +
    sparkle(84, 70, 11) +
    sparkle(14, 68, 8)) as Good,
};

export type GoodName = keyof typeof goods;

/** A dark edge and a shadow keep a good clear on any ground. Glows are too faint to get them. */
const edge = `<filter id="goodEdge" filterUnits="userSpaceOnUse" x="-10" y="-10" width="120" height="120" color-interpolation-filters="sRGB">
  <feColorMatrix in="SourceAlpha" values="0 0 0 0 0.07  0 0 0 0 0.03  0 0 0 0 0.02  0 0 0 12 -11" result="solid"/>
  <feMorphology in="solid" operator="dilate" radius="0.7" result="edge"/>
  <feGaussianBlur in="edge" stdDeviation="1.2"/><feOffset dx="0.8" dy="1.8"/>
  <feColorMatrix values="1 0 0 0 0  0 1 0 0 0  0 0 1 0 0  0 0 0 0.55 0" result="shadow"/>
  <feMerge><feMergeNode in="shadow"/><feMergeNode in="edge"/><feMergeNode in="SourceGraphic"/></feMerge></filter>`;

/** Whether a name is meant as a recipe. */
export const isRecipe = (name: string): boolean => name.slice(name.lastIndexOf("_") + 1) in materials;

/** A good, as in "ingot_gold", in a square of the given size: a part for any drawing. */
export function good(name: string, x: number, y: number, size: number): string {
  const cut = name.lastIndexOf("_");
  const [kind = "", detail = ""] = name.slice(0, cut).split("--");
  const draw = (goods as Record<string, Good>)[kind];
  if (!draw || !isRecipe(name)) throw new Error(`There is no good "${name}"`);
  const body = placed(50, 49.5, draw(materials[name.slice(cut + 1) as MaterialName], detail), 0.98);
  return at(x, y, `<defs>${edge}</defs><g filter="url(#goodEdge)">${body}</g>`, size / 100);
}

/** A good as a picture of its own. */
export const goodPicture = (name: string, size = 100): string => svg(size, size, good(name, 0, 0, size));
