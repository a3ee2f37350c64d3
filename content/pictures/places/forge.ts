// The smithy, lit by its furnace.
import { anvil, colours, crate, furnace, ingots, jar, plaque, rack, sack } from "../props/index.ts";
import { paving } from "../scenes/grounds.ts";
import { indoors } from "../scenes/indoors.ts";
import { background, pair } from "../scenes/stage.ts";

/**
 * A room described as data, with the furnace on the middle line at x 320. The plaques are placed
 * singly because their texts differ, yet 96 and 544 both lie 224 from the middle.
 */
const forge = indoors({
  wall: "#6f625c",
  ground: paving("#776a60"),
  ambient: "#7c6c84",
  onWall: [
    [plaque("百炼"), 96, 270],
    [plaque("成钢"), 544, 270],
  ],
  props: [
    [furnace(), 320, 550, 1.55],
    ...pair(rack(), 232, 560, 1.2),
    [anvil(), 180, 660, 1.15],
    [jar("", "#4a4a50"), 520, 640, 1.1],
    [ingots(3, colours.steel), 450, 668, 0.8],
    [crate(), 610, 700],
    [sack("炭"), 24, 700],
  ],
  motes: "#ffb554",
});

export default [background("forge", forge)];
