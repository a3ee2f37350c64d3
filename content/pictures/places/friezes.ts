// The heads of the windows that list fights, ranks and prizes.
import {
  archway,
  brazier,
  bush,
  chest,
  crate,
  drum,
  flag,
  foliage,
  gate,
  hoard,
  ingots,
  jar,
  palisade,
  pineTree,
  rack,
  rock,
  sack,
  stakes,
  standard,
  table,
  tent,
  tree,
  wall,
  watchtower,
} from "../props/index.ts";
import { frieze } from "../scenes/frieze.ts";
import { pair } from "../scenes/stage.ts";

/**
 * Six wide strips are described as data, each with its own weather, seed and two lists of props.
 * They take a plain earth colour where the full scenes take a ground. This colour serves the
 * fights, the prizes and the quarry, so a change here shows in all three.
 */
const sand = "#b08a5a";

/**
 * The feet in the far lists lie between 416 and 454 and those in the props lists between 456 and
 * 480, so the two depths stay apart; a new prop should keep to its band. The siege repeats the
 * gate text and stone colour of the boss's pass at about half the scale, so a change to one wants
 * the same change in the other. Where pair is the whole far list, as for the prizes, it needs no
 * spread.
 */
export default [
  frieze("fights", {
    weather: "sunset",
    earth: sand,
    seed: 4,
    far: [[palisade(1700), 320, 420, 0.8], ...pair(watchtower(), 270, 430, 0.8)],
    props: [
      [drum(), 320, 472, 1.6],
      [flag("胜"), 196, 466, 1.05],
      [flag("战", "#2f66b0"), 410, 466, 1.05],
      ...pair(rack(), 196, 468, 0.95),
      ...pair(brazier(), 76, 476, 0.9),
    ],
  }),
  frieze("prizes", {
    weather: "dusty",
    earth: sand,
    seed: 9,
    far: pair(tent(), 250, 432, 0.9),
    props: [
      [hoard(260), 320, 462, 1.4],
      [chest(true), 320, 474, 1.7],
      ...pair(standard("赏"), 150, 458, 0.95),
      ...pair(ingots(), 112, 476, 1.2),
      [chest(false, "#2f66b0"), 110, 474, 1.1],
      [jar(), 524, 474, 1.1],
    ],
  }),
  frieze("honours", {
    weather: "morning",
    earth: "#9a9488",
    seed: 6,
    far: [[wall(2300), 320, 416, 0.6]],
    props: [
      [archway("英雄榜"), 320, 472, 0.9],
      ...pair(standard("榜"), 150, 468, 0.95),
      ...pair(bush(foliage.maple, 3), 216, 470),
      ...pair(pineTree(3), 284, 468, 0.7),
    ],
  }),
  frieze("annals", {
    weather: "misty",
    earth: "#7f9458",
    seed: 12,
    far: [...pair(tree(foliage.peach, 3), 270, 440, 0.7), ...pair(tree(foliage.peach, 5), 90, 428, 0.7)],
    props: [
      [table("feast"), 320, 472, 1.5],
      ...pair(standard("义"), 120, 466, 0.95),
      ...pair(tree(foliage.peach, 8), 210, 470, 0.75),
      ...pair(jar(), 84, 476),
    ],
  }),
  frieze("siege", {
    weather: "sunset",
    earth: "#6a4030",
    seed: 23,
    far: [
      [wall(1800, "#5a4640"), 320, 446, 0.68],
      [gate("虎牢关", "#5a4640"), 320, 454, 0.7],
    ],
    props: [...pair(flag("讨"), 200, 472, 1.05), ...pair(stakes(), 276, 476), ...pair(brazier(), 120, 476)],
  }),
  frieze("quarry", {
    weather: "misty",
    earth: sand,
    seed: 26,
    far: [[palisade(1700), 320, 426, 0.8], ...pair(pineTree(4), 270, 440, 0.8)],
    props: [
      [rock("#8a7c6a"), 320, 456, 2.6],
      [flag("矿"), 350, 458, 1.05],
      [ingots(4, "#dfe6ee"), 310, 476, 1.5],
      [crate(), 200, 472, 1.2],
      [sack("银"), 150, 476, 1.2],
      [chest(true), 450, 474, 1.2],
      ...pair(rock("#8a7c6a"), 260, 480, 1.2),
    ],
  }),
];
