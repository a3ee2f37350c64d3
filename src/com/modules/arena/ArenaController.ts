import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import type { ArenaModel } from "./ArenaModel.ts";
import type { ArenaView } from "./ArenaView.ts";

/** Keeps the ladder current, and tells the player of results even when the screen has been left meanwhile. */
export class ArenaController extends Controller<ArenaView, ArenaModel> {
  override initialize(): void {
    const { view, model } = this;
    view.watch(GlobalModel.instance, "outdated", () => model.doGetArena());
    this.listen(model, ["getChallengeEvent", "getArenaAllChallengeEvent"], () => model.doGetArena());
    // Once the server's own message has gone.
    this.listen(model, "rankingChanged", () => this.after(1300, () => LabelAlert.Show(text("arena_rankingchange"))));
    for (const event of ["getArenaAllChallengeEvent", "getArenaBuyNumEvent"] as const) {
      this.listen(model, event, (rewards) => RewardPopup.Show(rewards, text("arena_get"), text("arena_getreward")));
    }
  }
}
