/*
 * Starts the game, then opens RestraintPopup, which takes no arguments here.
 */
import { RestraintPopup } from "@com/modules/controls/battle/RestraintPopup.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

export default {
  name: "RestraintPopup",
  async show() {
    await startGame();
    RestraintPopup.Show();
  },
} satisfies Entry;
