import type { Model } from "@com/base/Model.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sign } from "@com/global/sign.ts";
import { JSManager } from "@com/manager/JSManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { battle } from "@com/server/operations/adventures.ts";
import { BattleRewardRequest, type BattleRewardResponse } from "@generated/proto/com/modules/battle/data/vo.ts";

function tell({ battleKey, win, rewards }: BattleRewardResponse): void {
  const isWin = win === 1;
  if (isWin) RewardPopup.Show(rewards, text("hangup_victory"), text("hangup_enternextfloorrewardlabel"));
  else LabelAlert.Show(text("hangup_defeat"), 2000);
  GlobalModel.instance.dispatchEvent("battleFinish", isWin, battleKey ?? "");
}

/**
 * A placeholder until the battle module exists: it shows a battle's result instead of playing it, and fires the events
 * that follow a battle. Delete this file and its one call when the battle module is built.
 */
export function tellOutcomes(model: Model): void {
  if (JSManager.isBuilt("Battle")) return;
  model.addService(battle.pushEnterBattle, (outcome) => {
    GlobalModel.instance.dispatchEvent("battleStart", outcome.battleKey ?? "", outcome.battleType);
    model.request(battle.skipBattle, sign(new BattleRewardRequest({ battleKey: outcome.battleKey })));
  });
  model.addRequest(battle.skipBattle, () => {});
  model.addService(battle.pushBattleResult, (result) => model.after(1200, () => tell(result)));
}
