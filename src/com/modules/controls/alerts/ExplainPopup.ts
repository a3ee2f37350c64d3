import type { TextKey } from "@com/component/helper/StringHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { SinglePopup } from "@com/modules/controls/common/SinglePopup.ts";
import { ExplainPopupUI } from "@generated/ui/controls/alerts/ExplainPopupUI.ts";

/** Rules and help: a long text of the language table. */
export class ExplainPopup extends ExplainPopupUI<TextKey> {
  static readonly #only = new SinglePopup(() => new ExplainPopup(), { keep: true });

  static Show(key: TextKey): void {
    ExplainPopup.#only.show((it) => {
      it.Data = key;
    });
  }
  static Hide(): void {
    ExplainPopup.#only.hide();
  }

  private constructor() {
    super();
    this.onTap(this.Close, ExplainPopup.Hide);
  }

  override commitData(): void {
    // In these texts "￥" stands for the "#" of colours.
    this.Content.text = text(this.Data).replaceAll("￥", "#");
    this.BoxPanel.refresh();
    this.BoxPanel.scrollToStart();
  }
}
