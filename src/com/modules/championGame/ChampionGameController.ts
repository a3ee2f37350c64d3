/*
 * Turns the model's events for accepted requests into an alert, a reward popup or a new barrage
 * line; only a bet also sends further requests.
 */
import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import type { ChampionGameModel } from "./ChampionGameModel.ts";
import type { ChampionGameView } from "./ChampionGameView.ts";

/** Tells the player what the server has accepted, even when the screen has been left meanwhile. */
export class ChampionGameController extends Controller<ChampionGameView, ChampionGameModel> {
  override initialize(): void {
    const { model } = this;
    // The model has already subtracted the stake from `guessCurrency` and set `betPlayer`; the
    // reply to this request replaces that local estimate.
    this.listen(model, "PinnacleBettingEvent", () => {
      model.doPinnacleGuess();
      LabelAlert.Show(text("champion_betdone"));
    });
    this.listen(model, "PinnacleRrenkDzEvent", (rewards) =>
      RewardPopup.Show(rewards, text("champion_likereward"), text("champion_likerewardtext")),
    );
    this.listen(model, "PinnacleUpLineEvent", () => LabelAlert.Show(text("champion_refreshed")));
    // `line` is the text from the player's own request, not from the reply.
    this.listen(model, "PinnacleGetBarrageGetEvent", (line) => this.view.barrage.insert(line));
  }
}
