import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { ChatMessageRendererUI } from "@generated/ui/chat/ChatMessageRendererUI.ts";
import { ChatInformationPopup } from "./ChatInformationPopup.ts";
import { type ChatLine, LineType } from "./ChatLog.ts";

const PADDING = 16;
const LINK_HEIGHT = 30;

function titleOf(vip: number): string {
  const row = DataManager.getJsonItem("JsonVipLevelup", vip);
  return row ? `(${row.display_name})` : "";
}

/** One line in its bubble, the player's own at the right. All are plain labels, so nobody's text can be markup. */
export class ChatMessageRenderer extends ChatMessageRendererUI {
  show({ message, speaker, type, guildId = 0 }: ChatLine, nameOpensCard: boolean): this {
    const { Head, Writer, Frame, Message, Link } = this;
    const isOwn = speaker.id === DataManager.userValue.id;
    Head.show({ fashionId: speaker.fashionId });
    Writer.text = titleOf(isOwn ? DataManager.userValue.vip : speaker.vip) + speaker.nickname;
    // Only the server writes in paragraphs: line breaks of others would push the chat out of its window.
    Message.text = type === LineType.Announcement ? message : message.replaceAll(/\s+/g, " ");
    Link.visible = type === LineType.Recruiting || type === LineType.Rally;
    if (type === LineType.Rally) Link.text = text("chat_gorally");

    const width = Math.min(Message.width, Math.max(Message.textWidth, Link.visible ? Link.textWidth : 24));
    Message.width = Math.min(Message.width, width + 2);
    Link.y = Message.y + Message.textHeight + 4;
    Frame.size(
      width + 2 * PADDING,
      Math.max(48, Message.textHeight + 2 * Message.y + (Link.visible ? LINK_HEIGHT : 0)),
    );
    this.height = Frame.y + Frame.height + 12;

    if (isOwn) {
      for (const node of [Head, Writer, Frame]) node.x = this.width - node.x - node.width;
      Writer.align = "right";
      Writer.color = "#9fe08a";
    } else if (nameOpensCard && speaker.id > 0) {
      Writer.underline = type !== LineType.Announcement;
      const { id, nickname, fashionId, level, battleNum, vip } = speaker;
      this.onTap([Writer, Head], () => ChatInformationPopup.Show(id, nickname, fashionId, level, battleNum, vip));
    }
    if (type === LineType.Announcement && !isOwn) {
      Writer.text = text("chat_systemannouncement");
      Writer.color = "#ff5c5a";
      Message.color = "#ffffc8";
    }
    if (type === LineType.Recruiting && !isOwn) this.onTap(Frame, () => GlobalModel.instance.doApply(guildId, 1));
    if (type === LineType.Rally) this.onTap(Frame, this.#joinRally);
    return this;
  }

  #joinRally(): void {
    ModuleManager.getViewByName("Contact")?.close();
    GlobalModel.instance.isTypeOpen = 1;
    GlobalModel.instance.goToUnion();
  }
}
