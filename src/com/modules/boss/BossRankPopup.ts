import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ownPerson, type Person, personOf } from "@com/modules/controls/people/Person.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { RankEntry } from "@com/modules/controls/ranks/RankRow.ts";
import type { BossRankValue } from "@generated/proto/com/modules/boss/data/vo.ts";
import { BossRankPopupUI } from "@generated/ui/boss/BossRankPopupUI.ts";

const rowOf = (person: Person, entry?: BossRankValue): RankEntry => ({
  rank: entry?.rank ?? 0,
  person,
  caption: text("boss_totalhurtlabel"),
  value: Number(entry?.hurtHp) || 0,
});

/** Who has dealt the most damage to the boss. */
export class BossRankPopup extends popup("BossRankPopup", BossRankPopupUI, { module: "Boss" }) {
  override initialize(): void {
    this.watch(GlobalModel.instance, "outdated", () => this.model.doBossRank());
    this.listen(this.model, "BossRankSuccessEvent", this.commitData);
  }

  override commitData(): void {
    const { ranking, ownRank } = this.model;
    const rows = ranking.map((it) => rowOf({ ...personOf(it.role), battleNum: it.role?.battleNum ?? 0 }, it));
    this.RankList.show(rows, rowOf(ownPerson(), ownRank));
  }
}
