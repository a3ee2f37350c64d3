import { UICustomEffect } from "@com/component/ui/UICustomEffect.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { LabelAlertUI } from "@generated/ui/controls/alerts/LabelAlertUI.ts";

/** A short notice that disappears by itself and blocks no taps. */
export class LabelAlert extends LabelAlertUI {
  static #count = 0;
  readonly #time: number;

  static Show(text = "", time = 1000): void {
    const toast = new LabelAlert(text, time);
    // Above the world map.
    const top = hooks.worldMap.isShown() ? 250 : 480;
    toast.pos((GameConfig.gameWidth - toast.width) / 2, top);
    CustomPopUpManager.addDialog(toast, LayerManager.modal, { modal: false, center: false });
  }

  private constructor(text: string, time: number) {
    super();
    this.name += LabelAlert.#count++;
    this.#time = time;
    this.popupEffect = UICustomEffect.alphaPopupEffect;
    this.closeEffect = UICustomEffect.yPosDown100CloseEffect;
    this.TxtLabel.text = text;
    this.height += Math.max(0, this.TxtLabel.height - 34);
  }

  override onOpened(): void {
    this.after(this.#time, this.#end);
  }

  #end(): void {
    CustomPopUpManager.removeDialog(this, true);
  }
}
