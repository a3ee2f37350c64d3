import type { TextKey } from "@com/component/helper/StringHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { clamp } from "@com/utils/Mathf.ts";
import { ExplainPopupUI } from "@generated/ui/controls/alerts/ExplainPopupUI.ts";

/** The window is as high as its text, within these limits. */
const HEIGHT = { least: 240, most: 800 };

/** Rules and help: a long text of the language table. */
export class ExplainPopup extends popup("ExplainPopup", ExplainPopupUI<TextKey>, { keep: true }) {
  onShow(key: TextKey): void {
    this.Data = key;
  }

  override commitData(): void {
    // In these texts "￥" stands for the "#" of colours.
    this.Content.text = text(this.Data).replaceAll("￥", "#");
    const needed = this.BoxPanel.top! + this.Content.textHeight + this.BoxPanel.bottom!;
    this.Frame.height = clamp(needed, HEIGHT.least, HEIGHT.most);
    this.BoxPanel.refresh();
    this.BoxPanel.scrollToStart();
  }
}
