import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { personOf } from "@com/modules/controls/people/Person.ts";
import type { RankEntry } from "@com/modules/controls/ranks/RankRow.ts";
import type { FamilyRedGiftRankValue } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { UnionEnvelopeRankUI } from "@generated/ui/unionJoin/UnionEnvelopeRankUI.ts";
import { showLineup } from "../prompts.ts";
import type { UnionJoinModel } from "../UnionJoinModel.ts";

const rowOf = ({ rank, role, redMoney, redNum }: FamilyRedGiftRankValue): RankEntry => ({
  rank,
  person: personOf(role),
  detail: text("union_scrffhbsl", redNum),
  value: text("union_scrffhbzjz", redMoney),
  onTap: () => showLineup(role?.id, role?.nickname),
});

/** The members who have sent the most. */
export class UnionEnvelopeRank extends UnionEnvelopeRankUI {
  declare readonly model: UnionJoinModel;

  override initialize(): void {
    const { envelopes } = this.model;
    this.watch(GlobalModel.instance, "outdated", () => envelopes.doFamilyRedGiftRankInfo());
    this.listen(envelopes, "rankingArrived", () => {
      this.RedList.show(envelopes.familyRedGiftRankInfo?.values.map(rowOf) ?? []);
      this.RedList.enterOnce();
    });
  }
}
