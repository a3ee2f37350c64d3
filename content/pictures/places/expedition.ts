// The road that expeditions take out of the frontier pass, and an emblem for each quality of task.
import {
  archway,
  crate,
  flag,
  foliage,
  pineTree,
  rock,
  sack,
  standard,
  tent,
  tree,
  watchtower,
} from "../props/index.ts";
import { fill, line } from "../props/paint.ts";
import * as tokens from "../props/tokens.ts";
import { type Ground, soil } from "../scenes/grounds.ts";
import { outdoors } from "../scenes/outdoors.ts";
import { background } from "../scenes/stage.ts";
import { badge } from "../ui/badge.ts";

/**
 * Later strings paint over earlier ones, so the road follows the soil. At the horizon it is 24
 * wide, from 308 to 332, and at 1136 it fills 0 to 640. The two ruts part likewise, from 8 to 260,
 * which gives the depth.
 */
const withRoad: Ground = (top) =>
  soil("#7f8a4a", "#b9b070")(top) +
  fill(`M308 ${top}H332Q400 520 640 1136H0Q240 520 308 ${top}Z`, "#e2c48c", 0.85) +
  line(`M316 ${top}Q280 560 190 1136M324 ${top}Q360 560 450 1136`, "#9c7a48", 3, 0.5);

const road = outdoors({
  weather: "morning",
  ground: withRoad,
  seed: 39,
  far: [
    [watchtower(), 110, 414, 1.5],
    [tree(foliage.maple, 3), 560, 410, 1.8],
    [tree(foliage.ginkgo, 5), 30, 420, 1.6],
  ],
  props: [
    [archway("阳关"), 320, 424, 1.5],
    [standard("远征"), 176, 436, 1.5],
    [flag("汉"), 452, 432, 1.7],
    [tent(), 548, 446, 1.2],
    [crate(), 486, 452],
    [sack(), 462, 456],
    [pineTree(4), 20, 600],
    [rock(), 610, 640, 1.4],
  ],
});

/**
 * Matched by position with the emblems below, so both lists need the same length and order. Index
 * 2, for instance, gives task_3.png with the compass on blue.
 */
const lacquers = ["night", "jade", "blue", "violet", "amber", "yellow"] as const;
/**
 * The first two qualities share the chart and differ in lacquer alone.
 */
const emblems = [tokens.chart, tokens.chart, tokens.compass, tokens.swords, tokens.halberds, tokens.helmet];

export default [
  background("expedition", road),
  ...lacquers.map((lacquer, i) => ({
    path: `sprites/Expedition/task_${i + 1}.png`,
    svg: badge("task", emblems[i], lacquer).svg,
  })),
];
