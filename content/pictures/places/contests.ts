// Where the lords of all servers meet: the pass of the cross-server arena, and the championship's palace by night.
import {
  brazier,
  colours,
  drum,
  flag,
  gate,
  house,
  pineTree,
  rack,
  railing,
  standard,
  wall,
  watchtower,
} from "../props/index.ts";
import { carpeted, paving, ringed } from "../scenes/grounds.ts";
import { outdoors } from "../scenes/outdoors.ts";
import { background, pair } from "../scenes/stage.ts";

/**
 * Two scenes share one recipe: a ground wrapped in a second one, a far list behind, and a building
 * on the middle line at x 320 with its company on both sides. Here the gate stands at 466, a
 * little below the wall's 440, and the racks come lowest at 570.
 */
const pass = outdoors({
  weather: "morning",
  ground: ringed(paving("#a9a596")),
  seed: 32,
  far: [[wall(1400), 320, 440], ...pair(watchtower(colours.blue), 270, 452, 1.2)],
  props: [
    [gate("群雄关"), 320, 466, 1.15],
    ...pair(flag("争", colours.blue), 176, 500, 1.2),
    ...pair(rack(), 280, 570),
    ...pair(brazier(), 100, 520),
  ],
});

const palace = outdoors({
  weather: "night",
  ground: carpeted(paving("#9a9488")),
  seed: 41,
  far: [[wall(1400, "#b0553c"), 320, 424, 0.9], ...pair(pineTree(), 280, 440, 1.3)],
  props: [
    [house({ width: 360, floors: 2, roofs: "#c9923a", wall: colours.lacquer, name: "铜雀台" }), 320, 462, 1.2],
    ...pair(railing(330), 225, 486),
    ...pair(standard("夺魁"), 230, 510, 1.2),
    ...pair(drum(), 290, 580),
    ...pair(brazier(), 112, 500),
  ],
});

/**
 * The first argument names each picture, so the two must differ; the constant's own name has no
 * effect on it.
 */
export default [background("pass", pass), background("palace", palace)];
