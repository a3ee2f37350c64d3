import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import type { RedSlot } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import type { View } from "@engine";
import { UnionJoinTabRenderUI } from "@generated/ui/unionJoin/UnionJoinTabRenderUI.ts";

export interface HallTab {
  /** Of its cell, and of its picture in `sprites/Guild`. */
  name: string;
  label: TextKey;
  /** The picture of `sprites/Place` behind its page. */
  place: string;
  slot?: RedSlot;
  Page: new () => View;
}

/** One tab of the hall. */
export class UnionJoinTabRender extends UnionJoinTabRenderUI<HallTab> {
  draw(isSelected: boolean): void {
    const { name, label, slot } = this.Data;
    const isLit = slot !== undefined && showsDot(slot);
    this.name = name;
    this.Icon.skin = GameConfig.getSpritePath("Guild", name);
    this.labelname.text = text(label);
    this.labelname.color = isSelected ? ColorHelper.GreenString : "#ffffff";
    this.BtnSelect.visible = isSelected;
    this.Red.visible = isLit;
    AnimHelper.planAndStopAnim("LabAmin", isLit, this);
  }
}
