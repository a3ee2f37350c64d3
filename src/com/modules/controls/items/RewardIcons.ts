import { StringHelper } from "@com/component/helper/StringHelper.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { RewardIconUI } from "@generated/ui/controls/items/RewardIconUI.ts";
import { ItemStrip } from "./ItemStrip.ts";
import { openItem } from "./itemLook.ts";

/** A reward string, or its entries. */
export type Rewards = string | readonly ResourceValue[];

class RewardIcon extends RewardIconUI<ResourceValue | null> {
  override commitData(): void {
    const count = this.Data?.num ?? 0;
    this.Icon.show(this.Data);
    this.Num.text = count > 1 ? StringHelper.formatNumber(count) : "";
  }
}

/** A row of small pictures with their counts, 68 high, for the rows of lists. It scrolls when they don't fit. */
export class RewardIcons extends ItemStrip<RewardIcon> {
  constructor() {
    super(RewardIcon, 6);
    this.height = 68;
  }

  show(rewards: Rewards | null | undefined): void {
    if (!rewards?.length) this.clear();
    else if (typeof rewards === "string") this.setData(null, rewards);
    else this.setData(rewards);
    this.ItemList.scrollTo(0);
  }

  protected override dress(cell: RewardIcon): void {
    this.onTap(cell, () => this.isClick && openItem(cell.Data));
  }
}
