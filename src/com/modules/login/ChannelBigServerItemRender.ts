import { ChannelBigServerItemRenderUI } from "@generated/ui/login/ChannelBigServerItemRenderUI.ts";
import type { BigServerData } from "./ServerListModel.ts";

/** One group of servers in the picker. */
export class ChannelBigServerItemRender extends ChannelBigServerItemRenderUI<BigServerData> {
  override commitData(): void {
    const { name, selected } = this.Data;
    this.Group.label = name;
    this.Group.selected = selected;
  }
}
