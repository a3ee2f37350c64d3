import type { TextKey } from "@com/component/helper/StringHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { ExplainPopupUI } from "@generated/ui/controls/alerts/ExplainPopupUI.ts";

/** Rules and help: a long text of the language table. */
export class ExplainPopup extends popup("ExplainPopup", ExplainPopupUI<TextKey>, { keep: true }) {
  onShow(key: TextKey): void {
    this.Data = key;
  }

  override commitData(): void {
    // In these texts "￥" stands for the "#" of colours.
    this.Content.text = text(this.Data).replaceAll("￥", "#");
    this.BoxPanel.refresh();
    this.BoxPanel.scrollToStart();
  }
}
