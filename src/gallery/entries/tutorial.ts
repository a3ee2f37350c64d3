/*
 * Starts the game's guide and dialogue popups outside their usual course, each after `startGame`
 * has brought tables and layers.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { DialoguePopup } from "@com/modules/controls/tutorial/DialoguePopup.ts";
import { GuidePopup } from "@com/modules/controls/tutorial/GuidePopup.ts";
import { stepHandlers } from "@com/modules/controls/tutorial/stepHandlers.ts";
import { build } from "../board.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

export default [
  {
    name: "Tutorial",
    async show() {
      const layer = await startGame();
      layer.addChild(build({ is: "place", skin: "sprites/Place/tavern.jpg" }));
      const button = layer.addChild(build({ is: "button.gold.big", x: 320, y: 900, label: "挑战" }));
      // The handler must be in the shared table before the guide opens at step 10301. It replaces
      // any earlier one and stays there after the entry is left.
      stepHandlers[10301] = (guide) => guide.playHand({ at: () => button });
      GuidePopup.Show(10301);
    },
  },
  {
    name: "Dialogue",
    async show() {
      await startGame();
      DataManager.initialDialogue = true;
      DialoguePopup.Show(10191);
    },
  },
] satisfies Entry[];
