import { GlobalModel } from "@com/global/GlobalModel.ts";
import { UnionListViewUI } from "@generated/ui/union/UnionListViewUI.ts";
import type { UnionModel } from "./UnionModel.ts";

/** All guilds, or only those with room. */
export class UnionListView extends UnionListViewUI {
  declare readonly model: UnionModel;

  override initialize(): void {
    this.watch(GlobalModel.instance, "outdated", () => this.model.doFamilyInfo());
    this.listen(this.model, ["unionInfoUpSuccessEvent", "UnionUpData"], this.dataUp);
    this.listenOnce(this.model, "unionInfoUpSuccessEvent", () => this.UnionList.enter());
    this.onTap(this.BtnNoMax, this.dataUp);
  }

  dataUp(): void {
    const guilds = this.model.isUnionInfo?.values;
    if (!guilds) return;
    const needsRoom = this.BtnNoMax.selected;
    this.UnionList.emptyKey = needsRoom ? "union_zwlm" : "union_zwlmcj";
    this.UnionList.offer(this.model, needsRoom ? guilds.filter(({ family }) => family!.num < family!.max) : guilds);
  }
}
