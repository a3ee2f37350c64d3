// The night march of the space battle, and the emblems of its checkpoints.
import { archway, campfire, cauldron, pineTree, rock, stall, tent } from "../props/index.ts";
import * as tokens from "../props/tokens.ts";
import { soil } from "../scenes/grounds.ts";
import { outdoors } from "../scenes/outdoors.ts";
import { background, centrepiece, pair } from "../scenes/stage.ts";
import { badge, small } from "../ui/badge.ts";

/**
 * Composes a night scene and lists it with the sprites that go with it: the backdrop, three
 * centrepieces built from props, and the checkpoint badges. The scene and the badges are constants
 * built as the module loads, and the default export gathers them into one flat list.
 */
const wilds = outdoors({
  weather: "night",
  ground: soil("#3c4a5a", "#6a7a88"),
  seed: 8,
  motes: "#a8d8ff",
  far: pair(archway("位面"), 250, 420),
  props: [...pair(pineTree(2), 310, 560), ...pair(rock(), 300, 720), ...pair(campfire(), 262, 900, 0.6)],
});

/** By the checkpoint's type. */
const emblems = [
  badge("event_1", tokens.swords, "red"),
  badge("event_2", tokens.gift(), "amber"),
  badge("event_3", tokens.pouch, "violet"),
  badge("event_4", tokens.scales, "blue"),
  badge("event_5", small(tent(), 150), "jade"),
  badge("event_6", tokens.taiji, "night"),
];

/**
 * A badge has a name but no path, so the last entry adds one: event_1 becomes
 * sprites/SpaceBattle/event_1.png. The stall gets undefined for its awning to keep the default red
 * while setting its sign.
 */
export default [
  background("spaceBattle", wilds),
  centrepiece("recovery", [
    [tent(), -20, -14],
    [campfire(), 84, 6],
  ]),
  centrepiece("resurrection", [[cauldron(), 0, 0, 1.5]]),
  centrepiece("peddler", [[stall(undefined, "奇货"), 0, 0]]),
  ...emblems.map(({ name, svg }) => ({ path: `sprites/SpaceBattle/${name}.png`, svg })),
];
