import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { serverName } from "@com/modules/controls/people/Person.ts";
import type { RankEntry } from "@com/modules/controls/ranks/RankRow.ts";
import type { FamilyValue } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { UnionRankingPopupUI } from "@generated/ui/unionJoin/UnionRankingPopupUI.ts";
import type { UnionJoinModel } from "../UnionJoinModel.ts";

const rowOf = (rank: number, guild: FamilyValue): RankEntry => ({
  rank,
  person: { nickname: text("union_rankname", guild.name ?? "", guild.level, guild.num, guild.max) },
  server: serverName(guild.serverId),
  detail: text("union_hzmc", guild.presidentName ?? ""),
  caption: text("union_power"),
  value: Number(guild.battleNum) || 0,
});

/** The hall's page with the ranking of all guilds. */
export class UnionRankingPopup extends UnionRankingPopupUI {
  declare readonly model: UnionJoinModel;

  override initialize(): void {
    this.watch(GlobalModel.instance, "outdated", () => this.model.doFamilyRankInfo());
    this.listen(this.model, "unionJsonRankInfoEvent", this.initData);
    this.listenOnce(this.model, "unionJsonRankInfoEvent", () => this.MiList.enter());
  }

  initData(): void {
    const { values = [], mine } = this.model.familyRankInfo ?? {};
    const ranked = values.filter((it) => it.family);
    const ownRank = ranked.find((it) => it.family?.id === mine?.id)?.rank ?? 0;
    this.Top.show(ranked.map((entry) => ({ entry, id: entry.family?.presidentId, name: entry.family?.presidentName })));
    this.MiList.show(
      ranked.map((it) => rowOf(it.rank, it.family!)),
      mine ? rowOf(ownRank, mine) : undefined,
    );
  }
}
