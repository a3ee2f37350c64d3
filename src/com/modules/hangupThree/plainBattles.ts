import type { BattleInfoResponse } from "@generated/proto/com/modules/battle/data/vo.ts";
import type { Model } from "../../base/Model.ts";
import { text } from "../../component/helper/StringHelper.ts";
import { GlobalModel } from "../../data/GlobalModel.ts";
import { JSManager } from "../../manager/JSManager.ts";
import { UpdateManager } from "../../manager/UpdateManager.ts";
import { battle } from "../../server/operations/adventures.ts";
import { LabelAlert } from "../controls/LabelAlert.ts";
import { RewardPopup } from "../controls/RewardPopup.ts";

function tell({ battleKey, win, rewards }: BattleInfoResponse): void {
  const isWin = win === 1;
  if (isWin) RewardPopup.Show(rewards, text("hangup_victory"), text("hangup_enternextfloorrewardlabel"));
  else LabelAlert.Show(text("hangup_defeat"), 2000);
  GlobalModel.instance.dispatchEvent("battleFinish", isWin, battleKey ?? "");
}

/**
 * For as long as there is no battle module: tells how a battle has ended, in place of playing it, and lets everybody go
 * on as after a battle. Delete this file with its one call when the battle module stands.
 */
export function tellOutcomes(model: Model): void {
  if (JSManager.isBuilt("Battle")) return;
  model.addService(battle.pushEnterBattle, (outcome) => {
    GlobalModel.instance.dispatchEvent("battleStart", outcome.battleKey ?? "", outcome.battleType);
    UpdateManager.instance.delayCall(model, tell, 1200, outcome);
  });
}
