/*
 * Builds a new notice for each Show call, centres it across the screen and hands it to the popup
 * manager as non-modal. Once opened, it starts the timer that removes it.
 */
import { LabelAlertUI } from "../../../generated/ui/controls/LabelAlertUI.ts";
import { above } from "../../base/above.ts";
import { UICustomEffect } from "../../component/ui/UICustomEffect.ts";
import { GameConfig } from "../../data/GameConfig.ts";
import { CustomPopUpManager } from "../../manager/CustomPopUpManager.ts";
import { LayerManager } from "../../manager/LayerManager.ts";
import { UpdateManager } from "../../manager/UpdateManager.ts";

/** A short notice that goes by itself and is in nobody's way. */
export class LabelAlert extends LabelAlertUI {
  static #count = 0;
  readonly #time: number;

  static Show(text = "", time = 1000): void {
    const toast = new LabelAlert(text, time);
    // Above the world map.
    const top = above.worldMap.isShown() ? 250 : 480;
    toast.pos((GameConfig.gameWidth - toast.width) / 2, top);
    CustomPopUpManager.addDialog(toast, LayerManager.modal, { modal: false, center: false });
  }

  private constructor(text: string, time: number) {
    super();
    // The counter is shared, so each notice ends its name with a different number.
    this.name += LabelAlert.#count++;
    this.#time = time;
    this.popupEffect = UICustomEffect.alphaPopupEffect;
    this.closeEffect = UICustomEffect.yPosDown100CloseEffect;
    this.TxtLabel.text = text;
    // Text up to 34 high leaves the box as it is; a height of 60 adds 26.
    this.height += Math.max(0, this.TxtLabel.height - 34);
  }

  override onOpened(): void {
    // The time runs from the opening, not from the call to Show.
    UpdateManager.instance.delayCall(this, this.#end, this.#time);
  }

  #end(): void {
    CustomPopUpManager.removeDialog(this, true);
  }
}
