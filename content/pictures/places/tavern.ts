// The tavern, where heroes are recruited.
import { colours, jar, lantern, lanternString, pillar, plaque, shelves, stool, table } from "../props/index.ts";
import { boards } from "../scenes/grounds.ts";
import { indoors } from "../scenes/indoors.ts";
import { background, pair } from "../scenes/stage.ts";

/**
 * Composes the tavern's interior from wall, floor, standing and hanging props, and exports it as a
 * single background. The string of 8 lanterns is 640 wide and centred on x 320, so its lamps hang
 * 80 apart, from x 40 to 600.
 */
const tavern = indoors({
  wall: "#c9a878",
  windows: "#7fa4d8",
  ground: boards(),
  onWall: [[plaque("聚贤楼"), 320, 236, 1.4]],
  props: [
    ...pair(shelves("jars"), 68, 530, 1.3),
    [table("feast", colours.lacquer), 320, 580, 1.35],
    ...pair(pillar(600), 268, 580, 1.15),
    [jar(), 150, 566, 1.4],
    [jar(), 482, 562, 1.2],
    [jar("", "#4f7a70"), 520, 580, 0.9],
    ...pair(table("feast"), 270, 710),
    ...pair(stool(), 160, 724),
  ],
  hung: [...pair(lantern(110, "酒"), 180, 60, 1.5), [lanternString(640, 8), 320, 60]],
});

export default [background("tavern", tavern)];
