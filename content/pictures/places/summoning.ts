// The terrace at night on which heroes answer the call, and the banners of the shop and the merchant.
import { archway, brazier, chest, drum, hoard, pineTree, railing, standard } from "../props/index.ts";
import { banner } from "../scenes/banner.ts";
import { paving, ringed } from "../scenes/grounds.ts";
import { outdoors } from "../scenes/outdoors.ts";
import { background, pair } from "../scenes/stage.ts";

const terrace = outdoors({
  weather: "night",
  ground: ringed(paving("#8a8794")),
  seed: 31,
  far: pair(pineTree(), 270, 450, 1.6),
  props: [
    [archway("招贤台"), 320, 500, 1.5],
    ...pair(railing(300), 280, 520),
    ...pair(standard("贤"), 215, 560, 1.2),
    ...pair(drum(), 290, 640),
    ...pair(brazier(), 250, 800, 0.8),
  ],
  motes: "#ffd98c",
});

export default [
  background("terrace", terrace),
  banner("shop", { hero: "大乔", title: "八方珍货", motto: "童叟无欺", prize: hoard(110), silk: "jade" }),
  banner("merchant", {
    hero: "左慈",
    title: "神秘商人",
    motto: "奇货可居",
    prize: chest(true),
    silk: "violet",
  }),
];
