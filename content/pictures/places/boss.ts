// The pass that the world boss holds, and his silhouette while nobody knows who he is.
import { figure } from "../figures/portraits.ts";
import { heroLooks } from "../heroes.ts";
import { brazier, flag, gate, rock, stakes, wall } from "../props/index.ts";
import { haze, propDefs } from "../props/paint.ts";
import { soil } from "../scenes/grounds.ts";
import { outdoors } from "../scenes/outdoors.ts";
import { background, pair } from "../scenes/stage.ts";
import { svg } from "../style.ts";

/**
 * A sunset scene of wall and gate is built from data, and a single hero's portrait is turned into
 * a dark shape for the body sprite. Both go out in one array, and the portrait and its filter meet
 * only through the filter's id.
 */
const pass = outdoors({
  weather: "sunset",
  ground: soil("#4a2c24", "#8a5238"),
  seed: 23,
  motes: "#ff9a4a",
  far: [
    [wall(1400, "#5a4640"), 320, 430, 1.3],
    [gate("虎牢关", "#5a4640"), 320, 440, 1.4],
  ],
  props: [
    ...pair(flag("战", "#3a1820"), 250, 540, 1.3),
    ...pair(stakes(), 290, 600),
    ...pair(brazier(), 236, 690),
    ...pair(rock("#5a4a48"), 310, 800),
  ],
});

/**
 * The first three matrix rows ignore the input and give constants, so any colour becomes about 18,
 * 8, 15 of 255, while the last row keeps alpha and thus the outline. Without sRGB, the default
 * linear space would lighten red from 18 to about 75.
 */
const shadow =
  '<filter id="unknown" color-interpolation-filters="sRGB"><feColorMatrix values="0 0 0 0 .07  0 0 0 0 .03  0 0 0 0 .06  0 0 0 1 0"/></filter>';
/**
 * The name must stay in heroLooks: the exclamation mark checks nothing at run time, and a miss
 * would hand undefined to figure.
 */
const warrior = heroLooks.find((it) => it.name === "吕布")!;

/**
 * The haze stays outside the filtered group, or it would turn dark too.
 */
export default [
  background("boss", pass),
  {
    path: "sprites/Boss/boss_body.png",
    svg: svg(
      400,
      600,
      `${haze(200, 320, 196, 270, "#ff5a2a", 0.7)}<g filter="url(#unknown)">${figure(warrior)}</g>`,
      propDefs + shadow,
    ),
  },
];
