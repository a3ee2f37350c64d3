import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { serverName } from "@com/modules/controls/people/Person.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { RankBand } from "@com/modules/controls/ranks/RankRewardList.ts";
import type { RankEntry } from "@com/modules/controls/ranks/RankRow.ts";
import type { PinnacleInfo } from "@generated/proto/com/modules/championGame/data/vo.ts";
import { ChampionGameRankPopupUI } from "@generated/ui/championGame/ChampionGameRankPopupUI.ts";

const RANKING = 0;

const placings = (): RankBand[] =>
  DataManager.getRows("JsonPinnacleReward")
    .filter((it) => it.id > 0)
    .sort((a, b) => a.id - b.id)
    .map((it) => ({ from: it.id, label: it.desc, rewards: it.rewards_item }));

/** The championship's ranking, in which everybody can be liked once, and the rewards by final placing. */
export class ChampionGameRankPopup extends popup("ChampionGameRankPopup", ChampionGameRankPopupUI, {
  module: "ChampionGame",
}) {
  override initialize(): void {
    const { model } = this;
    this.listen(model, ["PinnacleRrenkEvent", "PinnacleRrenkDzEvent"], this.#showRanking);
    this.listen(GlobalModel.instance, "outdated", () => this.RankList.visible && model.doPinnacleRank());
    this.RankTab.selectHandler = (tab) => this.#showTab(tab === RANKING);
  }

  onShow(): void {
    this.RewList.show(placings());
    this.RankTab.selectedIndex = RANKING;
  }

  #showTab(isRanking: boolean): void {
    this.RankList.visible = isRanking;
    this.Rewards.visible = !isRanking;
    if (!isRanking) return;
    this.RankList.wait();
    this.model.doPinnacleRank();
  }

  #showRanking(): void {
    const { rankInfo = [], mineInfo } = this.model.pinnacleRank ?? {};
    const rows = rankInfo.map((it) => this.#entryOf(it, false));
    this.RankList.show(rows, mineInfo ? this.#entryOf(mineInfo, true) : undefined);
  }

  #entryOf(info: PinnacleInfo, isOwnLine: boolean): RankEntry {
    const { rank, characterId, nickname, fashionId, level, familyName, battleNum, serverId, isWors, worsNum } = info;
    return {
      rank,
      person: { nickname: nickname ?? "", fashionId },
      server: serverName(serverId),
      detail: isOwnLine ? `Lv.${level}` : (familyName ?? ""),
      caption: text("champion_power"),
      value: battleNum ?? 0,
      like: {
        count: worsNum,
        given: isWors !== 0,
        onLike: () => characterId > 0 && this.model.doPinnacleRankDz(characterId),
        onRepeat: isOwnLine ? undefined : () => LabelAlert.Show(text("已经点赞过了")),
      },
      onTap: isOwnLine ? undefined : () => void openPopup("LineupPreView", characterId, nickname),
    };
  }
}
