import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { ChatSendMessageRequest } from "@generated/proto/com/modules/chat/data/vo.ts";
import { ChatModuleUI } from "@generated/ui/chat/ChatModuleUI.ts";
import { Channel, LineType } from "./ChatLog.ts";
import type { ChatModel, ChatTab } from "./ChatModel.ts";
import { ChatTabItemRender } from "./ChatTabItemRender.ts";

const inputLimit = { public: 60, private: 100 };

const isSame = (a: ChatTab, b: ChatTab): boolean => a.channel === b.channel && a.partner?.id === b.partner?.id;

/** The chat's screen. A line always goes to the selected tab, and only the player changes which that is. */
export class ChatView extends ChatModuleUI {
  declare model: ChatModel;
  #tab: ChatTab = { channel: Channel.World };
  readonly #tabs = this.TabList.of(ChatTabItemRender);
  readonly #panels = {
    [Channel.World]: this.ChatPanel,
    [Channel.Guild]: this.ChatUnionPanel,
    [Channel.Private]: this.ChatPrivatePanel,
  };

  override initialize(): void {
    const { model } = this;
    this.onTap(this.BtnSend, this.onClickSend);
    this.listen(this.ChatInput, "enter", this.onClickSend);
    this.onTap(this.See, this.onClickSee);
    this.listen(this, "display", this.#onShown);
    this.watch(GlobalModel.instance, "reconnected", this.#askForHistories);
    this.listen(model, "getChatPrivateSuccess", this.#selectWanted);
    this.listen(model, "getCloseChatPrivateSuccess", () => this.onSelectTab(0));
    this.listen(model, "tabsChanged", this.#followTabs);
    this.listen(model, "linesChanged", (channel) => channel === this.#tab.channel && this.#drawLines());
    this.listen(model, "refused", this.#putBack);
  }

  /** Selects the world when there is no such tab. */
  onSelectTab(index: number): void {
    const tab = this.model.tabs[index];
    this.#tab = tab ?? { channel: Channel.World };
    const { partner } = this.#tab;
    if (partner) this.model.recall(partner.id);
    this.ChatInput.text = "";
    this.ChatInput.maxLength = partner ? inputLimit.private : inputLimit.public;
    this.Limit.text = text("chat_limit", this.ChatInput.maxLength);
    this.#draw();
    this.TabList.scrollTo(tab ? Math.max(0, index - 2) : 0);
  }

  onClickSend(): void {
    const message = this.ChatInput.text;
    if (!message) LabelAlert.Show(text("chat_notbeempty"));
    else if (this.model.doGetChat(message, LineType.Text, this.#tab.channel, this.#target)) this.ChatInput.text = "";
  }

  onClickSee(): void {
    const { partner } = this.#tab;
    if (partner) void openPopup("LineupPreView", partner.id, partner.nickname);
  }

  get #target(): number {
    return this.#tab.channel === Channel.Guild ? DataManager.userValue.family_id : (this.#tab.partner?.id ?? 0);
  }

  #onShown(): void {
    const { tab } = GlobalModel.instance.jump.target;
    GlobalModel.instance.finishJump();
    if (this.model.wantedPartner) this.#selectWanted();
    else this.onSelectTab(tab);
  }

  #askForHistories(): void {
    const global = GlobalModel.instance;
    const guildId = DataManager.userValue.family_id;
    if (guildId > 0 && !global.chatRecordFamily) global.doGetChatRecordFamily(guildId);
    if (!global.chatRecord) global.doGetChatRecord(Channel.World);
  }

  #selectWanted(): void {
    const { model } = this;
    this.onSelectTab(model.tabs.findIndex((tab) => tab.partner?.id === model.wantedPartner));
    model.wantedPartner = 0;
  }

  #followTabs(): void {
    const tab = this.model.tabs.find((it) => isSame(it, this.#tab));
    if (tab) {
      this.#tab = tab;
      this.#draw();
    } else this.onSelectTab(0);
  }

  /** A refused line neither replaces newer typing nor turns up in another tab. */
  #putBack({ message, channel, targetPlayerId }: ChatSendMessageRequest): void {
    if (channel === this.#tab.channel && targetPlayerId === this.#target) this.ChatInput.text ||= message;
  }

  #draw(): void {
    this.#tabs.array = this.model.tabs.map((tab, index) => {
      const { channel, partner } = tab;
      return {
        name: partner?.nickname ?? text(channel === Channel.Guild ? "chat_union" : "chat_world"),
        selected: isSame(tab, this.#tab),
        select: () => this.onSelectTab(index),
        close: partner && (() => this.model.closeChatPrivate(partner.id)),
      };
    });
    const { channel, partner } = this.#tab;
    for (const panel of Object.values(this.#panels)) panel.visible = panel === this.#panels[channel];
    this.PrivateInformation.visible = partner !== undefined;
    if (partner) {
      this.Head.show({ fashionId: partner.fashionId });
      this.Name.text = partner.nickname;
      this.Level.text = text("chat_level") + partner.level;
      this.Effectiveness.text = text("chat_effectiveness") + partner.battleNum;
    }
    this.#drawLines();
  }

  #drawLines(): void {
    const { channel } = this.#tab;
    const { lines } = this.model.logs[channel];
    this.#panels[channel].show(lines, channel !== Channel.Private);
    this.Empty.visible = lines.length === 0;
  }
}
