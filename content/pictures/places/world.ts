// The open country of the world map, and the emblems of what lies in it. These are loose, since page elements show them.
import { chest, flag, foliage, gate, pineTree, tent, tree, wall, watchtower } from "../props/index.ts";
import * as tokens from "../props/tokens.ts";
import { soil } from "../scenes/grounds.ts";
import { outdoors } from "../scenes/outdoors.ts";
import { background } from "../scenes/stage.ts";
import type { Picture, Sprite } from "../style.ts";
import { badge, small } from "../ui/badge.ts";
import { buttons } from "../ui/buttons.ts";
import { panels } from "../ui/panels.ts";

const country = outdoors({
  weather: "morning",
  ground: soil("#6f7a48", "#a3a468"),
  seed: 29,
  far: [
    [wall(520), 300, 408, 0.7],
    [gate("天下"), 300, 412, 0.7],
    [watchtower(), 110, 416, 0.8],
    [tent(), 470, 418, 0.8],
    [flag("汉"), 420, 418, 0.8],
    [pineTree(), 36, 424],
    [tree(foliage.peach), 590, 424],
  ],
});

const loose = ({ name, svg }: Picture): Sprite => ({ path: `sprites/Web/${name}.png`, svg, size: [108, 108] });

/** The game's own buttons and frame, for the elements over the map; buttons with their three states. */
const skin = (name: string, width: number, height: number): Sprite => {
  const { svg } = [...buttons, ...panels].find((it) => it.name === name)!;
  return { path: `sprites/Web/${name}.png`, svg, size: [2 * width, 2 * height] };
};

export default [
  background("world", country),
  ...[
    badge("troop", tokens.swords, "red"),
    badge("event", small(chest(true), 76), "jade"),
    badge("town", tokens.pennant("城"), "blue"),
    badge("chart", tokens.chart, "amber"),
    badge("map_center", tokens.compass, "night"),
  ].map(loose),
  skin("btn_brown", 140, 3 * 52),
  skin("btn_gold", 140, 3 * 52),
  skin("btn_blue", 140, 3 * 52),
  skin("btn_white", 140, 3 * 52),
  skin("btn_round", 56, 3 * 56),
  skin("shuoming", 44, 3 * 44),
  skin("Btn_Close", 52, 3 * 52),
  skin("panel", 80, 80),
];
