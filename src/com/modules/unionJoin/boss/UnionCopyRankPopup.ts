import { DataManager } from "@com/data/DataManager.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UnionCopyRankPopupUI } from "@generated/ui/unionJoin/UnionCopyRankPopupUI.ts";

const bands = [1, 2, 3, 4, 5] as const;

/** What the places in the viewed floor's damage ranking get. */
export class UnionCopyRankPopup extends popup("UnionCopyRankPopup", UnionCopyRankPopupUI, { module: "UnionJoin" }) {
  onShow(): void {
    const row = DataManager.getJsonItem("JsonFamilyBOSS", this.model.boss.isFloot);
    this.AppList.show(
      row ? bands.map((n) => ({ from: n, label: row[`ReankNum${n}`], rewards: row[`Reward${n}`] })) : [],
    );
  }
}
