import { GoodsItemRewRenderUI } from "@generated/ui/controls/GoodsItemRewRenderUI.ts";
import { entryOf, itemLook, timesText, writeItem } from "./itemLook.ts";

/** One line of the home screen's ticker: what the team has just earned. */
export class GoodsItemRewRender extends GoodsItemRewRenderUI {
  override commitData(): void {
    const entry = entryOf(this);
    writeItem(this.Name, entry, "");
    this.Num.text = itemLook(entry) ? timesText(entry?.num ?? 0) : "";
  }
}
