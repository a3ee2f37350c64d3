import { Model } from "@com/base/Model.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { readConversation, type Speaker, storeInConversation } from "@com/data/conversations.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { sign } from "@com/global/sign.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { chat } from "@com/server/operations/index.ts";
import type { chatRecord, PushMessageValue } from "@generated/proto/com/data/vo/chat.ts";
import type { ActionResult } from "@generated/proto/com/data/vo.ts";
import { ChatSendMessageRequest } from "@generated/proto/com/modules/chat/data/vo.ts";
import { Channel, ChatLog, LineType, messageOf, speakerOf } from "./ChatLog.ts";

/** The most tabs up to which another player's line opens one, and up to which the player can. */
const tabLimit = { received: 15, opened: 30 };

export interface ChatTab {
  channel: Channel;
  partner?: Speaker;
}

type ChatEvents = {
  getChatSuccess: [result: ActionResult];
  getChatPrivateSuccess: [id: number, name: string, fashionId: number, level: number, power: number, vip: number];
  getCloseChatPrivateSuccess: [id: number];
  refused: [request: ChatSendMessageRequest];
  linesChanged: [channel: Channel];
  tabsChanged: [];
};

/** Sends lines, and keeps those that arrived and the open conversations. */
export class ChatModel extends Model<ChatEvents> {
  readonly logs = { [Channel.World]: new ChatLog(), [Channel.Guild]: new ChatLog(), [Channel.Private]: new ChatLog() };
  /** The conversation that was asked for, until the screen has selected it. */
  wantedPartner = 0;
  readonly #partners = new Map<number, Speaker>();
  /** The partners whose stored lines were added to the private panel. */
  readonly #recalled = new Set<number>();
  readonly #run = Math.random();
  #playerId = 0;

  override initialize(): void {
    this.addRequest(chat.getChat, this.getChatCallback, { quiet: true, refused: this.onRefused });
  }

  get tabs(): ChatTab[] {
    const guild = DataManager.userValue.family_id > 0 ? [{ channel: Channel.Guild }] : [];
    const conversations = [...this.#partners.values()].map((partner) => ({ channel: Channel.Private, partner }));
    return [{ channel: Channel.World }, ...guild, ...conversations];
  }

  /** Returns whether the line was sent. */
  doGetChat(message: string, type: number, channel: number, targetPlayerId: number, otherId?: string, latlng?: string) {
    const request = new ChatSendMessageRequest({ message, type, channel, targetPlayerId, otherId, latlng });
    return this.request(chat.getChat, sign(request));
  }

  getChatCallback(result: ActionResult): void {
    if (result.exp === 1) LabelAlert.Show(text("chat_warning"));
    this.dispatchEvent("getChatSuccess", result);
  }

  onRefused(request: ChatSendMessageRequest, result: ActionResult | null): void {
    this.dispatchEvent("refused", request);
    if (result?.msg === "27_1_5") LabelAlert.Show(text("27_1_5"));
    else if (result?.msg === "27_1_8") LabelAlert.Show(text("chat_notlevel", Number(result.level)));
    else if (result?.msg === "27_1_9") LabelAlert.Show(text("27_1_9", Math.ceil(Number(result.orders) / 60)));
    else if (result?.msg === "27_1_10") void openPopup("UnlockChatPopup", Number(result.gold));
  }

  /** Opens a conversation, or brings it forward. When there is no room for its tab, the oldest gives way. */
  chatPrivate(id: number, name: string, fashionId: number, level: number, effectiveness: number, vip: number): void {
    this.#followPlayer();
    const [oldest = 0] = this.#partners.keys();
    if (!this.#partners.has(id) && this.tabs.length >= tabLimit.opened) this.#partners.delete(oldest);
    this.#partners.set(id, { id, nickname: name, fashionId, level, battleNum: effectiveness, vip });
    this.wantedPartner = id;
    this.dispatchEvent("getChatPrivateSuccess", id, name, fashionId, level, effectiveness, vip);
  }

  closeChatPrivate(id: number): void {
    this.#partners.delete(id);
    this.dispatchEvent("getCloseChatPrivateSuccess", id);
  }

  receive({ message, type, channel, otherId, ownPlayer, targetPlayer }: PushMessageValue): void {
    this.#followPlayer();
    const written = type === LineType.Announcement ? (message ?? "") : messageOf(message);
    const line = { message: written, type, speaker: speakerOf(ownPlayer), guildId: Number(otherId) || 0 };
    let panel: Channel;
    if (type === LineType.Text && targetPlayer) {
      panel = Channel.Private;
      this.#keepPrivate(line.message, line.speaker, speakerOf(targetPlayer));
    } else if (type === LineType.Text && (channel === Channel.World || channel === Channel.Guild)) panel = channel;
    else if (type === LineType.Recruiting || type === LineType.Announcement) panel = Channel.World;
    else if (type === LineType.Rally) panel = Channel.Guild;
    else return;
    this.logs[panel].add(line);
    this.dispatchEvent("linesChanged", panel);
  }

  receiveHistory(channel: Channel, records: readonly chatRecord[] | null): void {
    this.#followPlayer();
    const sorted = [...(records ?? [])].sort((a, b) => (a.cont?.sendTime ?? 0) - (b.cont?.sendTime ?? 0));
    this.logs[channel].setHistory(
      sorted.map(({ cont, role }) => ({
        message: messageOf(cont?.text),
        speaker: speakerOf(role),
        type: LineType.Text,
      })),
    );
    this.dispatchEvent("linesChanged", channel);
  }

  /** Adds what earlier runs have stored of a conversation, once. */
  recall(partnerId: number): void {
    if (this.#recalled.has(partnerId)) return;
    this.#recalled.add(partnerId);
    const earlier = readConversation(partnerId).filter(({ run }) => run !== this.#run);
    this.logs[Channel.Private].addEarlier(earlier.map((line) => ({ ...line, type: LineType.Text })));
  }

  changeGuild(): void {
    this.logs[Channel.Guild].clear();
    this.dispatchEvent("tabsChanged");
  }

  #keepPrivate(message: string, speaker: Speaker, addressee: Speaker): void {
    const isOwn = speaker.id === DataManager.userValue.id;
    const partner = isOwn ? addressee : speaker;
    storeInConversation(partner.id, { message, speaker, run: this.#run });
    if (!this.#partners.has(partner.id) && (isOwn || this.tabs.length >= tabLimit.received)) return;
    this.#partners.set(partner.id, partner);
    this.dispatchEvent("tabsChanged");
  }

  /** The module outlives a login, and no character may read another's lines. */
  #followPlayer(): void {
    if (this.#playerId === DataManager.userValue.id) return;
    this.#playerId = DataManager.userValue.id;
    for (const kept of [...Object.values(this.logs), this.#partners, this.#recalled]) kept.clear();
  }
}
