import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { serverName } from "@com/modules/controls/people/Person.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { RankEntry } from "@com/modules/controls/ranks/RankRow.ts";
import type { CrossArenaValue } from "@generated/proto/com/modules/crossServiceArena/data/vo.ts";
import { CrossServiceArenaRankPopupUI } from "@generated/ui/crossServiceArena/CrossServiceArenaRankPopupUI.ts";
import { rankRewards } from "./rankRewards.ts";

function entryOf({ rank, characterId, nickname, fashionId, level, familyName, serverId }: CrossArenaValue): RankEntry {
  return {
    rank,
    person: { nickname: nickname ?? "", fashionId },
    server: serverName(serverId),
    detail: text("crossservicearena_union", familyName || text("crossservicearena_none")),
    value: text("crossservicearena_level") + level,
    onTap: () => void openPopup("LineupPreView", characterId, nickname),
  };
}

/** The season's ranking, with the player's own row and what that rank earns. */
export class CrossServiceArenaRankPopup extends popup("CrossServiceArenaRankPopup", CrossServiceArenaRankPopupUI, {
  module: "CrossServiceArena",
}) {
  override initialize(): void {
    const { model } = this;
    this.listen(model, "getCrossServiceArenaRankSuccessEvent", this.#fill);
    this.watch(GlobalModel.instance, "outdated", () => model.doGetCrossServiceArenaRank());
  }

  onShow(): void {
    const { ownRank } = this.model;
    this.CurrentFrame.show(text("crossservicearena_ownrank"), ownRank, rankRewards(ownRank));
  }

  #fill(): void {
    const own = this.model.crossServiceInfo?.mineInfo;
    const ownEntry = own ? { ...entryOf(own), onTap: undefined } : undefined;
    if (ownEntry) ownEntry.person.nickname = ownEntry.person.nickname.toUpperCase();
    this.RankList.show(this.model.crossServiceArenaRank?.rankInfo.map(entryOf) ?? [], ownEntry);
    this.RankList.enterOnce();
  }
}
