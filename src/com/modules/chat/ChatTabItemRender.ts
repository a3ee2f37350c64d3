import { lettersOf } from "@engine";
import { ChatTabItemRenderUI } from "@generated/ui/chat/ChatTabItemRenderUI.ts";

const LONGEST = 5;

export interface ChatTabData {
  name: string;
  selected: boolean;
  select(): void;
  /** Only conversations can be closed. */
  close?(): void;
}

/** The tab of a channel or a conversation. */
export class ChatTabItemRender extends ChatTabItemRenderUI<ChatTabData> {
  constructor() {
    super();
    this.onTap(this.TabButton, () => this.Data.select());
    this.onTap(this.Close, () => this.Data.close?.());
  }

  override commitData(): void {
    const { name, selected, close } = this.Data;
    const letters = lettersOf(name);
    this.TabButton.label = letters.length > LONGEST ? `${letters.slice(0, LONGEST).join("")}...` : name;
    this.TabButton.selected = selected;
    this.Close.visible = close !== undefined;
  }
}
