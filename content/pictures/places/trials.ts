// The places of the play hub: the heights around the tower, the garden of the bird, the dungeons' vault, and the explorers' road.

import * as props from "../props/index.ts";
import { dot, haze, mix, times } from "../props/paint.ts";
import { paving, ringed, soil } from "../scenes/grounds.ts";
import { indoors } from "../scenes/indoors.ts";
import { birds, ridge } from "../scenes/landscape.ts";
import { outdoors } from "../scenes/outdoors.ts";
import { background, centrepiece, pair } from "../scenes/stage.ts";
import { linear, svg } from "../style.ts";

/**
 * Builds four full backgrounds and the tower's centrepiece for the play hub. Three of the places
 * are composed by indoors and outdoors from lists of props, while heights draws its mountains
 * straight into an SVG string; background takes both kinds alike. The composed scenes are
 * constants, and heights runs as the export list is made.
 */
const { archway, bamboo, brazier, chest, colours, flag, foliage, hoard, house, ingots, pineTree, rock, tree } = props;

/** Mountain ranges in mist, seen from the air. */
function heights(high: string, low: string, mountains: string, seed: number): string {
  const sky = linear("sky", [
    [0.1, high],
    [0.6, low],
  ]);
  // Later ranges paint over earlier ones, so they run from far to near. The foot moves down from
  // 700 to 1140, just past the picture's bottom at 1136, while the height shrinks from 300 to 220
  // and the peaks go 6, 6, 5, 5, 4.
  const ranges = times(5, (i, t) =>
    ridge({
      seed: seed + i,
      foot: 700 + i * 110,
      height: 300 - i * 20,
      peaks: 6 - Math.floor(i / 2),
      spread: 0.08 + i * 0.01,
      colour: mix(mountains, low, 0.7 - t * 0.65),
      mist: low,
      strokes: 0.15 + i * 0.05,
      fade: 0.6,
      opaque: true,
    }),
  );
  // The glow comes first so that the sun's disc lies on top of it, around the same centre.
  const sun = haze(450, 340, 220, 200, "#fff2c8", 0.7) + dot(450, 340, 38, "#fffbe8");
  const flock = birds(seed, 200, 300, 6, mountains, 7);
  // The order sets the depth: sky, sun, birds, then the mountains in front. The gradient has to be
  // passed along because the rectangle refers to it by the id sky.
  return svg(640, 1136, `<rect width="640" height="1136" fill="url(#sky)"/>${sun}${flock}${ranges}`, sky);
}

// The dungeon's own picture stands in the middle.
const vault = indoors({
  wall: "#4a5058",
  ground: ringed(paving("#5f6268"), colours.blue),
  ambient: "#a49cb8",
  props: [
    ...pair(props.shelves("treasures"), 250, 520, 1.1),
    [hoard(340), 320, 566, 1.1],
    ...pair(brazier(), 160, 560, 1.1),
    [chest(true, colours.lacquer), 70, 580],
    [ingots(), 570, 580],
    [hoard(110), 0, 700],
    [hoard(110), 640, 740],
  ],
  motes: "#ffe9a0",
});

const road = outdoors({
  weather: "morning",
  ground: soil("#6f9a54", "#d2b582", "#5c8c44", "#fff0b0"),
  seed: 23,
  far: [[house({ width: 110, floors: 4 }), 520, 420, 0.8], ...pair(pineTree(3), 130, 430), [tree(), 60, 440]],
  props: [
    [archway("古驿道"), 320, 480, 1.05],
    [tree(foliage.peach, 4), 40, 540, 1.2],
    [bamboo(2), 610, 560, 1.2],
    [flag("探"), 450, 540],
    [rock(), 570, 640, 1.3],
    [chest(true), 490, 650, 0.9],
    [props.sack(), 20, 670],
  ],
});

// Calm in the middle, where the bird flies.
const garden = outdoors({
  weather: "morning",
  ground: soil("#5f9a54", "#b8c07c", "#4c8a48", "#ffd0dc"),
  seed: 61,
  water: "#6fb0bc",
  far: [
    [house({ width: 130, floors: 3 }), 150, 410, 0.9],
    [tree(foliage.peach, 2), 50, 420, 1.2],
    [tree(foliage.peach, 5), 470, 412],
    [pineTree(2), 580, 420, 1.2],
  ],
  props: [
    [tree(foliage.peach, 4), 20, 560, 1.4],
    [bamboo(2), 620, 580, 1.5],
    [rock(), 560, 640, 1.3],
    [props.bush(foliage.green, 3), 90, 700, 1.3],
    [props.bush(foliage.peach, 6), 600, 860, 1.5],
    [rock(), 540, 900, 0.7],
  ],
  motes: "#ffd0dc",
});

/**
 * Seed 40 gives the ranges seeds 40 to 44, so another picture by heights needs a seed at least
 * five away to share none of them.
 */
export default [
  background("peaks", heights("#2c2858", "#f0a878", "#43284c", 40)),
  background("garden", garden),
  background("vault", vault),
  background("road", road),
  centrepiece("tower", [
    [house({ width: 150, floors: 4, roofs: "#c9923a", wall: colours.lacquer }), 0, -6, 0.48],
    [hoard(120), -80, 6, 0.8],
    [chest(true), 84, 8, 0.8],
  ]),
];
