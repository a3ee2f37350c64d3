// The hall where the lord holds council.
import { cauldron, colours, curtains, lampStand, pillar, plaque, screen, table, throne } from "../props/index.ts";
import { carpeted, paving } from "../scenes/grounds.ts";
import { indoors } from "../scenes/indoors.ts";
import { background, pair } from "../scenes/stage.ts";

/**
 * The hall is given in three lists: what is fixed to the wall, what stands on the floor and what
 * hangs. Screen and throne share x 320, with the throne 40 lower, so that the screen rises behind
 * it.
 */
const council = indoors({
  wall: "#7a2c1e",
  windows: "#ffe0a0",
  ground: carpeted(paving("#7a6c62")),
  ambient: "#b09498",
  onWall: [[plaque("议事厅"), 320, 246, 1.3]],
  props: [
    [screen(), 320, 526, 1.55],
    [throne(), 320, 566, 1.2],
    ...pair(pillar(600), 232, 570, 1.2),
    ...pair(lampStand(), 176, 600),
    [table("map", colours.lacquer), 50, 700],
    [cauldron(), 590, 700],
  ],
  hung: [[curtains(), 320, 120]],
});

export default [background("council", council)];
