// The screens that end a battle: their dark ground, and the back of a lucky card.
import { at, colours, propDefs, writing } from "../props/paint.ts";
import { linear, type Picture, radial, svg } from "../style.ts";

const { gold, lacquer } = colours;

/**
 * The square turned by 45 degrees becomes a diamond about 96 wide, which fits inside the inner
 * frame of 118. `at` from the props takes scale before turn, the reverse of the one used for
 * weapons. The "card" gradient must be defined here because the ground refers to it.
 */
const cardBack = svg(
  140,
  170,
  `<rect x="2" y="2" width="136" height="166" rx="12" fill="url(#card)" stroke="${gold}" stroke-width="4"/>
  <rect x="11" y="11" width="118" height="148" rx="7" fill="none" stroke="${gold}" stroke-width="1.500"/>
  ${at(70, 85, `<rect x="-34" y="-34" width="68" height="68" rx="5" fill="${gold}" stroke="#5d3510" stroke-width="2"/>`, 1, 45)}
  ${writing("赏", 70, 85, 54, lacquer)}`,
  propDefs +
    linear("card", [
      [0, "#b8362a"],
      [1, "#5e1612"],
    ]),
);

/** Stretched over the battlefield. */
const shade = svg(
  32,
  56,
  '<rect width="32" height="56" fill="url(#shade)"/>',
  radial(
    "shade",
    [
      [0, "#140a06", 0.6],
      [1, "#080404", 0.88],
    ],
    "50%,35%",
    "70%",
  ),
);

/**
 * `shade` is a small 32 x 56 picture; being a smooth gradient, it bears stretching.
 */
export default [
  { name: "card_back", svg: cardBack },
  { name: "shade", svg: shade },
] satisfies Picture[];
