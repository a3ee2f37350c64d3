import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { ChatInformationPopupUI } from "@generated/ui/chat/ChatInformationPopupUI.ts";

/** The card of somebody who wrote a line. */
export class ChatInformationPopup extends popup("ChatInformationPopup", ChatInformationPopupUI, {
  module: "Chat",
  layer: "modal",
}) {
  constructor() {
    super();
    this.listen(GlobalModel.instance, "GetFriendAddSuccessEvent", () => LabelAlert.Show(text("friend_wait")));
  }

  onShow(id: number, name: string, fashionId: number, level: number, effectiveness: number, vip: number): void {
    this.Head.show({ fashionId });
    this.Name.text = name;
    this.Level.text = text("chat_level") + level;
    this.Effectiveness.text = text("chat_effectiveness") + StringHelper.formatNumber(effectiveness);
    this.onTap(this.See, () => {
      this.close();
      void openPopup("LineupPreView", id, name);
    });
    this.onTap(this.AddFriend, () => GlobalModel.instance.doGetFriendAdd(id));
    this.onTap(this.PrivateChat, () => {
      this.close();
      this.model.chatPrivate(id, name, fashionId, level, effectiveness, vip);
    });
    this.onTap(this.Report, () => void openPopup("ReportPopup", id));
  }
}
