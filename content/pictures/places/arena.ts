// The ring before the palace, where lords contest.
import { brazier, colours, drum, foliage, house, railing, standard, tree, wall } from "../props/index.ts";
import { paving, ringed } from "../scenes/grounds.ts";
import { outdoors } from "../scenes/outdoors.ts";
import { background, pair } from "../scenes/stage.ts";

/**
 * The hall named 演武场 also stands on the drill ground in `battlefields.ts`, but is built separately
 * there, so a change here does not reach it. `pair` returns a list, hence the spreading.
 */
const arena = outdoors({
  weather: "dusty",
  ground: ringed(paving("#b5a488")),
  seed: 17,
  far: [[wall(1400, "#b0553c"), 320, 424, 0.9], ...pair(tree(foliage.ginkgo), 260, 440, 1.3)],
  props: [
    [house({ width: 330, floors: 2, roofs: "#c9923a", wall: colours.lacquer, name: "演武场" }), 320, 462, 1.15],
    ...pair(railing(330), 215, 484),
    ...pair(standard("比武"), 200, 500, 1.1),
    ...pair(drum(), 274, 540),
    ...pair(brazier(), 92, 492),
  ],
});

/**
 * A list even for a single picture.
 */
export default [background("arena", arena)];
