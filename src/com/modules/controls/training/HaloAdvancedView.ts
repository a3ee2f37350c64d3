import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { HaloHelper } from "@com/component/helper/HaloHelper.ts";
import { readRewards } from "@com/component/helper/rewardString.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { haloRow } from "@com/data/thingRows.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { itemLook, showItem } from "@com/modules/controls/items/itemLook.ts";
import { checkCost } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { HaloAdvancedViewUI } from "@generated/ui/controls/training/HaloAdvancedViewUI.ts";

const kind = (id: number): ResourceValue => new ResourceValue({ bid: ResourceType.GenuineEnergyBid, id });

/** Turns a halo into its next stage, which keeps its level. */
export class HaloAdvancedView extends HaloAdvancedViewUI<GenuineValue> {
  constructor() {
    super();
    this.onTap(this.Advanced, this.#advance);
  }

  override commitData(): void {
    const { genuineId, level } = this.Data;
    const row = haloRow(this.Data);
    this.Frame.visible = Boolean(row?.quality_up);
    this.Tips.visible = !row?.quality_up;
    if (!row?.quality_up) return;
    showItem({ Icon: this.Icon1, Name: this.Name }, kind(genuineId));
    showItem({ Icon: this.Icon2, Name: this.NextName }, kind(row.quality_up));
    this.Attribute1.text = HaloHelper.attributeText(genuineId, level);
    this.Attribute2.text = HaloHelper.attributeText(row.quality_up, level);
    this.Limit.text = text("halo_limit", row.quality_lv);
    this.Advanced.unlit = level < row.quality_lv;
    this.Limit.color = level >= row.quality_lv ? ColorHelper.GreenString : ColorHelper.RedString;
    const [item = null, silver = null] = readRewards(row.quality_cost);
    this.GoodsName.text = `${itemLook(item)?.name ?? ""}：`;
    this.GoodsNum.show(item);
    this.SilverNum.show(silver);
  }

  #advance(): void {
    const row = haloRow(this.Data)!;
    if (this.Advanced.unlit) {
      LabelAlert.Show(text("halo_insufficientgrade"));
    } else if (readRewards(row.quality_cost).every((it) => checkCost(it))) {
      GlobalModel.instance.doGetHaloRelive(this.Data.pid);
    }
  }
}
