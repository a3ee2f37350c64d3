// The vault with the lord's treasures.
import { chest, colours, curtains, hoard, ingots, lampStand, plaque, shelves } from "../props/index.ts";
import { carpeted, paving } from "../scenes/grounds.ts";
import { indoors } from "../scenes/indoors.ts";
import { background, pair } from "../scenes/stage.ts";

/**
 * Composes the vault's interior from heaps, chests and shelves, and exports it as a single
 * background. A hoard draws about its width squared over 110 coins, so the one of 300 holds 818
 * and the one of 90 holds 74; widening a heap adds far more SVG than scaling it.
 */
const treasury = indoors({
  wall: "#5f6a74",
  ground: carpeted(paving("#5f6268"), colours.blue),
  ambient: "#a49cb8",
  onWall: [[plaque("藏宝阁"), 320, 250, 1.4]],
  props: [
    ...pair(shelves("treasures"), 215, 530, 1.4),
    [hoard(300), 320, 548, 1.25],
    [chest(true, colours.lacquer), 320, 600, 1.6],
    ...pair(lampStand(), 150, 590, 1.1),
    [chest(false, colours.jade), 70, 650],
    [hoard(110), 590, 660],
    [ingots(), 510, 680, 0.9],
    [hoard(90), 10, 730],
  ],
  hung: [[curtains("#5a3484", 420), 320, 120]],
  motes: "#ffe9a0",
});

export default [background("treasury", treasury)];
