import { text } from "@com/component/helper/StringHelper.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { EditTextPopupUI } from "@generated/ui/controls/alerts/EditTextPopupUI.ts";
import { LabelAlert } from "./LabelAlert.ts";

/** Asks for a short text. */
export class EditTextPopup extends popup("EditTextPopup", EditTextPopupUI) {
  #onText: (text: string) => void = () => {};

  constructor() {
    super();
    this.onTap(this.BtnYes, this.#confirm);
  }

  /** Does nothing while it is open for another caller. */
  onShow(onText: (text: string) => void, title = "", caption = ""): void {
    if (this.isOpen) return;
    this.#onText = onText;
    this.Title.text = title;
    this.UnionText.text = caption;
  }

  #confirm(): void {
    const answer = this.UnionInput.text;
    if (answer.length === 0 || answer.length > 50) {
      LabelAlert.Show(text(answer.length === 0 ? "union_zxwbwbd" : "请输入1~50字"));
      return;
    }
    this.close();
    this.#onText(answer);
  }
}
