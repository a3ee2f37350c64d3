import { text } from "@com/component/helper/StringHelper.ts";
import { SinglePopup } from "@com/modules/controls/common/SinglePopup.ts";
import { EditTextPopupUI } from "@generated/ui/controls/alerts/EditTextPopupUI.ts";
import { LabelAlert } from "./LabelAlert.ts";

/** Asks for a short text. */
export class EditTextPopup extends EditTextPopupUI {
  static readonly #only = new SinglePopup(() => new EditTextPopup());
  #onText: (text: string) => void = () => {};

  /** Does nothing while it is open for another caller. */
  static Show(onText: (text: string) => void, title = "", caption = ""): void {
    if (EditTextPopup.#only.current) return;
    EditTextPopup.#only.show((it) => {
      it.#onText = onText;
      it.Title.text = title;
      it.UnionText.text = caption;
    });
  }
  static Hide(): void {
    EditTextPopup.#only.hide();
  }

  private constructor() {
    super();
    this.onTap(this.Close, EditTextPopup.Hide);
    this.onTap(this.BtnYes, this.#confirm);
  }

  #confirm(): void {
    const answer = this.UnionInput.text;
    if (answer.length === 0 || answer.length > 50) {
      LabelAlert.Show(text(answer.length === 0 ? "union_zxwbwbd" : "请输入1~50字"));
      return;
    }
    EditTextPopup.Hide();
    this.#onText(answer);
  }
}
