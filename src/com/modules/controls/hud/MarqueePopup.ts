import { UICustomEffect } from "@com/component/ui/UICustomEffect.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { MarqueePopupUI } from "@generated/ui/controls/hud/MarqueePopupUI.ts";

/** The border above and below the text together. */
const PADDING = 20;

/** One broadcast, below the heads of screens and windows. It grows with its text; several stand below each other. */
export class MarqueePopup extends popup("MarqueePopup", MarqueePopupUI, { many: true, modal: false, effect: false }) {
  /** How long it stays. */
  static readonly mTime = 3000;

  onShow(html: string): void {
    const { InitImg, InitText } = this;
    this.zOrder = 1;
    this.closeEffect = UICustomEffect.yPosDown100CloseEffect;
    InitText.text = html;
    InitText.x = (InitImg.width - InitText.textWidth) / 2;
    InitImg.height = Math.max(InitImg.height, InitText.textHeight + PADDING);
    for (const it of CustomPopUpManager.dialogs) {
      if (it instanceof MarqueePopup) InitImg.top = Math.max(InitImg.top!, it.InitImg.y + it.InitImg.height);
    }
  }

  override onOpened(): void {
    this.after(MarqueePopup.mTime, this.close);
  }
}
