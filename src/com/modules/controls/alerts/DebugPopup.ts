import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { DebugPopupUI } from "@generated/ui/controls/alerts/DebugPopupUI.ts";

/** A console on the screen, for testers with a phone. It keeps what is added while it is closed. */
export class DebugPopup extends DebugPopupUI {
  static #instance: DebugPopup | null = null;

  static get instance(): DebugPopup {
    DebugPopup.#instance ??= new DebugPopup();
    return DebugPopup.#instance;
  }

  static Show(): void {
    CustomPopUpManager.addDialog(DebugPopup.instance, LayerManager.battle, { modal: false, effect: false });
  }
  static Hide(): void {
    if (DebugPopup.#instance?.parent) CustomPopUpManager.removeDialog(DebugPopup.#instance, false, false);
  }

  private constructor() {
    super();
    this.onTap(this.Close, DebugPopup.Hide);
    this.onTap(this.BtnClear, this.#clear);
    this.#clear();
  }

  addLog(info: string): void {
    this.TxtLabel.text += info;
    this.TxtPanel.refresh();
    this.TxtPanel.scrollToEnd();
  }

  #clear(): void {
    this.TxtLabel.text = "";
    this.TxtPanel.refresh();
  }
}
