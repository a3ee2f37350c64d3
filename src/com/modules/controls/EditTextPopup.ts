/*
 * Serves one caller at a time: Show stores the callback and labels in the dialog, and the confirm
 * button passes the typed text on once its length is accepted. Closing it otherwise calls nobody.
 */
import { EditTextPopupUI } from "../../../generated/ui/controls/EditTextPopupUI.ts";
import { DataManager } from "../../data/DataManager.ts";
import { LabelAlert } from "./LabelAlert.ts";
import { SinglePopup } from "./SinglePopup.ts";

/** Asks for a short text. */
export class EditTextPopup extends EditTextPopupUI {
  static readonly #only = new SinglePopup(() => new EditTextPopup());
  #onText: (text: string) => void = () => {};

  /** Does nothing while it asks for somebody else. */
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
    this.Close.addEventListener("click", null, EditTextPopup.Hide);
    this.BtnYes.addEventListener("click", this, this.#confirm);
  }

  #confirm(): void {
    const { text } = this.UnionInput;
    // Spaces count too, as nothing is trimmed: 50 characters pass, 51 leave the dialog open with a
    // notice.
    if (text.length === 0 || text.length > 50) {
      const key = text.length === 0 ? "union_zxwbwbd" : "请输入1~50字";
      LabelAlert.Show(DataManager.GetLanguage(key) ?? key);
      return;
    }
    // Hidden before the callback runs, because Show ignores callers while a dialog is current.
    EditTextPopup.Hide();
    this.#onText(text);
  }
}
