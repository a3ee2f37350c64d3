/*
 * Starts the game, then adds a StatRadar to the stage and draws it from two lists of six numbers.
 */
import { StatRadar } from "@com/modules/controls/heroes/StatRadar.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

export default {
  name: "StatRadar",
  async show(stage) {
    await startGame();
    stage.addChild(new StatRadar()).pos(180, 200).calulatePoly([110, 140, 40, 80, 75, 100], [20, 30, 0, 10, 0, 25]);
  },
} satisfies Entry;
