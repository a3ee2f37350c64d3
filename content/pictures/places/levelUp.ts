// Drum and flags above a new level.
import { brazier, drum, flag } from "../props/index.ts";
import { centrepiece } from "../scenes/stage.ts";

export default [
  centrepiece("levelUp", [
    [flag("威"), -96, -12, 0.9],
    [flag("武"), 60, -12, 0.9],
    [drum(), 0, 0, 1.5],
    [brazier(), -100, 8],
    [brazier(), 100, 8],
  ]),
];
