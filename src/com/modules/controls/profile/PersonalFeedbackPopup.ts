import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { PersonalFeedbackPopupUI } from "@generated/ui/controls/profile/PersonalFeedbackPopupUI.ts";
import { isContact, needsContact } from "./contact.ts";

export const FeedbackPlace = { Login: 1, Game: 2 } as const;

/** The form for suggestions and error reports. Its opener closes it once the server has taken the text. */
export class PersonalFeedbackPopup extends popup("PersonalFeedbackPopup", PersonalFeedbackPopupUI) {
  #place = 0;

  constructor() {
    super();
    this.Tab.selectedIndex = 0;
    this.Tab.selectHandler = () => (this.YjText.text = "");
    this.onTap(this.Yes, this.#submit);
  }

  onShow(place: number): void {
    this.#place = place;
    this.InfoFrame.visible = needsContact(new Date().getHours());
    this.DescFrame.height = this.InfoFrame.visible ? 290 : 350;
  }

  #submit(): void {
    const fault = this.#fault();
    const contact = this.InfoFrame.visible ? this.InfoText.text : "";
    if (fault) {
      LabelAlert.Show(text(fault));
    } else if (this.#place === FeedbackPlace.Login) {
      const login = ModuleManager.getModelByName("Login");
      login?.doFeedback(login.channelData.serverId, this.YjText.text, contact);
    } else if (this.#place === FeedbackPlace.Game) {
      GlobalModel.instance.doPlayerFeed(this.Tab.selectedIndex, this.YjText.text, contact);
    }
  }

  #fault(): TextKey | null {
    if (["", text("personal_qsrwt")].includes(this.YjText.text)) return "personal_qsrwt";
    if (!this.InfoFrame.visible) return null;
    if (!this.InfoText.text) return "personal_info";
    return isContact(this.InfoText.text) ? null : "personal_infotrue";
  }
}
