// A street of shops and stalls.
import { archway, colours, crate, foliage, house, jar, lanternString, stall, tree } from "../props/index.ts";
import { paving } from "../scenes/grounds.ts";
import { outdoors } from "../scenes/outdoors.ts";
import { background, pair } from "../scenes/stage.ts";

/**
 * The street is data for outdoors. Shops and stalls face each other but are placed singly, as
 * their signs differ: the houses at 20 and 620 both lie 300 from the middle, the stalls at 90 and
 * 550 both 230. The lanterns go in the list for hanging things.
 */
const market = outdoors({
  weather: "morning",
  ground: paving("#bfae90"),
  seed: 7,
  far: [
    [house({ width: 130, floors: 4 }), 320, 410, 0.9],
    ...pair(house(), 150, 430),
    [tree(foliage.peach), 190, 460],
    [tree(), 460, 462],
  ],
  props: [
    [archway("集市"), 320, 505, 1.3],
    [house({ floors: 2, name: "布庄" }), 20, 530, 1.1],
    [house({ floors: 2, name: "钱庄" }), 620, 530, 1.1],
    [stall(colours.red, "果"), 90, 630],
    [stall(colours.blue, "宝", "#e8c04a"), 550, 640],
    [jar(), 24, 730],
    [crate(), 622, 740],
  ],
  hung: [[lanternString(700, 9), 320, 110, 1.1]],
  motes: "#ffd4dc",
});

export default [background("market", market)];
