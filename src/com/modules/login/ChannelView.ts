import { SinglePopup } from "@com/modules/controls/common/SinglePopup.ts";
import { ChannelViewUI } from "@generated/ui/login/ChannelViewUI.ts";
import { ChannelBigServerItemRender } from "./ChannelBigServerItemRender.ts";
import { ChannelItemRender } from "./ChannelItemRender.ts";
import type { LoginModel } from "./LoginModel.ts";
import type { ChannelData } from "./ServerListModel.ts";

/** The server picker: the recommended one and those played on, or a group of all. */
export class ChannelView extends ChannelViewUI {
  readonly #servers = this.ServerList.of(ChannelItemRender, { tap: (server) => this.#choose(server) });
  readonly #nearServers = this.NearServerList.of(ChannelItemRender, { tap: (server) => this.#choose(server) });
  readonly #groups = this.BigServerList.of(ChannelBigServerItemRender, {
    select: (_, index) => this.#showGroup(index),
  });
  static readonly #only = new SinglePopup(() => new ChannelView(), { keep: true });
  declare readonly model: LoginModel;

  static Show(model: LoginModel): void {
    ChannelView.#only.show((it) => {
      it.settle(model);
      it.#fill();
    });
  }
  static Hide(): void {
    ChannelView.#only.hide();
  }

  private constructor() {
    super();
    this.onTap(this.RecomServerBtn, () => this.#choose(this.model.newChannelData));
    this.onTap(this.RecomBtn, this.#showRecommended);
    this.onTap(this.CloseBtn, ChannelView.Hide);
  }

  #fill(): void {
    this.RecomName.text = this.model.newChannelData?.name;
    this.#nearServers.array = this.model.GetChannelWithLevel();
    this.#showRecommended();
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
    this.model.SetChannelData(server);
    ChannelView.Hide();
  }
}
