import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ownPerson, personOf } from "@com/modules/controls/people/Person.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { RankEntry } from "@com/modules/controls/ranks/RankRow.ts";
import type { FamilyHurtValue } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { UnionCopyRankingPopupUI } from "@generated/ui/unionJoin/UnionCopyRankingPopupUI.ts";

const WORSHIPPED = 3;

/** Who has dealt the most damage on the floor that was viewed when it opened. The first three can be worshipped. */
export class UnionCopyRankingPopup extends popup("UnionCopyRankingPopup", UnionCopyRankingPopupUI, {
  module: "UnionJoin",
}) {
  /** The page behind it may follow the guild to another one. */
  #floor = 0;

  override initialize(): void {
    const { boss } = this.model;
    this.#floor = boss.isFloot;
    const ask = (): void => boss.doFamilyCopyRank(this.#floor);
    this.watch(GlobalModel.instance, "outdated", ask);
    this.listen(boss, "familyCopyWorsEvent", ask);
    this.listen(boss, "familyCopyRankEvent", this.initData);
  }

  initData(): void {
    const entries = this.model.boss.familyCopyRank?.values ?? [];
    const own = entries.find((it) => it.role?.id === DataManager.userValue.id);
    this.Top.show(entries.map((entry) => ({ entry, id: entry.role?.id, name: entry.role?.nickname })));
    this.MiList.show(
      entries.map((it) => this.#rowOf(it)),
      { rank: own?.rank ?? 0, person: ownPerson(), caption: text("union_scljsh"), value: Number(own?.hurtNum ?? 0) },
    );
  }

  #rowOf({ rank, role, hurtNum, state, stateNum }: FamilyHurtValue): RankEntry {
    const person = personOf(role);
    const row = { rank, person, caption: text("union_scljsh"), value: Number(hurtNum) };
    if (!role || rank > WORSHIPPED) return row;
    const onLike = (): void => this.model.boss.doFamilyCopyWors(role.id, this.#floor);
    return { ...row, like: { count: stateNum, given: state === 0, label: text("union_worship"), onLike } };
  }
}
