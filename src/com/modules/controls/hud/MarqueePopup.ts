import { UICustomEffect } from "@com/component/ui/UICustomEffect.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { MarqueePopupUI } from "@generated/ui/controls/hud/MarqueePopupUI.ts";

/** The border above and below the text together. */
const PADDING = 20;

/** One broadcast, below the heads of screens and windows. It grows with its text; several stand below each other. */
export class MarqueePopup extends popup("MarqueePopup", MarqueePopupUI, {
  many: true,
  modal: false,
  effect: false,
  stays: true,
}) {
  /** How long it stays. */
  static readonly mTime = 3000;

  onShow(html: string): void {
    const { InitImg, InitText } = this;
    this.zOrder = 1;
    this.closeEffect = UICustomEffect.yPosDown100CloseEffect;
    InitText.text = html;
    InitText.x = (InitImg.width - InitText.textWidth) / 2;
    InitImg.height = Math.max(InitImg.height, InitText.textHeight + PADDING);
    // The first free place from the top. Otherwise steady news would wander down the screen.
    const others = CustomPopUpManager.dialogs.filter((it) => it instanceof MarqueePopup).map((it) => it.InitImg);
    for (const { y, height } of others.sort((a, b) => a.y - b.y)) {
      if (InitImg.top! + InitImg.height > y) InitImg.top = Math.max(InitImg.top!, y + height);
    }
  }

  override onOpened(): void {
    this.after(MarqueePopup.mTime, this.close);
  }
}
