// The screens that end a battle: emblems of the advice after a defeat, and the back of a lucky card.
import { at, colours, propDefs, writing } from "../props/paint.ts";
import * as tokens from "../props/tokens.ts";
import { linear, type Picture, radial, svg } from "../style.ts";
import { badge } from "../ui/badge.ts";

const { blue, gold, lacquer } = colours;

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

export default [
  { name: "card_back", svg: cardBack },
  { name: "shade", svg: shade },
  badge("advice", tokens.star, "night"),
  badge("advice_HangupThree", tokens.swords, "night"),
  badge("advice_Mission", tokens.book("令"), "night"),
  badge("advice_Gashapon", tokens.goblet(), "night"),
  badge("advice_Fitness", tokens.fan, "night"),
  badge("advice_Synthesis", tokens.friends, "night"),
  badge("advice_Halo", tokens.taiji, "night"),
  badge("advice_Temperament", tokens.pennant("阵", blue), "night"),
  badge("advice_MapPopup", tokens.chart, "night"),
  badge("advice_Formation0", tokens.helmet, "night"),
  badge("advice_Formation1", at(0, 0, tokens.arrows, 0.9, -90), "night"),
  badge("advice_Formation2", tokens.crown, "night"),
  badge("advice_Formation4", tokens.tally("符"), "night"),
] satisfies Picture[];
