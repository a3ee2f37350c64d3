import { UICustomEffect } from "@com/component/ui/UICustomEffect.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { MarqueePopupUI } from "@generated/ui/controls/hud/MarqueePopupUI.ts";

/** One broadcast near the top of the screen; several may show at once. */
export class MarqueePopup extends MarqueePopupUI {
  static #count = 0;
  /** How long it stays. */
  static readonly mTime = 3000;

  static Show(html: string): void {
    const layer = LayerManager.modal;
    CustomPopUpManager.addDialog(new MarqueePopup(html), layer, { modal: false, effect: false });
  }

  private constructor(html: string) {
    super();
    this.name += MarqueePopup.#count++;
    this.zOrder = 1;
    this.closeEffect = UICustomEffect.yPosDown100CloseEffect;
    this.InitText.text = html;
    this.InitText.x = (this.InitImg.width - this.InitText.width) / 2;
  }

  override onOpened(): void {
    this.after(MarqueePopup.mTime, this.#end);
  }

  #end(): void {
    CustomPopUpManager.removeDialog(this, true);
  }
}
