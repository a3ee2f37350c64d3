import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { refuse } from "@com/modules/controls/alerts/refuse.ts";
import type { PersonEntry } from "@com/modules/controls/people/PersonList.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { FamilyApplyListValue } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { UnionAppListPopupUI } from "@generated/ui/unionJoin/UnionAppListPopupUI.ts";
import { personWithServer } from "./personWithServer.ts";

/** The players who want to join. */
export class UnionAppListPopup extends popup("UnionAppListPopup", UnionAppListPopupUI, { module: "UnionJoin" }) {
  override initialize(): void {
    const { members } = this.model;
    const ask = (): void => members.doFamilyApplyList();
    this.watch(GlobalModel.instance, ["outdated", "newsLit"], ask);
    this.listen(members, ["unionApplyListInfoEvent", "familyApplyConfirmEvent"], this.initData);
    // While the dot is lit, nothing tells of those who apply.
    this.listen(members, "familyApplyConfirmEvent", () => members.familyAppList?.values.length === 0 && ask());
  }

  initData(): void {
    const list = this.model.members.familyAppList;
    if (list) this.AppList.show(list.values.map((it) => this.#rowOf(it)));
  }

  #rowOf({ role, online }: FamilyApplyListValue): PersonEntry {
    const { id } = role!;
    return {
      person: personWithServer(role!),
      lastSeen: online,
      actions: [
        { label: text("union_sty"), color: "green", onTap: () => this.#accept(id) },
        { label: text("union_sjj"), color: "red", onTap: () => this.model.members.doFamilyApplyConfirm(id, 0) },
      ],
    };
  }

  #accept(id: number): void {
    const { members } = this.model;
    const list = members.familyManInfo;
    if (list && list.num >= list.max) refuse("union_lianmrenshu");
    else members.doFamilyApplyConfirm(id, 1);
  }
}
