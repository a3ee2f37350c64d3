import { text } from "@com/component/helper/StringHelper.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { noteMoves } from "@com/modules/controls/lists/noteMoves.ts";
import { MailModuleUI } from "@generated/ui/mail/MailModuleUI.ts";
import { MailListItemRender } from "./MailListItemRender.ts";
import type { MailModel } from "./MailModel.ts";
import { inDisplayOrder, isClaimable } from "./mailRules.ts";

/** The list of mails. The contact hub lends its frame. */
export class MailView extends MailModuleUI {
  declare readonly model: MailModel;
  readonly #mails = this.MailList.of(MailListItemRender);

  constructor() {
    super();
    this.onTap(this.AllReward, this.#claimAll);
    this.onTap(this.AllDelete, this.#deleteAll);
  }

  redraw(): void {
    const listed = inDisplayOrder(this.model.mailValue ?? []);
    noteMoves(this.#mails, listed, (it) => it.pid);
    this.#mails.array = listed;
    this.Hint.say(listed.length > 0 ? null : "mail_nothing");
    this.AllReward.unlit = !listed.some(isClaimable);
    this.AllDelete.unlit = this.Hint.visible || !this.AllReward.unlit;
    advanceTutorialAt(TutorialStep.MarketOpenMail);
  }

  #claimAll(): void {
    const mails = this.#mails.array;
    if (mails.some(isClaimable)) this.model.doGetMailAllReward();
    else if (mails.length > 0) LabelAlert.Show(text("mail_notcollect"));
    advanceTutorialAt(TutorialStep.MarketClaimMail);
  }

  #deleteAll(): void {
    const mails = this.model.mailValue ?? [];
    if (mails.some(isClaimable)) LabelAlert.Show(text("mail_haveuncollected"));
    // An old list can't tell whether goods are waiting.
    else if (!this.model.isCurrent) this.model.doGetMail();
    else if (mails.length > 0) this.model.doGetMailAllDelete();
  }
}
