/*
 * Starts the game, then opens a reward popup with three rewards and a text for its ready state.
 */
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { RewardDisplayPopup } from "@com/modules/controls/rewards/RewardDisplayPopup.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

export default {
  name: "RewardDisplayPopup",
  async show() {
    await startGame();
    RewardDisplayPopup.Show({
      title: "连续充值第三天",
      text: "累计充值三天即可领取",
      rewards: "9,99901,25000|6,12061,12|13,4104,10",
      state: 1,
      ready: "领取",
      // The flag separates the two outcomes: true shows "领取", false "下次再领".
      onClose: (claim) => LabelAlert.Show(claim ? "领取" : "下次再领"),
    });
  },
} satisfies Entry;
