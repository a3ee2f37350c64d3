import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { bandOf, type RankBand, readBand } from "@com/modules/controls/ranks/RankRewardList.ts";
import { ArenaRewardPopupUI } from "@generated/ui/arena/ArenaRewardPopupUI.ts";

const DAILY = 0;

// The last rows of both tables are not meant to be shown.
const dailyBands = (): RankBand[] =>
  DataManager.getRows("JsonArena")
    .slice(0, -2)
    .map((it) => readBand(it.ranking_limits, it.rewards_item));
const seasonBands = (): RankBand[] =>
  DataManager.getRows("JsonArenaSeasonReward")
    .slice(0, -1)
    .map((it) => readBand(it.ranking, it.rewards_item));

/** What each place on the ladder earns, daily and at the end of the season. */
export class ArenaRewardPopup extends popup("ArenaRewardPopup", ArenaRewardPopupUI, {
  module: "Arena",
}) {
  readonly #dailyHeight = this.RawardList.height;

  onShow(): void {
    this.TabBar.selectHandler = (tab) => this.#show(tab === DAILY);
    this.TabBar.selectedIndex = DAILY;
  }

  #show(isDaily: boolean): void {
    const { rank } = this.model.arenaInfo;
    const bands = isDaily ? dailyBands() : seasonBands();
    this.CurrentFrame.visible = isDaily;
    this.CurrentFrame.show(text("arena_currenttier"), rank, bandOf(bands, rank)?.rewards);
    this.RawardList.height = this.#dailyHeight + (isDaily ? 0 : this.CurrentFrame.height);
    this.RawardList.show(bands, rank);
    this.RawardList.enter();
  }
}
