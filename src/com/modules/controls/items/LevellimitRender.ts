import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LevellimitRenderUI } from "@generated/ui/controls/items/LevellimitRenderUI.ts";

/** Covers an entry that is locked by level, and shows the level that opens it. Its `Data` is that level. */
export class LevellimitRender extends LevellimitRenderUI<number> {
  override commitData(): void {
    const level = this.Data;
    this.visible = DataManager.userValue.level < level;
    this.Livel.text = text("limitLevel_djbzt", level);
  }
}
