import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import type { MailModel } from "./MailModel.ts";
import type { MailView } from "./MailView.ts";

/** Keeps the list current. Rewards are shown even when the screen has been left meanwhile. */
export class MailController extends Controller<MailView, MailModel> {
  override initialize(): void {
    const { view, model } = this;
    // A mail that arrives while the screen is open must be listed, or deleting all would take it unseen.
    view.watch(GlobalModel.instance, ["outdated", "GetMailPushSuccessEvent"], () => model.doGetMail());
    this.listen(model, ["getMailEvent", "getMailDeleteEvent", "getMailAllDeleteEvent"], () => view.redraw());
    for (const event of ["getMailRewardEvent", "getMailAllRewardEvent"] as const) {
      this.listen(model, event, (rewards) => {
        RewardPopup.Show(rewards, text("mail_get"), text("mail_getreward"));
        view.redraw();
      });
    }
  }
}
