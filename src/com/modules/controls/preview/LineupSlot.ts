import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { LineupSlotUI } from "@generated/ui/controls/preview/LineupSlotUI.ts";
import type { Slot } from "./readings.ts";

/** A place for a piece of equipment, a halo or a stone. */
export class LineupSlot extends LineupSlotUI<Slot> {
  override commitData(): void {
    const { thing = null, level, refine, bonus } = this.Data;
    const look = itemLook(thing);
    this.Icon.show(thing);
    this.Name.text = look?.name ?? text("leaderboard_xdw");
    this.Name.color = look?.color ?? ColorHelper.WhiteString;
    this.Level.text = level === undefined ? "" : text("common_levellabel", level);
    this.Refine.text = refine === undefined ? "" : `+${refine}`;
    this.Bfb.text = bonus;
  }
}
