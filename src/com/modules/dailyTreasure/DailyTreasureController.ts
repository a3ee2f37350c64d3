/*
 * Ties the view's lifetime and the model's events to what lies outside both: the tutorial, the red
 * dot and the reward popups. Requests go out through the model, and its events come back here once
 * the records are up to date.
 */
import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { DailyTreasureInterfacePopup } from "./DailyTreasureInterfacePopup.ts";
import { type DailyTreasureModel, recordEvents } from "./DailyTreasureModel.ts";
import type { DailyTreasureView } from "./DailyTreasureView.ts";
import { marksType } from "./dungeons.ts";

const advanceTutorial = (): void =>
  advanceTutorialAt(
    TutorialStep.TreasureSilverOpen,
    TutorialStep.TreasureSoulOpen,
    TutorialStep.TreasureAdvanceOpen,
    TutorialStep.TreasureRefineOpen,
    TutorialStep.TreasureStarOpen,
  );

/** Fetches the dungeons while they are shown, keeps their red dot, and shows what sweeps and claims bring. */
export class DailyTreasureController extends Controller<DailyTreasureView, DailyTreasureModel> {
  override initialize(): void {
    const { view, model } = this;
    view.watch(GlobalModel.instance, "outdated", () => model.doDailyTreasure());
    // The tutorial moves on only after the list has arrived and a short delay has passed.
    view.listen(model, "fukumotoListUpSuccessEvent", () => view.after(50, advanceTutorial));
    // The popup lies on a layer of its own and would otherwise outlast the view.
    this.listen(view, "removed", () => DailyTreasureInterfacePopup.Hide());
    // Sweeps, claims and wins change a record in place without a new list, so the dot has to
    // follow `recordEvents` too.
    this.listen(model, ["fukumotoListUpSuccessEvent", ...recordEvents], () =>
      GlobalModel.instance.redChange(RedSlot.DailyTreasure, model.dailyTreasureArray.some(marksType) ? 1 : 0),
    );
    this.listen(model, "SweepingUpSuccessEvent", (rewards) =>
      RewardPopup.Show(rewards, text("dailyTreasure_sdsu"), text("dailyTreasure_sdjl")),
    );
    this.listen(model, "RewardUpSuccessEvent", (rewards) =>
      RewardPopup.Show(rewards, text("dailyTreasure_jlfh"), text("dailyTreasure_zlp")),
    );
  }
}
