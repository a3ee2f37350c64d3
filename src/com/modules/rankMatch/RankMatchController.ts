/*
 * Ties the queue to the life of the screen: the standing is fetched for the view, its arrival
 * moves the tutorial on, and hiding the view cancels a running queue. The model alone holds the
 * queue's state, which the handlers read when an event comes.
 */
import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { isTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import type { RankMatchModel } from "./RankMatchModel.ts";
import type { RankMatchView } from "./RankMatchView.ts";

/** Fetches the player's standing, and sees to it that nobody stays queued without the screen. */
export class RankMatchController extends Controller<RankMatchView, RankMatchModel> {
  override initialize(): void {
    const { view, model } = this;
    this.listen(view, "display", () => GlobalModel.instance.clearOneWayJump());
    view.watch(GlobalModel.instance, "outdated", () => model.doRankMatchInfo());
    view.listen(model, "RankMatchInfoSuccessEvent", () => this.#guide());
    // A join that is still unanswered doesn't count as queued yet, so this does nothing for it.
    this.listen(view, "undisplay", () => model.isQueued && model.doCancelRankMatch());
    // The screen may have been left before the join was answered.
    this.listen(model, "stateChanged", () => model.isQueued && !view.onStage && model.doCancelRankMatch());
    this.listen(model, "queueLost", () => LabelAlert.Show(text("rankmatch_disconnected")));
  }

  #guide(): void {
    // A standing that hasn't arrived counts as no season, like an end time of 0.
    const isSeasonOn = (this.model.rankInfo?.rankEndTime ?? 0) > 0;
    if (isSeasonOn && isTutorialAt(TutorialStep.RankMatchOpen)) hooks.tutorial.advance();
    else hooks.tutorial.hide();
  }
}
