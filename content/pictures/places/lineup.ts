// The palace yard in blossom, where the lord reviews his generals.
import { brazier, colours, foliage, house, railing, standard, tree, wall } from "../props/index.ts";
import { carpeted, paving } from "../scenes/grounds.ts";
import { outdoors } from "../scenes/outdoors.ts";
import { background, pair } from "../scenes/stage.ts";

/**
 * The yard is data for outdoors, stepping down from the far wall at 440 through house, trees,
 * railing and standards to the braziers at 660. House and wall share x 320, and the rest comes in
 * pairs, which keeps the yard even.
 */
const yard = outdoors({
  weather: "sunset",
  ground: carpeted(paving("#9a8f86")),
  seed: 23,
  far: [[wall(1400, "#8e4a3a"), 320, 440, 0.9]],
  props: [
    [house({ width: 360, floors: 2, roofs: "#3f5560", wall: colours.lacquer, name: "点将台" }), 320, 490, 1.15],
    ...pair(tree(foliage.peach), 270, 500, 1.5),
    ...pair(railing(300), 235, 520),
    ...pair(standard("将"), 190, 540, 1.1),
    ...pair(brazier(), 170, 660, 0.85),
  ],
});

export default [background("lineup", yard)];
