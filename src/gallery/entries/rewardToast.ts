/*
 * Starts the game, then parses a string of three rewards, separated by bars, and passes the result
 * to RewardPopup2.
 */
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { RewardPopup2 } from "@com/modules/controls/rewards/RewardPopup2.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

export default {
  name: "RewardPopup2",
  async show() {
    await startGame();
    RewardPopup2.Show(ResourceHelper.itemStrToValue("9,99901,25000|6,12061,12|13,4104,10"));
  },
} satisfies Entry;
