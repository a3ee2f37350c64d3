import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { HangupThreeClearTabUI } from "@generated/ui/hangupThree/HangupThreeClearTabUI.ts";
import type { HangupClearTabData } from "./HangupThreeClearPopup.ts";

export class HangupThreeClearTab extends HangupThreeClearTabUI<HangupClearTabData> {
  override commitData(): void {
    const { id, select, red } = this.Data;
    this.BtnTab.selected = select;
    this.Lab.text = text("hangup_djz", id);
    this.Lab.color = select ? ColorHelper.GreenString : "#ffffff";
    AnimHelper.planImgAndStopAnim(["ImgAmin", "LabAmin"], red, this);
  }
}
