import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { serverName } from "@com/modules/controls/people/Person.ts";
import type { RankEntry } from "@com/modules/controls/ranks/RankRow.ts";
import type { CrossArenaValue } from "@generated/proto/com/modules/crossServiceArena/data/vo.ts";
import { CrossServiceArenaGloryListViewUI } from "@generated/ui/crossServiceArena/CrossServiceArenaGloryListViewUI.ts";
import type { CrossServiceArenaModel } from "./CrossServiceArenaModel.ts";
import { rankRewards } from "./rankRewards.ts";

/** The season's best three, who can be liked, and what the player's own rank earns. */
export class CrossServiceArenaGloryListView extends CrossServiceArenaGloryListViewUI {
  declare readonly model: CrossServiceArenaModel;

  override initialize(): void {
    const { model } = this;
    this.watch(GlobalModel.instance, "outdated", () => {
      model.doGetCrossServiceArena();
      model.doGetCrossServiceArenaRank();
    });
    this.watch(
      model,
      [
        "getCrossServiceArenaSuccessEvent",
        "getCrossServiceArenaRankSuccessEvent",
        "getCrossServiceArenaWorsSuccessEvent",
      ],
      this.commitData,
    );
  }

  override commitData(): void {
    const { rankInfo = [], mineInfo } = this.model.crossServiceArenaRank ?? {};
    const best = [1, 2, 3].map((rank) => rankInfo.find((it) => it.rank === rank));
    this.Podium.show(best.map((it) => it && this.#entryOf(it)));
    this.CurrentRank.text = mineInfo?.rank || text("rank_none");
    this.HighestRank.text = mineInfo?.rankTop || text("crossservicearena_none");
    this.RewardList.show(rankRewards(this.model.ownRank));
  }

  #entryOf(entry: CrossArenaValue): RankEntry {
    const { rank, nickname, fashionId, serverId, worsNum, isWors } = entry;
    return {
      rank,
      person: { nickname: nickname ?? "", fashionId },
      server: serverName(serverId),
      detail: text("crossservicearena_rank") + rank,
      value: text("crossservicearena_givenum") + worsNum,
      like: {
        given: isWors === 1,
        label: text(isWors === 1 ? "crossservicearena_gived" : "crossservicearena_give"),
        onLike: () => this.#like(entry),
      },
    };
  }

  #like({ characterId, arenaId }: CrossArenaValue): void {
    if (characterId === DataManager.userValue.id) LabelAlert.Show(text("crossservicearena_giveme"));
    else this.model.doGetCrossServiceArenaWors(arenaId);
  }
}
