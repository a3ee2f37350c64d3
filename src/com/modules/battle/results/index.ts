import { text } from "@com/component/helper/StringHelper.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import type { BattleModel } from "../BattleModel.ts";

/** Opens the result screen of the battle's type. The model holds the result. */
export function openResultScreen(model: BattleModel): void {
  const { isWin, rewards } = model.rewardValue!;
  if (isWin) RewardPopup.Show(rewards, text("hangup_victory"), text("hangup_enternextfloorrewardlabel"));
  else LabelAlert.Show(text("hangup_defeat"), 2000);
  model.dispatchEvent("ExitBattleEvent");
}

/** The battle is being left. */
export function closeResultScreen(_model: BattleModel): void {}
