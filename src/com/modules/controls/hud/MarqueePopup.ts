import { UICustomEffect } from "@com/component/ui/UICustomEffect.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { MarqueePopupUI } from "@generated/ui/controls/hud/MarqueePopupUI.ts";

/** One broadcast on the border of the top bar, where it covers no button; several may show at once. */
export class MarqueePopup extends popup("MarqueePopup", MarqueePopupUI, { many: true, modal: false, effect: false }) {
  /** How long it stays. */
  static readonly mTime = 3000;

  onShow(html: string): void {
    this.zOrder = 1;
    this.closeEffect = UICustomEffect.yPosDown100CloseEffect;
    this.InitText.text = html;
    this.InitText.scale = Math.min(1, (this.InitImg.width - 44) / this.InitText.width);
    this.InitText.x = (this.InitImg.width - this.InitText.width * this.InitText.scale) / 2;
  }

  override onOpened(): void {
    this.after(MarqueePopup.mTime, this.close);
  }
}
