import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GoodsItemRender2UI } from "@generated/ui/controls/items/GoodsItemRender2UI.ts";
import { openItem, showItem } from "./itemLook.ts";

/** A reward on a track: its name and count, grey while it is locked, under a stamp once it is claimed. */
export class GoodsItemRender2 extends GoodsItemRender2UI<ResourceValue | null> {
  /** Whether a tap shows where to get the thing. */
  IsShow = true;

  constructor() {
    super();
    this.onTap(this, this.onClickItem);
  }

  /** Locked; the next `commitData` brings the colour back. */
  set isSock(value: boolean) {
    if (value) this.Name.color = ColorHelper.GrayString;
    this.Icon.grey = value;
  }

  /** Claimed. */
  set isState(value: boolean) {
    this.IsState.visible = value;
    this.Name.alpha = value ? 0.5 : 1;
  }

  override commitData(): void {
    showItem(this, this.Data);
    this.Icon.grey = false;
  }

  onClickItem(): void {
    if (this.IsShow) openItem(this.Data);
  }
}
