import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { ReportPopupUI } from "@generated/ui/controls/profile/ReportPopupUI.ts";

/** Reports another player to the operators. The text stays for the next report. */
export class ReportPopup extends popup("ReportPopup", ReportPopupUI, { keep: true }) {
  #playerId = 0;

  constructor() {
    super();
    this.onTap(this.Confirm, this.#confirm);
  }

  onShow(playerId: number): void {
    this.#playerId = playerId;
    if (!playerId) this.close();
  }

  #confirm(): void {
    if (!this.ContentInput.text) {
      LabelAlert.Show(text("friend_content"));
      return;
    }
    this.close();
    GlobalModel.instance.doPlayerReport(this.#playerId, this.ContentInput.text);
  }
}
