// The army's camp at dusk.
import {
  brazier,
  colours,
  crate,
  drum,
  palisade,
  rack,
  sack,
  stakes,
  standard,
  tent,
  watchtower,
} from "../props/index.ts";
import { soil } from "../scenes/grounds.ts";
import { outdoors } from "../scenes/outdoors.ts";
import { background, pair } from "../scenes/stage.ts";

/**
 * The camp is described as data for outdoors: each entry is a prop, its x, its y and, where given,
 * a scale. The middle is x 320, and entries near 14 or 640 stand at the sides. pair returns a
 * list, hence the spreads.
 */
const camp = outdoors({
  weather: "sunset",
  ground: soil("#7f8a4c", "#c4a070", "#5f7038"),
  seed: 4,
  far: [[palisade(1200), 320, 440], ...pair(watchtower(), 236, 452, 1.25), ...pair(tent(colours.blue), 150, 462, 0.85)],
  props: [
    [tent(), 320, 530, 1.45],
    ...pair(standard("帅"), 168, 548),
    ...pair(brazier(), 96, 580),
    [rack(), 60, 610],
    [drum(), 580, 620],
    [crate(), 14, 700],
    [sack(), 62, 722],
    [stakes(), 640, 760],
  ],
});

export default [background("camp", camp)];
