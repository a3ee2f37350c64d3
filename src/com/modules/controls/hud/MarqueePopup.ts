import { UICustomEffect } from "@com/component/ui/UICustomEffect.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { MarqueePopupUI } from "@generated/ui/controls/hud/MarqueePopupUI.ts";

/** One broadcast near the top of the screen; several may show at once. */
export class MarqueePopup extends popup("MarqueePopup", MarqueePopupUI, { many: true, modal: false, effect: false }) {
  /** How long it stays. */
  static readonly mTime = 3000;

  onShow(html: string): void {
    this.zOrder = 1;
    this.closeEffect = UICustomEffect.yPosDown100CloseEffect;
    this.InitText.text = html;
    this.InitText.x = (this.InitImg.width - this.InitText.width) / 2;
  }

  override onOpened(): void {
    this.after(MarqueePopup.mTime, this.close);
  }
}
