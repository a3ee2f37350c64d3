import { popup } from "@com/modules/controls/popup.ts";
import { ChannelViewUI } from "@generated/ui/login/ChannelViewUI.ts";
import { ChannelBigServerItemRender } from "./ChannelBigServerItemRender.ts";
import { ChannelItemRender } from "./ChannelItemRender.ts";
import type { ChannelData } from "./ServerListModel.ts";

/** The server picker: the recommended one and those played on, or a group of all. */
export class ChannelView extends popup("ChannelView", ChannelViewUI, { module: "Login", keep: true }) {
  readonly #servers = this.ServerList.of(ChannelItemRender, { tap: (server) => this.#choose(server) });
  readonly #nearServers = this.NearServerList.of(ChannelItemRender, { tap: (server) => this.#choose(server) });
  readonly #groups = this.BigServerList.of(ChannelBigServerItemRender, {
    select: (_, index) => this.#showGroup(index),
  });

  constructor() {
    super();
    this.onTap(this.RecomServerBtn, () => this.#choose(this.model.newChannelData));
    this.onTap(this.RecomBtn, this.#showRecommended);
  }

  onShow(): void {
    this.RecomName.text = this.model.newChannelData?.name;
    const near = this.model.GetChannelWithLevel();
    this.#nearServers.array = near;
    this.NearServerLabel.visible = near.length > 0;
    this.#showRecommended();
    // Without a recommendation that page is empty.
    if (!this.model.newChannelData && near.length === 0) this.BigServerList.selectedIndex = 0;
  }

  #showRecommended(): void {
    this.BigServerList.selectedIndex = -1;
    this.#showGroup(-1);
  }

  /** -1 shows the recommended server and those played on. */
  #showGroup(index: number): void {
    const groups = this.model.GetBigServerList();
    groups.forEach((group, i) => {
      group.selected = i === index;
    });
    this.#groups.array = groups;
    this.#servers.array = groups[index]?.list;
    this.ServerList.visible = index >= 0;
    this.RecomBox.visible = index < 0;
    this.RecomBtn.selected = index < 0;
  }

  #choose(server: ChannelData | null): void {
    if (!server) return;
    this.model.hasChosen = true;
    this.model.SetChannelData(server);
    this.close();
  }
}
