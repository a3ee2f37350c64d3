// Summoning: the back of a card, the titles of the special pools, and white lights that the reveal tints by quality.
import { at, colours, dot, fill, haze, line, propDefs, sparkle, times, writing } from "../props/paint.ts";
import { cloud, letterGold, lettering } from "../scenes/plates.ts";
import { corners, linear, type Picture, plate, radial, svg } from "../style.ts";

/**
 * Builds the card back in full colour and the light effects in white, since a tint can colour
 * white but not gold. Rings, rays and signs are drawn around the origin, repeated by turning them
 * with times and at, and then moved to the middle of the picture. Gradients travel as the last
 * argument of svg, and their ids must match the url references in the drawing.
 */
const { gold, lacquer } = colours;
const white = "#ffffff";

const circle = (radius: number, colour: string, width: number, more = ""): string =>
  `<circle r="${radius}" fill="none" stroke="${colour}" stroke-width="${width}" ${more}/>`;

/**
 * The 24 rays stand 15 degrees apart and so close the circle, with odd ones fainter at 0.4. They
 * start 52 from the middle, just outside the disc of radius 48.
 */
const cardBack = svg(
  180,
  250,
  `${fill(plate(2, 2, 176, 246, 10), "url(#card)")}${line(plate(3, 3, 174, 244, 10), "url(#gold)", 5)}
  ${at(13, 13, corners(154, 224, line("M0 34V10H10V0H34", gold, 1.6)))}
  <g opacity=".55">${cloud(58, 52, 0.42, gold)}${cloud(122, 208, 0.42, gold, -1)}</g>
  ${at(90, 125, `${times(24, (i) => at(0, 0, fill("M-4-52L0-70L4-52Z", gold, i % 2 ? 0.4 : 0.9), 1, i * 15))}${dot(0, 0, 48, gold)}${circle(43, lacquer, 1.5)}`)}
  ${writing("令", 90, 124, 66, lacquer)}`,
  propDefs +
    radial(
      "card",
      [
        [0, "#c23c28"],
        [1, "#4c100e"],
      ],
      "50%,50%",
      "70%",
    ),
);

/** Three whole or broken lines. */
const trigram = (index: number): string =>
  times(3, (i) => line((index >> i) & 1 ? `M-17 ${i * 7}H-4M4 ${i * 7}H17` : `M-17 ${i * 7}H17`, white, 3.4));

/**
 * The indices 0 to 7 give the eight different trigrams, one per 45 degrees. Their lines lie at
 * -157, -150 and -143, so they are centred between the rings of 132 and 168, level with the dots
 * that fill the gaps at 22.5 degrees. Two squares, one turned by 45, form the star; their corners
 * reach about 119 and stay inside the ring of 125.
 */
const seal = svg(
  360,
  360,
  at(
    180,
    180,
    `${circle(175, white, 3)}${circle(168, white, 1)}${circle(132, white, 2)}${circle(125, white, 3, 'stroke-dasharray="2 7"')}
    ${times(8, (i) => at(0, 0, at(0, -157, trigram(i)), 1, i * 45) + at(0, 0, dot(0, -150, 4, white), 1, i * 45 + 22.5))}
    ${times(2, (i) => at(0, 0, line("M-84-84H84V84H-84Z", white, 1.4, 0.7), 1, i * 45))}`,
  ),
);

/**
 * Nothing shows up to 0.6 of the gradient, the light peaks at 0.93 and is gone at 1, which leaves
 * a soft ring with an empty middle.
 */
const wave = svg(
  128,
  128,
  '<circle cx="64" cy="64" r="63" fill="url(#wave)"/>',
  radial("wave", [
    [0.6, white, 0],
    [0.93, white, 0.9],
    [1, white, 0],
  ]),
);

/** Stretched to a pillar of light. */
const beam = svg(
  64,
  8,
  '<rect width="64" height="8" fill="url(#beam)"/>',
  linear(
    "beam",
    [
      [0, white, 0],
      [0.3, white, 0.3],
      [0.5, white, 1],
      [0.7, white, 0.3],
      [1, white, 0],
    ],
    0,
  ),
);

const title = (name: string, words: string): Picture => ({
  name,
  svg: svg(400, 110, haze(200, 58, 200, 52, "#1c0a08", 0.85) + lettering(words, 200, 82, 78), letterGold),
});

export default [
  { name: "card_back", svg: cardBack },
  { name: "seal", svg: seal },
  { name: "wave", svg: wave },
  { name: "beam", svg: beam },
  { name: "glow", svg: svg(128, 128, haze(64, 64, 64, 64, white)) },
  { name: "spark", svg: svg(32, 32, haze(16, 16, 12, 12, white, 0.8) + sparkle(16, 16, 15)) },
  title("title_heroes", "名将招募"),
  title("title_equipment", "神兵寻宝"),
] satisfies Picture[];
