import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { replayBattle } from "@com/modules/controls/ranks/replayBattle.ts";
import type { MailValue } from "@generated/proto/com/modules/mail/data/vo.ts";
import { MailListItemRenderUI } from "@generated/ui/mail/MailListItemRenderUI.ts";
import { carriesGoods, expiryText, fullBagNotice, isClaimed, MailKind } from "./mailRules.ts";

/** The distances of the two places for buttons from the right edge. */
const LAST_PLACE = 20;
const PLACE_BEFORE = 170;
/** The body's height above attachments or buttons, and without them. */
const SHORT_BODY = 88;
const TALL_BODY = 162;

/** One mail with its attachments. Which buttons it has depends on its kind and on what was done with it. */
export class MailListItemRender extends MailListItemRenderUI<MailValue> {
  constructor() {
    super();
    this.onTap(this.Receive, this.#claim);
    this.onTap(this.Delete, () => ModuleManager.getModelByName("Mail")?.doGetMailDelete(this.Data.pid));
    this.onTap(this.See, this.#replay);
    this.every(200, this.#markMore);
  }

  override commitData(): void {
    const mail = this.Data;
    const isKnown = Boolean(DataManager.getJsonItem("JsonMail", mail.id));
    const hasGoods = isKnown && carriesGoods(mail) && Boolean(mail.info);
    const isReport = isKnown && mail.type === MailKind.Report;
    const isTaken = hasGoods && isClaimed(mail);

    this.Title.text = mail.title ?? "";
    this.Time.text = StringHelper.formatTime5(mail.time);
    this.Remaining.text = expiryText(mail.time);
    this.Content.text = mail.text ?? "";
    this.BoxPanal.height = hasGoods || isReport ? SHORT_BODY : TALL_BODY;
    this.BoxPanal.refresh();
    this.#markMore();

    this.MailItemList.visible = hasGoods;
    this.MailItemList.show(hasGoods ? mail.info : null);
    this.IfReceived.visible = isTaken;
    this.Receive.visible = hasGoods && !isTaken;
    this.See.visible = isReport;
    this.Delete.visible = isTaken || isReport;
    this.Delete.right = isReport ? PLACE_BEFORE : LAST_PLACE;
  }

  /** A sign that there is more text below. */
  #markMore(): void {
    const { BoxPanal, Content, More } = this;
    More.visible = Content.height - BoxPanal.scrollY > BoxPanal.height + 4;
    More.y = BoxPanal.y + BoxPanal.height - More.height / 2;
  }

  #claim(): void {
    const notice = fullBagNotice(this.Data.info);
    if (notice) LabelAlert.Show(text(notice));
    else ModuleManager.getModelByName("Mail")?.doGetMailReward(this.Data.pid);
  }

  #replay(): void {
    replayBattle(this.Data.info ?? "");
    ModuleManager.getViewByName("Contact")?.onClickClose();
  }
}
