import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { FreshPages } from "@com/modules/controls/common/FreshPages.ts";
import { CrossServiceArenaModuleUI } from "@generated/ui/crossServiceArena/CrossServiceArenaModuleUI.ts";
import { CrossServiceArenaGloryListView } from "./CrossServiceArenaGloryListView.ts";
import type { CrossServiceArenaModel } from "./CrossServiceArenaModel.ts";
import { CrossServiceArenaRankPopup } from "./CrossServiceArenaRankPopup.ts";
import { CrossServiceArenaRecordPopup } from "./CrossServiceArenaRecordPopup.ts";
import { CrossServiceArenaRewardPopup } from "./CrossServiceArenaRewardPopup.ts";
import { CrossServiceArenaSportsView } from "./CrossServiceArenaSportsView.ts";

const Page = { Board: 0, Glory: 1 } as const;
const SHOP_TAB = 7;

/** The challenge board and the season's glory under their tabs, above a row of buttons. */
export class CrossServiceArenaView extends CrossServiceArenaModuleUI {
  declare readonly model: CrossServiceArenaModel;
  readonly #pages = new FreshPages(this.Pages);

  override initialize(): void {
    this.TabBar.selectHandler = (index) => index >= 0 && this.onSelectTabbar(index);
    this.onTap(this.Help, () => ExplainPopup.Show("crossservicearena_info"));
    this.onTap(this.Record, () => CrossServiceArenaRecordPopup.Show());
    this.onTap(this.Shop, () => GlobalModel.instance.isUboThreeView()?.navigation.ordinaryGotoModel("Shop", SHOP_TAB));
    this.listen(this, "undisplay", () => this.#pages.show(null));
  }

  /** An unknown tab is the board. */
  start(tab: number): void {
    this.TabBar.selectedIndex = -1;
    this.TabBar.selectedIndex = tab === Page.Glory ? Page.Glory : Page.Board;
  }

  /** The first two buttons lead further on the glory tab than on the board. */
  onSelectTabbar(index: number): void {
    const isBoard = index === Page.Board;
    this.#pages.show(isBoard ? new CrossServiceArenaSportsView() : new CrossServiceArenaGloryListView(), this.model);
    this.onTap(this.RankingList, () =>
      isBoard ? CrossServiceArenaRankPopup.Show() : ModuleManager.openByClass("Leaderboard"),
    );
    this.onTap(this.RankReward, () =>
      isBoard ? CrossServiceArenaRewardPopup.Show() : CrossServiceArenaRankPopup.Show(),
    );
  }
}
