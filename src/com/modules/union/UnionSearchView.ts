import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { FamilyApplyValue } from "@generated/proto/com/modules/union/data/vo.ts";
import { UnionSearchViewUI } from "@generated/ui/union/UnionSearchViewUI.ts";
import { decline } from "./applying.ts";
import type { UnionModel } from "./UnionModel.ts";

/** Finds guilds by name, and recommends others when there is none. */
export class UnionSearchView extends UnionSearchViewUI {
  declare readonly model: UnionModel;
  #shown: readonly FamilyApplyValue[] | null = null;
  #name = "";

  override initialize(): void {
    const { model } = this;
    this.SeaList.emptyKey = "union_zbdcgh";
    this.onTap(this.YesScrBtn, this.#search);
    this.listen(this.ScrInput, "enter", this.#search);
    this.onTap(this.NoScr, () => this.#showForm(true));
    this.listen(GlobalModel.instance, "outdated", () => this.SeaImg.visible && model.doFamilySearchInnfo(this.#name));
    this.listen(model, "unionSearcInfoUpSuccessEvent", () => this.#show(model.isSearchInfo?.values ?? [], false));
    this.listen(model, "unionRecommandInfoUpSuccessEvent", () => this.#show(model.isRecommandInfo?.values ?? [], true));
    this.listen(model, "UnionUpData", () => this.#shown && this.SeaList.offer(model, this.#shown));
  }

  #search(): void {
    const name = this.ScrInput.text;
    if (name.length < 1 || name.length > 7) decline("union_ghmzedlone");
    else if (!StringHelper.isCompareStr(name)) decline("union_znywzwsz");
    else {
      this.#showForm(false);
      this.#show(null, false);
      this.#name = name;
      this.model.doFamilySearchInnfo(name);
    }
  }

  #showForm(isForm: boolean): void {
    this.ScrImg.visible = isForm;
    this.SeaImg.visible = !isForm;
  }

  /** Null waits for the answer. */
  #show(guilds: readonly FamilyApplyValue[] | null, isFallback: boolean): void {
    this.#shown = guilds;
    this.NoText.visible = isFallback;
    this.UnionTj.visible = isFallback && Boolean(guilds?.length);
    this.SeaList.top = isFallback ? 118 : 6;
    if (guilds) this.SeaList.offer(this.model, guilds);
    else this.SeaList.wait();
  }
}
