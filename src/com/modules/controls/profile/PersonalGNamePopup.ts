import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { PersonalGNamePopupUI } from "@generated/ui/controls/profile/PersonalGNamePopupUI.ts";

/** A plain form for a new name, which the profile closes once the name is accepted. Players use `CreatePopup`. */
export class PersonalGNamePopup extends popup("PersonalGNamePopup", PersonalGNamePopupUI) {
  constructor() {
    super();
    this.YjText.text = DataManager.userValue.nickname;
    this.listen(this.YjText, "focus", () => (this.YjText.text = ""));
    this.onTap(this.Yes, this.#confirm);
  }

  #confirm(): void {
    const name = this.YjText.text;
    if (!name) LabelAlert.Show(text("personal_xdmz"));
    else if (name === DataManager.userValue.nickname) LabelAlert.Show(text("personal_bkcf"));
    else GlobalModel.instance.doPlayerName(name, 0, 0);
  }
}
