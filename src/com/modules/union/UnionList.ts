import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { EntryKind } from "@com/modules/controls/guild/EntryRules.ts";
import { RowList } from "@com/modules/controls/lists/RowList.ts";
import type { FamilyApplyValue } from "@generated/proto/com/modules/union/data/vo.ts";
import { UnionListRenderUI } from "@generated/ui/union/UnionListRenderUI.ts";
import { toggleApplication } from "./applying.ts";
import { ApplyState, type UnionModel } from "./UnionModel.ts";

interface GuildRow {
  offer: FamilyApplyValue;
  onTap(): void;
}

/** The width that a name may take; the level and the condition stand beside it. */
const LONGEST_NAME = 215;

class UnionListRender extends UnionListRenderUI<GuildRow> {
  constructor() {
    super();
    this.onTap(this.BtnUnion, () => this.Data.onTap());
  }

  override commitData(): void {
    const { state, family } = this.Data.offer;
    if (!family) return;
    const { num, max, applyNum } = family;
    const { level, battleNum } = DataManager.userValue;
    const asksPower = family.applyType === EntryKind.Power;
    const isFull = num >= max;
    const isShort = (asksPower ? Number(battleNum) : level) < applyNum;
    const hasApplied = state === ApplyState.Applied;
    this.Standard.show(family);
    this.UnionName.text = family.name;
    this.UnionName.width = Math.min(LONGEST_NAME, this.UnionName.textWidth);
    this.UnionLevel.text = `(${text("union_dsj", family.level)})`;
    this.UserName.text = text("union_hzmc", family.presidentName ?? "");
    this.NumMax.text = `${num}/${max}`;
    this.NumMax.color = isFull ? ColorHelper.RedString : ColorHelper.GreenString;
    this.IsNum.text = asksPower
      ? text("union_xydzl", StringHelper.formatNumber(applyNum))
      : text("union_xyddj", Math.max(1, applyNum));
    const obstacle = isFull ? "union_rsym" : isShort ? "union_tjbz" : null;
    this.BtnUnion.skin = GameConfig.getImagePath("Common", hasApplied ? "btn_red" : "btn_green");
    this.BtnUnion.label = text(obstacle ?? (hasApplied ? "union_qxsq" : "union_sqjr"));
    this.BtnUnion.disabled = obstacle !== null;
  }
}

/** Guilds with their conditions, and a button to apply. */
export class UnionList extends RowList<GuildRow> {
  constructor() {
    super(UnionListRender, "union_zwlmcj");
  }

  offer(model: UnionModel, offers: readonly FamilyApplyValue[]): void {
    this.show(offers.map((offer) => ({ offer, onTap: () => toggleApplication(model, offer) })));
  }
}
