// What gives windows a place: the views at their top, and the hills behind their lists.
import {
  archway,
  brazier,
  campfire,
  cauldron,
  chest,
  colours,
  crate,
  drum,
  flag,
  foliage,
  gate,
  hoard,
  house,
  ingots,
  jar,
  lampStand,
  palisade,
  pineTree,
  rack,
  railing,
  sack,
  stakes,
  standard,
  stool,
  table,
  tent,
  tree,
  wall,
  watchtower,
} from "../props/index.ts";
import { dot, haze, verticalFade } from "../props/paint.ts";
import { paving, ringed, soil } from "../scenes/grounds.ts";
import { birds, pagoda, pine, ridge } from "../scenes/landscape.ts";
import { outdoors } from "../scenes/outdoors.ts";
import { pair } from "../scenes/stage.ts";
import { vista } from "../scenes/vista.ts";
import { type Sprite, svg } from "../style.ts";

/**
 * Composes seven outdoor scenes for the tops of windows and one faint drawing of hills for behind
 * their lists. The two soils declared first are shared by several scenes. Each scene is then
 * passed through vista, while hills is already a finished sprite with its own size and mask. All
 * of it is built once, as the module loads.
 */
const meadow = soil("#7fa456", "#d2bc84", "#5f8a40", "#f8c8d4");
const dust = soil("#b08a5a", "#d8b884");

/**
 * The second argument differs for every tree, 1 to 6 in the distance and 7 and 8 in front, so no
 * two ask for the same one.
 */
const peachGarden = outdoors({
  weather: "morning",
  ground: meadow,
  motes: "#f8c8d4",
  far: [-40, 130, 250, 400, 520, 680].map((x, i) => [tree(foliage.peach, i + 1), x, 440, 0.8]),
  props: [
    [tree(foliage.peach, 7), 60, 510],
    [tree(foliage.peach, 8), 590, 510],
    [table("feast", colours.lacquer), 320, 500, 1.3],
    [flag("义"), 420, 490, 0.8],
    ...pair(stool(), 100, 504),
    [jar(), 170, 504, 1.3],
  ],
});

const postStation = outdoors({
  weather: "misty",
  ground: meadow,
  seed: 3,
  far: [[palisade(1200), 320, 440], ...pair(pineTree(), 280, 460, 0.8)],
  props: [
    [house({ width: 300, name: "驿站" }), 440, 500, 0.85],
    [flag("驿"), 270, 500, 0.8],
    [crate(), 590, 508],
    [sack("信"), 556, 512],
  ],
});

const spoils = outdoors({
  weather: "night",
  ground: dust,
  seed: 5,
  far: [[palisade(1200), 320, 440], ...pair(tent(colours.blue), 220, 468, 0.9)],
  props: [
    [hoard(200), 320, 520, 1.2],
    [chest(true), 190, 530, 1.2],
    [ingots(), 446, 530, 1.2],
    ...pair(campfire(), 250, 534),
    [sack(), 500, 520],
  ],
});

const raid = outdoors({
  weather: "dusty",
  ground: dust,
  seed: 2,
  far: [[palisade(1200), 320, 440], ...pair(watchtower(), 250, 462, 0.8)],
  props: [
    [drum(), 320, 520, 1.5],
    ...pair(flag("战"), 130, 510),
    ...pair(brazier(), 80, 528),
    [rack(), 110, 520],
    [stakes(), 560, 530],
  ],
});

/**
 * The wall is 1300 wide at scale 0.8, so it spans 1040 units around x 320, from -200 to 840. The
 * gate brings a shorter wall of its own.
 */
const frontier = outdoors({
  weather: "sunset",
  ground: dust,
  seed: 6,
  far: [[wall(1300), 320, 462, 0.8]],
  props: [[gate("雄关"), 320, 480, 0.72], ...pair(standard("汉"), 190, 510, 0.8), ...pair(brazier(), 110, 520)],
});

const terrace = outdoors({
  weather: "morning",
  ground: paving(),
  seed: 9,
  far: [
    [railing(1200), 320, 450],
    [tree(foliage.maple, 2), 20, 456],
    [pineTree(), 600, 456],
  ],
  props: [[standard("汉"), 300, 490]],
});

const observatory = outdoors({
  weather: "night",
  ground: ringed(paving(), colours.blue),
  seed: 8,
  far: [[railing(1200), 320, 440], ...pair(pineTree(), 290, 452)],
  props: [[archway("观星台"), 320, 462, 0.8], [cauldron(), 320, 520], ...pair(lampStand(), 150, 520)],
});

/**
 * The hills use ink for what is near and mist for what is far.
 */
const INK = "#0b171c";
const MIST = "#6fa3a6";
/**
 * The width matches the 560 of the hills' drawing. Mist gets the same colour as the rock, so a
 * range stays in one tone; depth comes from the opacity of the group around it, 0.16 and 0.2 for
 * the far ranges and 0.55 for the near one.
 */
const range = (seed: number, foot: number, height: number, peaks: number, colour: string) =>
  ridge({ seed, foot, height, peaks, spread: 0.11, colour, mist: colour, strokes: 0.25, width: 560 });
/**
 * With ink everywhere but in the trim, the pagoda reads as a silhouette.
 */
const tower = { tiles: INK, shade: INK, trim: "#a98a52", wall: INK, pillar: INK };

/** Faint enough for any text to stand on. */
const hills: Sprite = {
  path: "sprites/Vista/hills.png",
  svg: svg(
    560,
    400,
    `${haze(400, 90, 90, 90, "#f7dd9c", 0.12)}${dot(400, 90, 30, "#f7dd9c", 0.14)}
    <g opacity="0.3">${birds(3, 130, 70, 5, MIST)}</g>
    <g opacity="0.16">${range(21, 300, 200, 5, MIST)}</g><g opacity="0.2">${range(34, 350, 150, 4, MIST)}</g>
    <g opacity="0.55">${pagoda(440, 340, 70, 4, tower)}${range(12, 400, 100, 3, INK)}
    ${pine({ x: 50, y: 390, height: 170, seed: 4, dark: INK, light: "#2c4a4c" })}</g>`,
  ),
  size: [700, 500],
  mask: svg(
    700,
    500,
    `<rect width="700" height="421" fill="#fff"/><g transform="scale(1.1 1)">${verticalFade(420, 500, "#ffffff", 1, 0)}</g>`,
  ),
};

/**
 * The hills are drawn at 560 by 400 and sized 700 by 500, both 7 to 5, so change the two in
 * proportion. Their mask is solid down to 421 while its fade starts at 420, and that one unit of
 * overlap keeps a seam from showing.
 */
export default [
  hills,
  vista("peachGarden", peachGarden, 360, 530),
  vista("postStation", postStation, 360, 530),
  vista("terrace", terrace, 150, 580),
  vista("spoils", spoils),
  vista("raid", raid),
  vista("frontier", frontier, 290),
  vista("observatory", observatory, 0, 600),
];
