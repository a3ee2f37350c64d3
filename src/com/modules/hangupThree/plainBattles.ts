import type { Model } from "../../base/Model.ts";
import { text } from "../../component/helper/StringHelper.ts";
import { GlobalModel } from "../../data/GlobalModel.ts";
import { JSManager } from "../../manager/JSManager.ts";
import { battle } from "../../server/operations/adventures.ts";
import { LabelAlert } from "../controls/LabelAlert.ts";
import { RewardPopup } from "../controls/RewardPopup.ts";

/**
 * For as long as there is no battle module: tells how a battle has ended, in place of playing it, and lets everybody go
 * on as after a battle. Delete this file with its one call when the battle module stands.
 */
export function tellOutcomes(model: Model): void {
  if (JSManager.isBuilt("Battle")) return;
  model.addService(battle.pushEnterBattle, ({ battleKey, battleType, win, rewards }) => {
    const isWin = win === 1;
    GlobalModel.instance.dispatchEvent("battleStart", battleKey ?? "", battleType);
    if (isWin) RewardPopup.Show(rewards, text("hangup_victory"), text("hangup_enternextfloorrewardlabel"));
    else LabelAlert.Show(text("hangup_defeat"), 2000);
    GlobalModel.instance.dispatchEvent("battleFinish", isWin, battleKey ?? "");
  });
}
