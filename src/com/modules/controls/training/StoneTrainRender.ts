import { text } from "@com/component/helper/StringHelper.ts";
import { stoneEntry } from "@com/data/thingRows.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { StoneTrainRenderUI } from "@generated/ui/controls/training/StoneTrainRenderUI.ts";

/** One of the stones that a hero wears, in the strip of the training view. */
export class StoneTrainRender extends StoneTrainRenderUI<{ stone: StoneValue; selected: boolean }> {
  override commitData(): void {
    const { stone, selected } = this.Data;
    this.Icon.show(stoneEntry(stone));
    this.Level.text = text("common_levellabel", stone.level);
    this.Select.visible = selected;
  }
}
