// The grounds of the campaign, by `fire_scene`. Fighters stand between y 540 and 790, so props keep away from there.
import {
  bamboo,
  brazier,
  bush,
  campfire,
  cauldron,
  colours,
  drum,
  flag,
  foliage,
  gate,
  grass,
  house,
  palisade,
  pineTree,
  rack,
  railing,
  rock,
  ship,
  stakes,
  standard,
  target,
  tent,
  tree,
  wall,
  watchtower,
} from "../props/index.ts";
import { paving, ringed, soil } from "../scenes/grounds.ts";
import { outdoors } from "../scenes/outdoors.ts";
import { background, type Placed, pair } from "../scenes/stage.ts";
import type { Sprite } from "../style.ts";

/**
 * The cloth of the rebels' flag on the first field, next to the flag that keeps its default
 * colours.
 */
const yellow = "#e0b030";

/**
 * The position in this list is the number of the battlefield: the first becomes `battle1`, the
 * seventh `battle7`. Putting a new field anywhere but at the end renumbers those after it. Things
 * in `far` stand at y 412 to 456, props from 474 down. The lowest props, at y 560, are kept to the
 * very sides, at x 6 and 640. In the bamboo grove `x % 30` staggers the row: the stalks at x 120
 * stand at y 420, those at 200 at y 440, and x also serves as the argument that `bamboo` takes.
 */
const fields = [
  // A village gate among peach trees, held by rebels.
  outdoors({
    weather: "morning",
    ground: soil("#7fa04c", "#d6bc84", "#4f8038", "#fff0f0"),
    seed: 3,
    far: [
      [wall(1500), 320, 424, 0.72],
      [gate("涿郡"), 320, 430, 0.76],
      [tree(), 170, 444, 0.9],
      [tree(foliage.green, 5), 480, 444, 0.85],
    ],
    props: [
      [tree(foliage.peach, 2), 60, 496, 1.25],
      [tree(foliage.peach, 7), 606, 488, 1.2],
      [flag("义"), 180, 486, 0.85],
      [flag("黄", yellow, colours.red, colours.ink), 436, 486, 0.85],
      [stakes(), 520, 510, 0.8],
      [bush(), 128, 506, 0.9],
      [rock("#9a9a8c", "#8fae5c"), 6, 560, 0.8],
      [bush(foliage.green, 4), 640, 560],
    ],
    motes: "#ffd4dc",
  }),
  // Yellow earth before a fortified pass.
  outdoors({
    weather: "dusty",
    ground: soil("#c4925a", "#e6c088", "#9a8040"),
    seed: 5,
    far: [
      [wall(1400, "#b8946c"), 320, 436, 0.9],
      [gate("虎牢关", "#b8946c"), 320, 442, 0.8],
      ...pair(watchtower(), 230, 452),
    ],
    props: [
      [rock("#b07a50"), 20, 510, 2],
      [rock("#b07a50"), 630, 506, 1.7],
      [flag("汉"), 150, 494, 0.9],
      [flag("董", "#4a2c5c"), 460, 494, 0.9],
      ...pair(stakes(), 110, 484, 0.75),
    ],
    motes: "#ffe6b0",
  }),
  // The bank of the great river, with the fleet behind.
  outdoors({
    weather: "sunset",
    ground: soil("#87805a", "#c9a67c", "#6a6a3a"),
    seed: 9,
    water: "#7a5470",
    far: [
      [ship(), 330, 412, 0.8],
      [ship("#d9a060"), 190, 420, 0.8],
      [ship(), 470, 450, 1.15],
      [ship(), 70, 456, 1.1],
    ],
    props: [
      [tree(foliage.maple, 4), 626, 506, 1.15],
      [rock("#9a7464"), 640, 524],
      [stakes(), 20, 520, 0.9],
      ...pair(brazier(), 132, 500, 0.9),
      [grass("#a89858", 3, "#f4e4c0"), 100, 506, 1.8],
      [grass("#a89858", 5, "#f4e4c0"), 540, 514, 1.8],
    ],
    motes: "#ffb554",
  }),
  // A frozen pass in the north.
  outdoors({
    weather: "winter",
    ground: soil("#e4eef6", "#b4c4d4"),
    seed: 12,
    far: [
      [wall(1400, "#8a98a8"), 320, 430, 0.8],
      [gate("雁门", "#8a98a8", "#dfeaf2"), 320, 436, 0.78],
      [pineTree(3, 0.3, foliage.snow), 140, 452],
      [pineTree(8, -0.3, foliage.snow), 510, 452],
    ],
    props: [
      [pineTree(27, 0.4, foliage.snow), 16, 516, 1.25],
      [tree(colours.red, 3), 610, 500],
      ...pair(brazier(), 90, 476),
      [flag("魏", colours.blue), 470, 494, 0.85],
      [rock("#7a8898", "#ffffff"), 90, 516],
    ],
  }),
  // The drill ground of the palace.
  outdoors({
    weather: "morning",
    ground: ringed(paving("#b5ab98")),
    seed: 17,
    far: [
      [wall(1400, "#b0553c"), 320, 424, 0.7],
      [house({ width: 340, floors: 2, roofs: "#c9923a", wall: colours.lacquer, name: "演武场" }), 320, 446],
      ...pair(tree(foliage.maple), 250, 452, 1.2),
    ],
    props: [
      ...pair(railing(360), 210, 474),
      ...pair(standard("武"), 180, 492, 0.9),
      [drum(), 44, 524, 0.9],
      [rack(), 590, 520, 0.9],
      [target(), 530, 500, 0.8],
    ],
  }),
  // A camp at night.
  outdoors({
    weather: "night",
    ground: soil("#66805a", "#b8a480", "#4a6a44"),
    seed: 22,
    far: [[palisade(1300), 320, 430], ...pair(watchtower(), 250, 444), [tent(), 320, 456, 1.25]],
    props: [
      ...pair(tent(colours.blue), 250, 496, 0.9),
      [flag("将"), 180, 480, 0.9],
      [flag("令"), 440, 480, 0.9],
      [campfire(), 320, 504],
      ...pair(brazier(), 296, 540),
    ],
  }),
  // A grove of bamboo around a hermit's house.
  outdoors({
    weather: "misty",
    ground: soil("#6a9450", "#bfb884", "#3f7038", "#fff8c0"),
    seed: 26,
    far: [
      ...[30, 120, 200, 450, 530, 620].map((x): Placed => [bamboo(x), x, 420 + (x % 30), 1.1]),
      [house({ roofs: "#b09858", name: "草庐" }), 320, 450],
    ],
    props: [
      [bamboo(2), 24, 530, 1.3],
      [bamboo(5), 620, 524, 1.3],
      [rock("#8d9888", "#7fae5c"), 120, 500],
      [bush(), 510, 500],
      [cauldron(), 400, 474, 0.7],
    ],
    motes: "#f4ffb0",
  }),
];

/**
 * Each field yields two entries from one drawing, so any change to a field shows in both: the
 * first gives `battle1` and `sprites/Hangup/background1.jpg`. The cut takes the full width of 640
 * and a height of 320 from y 220, and so ends at 540, just where the fighters' ground begins. Cut
 * and size are both twice as wide as high, so the picture shrinks to three quarters without being
 * stretched; change one and the other has to keep that proportion.
 */
export default fields.flatMap((field, i) => [
  background(`battle${i + 1}`, field, "Background"),
  // The far edge of the field heads the popup of a floor.
  {
    path: `sprites/Hangup/background${i + 1}.jpg`,
    svg: field,
    cut: [0, 220, 640, 320],
    size: [480, 240],
  } satisfies Sprite,
]);
