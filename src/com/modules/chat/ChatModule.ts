import { Module } from "@com/base/Module.ts";
import { ChatController } from "./ChatController.ts";
import { ChatModel } from "./ChatModel.ts";
import { ChatView } from "./ChatView.ts";

/** The world channel, the guild's channel and private conversations. It exists from the start, to miss no line. */
export class ChatModule extends Module {
  readonly model = new ChatModel();
  readonly view = new ChatView();
  override readonly controller = new ChatController();
}
