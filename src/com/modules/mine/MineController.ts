/*
 * Turns the mine model's events into messages, and follows a change of a hole's holder with a
 * fresh page. The model handles a reply first and then dispatches, so one event can reach several
 * listeners here. No state is kept, and a lost fight closes the popup without a message from here.
 */
import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { sound } from "@engine";
import { CardType } from "./MineConst.ts";
import type { MineModel } from "./MineModel.ts";
import { MineSeePopup } from "./MineSeePopup.ts";
import type { MineView } from "./MineView.ts";

/** Tells the player of results, even when their popup has closed meanwhile, and renews the page after them. */
export class MineController extends Controller<MineView, MineModel> {
  override initialize(): void {
    const { model } = this;
    this.listen(model, ["getOccupyMineSuccessEvent", "getOccupyMineLossEvent", "getRetreatMineSuccessEvent"], () => {
      MineSeePopup.Hide();
      model.renew();
    });
    this.listen(model, "holeRefused", () => model.renew());
    this.listen(model, "getOccupyMineSuccessEvent", () => {
      sound.play(GameConfig.getSoundPath("normal_button"));
      LabelAlert.Show(text("mine_snatchsuccess"));
    });
    this.listen(model, "getRetreatMineSuccessEvent", (yields) =>
      RewardPopup.Show(yields, text("mine_get"), text("mine_getreward")),
    );
    // Needs no renewal: the model has copied the new counters from the reply into `mine` before it
    // dispatches this.
    this.listen(model, "getBuyMineOccupyTimesSuccessEvent", () => LabelAlert.Show(text("mine_occupytimeadd")));
    this.listen(model, "getPromotePublicPraiseSuccessEvent", () => LabelAlert.Show(text("mine_publicpraiseadd")));
    // The type comes from the request: 1 reports the gain card, anything else the protection card.
    this.listen(model, "getMineGainOrProtectSuccessEvent", (type) =>
      LabelAlert.Show(text(type === CardType.Gain ? "mine_profitsuccess" : "mine_protectsuccess")),
    );
  }
}
