/*
 * Passes what GlobalModel receives, single lines as well as the world and guild histories, on to
 * ChatModel. New lines and private chats raise the red dot while the view is off the stage, and
 * closing the view clears it.
 */
import { Controller } from "@com/base/Controller.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { Channel } from "./ChatLog.ts";
import type { ChatModel } from "./ChatModel.ts";
import type { ChatView } from "./ChatView.ts";

/** Hands every line to the model, also while the screen is closed, and keeps the red dot. */
export class ChatController extends Controller<ChatView, ChatModel> {
  override initialize(): void {
    const global = GlobalModel.instance;
    const { model } = this;
    const onChatRecord = () => model.receiveHistory(Channel.World, global.chatRecord);
    const onChatRecordFamily = () => model.receiveHistory(Channel.Guild, global.chatRecordFamily);
    this.listen(global, "GetChatSuccessEvent", this.#onLine);
    this.listen(global, "getChatRecordSuccess", onChatRecord);
    this.listen(global, "getChatRecordFamilySuccess", onChatRecordFamily);
    this.listen(global, "guildChanged", () => model.changeGuild());
    this.listen(model, "getChatPrivateSuccess", this.#onUnread);
    // Clearing on the way out also covers a dot raised before the view was opened.
    this.listen(this.view, "undisplay", () => this.#setRedDot(0));
    // Hosts that load the chat at its first opening have the histories already.
    if (global.chatRecord) onChatRecord();
    if (global.chatRecordFamily) onChatRecordFamily();
  }

  #onLine(): void {
    const global = GlobalModel.instance;
    // The line goes to the model before the dot is considered, so it is kept whether or not the
    // view is open.
    if (global.chatMessage) this.model.receive(global.chatMessage);
    this.#onUnread();
  }

  #onUnread(): void {
    if (!this.view.onStage) this.#setRedDot(1);
  }

  #setRedDot(state: 0 | 1): void {
    // Set before the event goes out, so that a listener reading the flag finds the new state.
    GlobalConst.ChatRed = state;
    GlobalModel.instance.dispatchEvent("TypeRedDisplay", RedSlot.Contact);
  }
}
