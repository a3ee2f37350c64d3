/*
 * Turns two model events into feedback: an accepted dispatch shows a message and closes the hero
 * popup, an answered operation shows its rewards.
 */
import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { ExpeditionHeroSelectPopup } from "./ExpeditionHeroSelectPopup.ts";
import type { ExpeditionModel } from "./ExpeditionModel.ts";

/** Tells what a request has brought, also when its screen has closed meanwhile. */
export class ExpeditionController extends Controller<unknown, ExpeditionModel> {
  override initialize(): void {
    this.listen(this.model, "getHeroExpeditionAcceptSuccesEvent", () => {
      LabelAlert.Show(text("expedition_dispatchsuccess"));
      // Without this the popup would stay until a fresh board no longer offers the task.
      ExpeditionHeroSelectPopup.Hide();
    });
    // Claims, paid speed-ups and refreshes all arrive here.
    this.listen(this.model, "getHeroExpeditionOperateSuccesEvent", (rewards) =>
      RewardPopup.Show(rewards, text("arena_get"), text("arena_getreward")),
    );
  }
}
