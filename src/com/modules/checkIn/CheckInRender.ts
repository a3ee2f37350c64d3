import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import type { SignNormalValue } from "@generated/proto/com/modules/checkIn/data/vo.ts";
import { CheckInRenderUI } from "@generated/ui/checkIn/CheckInRenderUI.ts";
import { DayState } from "./CheckInModel.ts";

const captions: Record<number, [key: TextKey, color: string]> = {
  [DayState.Today]: ["checkin_today", "#ffffff"],
  [DayState.Missed]: ["checkin_missed", ColorHelper.RedString],
  [DayState.Signed]: ["已领取", ColorHelper.GreenString],
};

/** One day with its reward. */
export class CheckInRender extends CheckInRenderUI<SignNormalValue> {
  constructor() {
    super();
    // A tap anywhere on the cell signs the day.
    this.ImgStyle.isClick = false;
    this.ImgStyle.isCenter = true;
  }

  override commitData(): void {
    const { id, state, rewards } = this.Data;
    const caption = captions[state];
    this.Border.skin = GameConfig.getImagePath("Common", state === DayState.Today ? "card_select" : "card");
    this.Num.text = text("checkin_djt", id);
    this.ImgStyle.show(rewards);
    this.ImgStyle.alpha = state === DayState.Signed ? 0.4 : 1;
    this.Bqian.text = caption ? text(caption[0]) : "";
    if (caption) this.Bqian.color = caption[1];
    this.Red.visible = state === DayState.Today;
    AnimHelper.planAndStopAnim("LabAnim", state === DayState.Today, this);
  }
}
